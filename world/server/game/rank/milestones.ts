/*
 * Remembers who in a zone reached each milestone first, and lets players claim the rewards.
 * Records belong to the zone and claims to the player, so one person's record opens the reward to
 * others. `noteRecords` first enters the residents, once a day, and then the player; `tellRecords`
 * sends the outcome along with the player's claims.
 */
import { RankAchCode, RankCmd } from '#features/rank/RankCmd';
import { RankID } from '#features/rank/RankID';
import { RankAchTpl } from '#features/rank/tpl/RankAchTpl';
import type { Id } from '#game/kyr/netconnection/Id';
import {
  FunID,
  HOUR,
  isOpen,
  kept,
  nameplateOf,
  need,
  type Person,
  type Player,
  Resident,
  reward,
  table,
  type Zone,
} from '../kit/index.ts';
import { levelAt } from '../Resident.ts';
import { levelOf } from '../role.ts';
import { scoreOf } from './rankings.ts';

/** So many are remembered of each milestone. */
const HOLDERS = 5;

interface Holder {
  id: Id;
  level: number;
  time: number;
}

const milestones = table(RankAchTpl);
/** `day` is the last on which the residents were looked at. */
const recordsOf = kept('rank.records', () => ({ day: 0, holders: {} as Record<number, Holder[]> }));
const claimsOf = kept('rank', () => ({ claimed: [] as number[] }));

/** Enters somebody with all that he has reached, as far as there is room, and with his level then. Gives whether it has. */
function enter(person: Person, when: (row: RankAchTpl, value: number) => number): boolean {
  const { zone, id } = person;
  const { holders } = recordsOf(zone);
  // One person's score is worked out once for each ranking type, however many milestones share it.
  const values = new Map<number, number>();
  let entered = false;
  for (const row of milestones.all) {
    const { id: index, rankType, cond } = row;
    const earlier = holders[index] ?? [];
    if (earlier.length >= HOLDERS || earlier.some((holder) => holder.id === id)) continue;
    if (!values.has(rankType)) values.set(rankType, scoreOf(person, rankType).dwValue);
    const value = values.get(rankType)!;
    if (value < cond) continue;
    const time = Math.floor(when(row, value));
    // A resident's level is worked back to the day of the record. A player's is his present one,
    // as he is entered at the present time.
    const levelThen =
      person instanceof Resident ? levelAt(zone.dayOf(time - person.late), person.zeal) : levelOf(person);
    const level = rankType === RankID.LEVEL ? cond : levelThen;
    // A new list replaces the old one: `catchUp` holds a shallow copy of `holders` and relies on
    // the lists in it staying as they were.
    holders[index] = [...earlier, { id, level, time }].sort((a, b) => a.time - b.time);
    entered = true;
  }
  return entered;
}

/**
 * Residents grow while nobody looks: they are taken to have got there on the way, the lower milestones the earlier, but not
 * before those who were entered earlier.
 */
export function catchUp(zone: Zone): boolean {
  const records = recordsOf(zone);
  if (records.day === zone.day) return false;
  const now = zone.game.clock.seconds;
  // Has to be worked out before `records.day` is overwritten below. In a zone never looked at, 0
  // becomes day 1.
  const lastDay = zone.startOf(Math.max(1, records.day));
  const earlier = { ...records.holders };
  records.day = zone.day;
  const minutes = zone.chance('milestones', zone.day);
  const keenest = zone.residents.slice(0, HOLDERS);
  // `map` with `includes` enters all of them, where `some` would stop at the first who got in.
  return keenest
    .map((one, i) =>
      enter(one, ({ id, rankType, cond }, value) => {
        const since = Math.max(lastDay, earlier[id]?.at(-1)?.time ?? 0);
        // The last factor runs from 0.8 to 0.96, so the time never passes `now`. For a `cond` of
        // 50 and a value of 100, the keenest gets 0.25 * 0.8 = 0.2 of the way from `since`.
        if (rankType !== RankID.LEVEL) return since + (now - since) * (cond / value) ** 2 * (0.8 + i / 25);
        // within the hour at which he grew
        const spare = minutes.between(0, HOUR - 1);
        return Math.min(now, Math.max(since + spare, one.reached(cond) - spare));
      }),
    )
    .includes(true);
}

/** Brings the records up to date, and gives whether they have changed. */
export const noteRecords = (player: Player): boolean =>
  [catchUp(player.zone), enter(player, () => player.now)].includes(true);

export function tellRecords(player: Player): void {
  const heads = new Map<Id, number | undefined>();
  const infos = Object.entries(recordsOf(player.zone).holders).flatMap(([index, holders]) =>
    holders.map(({ id, level, time }) => {
      const person = player.game.personOf(id)!;
      if (!heads.has(id)) heads.set(id, person instanceof Resident ? person.head : nameplateOf(person).headId);
      const playerinfo = {
        playeronlyid: id,
        playername: person.name,
        headid: heads.get(id),
        playerlevel: level,
        timetick: time,
      };
      return { chartachindex: Number(index), playerinfo };
    }),
  );
  player.send(RankCmd.RET_CHARTACH_SIMPLE, { infos });
  tellClaims(player);
}

const tellClaims = (player: Player) =>
  player.send(RankCmd.RET_CHARTACH_PRIZE, { prizegetlog: claimsOf(player).claimed });

export function claim(player: Player, ids: readonly number[]): void {
  const { claimed } = claimsOf(player);
  const { holders } = recordsOf(player.zone);
  const rows = [...new Set(ids)].map((id) => need(milestones.get(id), RankAchCode.ETC));
  for (const { id, rankType } of rows) {
    // Asks whether anybody holds the milestone, not whether this player does. A single one without
    // a holder refuses the whole request, before anything is marked as claimed.
    need(holders[id] && (rankType !== RankID.ARENA || isOpen(player, FunID.ARENA)), RankAchCode.CONDITION);
  }
  // For ids 3, 3 and 4 with 3 already claimed, the duplicate is gone by now and only 4 is paid.
  const due = rows.filter(({ id }) => !claimed.includes(id));
  need(due.length, rows.length === 1 ? RankAchCode.GOT : RankAchCode.NOTHING);
  claimed.push(...due.map(({ id }) => id));
  reward(
    player,
    due.flatMap((row) => row.reward),
  );
  tellClaims(player);
  player.result(RankCmd.REQ_CHARTACH_QUERY, RankAchCode.SUCC, { parm2: due[0]!.id });
}
