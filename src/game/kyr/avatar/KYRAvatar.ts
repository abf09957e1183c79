import { Leader } from '#vesk/framework/Leader';

/** Leads the figures of the game. */
export class KYRAvatar extends Leader {}
