// What both sides know of the blessing that an event's hero brings by its stars.
import type { stBlessedHero } from '#game/kyr/netconnection/command';
import { splitAsPair } from '#game/resource/pattern/attrLists';
import { AttrDisType } from '#gamePlay/proxys/logicImpl/AttrType';
import type { Way } from '../../card/strength/Way.ts';
import type { ActivityDetailTpl } from '../tpl/ActivityDetailTpl.ts';

export const BlessingOperate = { CLAIM: 0, OPEN_UI: 1 } as const;
export const BlessingCode = { ER_SUCC: 0, ER_NoTime: 1, ER_StarLv: 2, ER_Unknow: 3 } as const;

/**
 * The `subType` of its rows. All have the star of their step in `key3` and the hero in `key4`; the first kind has its attributes
 * in `orther`, the second its multiplier in `key1`, in ten-thousandths.
 */
export const BlessingRow = { ATTR: 1, IDLE: 2 } as const;

/** The last step of a kind that a star has reached. */
export const stepAt = (rows: readonly ActivityDetailTpl[], kind: number, star: number): ActivityDetailTpl | undefined =>
  rows.findLast(({ subType, key3 }) => subType === kind && key3 <= star);

export function blessingOf(rows: readonly ActivityDetailTpl[], star: number): stBlessedHero | undefined {
  const step = stepAt(rows, BlessingRow.ATTR, star);
  if (!step) return undefined;
  const attrs = splitAsPair(step.orther).map(({ type, value }) => ({ attrtype: type, attrvalue: value }));
  return { sign: step.key4, attrs };
}

export const heroBlessingBonus: Way = {
  name: '英雄祝福',
  kind: AttrDisType.CARD_BASE,
  attrs: (hero, { blessed = [] }) =>
    blessed
      .filter(({ sign }) => sign === hero.sign)
      .flatMap(({ attrs }) => attrs.map(({ attrtype: type, attrvalue: value }) => ({ type, value }))),
};
