/*
 * Lets players choose, send, raid and look up convoys. A request first makes the player a soldier
 * of his guild's war, and `REQ_TRANSPORT` then finds its handler in `QUERIES` by `qtype`. An offer
 * turns into a convoy when `setOut` gives it a start, and from then on its position, cargo and
 * wounds are worked out from the war's time. Players' convoys stay in the zone's road until the
 * war day ends, while those of residents are built anew whenever they are needed.
 */
import { CBTransportOptType, ClanBattleCmd, WarCode, WarGp } from '#features/clan/battle/cmd/ClanBattleCmd';
import { ESCORT_SIZE, FULL_HEALTH } from '#features/clan/battle/transport/convoyRules';
import { convoyAt } from '#features/clan/battle/warRules';
import type {
  Partly,
  pbClanWarQueryPlunderTask,
  pbClanWarStartTransportTask,
  pbClanWarTransportQuery,
  pbSetFullDataFormation,
  stTransportTask,
} from '#game/kyr/netconnection/command';
import { asFullData, type LineUp, teamFrom } from '../../../format/index.ts';
import {
  Coin,
  Counter,
  DAILY,
  did,
  type Feature,
  FunID,
  type Lot,
  lookOf,
  need,
  type Player,
  parameter,
  pay,
} from '../../../kit/index.ts';
import { briefingOf } from '../../../video/records.ts';
import { warOf } from '../days.ts';
import { tellHeroes, tellMap } from '../news.ts';
import { done, needSoldier, type Soldier } from '../orders.ts';
import { heroesIn, needWarTeam, spendActions } from '../troops.ts';
import type { War } from '../War.ts';
import { raid, raidsOf } from './raids.ts';
import {
  arrivalOf,
  type Convoy,
  cargoOf,
  escortOf,
  healthOf,
  isOnRoad,
  mayBeRaided,
  offer,
  passedBy,
  residentsConvoys,
  roadOf,
  setOut,
} from './road.ts';

declare module '../../../kit/deeds.ts' {
  interface Deeds {
    sentConvoy: Plain;
    /** `of` is 1 where he has won. */
    raidedConvoy: Plain;
  }
}

/**
 * Convoys already sent count too, so a player gets no fourth one on the same day.
 */
const OFFERS = 3;
/** The action points that it takes of each hero. */
const Toll = { ESCORT: 1, RAID: 1 };
/** How likely a resident falls on a player's convoy. */
const AMBUSH = 0.4;
const NO_DIAMONDS = 20;

const raidsToday = new Counter('clanBattle.raided', DAILY);

const convoysOf = ({ zone, id }: Player): Convoy[] => roadOf(zone).convoys.filter(({ owner }) => owner === id);
const asPair = ({ itemid, itemcount }: Lot) => ({ key: itemid, val: itemcount });

function asTask(war: War, convoy: Convoy): Partly<stTransportTask> {
  const offered = { nId: convoy.kind, tmpIndex: convoy.index };
  // An offer has `left` at 0, and by the clock it would seem to have passed its stations and
  // arrived long ago, so it stops here.
  if (!convoy.left) return offered;
  const { personal, supplies } = cargoOf(war, convoy);
  const team = asFullData(escortOf(war, convoy));
  const hp = healthOf(war, convoy);
  // A cell without an entry counts as unhurt, as before the first station. Rounding up keeps a
  // hero with a sliver of health from showing 0.
  const cardinfos = team.cardinfos?.map((one) => ({ ...one, curhp: Math.ceil(FULL_HEALTH * (hp[one.cardpos!] ?? 1)) }));
  return {
    ...offered,
    nLeftsec: Math.max(0, arrivalOf(convoy) - war.time),
    team: { ...team, cardinfos },
    prizeForClan: [asPair(supplies)],
    prizeForPlayer: personal.map(asPair),
    level: passedBy(war, convoy).map(({ won }, i) => ({ key: i + 1, val: Number(won) })),
  };
}

const asView = (war: War, convoy: Convoy) => ({
  task: asTask(war, convoy),
  player: lookOf(war.zone.game.personOf(convoy.owner)!),
});

/** How far his convoys were when he was last told of them. */
const told = new WeakMap<Player, string>();

/**
 * Sums up what can change without a request from him. A raid that succeeds, for instance, turns
 * `[1,true,true]` into `[1,true,false]`, as a robbed convoy can't be raided again.
 */
function progressOf(war: War, player: Player): string {
  const stages = convoysOf(player).map((one) => [passedBy(war, one).length, isOnRoad(war, one), mayBeRaided(war, one)]);
  return JSON.stringify(stages);
}

function tellOwn(war: War, player: Player): void {
  // Noted whenever he is told, also in answer to a request, so that `follow` doesn't repeat the
  // same news.
  told.set(player, progressOf(war, player));
  player.send(ClanBattleCmd.RET_TRANSPORT_TASKS, { tasks: convoysOf(player).map((convoy) => asTask(war, convoy)) });
}

