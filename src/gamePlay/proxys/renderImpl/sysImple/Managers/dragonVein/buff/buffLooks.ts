// How buffs and additions are shown.
import type { stDragonVeinBuff } from '#game/kyr/netconnection/command';
import { StatusTpl } from '#game/resource/pattern/StatusTpl';
import type { PlainStatus } from '../../combat/BuffInfoCell.ts';
import { DragonVeinData } from '../DragonVeinData.ts';
import { demandOf } from '../mineRules.ts';
import type { Mine } from '../mineView.ts';

type Look = PlainStatus['tpl'];

const UNKNOWN: Look = { icon: '', name: '', desc: '' };

/** A level that has no row looks like the first. */
export function lookOfStatus(id: number, level = 1): Look {
  const levels = StatusTpl.peek(id);
  return levels?.[level] ?? levels?.[1] ?? UNKNOWN;
}

export function asStatus({ buffId, lockhero }: stDragonVeinBuff): PlainStatus {
  const addition = DragonVeinData.getAddition(buffId);
  if (addition) return { type: 'longmai', tpl: addition, lev: 1 };
  const row = DragonVeinData.getBuff(buffId);
  const lev = row && demandOf(row).byRarity ? 1 : lockhero.length;
  return { type: 'longmai', tpl: lookOfStatus(buffId, lev), lev };
}

/** What heroes have brought to a mine, then what was bought for it; each once. */
export function buffsOn(mine?: Mine): stDragonVeinBuff[] {
  const all = [...(mine?.guard?.buffs ?? []), ...(mine?.guard?.attrs ?? [])];
  return all.filter((buff) => buff === all.find(({ buffId }) => buffId === buff.buffId));
}
