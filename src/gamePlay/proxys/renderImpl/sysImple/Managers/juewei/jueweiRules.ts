/*
 * Looks up peerage ranks and turns the player's rank into a bonus for his heroes.
 */
import { AttrDisType } from '#gamePlay/proxys/logicImpl/AttrType';
import type { Way } from '../card/strength/Way.ts';
import { JueweiTpl } from './JueweiTpl.ts';

export const peerageRow = (level: number): JueweiTpl | undefined => JueweiTpl.peek(level);
export const peerageRows = (): readonly JueweiTpl[] => JueweiTpl.all;

export const peerageBonus: Way = {
  name: '爵位',
  kind: AttrDisType.ALL_CARD,
  // Without a record there is no bonus; a record without a level counts as rank 0.
  attrs: (_hero, { simpleinfo }) => (simpleinfo && peerageRow(simpleinfo.peeragelevel ?? 0)?.attrArr) ?? [],
};
