/*
 * Answers what players ask about the mines and carries out what they do there. Queries pass one
 * check that the season is open and are then handed on by their type; attacks come in as a request
 * of their own. Handlers that change something first put their conditions to `need`, then spend,
 * then write to the miner or the holding, and send the new state last. The daily hooks tell
 * players when a season runs and settle its scores once it is over.
 */
import { ChapionShipCmd, CountdownType } from '#features/chapionship/ChapionShipCmd';
import {
  DragonVeinCode as Code,
  DragonVeinBuffType,
  DragonVeinCmd,
  MineParam,
  Pioneer,
  DragonVeinQueryType as Query,
  YIELD_ADDITION,
} from '#features/dragonVein/DragonVeinCmd';
import { gatheredBy } from '#features/dragonVein/mineRules';
import { MapActType } from '#features/map/MapActType';
import { RankID } from '#features/rank/RankID';
import { RewardType } from '#features/reward/RewardType';
import type { pbDragonVeinCompeteQuery, pbQueryDragonVein } from '#game/kyr/netconnection/command';
import { checkTeam, lineUpIn } from '../format/index.ts';
import {
  Coin,
  did,
  type Feature,
  FunID,
  give,
  isOpen,
  MINUTE,
  need,
  type Player,
  parameter,
  pay,
  reward,
} from '../kit/index.ts';
import { earnPoints, hasPaidTrack, tellTracks } from '../reward/index.ts';
import { briefingOf } from '../video/records.ts';
import { catchUp, fightFor, Points } from './fights.ts';
import { forgetTold, needBuff, needFit, spendActions, tellHeroes } from './heroes.ts';
import { asMine, type Holding, heldBy, holdingOf, isTruce, raidOn } from './holdings.ts';
import { addScore, gatheringSince, minerOf, payForSeason, scoreOf } from './miners.ts';
import { seasonOf, secondsLeft } from './season.ts';
import { additions, mines, pioneers } from './tables.ts';
import { makeUpPast } from './veteran.ts';

/**
 * Merged into the kit's own interface, which is how `attack` can report `tookMine` through `did`.
 */
declare module '../kit/deeds.ts' {
  interface Deeds {
    tookMine: Plain;
  }
}

/**
 * The `parm` fields change meaning with the query: `parm1` is a group in `tellVacant`, a type of
 * fight in `tellFights`, a pioneer in `claimPioneer` and a mine in `addDefenders`.
 */
type Asked = pbQueryDragonVein;

/**
 * Limits both the mines a client may ask about at once and the vacant ones offered to it.
 */
const PAGE = 10;
/**
 * What `checkTeam` finds wrong, in the codes of this feature: an empty team has its own, other
 * faults of heroes share one, and so do those of relics.
 */
const TEAM_CODES = {
  NOBODY: Code.FORMATION_NUM,
  TOO_MANY: Code.FORMATION_ERR,
  NO_SUCH_HERO: Code.FORMATION_ERR,
  HERO_TWICE: Code.FORMATION_ERR,
  KIND_TWICE: Code.FORMATION_ERR,
  BAD_CELL: Code.FORMATION_ERR,
  NO_SUCH_RELIC: Code.ERR_GODW,
  RELIC_TWICE: Code.ERR_GODW,
  TOO_MANY_RELICS: Code.ERR_GODW,
  NO_SUCH_TACTIC: Code.ERR_ZHENXING,
};

/** Those who have been told that no season runs. */
const waiting = new WeakSet<Player>();

// ---- what is told ----

function tellSeason(player: Player): void {
  const nCoutdownval = secondsLeft(player.zone);
  catchUp(player.zone);
  // A player who was told 0 stays in `waiting` until `meanwhile` sees a season running and comes
  // back here, which takes him out again.
  if (nCoutdownval) waiting.delete(player);
  else waiting.add(player);
  player.send(ChapionShipCmd.ACT_OPEN, { nType: CountdownType.ET_DRAGONMINE, nCoutdownval });
}

/**
 * The veteran's past is made up first, so that the mines and the score it adds are already in this
 * answer. Only the first ten ids are looked at, and unknown ones among them are dropped without
 * being replaced.
 */