/** Whoever has a convoy out hears of each station, of a raid and of its arrival. */
function follow(player: Player): void {
  if (!convoysOf(player).some(({ left }) => left)) return;
  const war = warOf(player.zone);
  // A player with no entry in `told` yet differs from any progress and is told at once.
  if (progressOf(war, player) !== told.get(player)) tellOwn(war, player);
}

const needDepartures = ({ time }: War) => need(convoyAt(time, parameter).isTransport, WarCode.ERR_SEC);

/** `except` names the kinds that he has paid to be rid of. Were all of a kind, he would have no choice. */
function fillOffers({ war, player, guild }: Soldier, except: readonly number[] = []): void {
  for (let count = convoysOf(player).length; count < OFFERS; count++) {
    // Read again in each round, as the push below adds to them. With kinds 1 and 1 the third draw
    // leaves out 1, and with 1 and 2 it leaves out no more than `except`.
    const others = new Set(convoysOf(player).map(({ kind }) => kind));
    const only = count === OFFERS - 1 && others.size === 1 ? others : [];
    roadOf(war.zone).convoys.push(offer(war, player.id, guild.id, player.chance, [...except, ...only]));
  }
  tellOwn(war, player);
}

/** Of all guilds, his own too. */
function targetsIn(war: War): Convoy[] {
  if (!convoyAt(war.time, parameter).isRaid) return [];
  // Residents' convoys aren't stored, but their index follows from the day, the guild and their
  // turn, so a loss noted under it is found again.
  const all = [...roadOf(war.zone).convoys, ...war.guilds.flatMap((guild) => residentsConvoys(war, guild))];
  return all.filter((convoy) => mayBeRaided(war, convoy));
}

/** Entrusted heroes stay with the cities. */
function needOwnTeam({ war, player }: Soldier, wish: pbSetFullDataFormation | null): LineUp {
  const lineUp = needWarTeam(war, player, wish, [1, ESCORT_SIZE]);
  need(
    lineUp.places.every(({ lender }) => !lender),
    WarCode.FORMATION_CARD_ERR,
  );
  return lineUp;
}

const QUERIES: Record<number, (soldier: Soldier, query: pbClanWarTransportQuery) => void> = {
  [CBTransportOptType.EQT_RETURN]: (soldier) => fillOffers(soldier),

  [CBTransportOptType.EQT_REFRESH](soldier) {
    const { war, player } = soldier;
    const road = roadOf(war.zone);
    const waiting = convoysOf(player).filter(({ left }) => !left);
    needDepartures(war);
    need(waiting.length, WarCode.QUERY_MAX);
    // Paid after the checks and before the road changes, so a refusal leaves both his diamonds and
    // his offers as they were.
    pay(player, [Coin.YB, parameter(WarGp.CONVOY_REFRESH_PRICE)], NO_DIAMONDS);
    // The old offers have to go first, since `fillOffers` counts them. With one convoy sent and
    // two waiting, one is left and two are drawn, of other kinds than those two.
    road.convoys = road.convoys.filter((convoy) => !waiting.includes(convoy));
    fillOffers(
      soldier,
      waiting.map(({ kind }) => kind),
    );
  },

  [CBTransportOptType.EQT_PLUNDER]({ war, player }) {
    const targets = targetsIn(war);
    const tasks = war.guilds.flatMap(({ id, name }) => {
      const taskIndexs = targets.filter(({ guild }) => guild === id).map(({ index }) => index);
      // The empty list makes `flatMap` drop a guild that has nothing to raid.
      return taskIndexs.length ? { clanId: id, clanName: name, taskIndexs } : [];
    });
    player.send(ClanBattleCmd.RET_CLAN_TRANSPORT_TASK, { plunderNum: raidsToday.of(player), tasks });
  },

  [CBTransportOptType.EQT_RETURN_CLAN_TASK]({ war, player }, { parm1 }) {
    const asked = targetsIn(war).filter(({ index }) => parm1.includes(index));
    player.send(ClanBattleCmd.RET_ALL_TRANSPORT_TASKS, { task: asked.map((convoy) => asView(war, convoy)) });
  },

  [CBTransportOptType.EQT_TRANKS_RECORD]({ war, player }, { parm2 }) {
    const convoy = need(
      convoysOf(player).find(({ index }) => index === parm2),
      WarCode.ERR_DATA,
    );
    // The escort fights on the left, so `winside` is 0 where it has won and 1 where the station
    // has. Only stations already passed are told, though all were fought at the start.
    const records = passedBy(war, convoy).map(({ won }, i) => ({
      taskindex: convoy.index,
      taskId: convoy.kind,
      fightnum: i + 1,
      winside: Number(!won),
    }));
    player.send(ClanBattleCmd.RET_TRANSPORT_TASK_RECORD, { records });
  },

  [CBTransportOptType.EQT_PLUNDER_RECORD]({ player }, { parm2 }) {
    const objside = Number(parm2);
    // A raid keeps just the number of its replay, and the briefing is fetched from the zone on
    // each request. A side without raids leaves `records` undefined.
    const records = raidsOf(player)[objside]?.map((one) => ({
      ...one,
      briefing: briefingOf(player.zone, one.recordId),
    }));
    player.send(ClanBattleCmd.RET_PLUNDER_RECORDS, { objside, records });
  },
};

