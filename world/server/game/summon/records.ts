import { PrizeState, SummonCmd } from '#features/summon/SummonCmd';
import { SummonLoopprizesTpl } from '#features/summon/tpl/SummonLoopprizesTpl';
import { heroKinds } from '../card/index.ts';
import { Coin, Counter, countOf, DAILY, kept, type Player, table } from '../kit/index.ts';
import { turnOf } from './events.ts';
import { type Pity, summons } from './pools.ts';

/** A player's draws under one count type. */
interface DrawRecord extends Pity {
  totalins: number;
  /** The draws of the loop that runs, how many loops came before it, and the milestones that he has claimed in it. */
  instime: number;
  loops: number;
  claimed: number[];
  heroid: number;
  /** Of an event's draws: the day since which they count. */
  since?: number;
}

/** Their type is a count type. */
export const loops = table(SummonLoopprizesTpl);

export const drawsOf = kept('summon', () => ({
  records: {} as Record<number, DrawRecord>,
  /** Signs, by summon type. */
  wishes: {} as Record<number, number[]>,
  autosacrifice: false,
}));

/** By count type, as the next. */
export const freeToday = new Counter('summon.free', DAILY);
export const paidToday = new Counter('summon.paid', DAILY);
/** By the id of the limit. */
export const drawnToday = new Counter('summon.drawn', DAILY);

const newRecord = (): DrawRecord => ({
  totalins: 0,
  instime: 0,
  loops: 0,
  claimed: [],
  inevtime: 0,
  inevgottime: 0,
  heroid: 0,
});

/** What was kept of an event's draws holds only for the turn in which they were made. */
function currentRecord(player: Player, countType: number): DrawRecord {
  const record = drawsOf(player).records[countType];
  const kind = summons.all.find((row) => row.countType === countType && row.event);
  if (!kind) return record ?? newRecord();
  const since = turnOf(player.zone, kind)?.start ?? 0;
  return record?.since === since ? record : { ...newRecord(), since };
}

export function recordOf(player: Player, countType: number): DrawRecord {
  const { records } = drawsOf(player);
  records[countType] = currentRecord(player, countType);
  return records[countType];
}

export function prizeState({ claimed, instime }: DrawRecord, level: number): number {
  if (claimed.includes(level)) return PrizeState.GOT;
  return instime >= level ? PrizeState.CAN : PrizeState.CANNOT;
}

export function tellDraws(player: Player): void {
  const { wishes, autosacrifice } = drawsOf(player);
  const all = (field: 'countType' | 'dayType') => [...new Set(summons.all.map((row) => row[field]))];
  const known = (type: number) => currentRecord(player, type);
  player.send(SummonCmd.MSG_SUMMON, {
    choukajifen: countOf(player, Coin.RECRUIT_POINT),
    AutoSacrifice: autosacrifice,
    infos: all('countType').map((type) => {
      const { loops, claimed, since, ...counts } = known(type);
      const nextresettime = player.zone.startOf(player.zone.day + 1);
      return { choukatype: type, freetimesused: freeToday.of(player, type), nextresettime, ...counts };
    }),
    limittimes: all('dayType').flatMap((itemid) =>
      itemid ? [{ itemid, itemcount: drawnToday.of(player, itemid) }] : [],
    ),
    dailyresuses: all('countType').map((type) => ({ type, value: paidToday.of(player, type) })),
    loopprizes: loops.all.map(({ type, loopRwd }) => ({
      type,
      resettime: known(type).loops,
      prizes: loopRwd.map(([level = 0]) => ({ level, state: prizeState(known(type), level) })),
    })),
    wishcards: Object.entries(wishes).map(([type, signs]) => ({
      type: Number(type),
      wishcards: signs.map((cardid) => ({ cardid, camp: heroKinds.row(cardid).camp })),
    })),
  });
}
