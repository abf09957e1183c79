// How mines change hands, and how they are paid out.

import { RecordType } from '#features/dragonVein/DragonVeinCmd';
import { demandOf, placeOf, plunderOf } from '#features/dragonVein/mineRules';
import type { DragonVeinTpl } from '#features/dragonVein/tpl/DragonVeinTpl';
import { RewardType } from '#features/reward/RewardType';
import type { stDragonVeinBuff } from '#game/kyr/netconnection/command';
import { compose, type Levelled, monsterSide, type Side, teamSide } from '../combat/index.ts';
import { type LineUp, sentOut, type Team } from '../format/index.ts';
import { type Chance, HOUR, MINUTE, type Person, type Player, parameter, Resident, type Zone } from '../kit/index.ts';
import { sendMail } from '../mail/index.ts';
import { earnPoints } from '../reward/index.ts';
import { FightType, keepBattle, relist } from '../video/records.ts';
import { tellHeroes } from './heroes.ts';
import { boardOf, collectedBy, endOf, guardsOf, type Holding, isTruce, raidOn } from './holdings.ts';
import { addScore, type Fight, minerOf } from './miners.ts';
import { seasonOf } from './season.ts';
import { additions, buffs, mines, robots } from './tables.ts';

const INS = 2020;
/** The points of the war book, as its tasks name them. */
export const Points = { TOOK: 20, FAILED: 5, DEFENDED: 10, AN_HOUR: 5 };
const Kept = { FIGHTS: 40, ENEMIES: 20 };
/** How likely a resident comes for a player's mine, and after how many minutes. */
const Raid = { CHANCE: 0.45, SOONEST: 40, LATEST: 210 };

const playerIn = (person?: Person) => (person instanceof Resident ? undefined : person);

/** With the buffs that heroes have brought, what was bought, and the mine's own if one of its heroes is there. */
function sideOf(team: Team, mine: DragonVeinTpl, brought: readonly stDragonVeinBuff[], bought: number[] = []): Side {
  const surges = team.members.some(({ hero }) => mine.condHeros.includes(hero.sign));
  const plain = [...bought.map((id) => additions.row(id).status), surges ? mine.buff : 0].filter(Boolean);
  const levelled = brought.map(
    ({ buffId, lockhero }): Levelled => [buffId, demandOf(buffs.row(buffId)).levelWith(lockhero.length)],
  );
  return { ...teamSide(team), buffs: [...levelled, ...plain.map((status): Levelled => [status, 1])] };
}

function robotSide(mine: DragonVeinTpl): Side {
  const { id, name, head, lev, cp, fmt } = robots.row(mine.robot);
  const side = monsterSide(fmt.map((pair) => pair.join('_')).join('|'));
  return { ...side, who: { onlyId: id, szName: name, headId: head, level: lev, scoreVal: cp } };
}

function note(person: Person | undefined, fight: Fight): void {
  const player = playerIn(person);
  if (!player) return;
  const miner = minerOf(player);
  const fights = [...miner.fights, fight].slice(-Kept.FIGHTS);
  miner.fights = relist(player.zone, miner.fights, fights, ({ logOnlyId }) => [logOnlyId]);
}

/** What happened in a season that is over counts for no book any more. */
function earn(player: Player, points: number, at: number): void {
  if (points && at >= seasonOf(player.zone).begin) earnPoints(player, RewardType.DRAGON_VEIN, points);
}

