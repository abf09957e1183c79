// Raids on convoys, their records, and what else happens on the road while nobody looks.

import { RaidSide } from '#features/clan/battle/transport/convoyRules';
import type { Id } from '#game/kyr/netconnection/Id';
import { compose, type Fought, instances, teamSide } from '../../../combat/index.ts';
import { type Team, teamOf } from '../../../format/index.ts';
import { type Chance, kept, type Player, Resident } from '../../../kit/index.ts';
import { hold, keepBattle } from '../../../video/records.ts';
import { asOf } from '../troops.ts';
import type { War } from '../War.ts';
import { type Convoy, cargoOf, escortSide, kinds, mayBeRaided, roadOf, rob } from './road.ts';

const RAID = 2027;
/** How many a player keeps of each side. */
const RECORDS = 20;

interface Raid {
  dotime: number;
  taskindex: number;
  taskId: number;
  /** Its number among the replays. */
  recordId: number;
  /**
   * 0 where the raiders, who fight on the left, have won, and 1 where the escort has.
   */
  winside: number;
}

/** By `RaidSide`, the oldest first. */
export const raidsOf = kept('clanBattle.raids', (): Record<number, Raid[]> => ({}));

function remember({ zone }: War, id: Id, side: number, raid: Raid): void {
  const person = zone.game.personOf(id)!;
  if (person instanceof Resident) return;
  // The new raid goes to the end and the oldest fall out at the front. A 21st entry leaves the
  // first one in `slice(0, -RECORDS)`, whose replay is let go, and with 20 or fewer that slice is
  // empty.
  const raids = [...(raidsOf(person)[side] ?? []), raid];
  raidsOf(person)[side] = raids.slice(-RECORDS);
  hold(zone, raid.recordId, 1);
  for (const { recordId } of raids.slice(0, -RECORDS)) hold(zone, recordId, -1);
}

/**
 * The escort enters with the wounds of the last station it has passed. Both sides get a record of
 * the fight, but a lost raid takes nothing and leaves the convoy open to others.
 */
export function raid(war: War, raiders: Team, guild: number, convoy: Convoy, chance: Chance): Fought {
  const fought = compose({ ins: RAID, left: teamSide(raiders), right: escortSide(war, convoy) }, chance, war.time);
  const { fightindex: recordId } = keepBattle(war.zone, instances.row(RAID).combatType, fought);
  const { win } = fought.outcome;
  const record = { dotime: war.time, taskindex: convoy.index, taskId: convoy.kind, recordId, winside: Number(!win) };
  remember(war, raiders.person.id, RaidSide.MINE, record);
  // A copy, so that the two players' lists don't share one object.
  remember(war, convoy.owner, RaidSide.ON_ME, { ...record });
  if (win) rob(war, convoy, guild);
  return fought;
}

/**
 * Knows players' convoys only, and these are forgotten when the war's day ends, so an appointment
 * has to fall before that.
 */
const convoyOf = ({ zone }: War, index: number) => roadOf(zone).convoys.find((one) => one.index === index)!;

/** A resident of another guild falls on a player's convoy. */
export function ambush(war: War, index: number): void {
  const convoy = convoyOf(war, index);
  const rivals = war.guilds.filter(({ id, residents }) => id !== convoy.guild && residents.length);
  // Another raid may have robbed the convoy since the ambush was appointed, and then it is
  // dropped.
  if (!rivals.length || !mayBeRaided(war, convoy)) return;
  const chance = war.chance('ambush', index);
  const { id, residents } = chance.pick(rivals);
  raid(war, teamOf(asOf(war, chance.pick(residents))), id, convoy, chance);
}

/** A player's convoy has come to its end. */
export function arrive(war: War, index: number): void {
  const convoy = convoyOf(war, index);
  // At the arrival every station lies behind it, so the prizes of all that were won are included,
  // and what raiders took is already subtracted.
  const { personal, supplies } = cargoOf(war, convoy);
  const text = `您护送的${kinds.row(convoy.kind).name}到了，公会收下了${supplies.itemcount}份物资。`;
  war.campOf(convoy.guild).supplies += supplies.itemcount;
  war.post(war.zone.game.personOf(convoy.owner) as Player, '物资运输奖励', text, personal);
}
