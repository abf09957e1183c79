// What line-ups have to know of relics.

import type { pbSingleGodWeapon } from '#game/kyr/netconnection/command';
import { splitAsSkill, type TableSkill } from '#game/resource/pattern/itemLists';
import { SysRef } from '../../../SysRef.ts';
import { getRelicTpl } from '../../relic/tpl/RelicTpl.ts';

type Owned = Pick<pbSingleGodWeapon, 'index' | 'star' | 'lev'>;

const relics = () => SysRef.relicmanager;

export const ownsRelics = (): boolean => Boolean(relics()?.relicCnt);

/** One of the player's relics with its row. */
export function ownRelic(index: number) {
  const info = index ? relics()?.getRelicInfo(index) : undefined;
  return info && { info, tpl: getRelicTpl(info.index, info.star) };
}

/** The skill of one of the player's relics by its index, or of anybody's by its record. */
export function relicSkill(relic?: number | Pick<Owned, 'index' | 'star'> | null): TableSkill | null {
  if (!relic) return null;
  const row = typeof relic === 'number' ? ownRelic(relic)?.tpl : getRelicTpl(relic.index, relic.star);
  return row ? splitAsSkill(row.relicSkill.join('_')) : null;
}

/** The indexes of the player's relics, the best first. */
export function bestRelics(): number[] {
  return (relics()?.getAllRelics() ?? [])
    .flatMap(({ info, starTpl }) => (info ? { ...info, quality: starTpl.quality } : []))
    .sort((a, b) => b.quality - a.quality || b.star - a.star || b.lev - a.lev || a.index - b.index)
    .map(({ index }) => index);
}
