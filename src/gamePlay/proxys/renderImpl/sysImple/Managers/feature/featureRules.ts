import { splitAsPair } from '#game/resource/pattern/attrLists';
import { AttrDisType } from '#gamePlay/proxys/logicImpl/AttrType';
import type { Way } from '../card/strength/Way.ts';
import { BubbleTpl } from './BubbleTpl.ts';
import { FeatureTpl } from './FeatureTpl.ts';
import { PortBorderTpl } from './PortBorderTpl.ts';

/** The frame and the bubble that everybody has. */
export const PLAIN = 0;
/** The VIP level of looks that aren't for players. */
const NOBODY = 99;

/** What looks are unlocked by. */
export interface Unlocker {
  vip: number;
  maxStar(sign: number): number;
  hasFashion(id: number): boolean;
}

/** One head a hero, and of the two first looks the one that the player was born with. */
export function listedHeads(rows: readonly FeatureTpl[], born: number): FeatureTpl[] {
  const heroes = new Set<number>();
  return rows.filter(({ id, head, reqVIP, reqFashion, req0 }) => {
    if (reqVIP === NOBODY || !head) return false;
    if (reqVIP || reqFashion.length) return true;
    if (!req0) return id === born;
    return !heroes.has(req0) && heroes.add(req0);
  });
}

export const isModel = ({ uiModel, sceneModel }: FeatureTpl): boolean => uiModel !== 0 && sceneModel !== 0;

export function hasModel({ free, reqFashion, req0, req1 }: FeatureTpl, owner: Unlocker): boolean {
  if (free) return true;
  return reqFashion.length ? reqFashion.some(owner.hasFashion) : req0 !== 0 && owner.maxStar(req0) >= req1;
}

/** Unlike a figure, a head can also come with a VIP level. */
export const hasHead = (row: FeatureTpl, owner: Unlocker): boolean =>
  (row.reqVIP !== 0 && owner.vip >= row.reqVIP) || hasModel(row, owner);

/** `end` is when a frame or a bubble is over, in seconds: 0 never, and nothing if it was never had. */
export const lasts = (end: number | undefined, now: number): boolean => end === 0 || (end ?? 0) > now;

export const headBonus: Way = {
  name: '头像',
  kind: AttrDisType.ALL_CARD,
  attrs: (_, { heads = [] }) =>
    heads.flatMap((id) => {
      const row = FeatureTpl.peek(id);
      return row && row.reqVIP !== NOBODY ? splitAsPair(row.attrs) : [];
    }),
};

export const borderBonus: Way = {
  name: '头像框',
  kind: AttrDisType.ALL_CARD,
  attrs: (_, { headframes = [] }) =>
    headframes.flatMap(({ itemid }) => splitAsPair(PortBorderTpl.peek(itemid)?.attrs ?? '')),
};

export const bubbleBonus: Way = {
  name: '聊天气泡',
  kind: AttrDisType.ALL_CARD,
  attrs: (_, { chatframes = [] }) =>
    chatframes.flatMap(({ itemid }) => splitAsPair(BubbleTpl.peek(itemid)?.attr ?? '')),
};
