import { splitAsPair } from '#game/resource/pattern/attrLists';
import { InsMonTpl } from './InsMonTpl.ts';

/** Who waits in a battle: pairs of a monster and its position. */
export function monstersOf(insid: number): [id: number, position: number][] {
  const row = InsMonTpl.get(insid);
  return splitAsPair(row?.monInfo ?? '').map(({ type, value }) => [type, value]);
}
