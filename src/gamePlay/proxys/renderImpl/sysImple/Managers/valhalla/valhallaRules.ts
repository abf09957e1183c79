import type { AttrEntry } from '#game/resource/pattern/attrLists';
import { AttrDisType, AttrType } from '#gamePlay/proxys/logicImpl/AttrType';
import type { Card } from '../card/cardBase/Card.ts';
import { getTpl } from '../card/heroTables.ts';
import type { Way } from '../card/strength/Way.ts';
import { ValhallaTpl } from './ValhallaTpl.ts';

/** Cell 1 first. */
export const cellRows = (camp: number): readonly ValhallaTpl[] => ValhallaTpl.peek(camp) ?? [];

/** Whether a hero has something to give from a cell. */
export const isWorthy = ({ BaseTpl }: Pick<Card, 'BaseTpl'>): boolean => BaseTpl.valAttr.length > 0;

/** What these heroes, each by its kind and star, give from their cells. */
export function valhallaAttrs(cardids: readonly number[]): AttrEntry[] {
  const all = cardids.flatMap((cardid) => getTpl(cardid, true)?.valAttr ?? []);
  return Object.values(AttrType.addAttrs({}, all));
}

export const valhallaBonus: Way = {
  name: '英灵殿',
  kind: AttrDisType.ALL_CARD,
  attrs: (_hero, { ids = [] }) => valhallaAttrs(ids),
};