function tellPage(player: Player, { parm4 }: Asked): void {
  const { zone } = player;
  const { begin, end } = seasonOf(zone);
  makeUpPast(player);
  catchUp(zone);
  tellHeroes(player, true);
  player.send(DragonVeinCmd.RET_MAIN_UI, {
    theseasonBegin: begin,
    theseasonEnd: end,
    mineinfos: parm4.slice(0, PAGE).flatMap((id) => (mines.get(id) ? asMine(zone, mines.row(id)) : [])),
    parm1: Number(minerOf(player).freeUsedIn === begin),
    myRes: scoreOf(player),
    TheEmenys: minerOf(player).enemies,
  });
}

/** The best of a group that nobody holds. */
function tellVacant(player: Player, { parm1 }: Asked): void {
  // `filter` makes a new array, so the sorting below does not disturb the order of the table.
  const free = mines.all.filter((mine) => mine.group === parm1 && !holdingOf(player.zone, mine));
  const best = free.sort((a, b) => b.lev - a.lev).slice(0, PAGE);
  player.send(DragonVeinCmd.RET_VACANT_RESULT, { mineinfos: best.map(({ id }) => ({ mineId: id })) });
}

function tellOwn(player: Player): void {
  const mineinfos = heldBy(player).map(({ mineId }) => asMine(player.zone, mines.row(mineId)));
  player.send(DragonVeinCmd.RET_MY_MINES, { onlyId: player.id, mineinfos });
}

function tellFights(player: Player, { parm1 }: Asked): void {
  // `type` is taken out of each record because the answer names it once, as `retType`.
  const records = minerOf(player)
    .fights.filter(({ type }) => type === parm1)
    .map(({ type: _, ...fight }) => ({ ...fight, briefing: briefingOf(player.zone, fight.logOnlyId) }));
  player.send(DragonVeinCmd.RET_FIGHT_RECORDS, { onlyId: player.id, retType: parm1, records });
}

function tellEnemies(player: Player): void {
  const { zone, id } = player;
  // Goes through the mines and not through the enemies: an enemy with three mines appears three
  // times, and one without a mine not at all.
  const mineinfos = mines.all.flatMap((mine) => {
    const holding = holdingOf(zone, mine);
    return holding && minerOf(player).enemies.includes(holding.holder) ? asMine(zone, mine, holding) : [];
  });
  player.send(DragonVeinCmd.RET_THE_EMENYS, { onlyId: id, mineinfos });
}

// ---- pioneers ----

const lastClaimOf = (player: Player, id: number) => gatheringSince(player, id, seasonOf(player.zone).begin);

function tellPioneers(player: Player): void {
  const infos = pioneers.all.map(({ id }) => ({ val1: id, val2: lastClaimOf(player, id) }));
  player.send(DragonVeinCmd.RET_KAITUOZHE, { infos });
}

/**
 * Refuses when nothing has been gathered, before `claimed` is touched, so an early claim does not
 * cost the time gathered so far.
 */
function claimPioneer(player: Player, { parm1: id }: Asked): void {
  const pioneer = need(pioneers.get(id));
  need(id === Pioneer.NORMAL || hasPaidTrack(player, RewardType.DRAGON_VEIN));
  const { seconds, amount } = gatheredBy(pioneer, player.now - lastClaimOf(player, id));
  need(amount, Code.NOTHING_GATHERED);
  // Seconds short of a full minute are carried over: after 150 seconds, 150 % 60 = 30, so the next
  // gathering counts from 30 seconds ago.
  minerOf(player).claimed[id] = player.now - (seconds % MINUTE);
  addScore(player, amount);
  reward(player, [pioneer.item, amount]);
  tellPioneers(player);
}

// ---- mines ----

