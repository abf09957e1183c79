// How a city is fought over: bids, the declaration, the fights, and who holds it afterwards.
import { WarGp } from '#features/clan/battle/cmd/ClanBattleCmd';
import { bidPrice } from '#features/clan/battle/warRules';
import { compose, type Fought } from '../../combat/index.ts';
import { type Chance, DAY, lotsOf, MINUTE, Resident } from '../../kit/index.ts';
import { FightType, hold, keepBattle } from '../../video/records.ts';
import { garrisonOf, heroesIn, isSpent, sideOf, spendActions } from './troops.ts';
import { type City, type Contest, cityRows, ROBOTS, soldierOf, type Troop, type War, type WarRecord } from './War.ts';

const CITY_FIGHT = 2026;
/** The action points that a fight takes of each hero. */
const Toll = { WON: 1, LOST: 3 };
/** How many residents a guild sends. They are drawn from its keenest. */
const Levy = { GUARDS: 2, ATTACKERS: 3, AMONG: 6 };
/** From the start of a counter-attack to its fights. */
const RALLY = 30 * MINUTE;
/** So long the fights of a contest can be watched. */
const RECORDS_LAST = 3 * DAY;

const nameOf = ({ id }: City) => cityRows.row(id).name;

function levy(war: War, guild: number, count: number, chance: Chance): Troop[] {
  const keenest = war.guild(guild).residents.slice(0, Levy.AMONG);
  return chance.some(keenest, count).map(({ id }) => ({ owner: id, guild, hp: {} }));
}

export function postGuards(war: War, city: City): void {
  city.guards =
    city.owner === ROBOTS ? garrisonOf(city) : levy(war, city.owner, Levy.GUARDS, war.chance('guards', city.id));
}

/** The cities on which a guild bids, or which it attacks. */
export const claimsOf = (war: War, guild: number): City[] =>
  war.cities.filter(({ bid, contest }) => bid?.guild === guild || contest?.attacker === guild);

export const priceOfBid = ({ id, bid }: City): number => bidPrice(cityRows.row(id), bid?.writs);
export const priceOfDeclaration = ({ id }: City): number => cityRows.row(id).declareWarTotal[1]!;

/** Who is outbid gets his writs back. A bid that reaches the ceiling is a declaration. */
export function placeBid(war: War, city: City, guild: number, writs: number): void {
  if (city.bid) war.campOf(city.bid.guild).writs += city.bid.writs;
  war.campOf(guild).writs -= writs;
  city.bid = { guild, writs };
  if (writs >= priceOfDeclaration(city)) declare(war, city);
}

/** The standing bid has won. */
export function declare(war: War, city: City): void {
  const attacker = city.bid!.guild;
  const troops = levy(war, attacker, Levy.ATTACKERS, war.chance('attackers', city.id));
  delete city.bid;
  city.contest = { attacker, troops, begins: war.hour(WarGp.COMBAT_HOUR) };
  war.appoint(city.contest.begins, 'fight', city.id);
  war.note(city, [attacker, city.owner], `${war.nameOf(attacker, city)}向${nameOf(city)}宣战`);
}

export function startCounter(war: War, city: City): void {
  const contest = city.contest!;
  contest.begins = war.time + RALLY;
  contest.troops = levy(war, contest.attacker, Levy.ATTACKERS, war.chance('counter', city.id));
  war.appoint(contest.begins, 'decide', city.id);
  war.note(city, [contest.attacker, city.owner], `${war.nameOf(contest.attacker, city)}准备反攻${nameOf(city)}`);
}

export const recordOf = ({ state }: War, id?: number): WarRecord | undefined =>
  state.records.find((record) => record.id === id);

function openRecord(war: War, city: City, contest: Contest): WarRecord {
  const [leftName, rightName] = [war.nameOf(contest.attacker, city), war.nameOf(city.owner, city)];
  contest.record = ++war.state.lastRecord;
  const record = { id: contest.record, city: city.id, time: war.time, leftName, rightName, leftWins: 0, rightWins: 0 };
  war.state.records.push({ ...record, fights: [] });
  war.note(city, [contest.attacker, city.owner], `${leftName}与${rightName}在${nameOf(city)}交战`, record.id);
  return war.state.records.at(-1)!;
}

