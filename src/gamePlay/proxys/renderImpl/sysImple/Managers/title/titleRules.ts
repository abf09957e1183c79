import { splitAsPair } from '#game/resource/pattern/attrLists';
import { AttrDisType } from '#gamePlay/proxys/logicImpl/AttrType';
import { HuntBonus } from '../campaign/campaignRules.ts';
import type { Way } from '../card/strength/Way.ts';
import { TitleTpl } from './TitleTpl.ts';

export const TitleCode = { WORN: 1, TAKEN_OFF: 2, NOT_OWNED: 3, CHANGED: 4 } as const;
/** What the server says of a title. */
export const TitleType = { NUL: 0, INIT: 1, ADD: 2, DEL: 3, MOD: 4 } as const;

/** The end of a title that has none. */
export const FOR_EVER = -1;
/** The item that stands for a title is this one plus the title's id. */
export const TITLE_ITEMS = 701104;

/** What the titles that somebody has add to the idle hunt, in ten-thousandths. */
export function huntBonusOf(ids: Iterable<number>, kind: number): number {
  let sum = 0;
  for (const id of ids) {
    const row = TitleTpl.peek(id);
    if (kind === HuntBonus.GOLD) sum += row?.goldAddition ?? 0;
    else if (kind === HuntBonus.HERO_EXP) sum += row?.expAddition ?? 0;
  }
  return sum;
}

export const titleBonus: Way = {
  name: '称号',
  kind: AttrDisType.ALL_CARD,
  attrs: (_, owner) => (owner.titles ?? []).flatMap(({ itemid }) => splitAsPair(TitleTpl.peek(itemid)?.attr ?? '')),
};