function attack(
  player: Player,
  { mineId, guardOnlyId, additions: assists, emenyTeams }: pbDragonVeinCompeteQuery,
): void {
  const mine = need(mines.get(mineId), Code.ERR_MINE);
  // Undefined if nobody holds the mine; its robot is then the guard.
  const holding = holdingOf(player.zone, mine);
  need(secondsLeft(player.zone), Code.CLOSED);
  need(!isTruce(player.now), Code.TRUCE);
  need(holding?.holder !== player.id, Code.IS_MINES);
  // The client names the guard it has seen. If the mine has changed hands meanwhile, the attack is
  // refused and does not fall on somebody else.
  need(guardOnlyId === (holding?.holder ?? mine.robot), Code.GUARD_TURN);
  need(heldBy(player).length < parameter(MineParam.MOST_MINES), Code.ERR_OCCUPY_MAX);
  const lineUp = lineUpIn(player, need(emenyTeams, Code.FORMATION_NUM));
  const team = checkTeam(player, lineUp, { most: mine.occupyHeroNum, codes: TEAM_CODES });
  // Each assist is checked by itself below, so a buff sent twice has to be caught here: ids 1 and
  // 1 make a set of one against a list of two.
  need(new Set(assists.map(({ buffId }) => buffId)).size === assists.length, Code.FORMATION_ERR);
  for (const buff of assists) needBuff(player, DragonVeinBuffType.ASSIST, buff);
  // Heroes locked by assists are checked and charged together with those who fight.
  const heroes = [...lineUp.places.map(({ id }) => id), ...assists.flatMap(({ lockhero }) => lockhero)];
  needFit(player, heroes, mine);

  // Nothing is spent before this point, so a refusal above costs the player nothing.
  spendActions(player, heroes, mine);
  const { win, plunder, report } = fightFor(mine, holding, { team, lineUp, assists, at: player.now }, player.chance);
  const points = win ? Points.TOOK : Points.FAILED;
  // Without plunder there is nothing to give, and the score below grows by 0.
  const booty = plunder ? give(player, [mine.item, plunder]) : [];
  addScore(player, plunder);
  earnPoints(player, RewardType.DRAGON_VEIN, points);
  did(player, 'fought', { of: MapActType.DRAGON_VEIN, win });
  if (win) did(player, 'tookMine');
  tellHeroes(player);
  // The points were already credited by `earnPoints`; here they only appear as an item for
  // display.
  const prizes = [...booty, { itemid: parameter(MineParam.POINTS_ITEM), itemcount: points }];
  player.send(DragonVeinCmd.RET_COMPETE, { onlyId: player.id, prizes, fightresult: report });
}

/**
 * Callers write to the holding they get from here, so it has to be the stored one and not a copy.
 */
const needOwn = (player: Player, id: number): Holding =>
  need(
    heldBy(player).find(({ mineId }) => mineId === id),
    Code.IS_NOT_MINES,
  );

const tellMine = (player: Player, id: number) =>
  player.send(DragonVeinCmd.RET_DETAIL, { onlyId: player.id, info: asMine(player.zone, mines.row(id)) });

function addDefenders(player: Player, { parm1: id, parm2: buffId, parm4: lockhero }: Asked): void {
  const holding = needOwn(player, id);
  // A mine takes each buff once, whichever heroes are locked for it.
  need(!holding.buffs.some((buff) => buff.buffId === buffId), Code.HAS_BUFF);
  needBuff(player, DragonVeinBuffType.HERO, { buffId, lockhero });
  needFit(player, lockhero, mines.row(id));
  spendActions(player, lockhero, mines.row(id));
  // The list is copied so that the holding does not share an array with the request.
  holding.buffs.push({ buffId, lockhero: [...lockhero] });
  tellHeroes(player);
  tellMine(player, id);
}

/**
 * An addition the mine already has is refused before the free use is marked or anything is paid.
 */
function buyAddition(player: Player, { parm1: id, parm2: addition }: Asked): void {
  const holding = needOwn(player, id);
  const [item = 0, count = 0] = need(additions.get(addition)).item;
  const { begin } = seasonOf(player.zone);
  need(!holding.additions.includes(addition), Code.HAS_BUFF);
  // The free use is remembered as the `begin` of its season, so it comes back with the next season
  // without any reset. A second yield addition in the same season, for another mine, is paid for.
  if (addition === YIELD_ADDITION && minerOf(player).freeUsedIn !== begin) minerOf(player).freeUsedIn = begin;
  else pay(player, [item, count], Code.NOT_ENOUGH);
  holding.additions.push(addition);
  tellMine(player, id);
}