/** Lets go of the records that are too old by now, or of all. */
export function dropRecords({ zone, state, time }: War, before = time - RECORDS_LAST): void {
  const dropped = state.records.filter((record) => record.time < before);
  for (const index of dropped.flatMap(({ fights }) => fights)) hold(zone, index, -1);
  state.records = state.records.filter((record) => !dropped.includes(record));
}

function keepFight({ zone }: War, record: WarRecord, fought: Fought): void {
  // the war may be catching up on days whose records are about to be dropped
  if (record.time < zone.startOf(zone.day) - RECORDS_LAST) return;
  const { fightindex } = keepBattle(zone, FightType.CLAN_BATTLE, fought);
  hold(zone, fightindex, 1);
  record.fights.push(fightindex);
}

function countKill(war: War, { owner, guild }: Troop): void {
  if (guild === ROBOTS) return;
  const person = war.zone.game.personOf(owner)!;
  war.state.kills[owner] = (war.state.kills[owner] ?? 0) + 1;
  if (!(person instanceof Resident)) soldierOf(person).victories.push(war.time);
}

/** The first teams of both sides fight until one side has none left. The winner of a fight meets the next with its wounds. */
export function fight(war: War, city: City): void {
  const { contest, guards } = city;
  if (!contest?.begins || war.time < contest.begins) return;
  const { troops } = contest;
  while (troops.length && guards.length) {
    const [left, right] = [sideOf(war, troops[0]!), sideOf(war, guards[0]!)];
    const record = recordOf(war, contest.record) ?? openRecord(war, city, contest);
    const number = record.leftWins + record.rightWins;
    const fought = compose(
      { ins: CITY_FIGHT, left, right },
      war.chance('fight', record.time, city.id, number),
      war.time + number,
    );
    const { outcome } = fought;
    keepFight(war, record, fought);
    record[outcome.win ? 'leftWins' : 'rightWins']++;

    const [winners, losers] = outcome.win ? [troops, guards] : [guards, troops];
    const [winner, loser] = [winners[0]!, losers.shift()!];
    const heroes = heroesIn(winner.owner, winner.lineUp);
    winner.hp = (outcome.win ? outcome.left : outcome.right).hp;
    countKill(war, winner);
    spendActions(war, heroes, Toll.WON);
    spendActions(war, heroesIn(loser.owner, loser.lineUp), Toll.LOST);
    if (losers.length && heroes.some((hero) => isSpent(war, hero))) winners.shift();
  }
}

/** Puts a city into other hands without a fight. */
export function handOver(war: War, city: City, owner: number): void {
  if (city.bid) war.campOf(city.bid.guild).writs += city.bid.writs;
  for (const claim of ['bid', 'contest', 'country'] as const) delete city[claim];
  city.owner = owner;
  postGuards(war, city);
}

function topple(war: War, city: City, victor: number): void {
  const { name } = city.country!;
  const prize = lotsOf(cityRows.row(city.id).destroyRwd);
  delete city.country;
  war.note(city, [victor, city.owner], `${name}随${nameOf(city)}一同陷落`);
  for (const player of war.soldiersOf(victor))
    war.post(player, '灭国奖励', `公会攻下了一国的都城${nameOf(city)}。`, prize);
}

/** Ends a contest. The city falls if it has no guard left while an attacker stands; he then guards it. */
export function decide(war: War, city: City): void {
  const { contest, owner: defender } = city;
  if (!contest) return;
  fight(war, city);
  const { attacker, troops, record: id, isCounter } = contest;
  const isTaken = troops.length > 0 && city.guards.length === 0;
  const [left, right] = [war.nameOf(attacker, city), war.nameOf(defender, city)];
  const text = isTaken ? `${left}击败${right}，占领了${nameOf(city)}` : `${right}击退${left}，守住了${nameOf(city)}`;
  war.note(city, [attacker, defender], text, id);
  Object.assign(recordOf(war, id) ?? {}, { isTaken });
  delete city.contest;
  if (!isTaken) return;
  if (city.country) topple(war, city, attacker);
  city.owner = attacker;
  city.guards = troops.filter(({ owner, lineUp }) => !heroesIn(owner, lineUp).some((hero) => isSpent(war, hero)));
  if (!isCounter && defender !== ROBOTS) city.contest = { attacker: defender, troops: [], begins: 0, isCounter: true };
}
