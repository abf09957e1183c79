import type { MaterialstoreTpl } from './MaterialstoreTpl.ts';

/** A pack, and how many more of it can be bought in its period. */
export interface MaterialPack {
  readonly tpl: MaterialstoreTpl;
  readonly left: number;
}

/** Without the level from which it is of use. */
export const nameOf = ({ giftname }: MaterialstoreTpl): string => giftname.split(' {')[0]!;
export const isFree = ({ moneytype, moneyid }: MaterialstoreTpl): boolean => !moneytype[0] && !moneyid;
export const isClaimable = ({ tpl, left }: MaterialPack): boolean => isFree(tpl) && left > 0;