/**
 * Sends the success code first and then the list of enemies without the one forgiven.
 */
function forgive(player: Player, { parm3: enemy }: Asked): void {
  const miner = minerOf(player);
  need(miner.enemies.includes(enemy));
  miner.enemies = miner.enemies.filter((id) => id !== enemy);
  player.result(DragonVeinCmd.REQ_DRAGON_VEIN, Code.DEL_SUCC);
  tellEnemies(player);
}

/**
 * Handlers send their own answers. A type that is not listed gives undefined, which `need` refuses
 * in the request below.
 */
const QUERIES: Readonly<Record<number, (player: Player, query: Asked) => void>> = {
  [Query.QT_UI]: tellPage,
  [Query.QT_VACANT]: tellVacant,
  [Query.QT_MY]: tellOwn,
  [Query.QT_COMPETE]: tellFights,
  [Query.QT_HERO_BUFF]: addDefenders,
  [Query.QT_ITEM_BUFF]: buyAddition,
  [Query.QT_KAITUOZHE]: tellPioneers,
  [Query.QT_KAITUOZHE_PRIZE]: claimPioneer,
  [Query.QT_THEEMENYS]: tellEnemies,
  [Query.QT_BOOK]: tellTracks,
  [Query.QT_DEL]: forgive,
};

/** The contest for the mines, across the servers of a neighbourhood. */
export const dragonVein: Feature = {
  after: ['mail', 'rewardTracks'],
  funcId: FunID.DRAGON_VEIN,
  closed: Code.CLOSED,
  enter(player) {
    forgetTold(player);
    tellSeason(player);
  },
  // A season ends at Tuesday's midnight, and that moment already belongs to the next one;
  // `midnight - 1` picks the season that is closing. On other days its end still lies ahead and
  // nothing happens.
  closeDay(zone, midnight) {
    const { clock } = zone.game;
    const { end } = seasonOf(zone, midnight - 1);
    if (clock.seconds < end) return;
    // what is dug until then still counts for the season's books
    clock.asOf(end - 1, () => catchUp(zone, end));
    // `end - 1` again, since `end` would name the season that has not begun yet.
    payForSeason(zone, end - 1);
  },
  newDay(player) {
    tellSeason(player);
    tellHeroes(player);
  },
  // Somebody still waiting is told once when the season opens; `tellSeason` catches up by itself,
  // so that branch leaves nothing out.
  meanwhile(player) {
    if (waiting.has(player) && secondsLeft(player.zone)) tellSeason(player);
    else if (isOpen(player, FunID.DRAGON_VEIN)) catchUp(player.zone);
  },

  requests: {
    // Mere looking is refused too while the mines rest. `attack` does not pass through here and
    // checks the season itself.
    [DragonVeinCmd.REQ_DRAGON_VEIN](player, query) {
      need(secondsLeft(player.zone), Code.CLOSED);
      need(QUERIES[query.querytype])(player, query);
    },
    [DragonVeinCmd.REQ_COMPETE]: attack,
  },
  refused: (player, code) => player.result(DragonVeinCmd.REQ_DRAGON_VEIN, code),

  ranks: { [RankID.DRAGON_VEIN]: (person) => scoreOf(person) },
  wishes: {
    '龙脉争夺/来袭': {
      hint: '不用填：马上有人来抢你的每一条龙脉',
      // Gives each holding a raid reckoned from now, and then catches up so that raids already due
      // are played.
      grant(player) {
        const { zone, now, chance } = player;
        for (const holding of heldBy(player)) holding.raid = raidOn(zone, mines.row(holding.mineId), now, chance);
        catchUp(zone);
      },
    },
  },
  // Only marks that there is a past to make up; `makeUpPast` does the work when the page is first
  // opened, and clears the mark.
  veteran(player) {
    minerOf(player).hasPast = true;
    give(player, [Coin.DOMAIN, 4800]);
  },
};