/** Ends a holding: its holder gets what it has collected, less what a plunderer takes. Gives that. */
function release(zone: Zone, holding: Holding, at: number, plunderer?: Person): number {
  const { mineId, since } = holding;
  const { held, freed } = boardOf(zone);
  const collected = collectedBy(zone, holding, at);
  const plunder = plunderer ? plunderOf(collected, parameter) : 0;
  delete held[mineId];
  freed[mineId] = at;
  const player = playerIn(zone.game.personOf(holding.holder));
  if (!player) return plunder;

  const mine = mines.row(mineId);
  const name = `${placeOf(mine)}的${mine.name}`;
  const amount = collected - plunder;
  const rest = amount ? '剩下的随信奉上，' : '';
  const why = at === seasonOf(zone, since).end ? `赛季结束，${name}收工了` : `${name}采满收工`;
  const letter = plunderer
    ? { title: '龙脉失守', text: `你在${name}被人夺走，丢了龙玉${plunder}。${rest}是谁干的，战报里写着。` }
    : { title: '龙脉收工', text: `${why}，英雄们都回来了。收成随信奉上。` };
  sendMail(player, { ...letter, goods: amount ? [mine.item, amount] : [] }, at);
  addScore(player, amount, since);
  earn(player, Points.AN_HOUR * Math.floor((at - since) / HOUR), since);
  if (plunderer) {
    const miner = minerOf(player);
    miner.enemies = [...miner.enemies.filter((id) => id !== plunderer.id), plunderer.id].slice(-Kept.ENEMIES);
  }
  tellHeroes(player);
  return plunder;
}

/** Somebody begins to dig. A player's mine may catch a resident's eye. */
export function occupy(holder: Person, mine: DragonVeinTpl, since: number, chance: Chance, lineUp?: LineUp): Holding {
  const { zone } = holder;
  const holding: Holding = {
    mineId: mine.id,
    holder: holder.id,
    since,
    lineUp: lineUp && sentOut(holder, lineUp),
    buffs: [],
    additions: [],
  };
  const at = since + MINUTE * chance.between(Raid.SOONEST, Raid.LATEST);
  if (playerIn(holder) && chance.happens(Raid.CHANCE) && !isTruce(at) && at < endOf(zone, since))
    holding.raid = raidOn(zone, mine, at, chance);
  boardOf(zone).held[mine.id] = holding;
  return holding;
}

interface Attack {
  team: Team;
  /** Of a player: it stays on the mine. */
  lineUp?: LineUp;
  assists?: readonly stDragonVeinBuff[];
  at: number;
}

/** Fights for a mine, which goes to the attacker if he wins. There is no report of a mine without a team. */
export function fightFor(mine: DragonVeinTpl, holding: Holding | undefined, attack: Attack, chance: Chance) {
  const { team, lineUp, assists = [], at } = attack;
  const { person: attacker } = team;
  const { zone } = attacker;
  const guards = holding && guardsOf(zone, holding);
  const right = guards ? sideOf(guards, mine, holding.buffs, holding.additions) : robotSide(mine);
  const fought = right.fighters.length
    ? compose({ ins: INS, left: sideOf(team, mine, assists), right }, chance, at)
    : undefined;
  const win = fought?.outcome.win ?? true;
  const logOnlyId = fought ? keepBattle(zone, FightType.DRAGON_VEIN, fought).fightindex : 0;
  const fight = { mineId: mine.id, winside: Number(!win), thetime: at, logOnlyId };
  note(attacker, { ...fight, type: RecordType.ATTACK });
  note(guards?.person, { ...fight, type: RecordType.DEFENCE });

  const defender = playerIn(guards?.person);
  if (defender && !win) earn(defender, Points.DEFENDED, at);
  const plunder = win && holding ? release(zone, holding, at, attacker) : 0;
  if (win) occupy(attacker, mine, at, chance, lineUp);
  return { win, plunder, report: fought?.report };
}

/** Works off what has fallen due on the mountain: the raids of residents, and the mines that are full. */
export function catchUp(zone: Zone, now = zone.game.clock.seconds): void {
  const { held } = boardOf(zone);
  for (const holding of Object.values(held)) {
    const { mineId, raid } = holding;
    if (!raid || raid.at > now) continue;
    delete holding.raid;
    const team = guardsOf(zone, { mineId, holder: raid.by });
    fightFor(mines.row(mineId), holding, { team, at: raid.at }, zone.chance('raid', mineId, raid.at));
  }
  for (const holding of Object.values(held)) {
    const end = endOf(zone, holding.since);
    if (end <= now) release(zone, holding, end);
  }
}
