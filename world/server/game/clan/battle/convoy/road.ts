// The convoys of a day: who is on the road, how far he has come, and what he carries.

import { WarGp } from '#features/clan/battle/cmd/ClanBattleCmd';
import { CBTransportTpl } from '#features/clan/battle/tpl/CBTransportTpl';
import { lootOf, STATIONS } from '#features/clan/battle/transport/convoyRules';
import type { Id } from '#game/kyr/netconnection/Id';
import { carried, compose, packSide, type Side, teamSide, WEARY } from '../../../combat/index.ts';
import { type LineUp, type Team, teamFrom, teamOf } from '../../../format/index.ts';
import { type Chance, kept, type Lot, lotsOf, parameter, table } from '../../../kit/index.ts';
import type { Guild } from '../../guilds.ts';
import { serialOf } from '../../rolls.ts';
import { asOf, byCells } from '../troops.ts';
import type { War } from '../War.ts';

/** Who waits at its stations, and how strong they are at each. */
export const kinds = table(CBTransportTpl, { foes: '#怪物|s', powers: '#战力|s' });

/** The `cond` of a kind whose stations have to be won within `param` rounds. */
const WITHIN_ROUNDS = 1;
/** The share of their hit points with which a beaten escort gets up again. */
const RALLIED = 0.3;
/** How many convoys the residents of a guild send a day, one after the other, and how often they win at a station. */
const Residents = { CONVOYS: 6, WINS: 0.7 };
/** A convoy's index is its day, and after that its number: those of players follow all of residents. */
const Index = { A_DAY: 1_000_000, OF_PLAYERS: 100_000 };

export interface Convoy {
  index: number;
  kind: number;
  owner: Id;
  guild: number;
  /** 0 while it is only offered. */
  left: number;
  /** A player's. Residents come with their main team. */
  lineUp?: LineUp;
  /** All are fought as it leaves, and each is told when the convoy gets there. `hp` goes by the cells of its escort. */
  stations: { won: boolean; hp: Record<number, number> }[];
}

export const roadOf = kept('clanBattle.road', () => ({
  /** Those of players, until the war's day ends. */
  convoys: [] as Convoy[],
  offered: 0,
  /** What raiders have taken, by the convoy's index. None is robbed twice. */
  losses: {} as Record<number, number>,
}));

const drawKind = (chance: Chance, except: readonly number[] = []) =>
  chance.pick(
    kinds.all.filter(({ id }) => !except.includes(id)),
    ({ weight }) => weight,
  ).id;

export function offer(war: War, owner: Id, guild: number, chance: Chance, except?: readonly number[]): Convoy {
  const index = war.day * Index.A_DAY + Index.OF_PLAYERS + ++roadOf(war.zone).offered;
  return { index, kind: drawKind(chance, except), owner, guild, left: 0, stations: [] };
}

export function residentsConvoys(war: War, guild: Guild): Convoy[] {
  const chance = war.chance('convoys', guild.id);
  const turn = parameter(WarGp.CONVOY_SECONDS) / Residents.CONVOYS;
  return chance.some(guild.residents, Residents.CONVOYS).map(({ id }, i) => ({
    index: war.day * Index.A_DAY + serialOf(guild.id) * Residents.CONVOYS + i,
    kind: drawKind(chance),
    owner: id,
    guild: guild.id,
    left: war.hour(WarGp.CONVOY_HOUR) + i * turn + (i ? chance.between(0, turn) : 0),
    stations: Array.from({ length: STATIONS }, () => ({ won: chance.happens(Residents.WINS), hp: {} })),
  }));
}

export const arrivalOf = ({ kind, left }: Convoy): number => left + kinds.row(kind).time;

export const isOnRoad = ({ time }: War, convoy: Convoy): boolean =>
  convoy.left > 0 && convoy.left <= time && time < arrivalOf(convoy);

/** The stations lie evenly between the start and the end. */
export function passedBy({ time }: War, { kind, left, stations }: Convoy): Convoy['stations'] {
  return stations.slice(0, Math.floor(((time - left) * (STATIONS + 1)) / kinds.row(kind).time));
}

/** What it carries by now, for its owner and for his guild. */
export function cargoOf(war: War, convoy: Convoy): { personal: Lot[]; supplies: Lot } {
  const row = kinds.row(convoy.kind);
  const won = ([1, 2, 3] as const).filter((n) => passedBy(war, convoy)[n - 1]?.won);
  const supplies = lotsOf([row.clanRwd, ...won.map((n) => row[`monClanRwd${n}`])])[0]!;
  return {
    personal: lotsOf([row.playerRwd, ...won.map((n) => row[`monPlayerRwd${n}`])]),
    supplies: { ...supplies, itemcount: supplies.itemcount - (roadOf(war.zone).losses[convoy.index] ?? 0) },
  };
}

export const residentsHaul = (war: War, guild: Guild): number =>
  residentsConvoys(war, guild).reduce((sum, convoy) => sum + cargoOf(war, convoy).supplies.itemcount, 0);

/** Half of its supplies go to another guild. */
export function rob(war: War, convoy: Convoy, guild: number): void {
  const loot = lootOf(cargoOf(war, convoy).supplies.itemcount);
  roadOf(war.zone).losses[convoy.index] = loot;
  war.campOf(guild).supplies += loot;
}

export const mayBeRaided = (war: War, convoy: Convoy): boolean =>
  isOnRoad(war, convoy) && !(convoy.index in roadOf(war.zone).losses);

export function escortOf(war: War, { owner, lineUp }: Convoy): Team {
  const person = asOf(war, war.zone.game.personOf(owner)!);
  return lineUp ? teamFrom(person, lineUp) : teamOf(person);
}

export const healthOf = (war: War, convoy: Convoy): Record<number, number> => passedBy(war, convoy).at(-1)?.hp ?? {};

export const escortSide = (war: War, convoy: Convoy): Side =>
  carried(byCells(teamSide(escortOf(war, convoy))), healthOf(war, convoy));

/** The escort meets each station with the wounds of the last. */
export function setOut(war: War, convoy: Convoy, lineUp: LineUp, chance: Chance): void {
  Object.assign(convoy, { lineUp, left: war.time });
  const { monFB1, monFB2, monFB3, foes, powers, cond, param } = kinds.row(convoy.kind);
  const escort = escortSide(war, convoy);
  const rallied = Object.fromEntries(escort.fighters.map(({ slot }) => [slot, RALLIED]));
  for (const [i, ins] of [monFB1, monFB2, monFB3].entries()) {
    const left = carried(escort, convoy.stations.at(-1)?.hp ?? {});
    const right = packSide(ins, foes, Number(powers.split('|')[i]) * WEARY);
    const { outcome } = compose({ ins, left, right, rounds: cond === WITHIN_ROUNDS ? param : undefined }, chance);
    convoy.stations.push({ won: outcome.win, hp: outcome.left.pool ? outcome.left.hp : rallied });
  }
}