function sendConvoy(player: Player, { taskIndex, _formation }: pbClanWarStartTransportTask): void {
  const soldier = needSoldier(player);
  const { war, guild } = soldier;
  needDepartures(war);
  const convoy = need(
    convoysOf(player).find(({ index }) => index === taskIndex),
    WarCode.ERR_DATA,
  );
  need(!convoy.left, WarCode.REPEAT_QUERY);
  const lineUp = needOwnTeam(soldier, _formation);
  const { chance } = player;
  // The offer may date from a guild that he has left since. Supplies go to the convoy's guild, so
  // it is settled at departure.
  convoy.guild = guild.id;
  // Has to come before the appointments below, because `arrivalOf` needs the start that is set
  // here.
  setOut(war, convoy, lineUp, chance);
  spendActions(war, heroesIn(player.id, lineUp), Toll.ESCORT);
  // The ambush falls at least a second after the start and a second before the arrival, since a
  // convoy can be raided only while it is on the road.
  if (chance.happens(AMBUSH)) war.appoint(chance.between(war.time + 1, arrivalOf(convoy) - 1), 'ambush', convoy.index);
  war.appoint(arrivalOf(convoy), 'arrive', convoy.index);
  did(player, 'sentConvoy');
  tellOwn(war, player);
  done(soldier, ClanBattleCmd.REQ_STATR_TRANSPORT_TASK);
}

function raidConvoy(player: Player, { taskIndex, _formation }: pbClanWarQueryPlunderTask): void {
  const soldier = needSoldier(player);
  const { war, guild } = soldier;
  need(convoyAt(war.time, parameter).isRaid, WarCode.ERR_SEC);
  need(raidsToday.of(player) < parameter(WarGp.RAIDS_A_DAY), WarCode.QUERY_MAX);
  // Finds nothing if the convoy has arrived, was robbed before or never existed, and all of these
  // give the same code.
  const convoy = need(
    targetsIn(war).find(({ index }) => index === taskIndex),
    WarCode.TRANS_END,
  );
  // The owner is compared as well, because he may have changed guilds while his convoy still
  // travels for the old one.
  need(convoy.guild !== guild.id && convoy.owner !== player.id, WarCode.ERR_CLAN);
  const lineUp = needOwnTeam(soldier, _formation);
  // with all that it carries until then
  const raided = asView(war, convoy);
  const { report, outcome } = raid(war, teamFrom(player, lineUp), guild.id, convoy, player.chance);
  // Counts a lost raid as well as a won one.
  raidsToday.add(player, 1);
  spendActions(war, heroesIn(player.id, lineUp), Toll.RAID);
  did(player, 'raidedConvoy', { of: Number(outcome.win) });
  tellMap(war, player, guild.id);
  tellHeroes(war, player);
  player.send(ClanBattleCmd.RET_PLUNDER_RESULT, { task: raided, fightresult: report });
}

/** Members bring their guild supplies each afternoon, and take them from other guilds. */
export const clanConvoy: Feature = {
  // the day's convoys are counted before they are forgotten
  after: ['clanAffairs'],
  funcId: FunID.CLAN_BATTLE,
  meanwhile: follow,
  requests: {
    // An unknown `qtype` is refused before the player's guild is looked at.
    [ClanBattleCmd.REQ_TRANSPORT]: (player, query) =>
      need(QUERIES[query.qtype], WarCode.ERR_DATA)(needSoldier(player), query),
    [ClanBattleCmd.REQ_STATR_TRANSPORT_TASK]: sendConvoy,
    [ClanBattleCmd.REQ_PLUNDER_TASK]: raidConvoy,
  },
  // Heroes are held by the clock alone and come free at the arrival without any further step.
  warLocks: (war) =>
    roadOf(war.zone).convoys.flatMap((convoy) => (isOnRoad(war, convoy) ? heroesIn(convoy.owner, convoy.lineUp) : [])),
  // The count may start again at 0 because an index contains the day: the third offer of day 12 is
  // 12100003.
  warDayEnds: ({ zone }) => void Object.assign(roadOf(zone), { convoys: [], offered: 0, losses: {} }),
};
