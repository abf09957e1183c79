import { KYRRender } from '#game/kyr/render/KYRRender';

/** Under this type the server counts what the player has paid, in hundredths of a yuan. */
const PAID = 14;

/** What the player has paid so far, in yuan. */
export const paidSoFar = (): number => (KYRRender.logicData?.wealth?.getNumByType(PAID) ?? 0) / 100;
