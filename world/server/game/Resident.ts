import { FeatureTpl } from '#features/feature/FeatureTpl';
import type { Id } from '#game/kyr/netconnection/Id';
import { NameTpl } from '#game/resource/pattern/NameTpl';
import { HOUR } from './kit/periods.ts';
import { table } from './kit/tables.ts';
import type { Zone } from './Zone.ts';

const RESIDENTS = 300;
/** Their ids are beyond those that roles will ever get. */
const FIRST = 1_000_000;
const TOP_LEVEL = 180;

/** What they put before their names. None is a family name, so the game never proposes a resident's to a new player. */
const EPITHETS = (
  '潮廊 炉街 檐径 雷塔 晨阶 夜巷 歧灯 提灯 迟到的 等汤的 爬屋顶 不熬夜 卖伞的 看云的 数星星 借个火 赶渡船 修钟的 ' +
  '路过的 还没醒 爱吃辣 守夜 听雨 南街 桥头'
).split(' ');
/** The tags of given names, for girls and for boys. */
const GIVEN = [
  [3, 4],
  [2, 4],
];

const names = table(NameTpl);
const looks = table(FeatureTpl);

/**
 * How far somebody has come on a day of his zone: quickly at first, then ever more slowly. A contest between zones may ask
 * for a day on which his wasn't open yet: he then is as he came.
 */
export const levelAt = (day: number, zeal: number): number =>
  1 + Math.round(Math.min(TOP_LEVEL - 1, keenest(Math.max(1, day))) * zeal);

/**
 * For four months they keep up with whoever comes three times a day and pays nothing (`npm run month`), or the rankings would
 * be his. Then they slow down.
 */
function keenest(day: number): number {
  const firstMonth = Math.min(12 + 19.8 * Math.sqrt(day), 29 + 23 * Math.log(day));
  return Math.max(firstMonth, 31 * Math.log(day) - 4, 18 + 11 * Math.sqrt(day));
}

/** Somebody who lives in a zone without anybody playing him. He is made from the world's seed and never saved. */
export class Resident {
  constructor(
    readonly zone: Zone,
    readonly id: Id,
    readonly name: string,
    readonly sex: number,
    /** The look that he has taken on. */
    readonly head: number,
    /** From 0 for one who has only looked in to 1 for the keenest: the measure of all that he has. */
    readonly zeal: number,
    /** So long after midnight he has done what he does in a day. */
    readonly late: number,
  ) {}

  /** The day up to which he has come: people grow one after the other, not all at midnight. */
  get day(): number {
    const { zone, late } = this;
    return zone.dayOf(zone.game.clock.seconds - late);
  }

  get level(): number {
    return levelAt(this.day, this.zeal);
  }

  /** When he came to a level that he has by now, also one that he has had from the start. */
  reached(level: number): number {
    const { zone, late, zeal } = this;
    let day = 1;
    while (levelAt(day, zeal) < level) day++;
    return Math.min(zone.startOf(day) + late, zone.game.clock.seconds);
  }

  /** The level that he had by then, whatever the hour at which he grows. */
  levelBy(time: number): number {
    return levelAt(this.zone.dayOf(time) - 1, this.zeal);
  }
}

export function settle(zone: Zone): Resident[] {
  const chance = zone.chance('residents');
  const given = GIVEN.map((tags) => names.all.filter(({ tag }) => tags.includes(tag)));
  const heroes = looks.all.filter(({ req0 }) => req0);
  const taken = new Set<string>();
  return Array.from({ length: RESIDENTS }, (_, i) => {
    const sex = chance.between(0, 1);
    let name: string;
    do name = chance.pick(EPITHETS) + chance.pick(given[sex]!).char;
    while (taken.has(name));
    taken.add(name);
    const late = HOUR * zone.chance('late', i).between(0, 23);
    return new Resident(zone, zone.idOf(FIRST + i), name, sex, chance.pick(heroes).id, 1 - i / (RESIDENTS - 1), late);
  });
}
