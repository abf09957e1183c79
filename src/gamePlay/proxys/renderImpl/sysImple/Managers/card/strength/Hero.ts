import type { pbDisPlayFormationSingle, stSingleCardInfo } from '#game/kyr/netconnection/command';
import type { Id } from '#game/kyr/netconnection/Id';
import { getTpl } from '../heroTables.ts';
import type { Owner } from './Way.ts';

/** A hero as a message has it, the player's own or another's, or as much of one as a screen makes up. */
export interface HeroRecord extends Partial<Omit<stSingleCardInfo & pbDisPlayFormationSingle, 'cardonlyid'>> {
  /** That of a hired hero is a text: see `getHireOnlyID`. */
  cardonlyid?: Id;
  level?: number;
  /** Only for those whose id no table knows. */
  star?: number;
  magicCrystal?: stSingleCardInfo['MagicCrystal'];
  /** Its power isn't wanted unless somebody reads its attributes. */
  noInit?: boolean;
  /** Its owner, if that is somebody else, and the skin that he has chosen for it. */
  playerInfo?: Owner;
  fashionindex?: number;
  /** How lists of hired heroes show it. */
  disInfo?: HeroRecord;
  hireScoreVal?: Id;
  ins?: unknown;
}

/** A hero as the rules know it: with every field under one name, whichever record it came in. */
export interface Hero extends Readonly<Omit<stSingleCardInfo, 'cardonlyid'>> {
  readonly cardonlyid: Id;
  readonly gongming: number;
  readonly sign: number;
  readonly star: number;
  readonly camp: number;
  readonly job: number;
}

/** A record as it is before anything was done for the hero. */
export const newRecord = (cardid: number): stSingleCardInfo => ({
  cardid,
  cardonlyid: 0,
  lev: 1,
  insqua: 0,
  task: 0,
  spiritlv: 0,
  limitoverlv: 0,
  juexue: [],
  amulets: [],
  danyao: [],
  equips: [],
  talents: [],
  fates: [],
  zhuanshu: null,
  gemstones: [],
  awakenstone: [],
  MagicCrystal: null,
  book: [],
  badges: [],
});

export const levelIn = ({ level, lev, cardlev }: HeroRecord): number => level || lev || cardlev || 0;
export const gradeIn = ({ insqua, cardqualev }: HeroRecord): number => insqua ?? cardqualev ?? 0;
export const tasksIn = ({ task, startask }: HeroRecord): number => task || startask || 0;
export const godHoodIn = ({ MagicCrystal, magicCrystal }: HeroRecord) =>
  [MagicCrystal, magicCrystal].find((worn) => worn?.baseId) ?? null;

export function toHero(record: HeroRecord): Hero {
  const { cardid = 0 } = record;
  const step = getTpl(cardid, true);
  const kind = getTpl(step?.sign ?? cardid);
  if (!kind) throw new Error(`there is no hero ${cardid}`);
  // field by field, so that all heroes have one shape: spreading their records is many times slower
  return {
    cardid,
    cardonlyid: record.cardonlyid ?? 0,
    gongming: record.gongming ?? 0,
    spiritlv: record.spiritlv ?? 0,
    limitoverlv: record.limitoverlv ?? 0,
    zhuanshu: record.zhuanshu ?? null,
    juexue: record.juexue ?? [],
    amulets: record.amulets ?? [],
    danyao: record.danyao ?? [],
    equips: record.equips ?? [],
    talents: record.talents ?? [],
    fates: record.fates ?? [],
    gemstones: record.gemstones ?? [],
    awakenstone: record.awakenstone ?? [],
    book: record.book ?? [],
    badges: record.badges ?? [],
    lev: levelIn(record) || 1,
    insqua: gradeIn(record),
    task: tasksIn(record),
    MagicCrystal: godHoodIn(record),
    sign: kind.sign,
    star: step?.star ?? record.star ?? 0,
    camp: kind.camp,
    job: kind.job,
  };
}
