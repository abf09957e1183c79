import { DilaoCmd as Cmd, DilaoCode, DilaoGp, DilaoQuery } from '#features/dilao/DilaoCmd';
import { DilaoTpl } from '#features/dilao/DilaoTpl';
import type { Id } from '#game/kyr/netconnection/Id';
import { clearedOf } from './campaign.ts';
import { Mode, teamSide } from './combat/index.ts';
import { powerOf, teamOf } from './format/index.ts';
import { awaySince } from './friend/relations.ts';
import {
  Coin,
  DAILY,
  did,
  displayOf,
  type Feature,
  FunID,
  type Goods,
  HOUR,
  isOpen,
  kept,
  need,
  type Person,
  type Player,
  parameter,
  pay,
  Resident,
  reward,
  table,
  usedAfter,
  type Zone,
} from './kit/index.ts';
import { sendMail } from './mail/index.ts';
import { figureOf } from './practice/climbing.ts';
import { levelOf } from './role.ts';

declare module './kit/deeds.ts' {
  interface Deeds {
    tookVassal: Plain;
  }
}

const INS = 2035;
const PROPOSED = 5;
/** Who is proposed: from so many levels below the player to so many above. */
const Near = { BELOW: 30, ABOVE: 5 };
/** What a vassal yields in an hour, for each stage that he has cleared and twenty more; and for how many hours it piles up. */
const TRIBUTE = [
  { key: 701003, perStage: 40 },
  { key: 701008, perStage: 15 },
];
const MOST_HOURS = 12;
/** Every so many residents, one serves him who is so many places ahead of him. */
const Serving = { EVERY: 4, AHEAD: 25 };
/** The chance that a resident takes a free player overnight, and the least share of that one's power with which he can. */
const Raid = { CHANCE: 0.2, POWER: 0.9 };

const slots = table(DilaoTpl);

/** For how many hours a lord's vassals owed him tribute when he was last told of them. */
const toldHours = new WeakMap<Player, number>();

/** Whose somebody is, 0 for nobody's, and when his tribute was last collected. */
interface Bond {
  vassal: Id;
  lord: Id;
  since: number;
}

/** In the order in which they were made. */
const dungeonOf = kept('dilao', () => ({ bonds: [] as Bond[] }));
const todayOf = kept(
  'dilao.today',
  () => ({ myRes: 0, myBuy: 0 }),
  DAILY,
  ({ myRes, myBuy }) => ({ myRes: usedAfter(parameter(DilaoGp.ENERGY), myBuy, myRes) }),
);

/** A vassal may find another lord at any moment, whom nobody fights unseen. */
const lookedAt = new WeakMap<Player, Id>();

function personIn(zone: Zone, id: Id): Person | undefined {
  const person = zone.game.personOf(id);
  return person?.zone === zone ? person : undefined;
}

const bondOf = ({ zone, id }: Person) => dungeonOf(zone).bonds.find(({ vassal }) => vassal === id);

/** Until a player meddles, some residents serve others. */
function lordOf(person: Person): Person | undefined {
  const [{ zone }, bond] = [person, bondOf(person)];
  if (bond) return personIn(zone, bond.lord);
  const place = person instanceof Resident ? zone.residents.indexOf(person) : -1;
  return place % Serving.EVERY === 0 ? zone.residents[place - Serving.AHEAD] : undefined;
}

const vassalsOf = ({ zone, id }: Player): Person[] =>
  dungeonOf(zone).bonds.flatMap(({ vassal, lord }) => (lord === id && personIn(zone, vassal)) || []);

const slotsOf = (player: Player) => slots.all.filter(({ reqStage }) => reqStage <= clearedOf(player)).length;
const hoursOwed = (vassal: Person, now: number) => Math.floor((now - (bondOf(vassal)?.since ?? now)) / HOUR);

const payableHours = (vassal: Person, now: number) => Math.min(MOST_HOURS, hoursOwed(vassal, now));
const hoursOwedTo = (player: Player) =>
  vassalsOf(player).reduce((sum, vassal) => sum + payableHours(vassal, player.now), 0);

function tributeOf(vassal: Person, now: number) {
  const hours = payableHours(vassal, now);
  return hours > 0
    ? TRIBUTE.map(({ key, perStage }) => ({ key, val: hours * perStage * (clearedOf(vassal) + 20) }))
    : [];
}

function cardOf(person: Person) {
  const { headId, bodyId, headframe } = figureOf(person);
  return { onlyId: person.id, szName: person.name, lev: levelOf(person), headId, bodyId, headFrameId: headframe };
}

const recordOf = (person: Person, now: number) => ({
  onlyId: person.id,
  offlineTime: awaySince(person) ?? now,
  nVal: clearedOf(person),
  scoreVal: powerOf(person),
  lordOnlyId: lordOf(person)?.id,
  lordIncome: tributeOf(person, now),
});

function tell(player: Player): void {
  const [{ now }, lord, vassals] = [player, lordOf(player), vassalsOf(player)];
  toldHours.set(player, hoursOwedTo(player));
  player.send(Cmd.MSG_DATA, {
    ...todayOf(player),
    // with his lord he is told what he himself owes
    myLord: lord && { ...recordOf(lord, now), lordIncome: tributeOf(player, now) },
    slaves: vassals.map((vassal) => recordOf(vassal, now)),
    myCells: slotsOf(player),
    crets: [...vassals, ...(lord ? [lord] : [])].map(cardOf),
  });
}

/** Tells those of them who are there. */
function tellAll(zone: Zone, parties: readonly (Person | undefined)[]): void {
  for (const one of zone.present) if (one.entered && parties.some((party) => party?.id === one.id)) tell(one);
}

const asGoods = (tribute: ReturnType<typeof tributeOf>): Goods => tribute.map(({ key, val }): Goods => [key, val]);

/** Gives somebody another lord, or none. What he owes the one that he had is sent to him. */
function bind(vassal: Person, lord: Person | undefined, since: number): void {
  const [dungeon, former] = [dungeonOf(vassal.zone), lordOf(vassal)];
  const tribute = tributeOf(vassal, since);
  if (former && !(former instanceof Resident) && tribute.length) {
    const text = '你的一位附庸不再听你的了。到他走的那一刻，该交的贡品一样没少。';
    sendMail(former, { title: '附庸留下的贡品', text, goods: asGoods(tribute) });
  }
  dungeon.bonds = [
    ...dungeon.bonds.filter((bond) => bond.vassal !== vassal.id),
    { vassal: vassal.id, lord: lord?.id ?? 0, since },
  ];
  tellAll(vassal.zone, [vassal, lord, former]);
}

const takesPart = (person: Person) => person instanceof Resident || isOpen(person, FunID.DILAO);

/** Neither he, nor his lord, nor anybody who serves one of the two. */
function mayTake(player: Player, person: Person): boolean {
  const household = [player.id, lordOf(player)?.id];
  return takesPart(person) && ![person.id, lordOf(person)?.id].some((id) => id && household.includes(id));
}

function nearTo(player: Player, people: readonly Person[]): Person[] {
  const level = levelOf(player);
  return people.filter((one) => levelOf(one) >= level - Near.BELOW && levelOf(one) <= level + Near.ABOVE);
}

function propose(player: Player): void {
  const { zone, now } = player;
  const near = nearTo(player, zone.people).filter((one) => mayTake(player, one));
  const people = player.chance.some(near, Math.min(PROPOSED, near.length));
  // who has outgrown his zone is offered its best beside those who have as well
  const best = zone.residents.slice(0, PROPOSED * 6).filter((one) => !near.includes(one) && mayTake(player, one));
  people.push(...player.chance.some(best, Math.min(PROPOSED - people.length, best.length)));
  const lords = people.flatMap((one) => lordOf(one) ?? []);
  player.send(Cmd.MSG_REC, {
    infos: people.map((one) => recordOf(one, now)),
    crets: [...people, ...lords].map(cardOf),
  });
}

/** Others compete for the same vassals, and the client asks for no result. */
const fighting = new Mode<{ vassal: Id }>('dilao', {
  atOnce: true,
  settle(player, { win, ticket }) {
    const vassal = personIn(player.zone, ticket.vassal)!;
    const isRevolt = vassal.id === player.id;
    if (!win) tell(player);
    else bind(vassal, isRevolt ? undefined : player, player.now);
    if (win && !isRevolt) did(player, 'tookVassal');
    return undefined;
  },
});

/** `right` is whom the result shows: the new vassal, also where it was his lord who had to be beaten. */
function fight(player: Player, rtype: number, rival: Person, right: Person, vassal: Person): void {
  const today = todayOf(player);
  need(today.myRes < parameter(DilaoGp.ENERGY) + today.myBuy, DilaoCode.NO_ENERGY);
  today.myRes++;
  const setup = { ins: INS, left: teamSide(teamOf(player)), right: teamSide(teamOf(rival)) };
  fighting.fight(player, setup, { vassal: vassal.id }, ({ report }) =>
    player.send(Cmd.RET_CHA, { fightresult: report, rtype, left: cardOf(player), right: cardOf(right) }),
  );
}

const needVassal = (player: Player, id: Id) =>
  need(
    vassalsOf(player).find((one) => one.id === id),
    DilaoCode.NOT_A_VASSAL,
  );

/** The hour that has begun is not lost. */
function collect(player: Player, vassal: Person): boolean {
  const tribute = tributeOf(vassal, player.now);
  if (!tribute.length) return false;
  bondOf(vassal)!.since += hoursOwed(vassal, player.now) * HOUR;
  reward(player, asGoods(tribute));
  return true;
}

const QUERIES: Readonly<Record<number, (player: Player, id: Id) => void>> = {
  [DilaoQuery.EQ_MAIN]: tell,
  [DilaoQuery.EQ_REC]: propose,
  [DilaoQuery.EQ_DETAIL](player, id) {
    const person = need(personIn(player.zone, id), DilaoCode.NO_TARGET);
    lookedAt.set(player, person.id);
    player.send(Cmd.MSG_TAR, { target: recordOf(person, player.now), displayinfo: displayOf(person) });
  },
  [DilaoQuery.EQ_FIGHT](player, id) {
    const person = need(personIn(player.zone, id), DilaoCode.NO_TARGET);
    need(mayTake(player, person), DilaoCode.NO_TARGET);
    need(vassalsOf(player).length < slotsOf(player), DilaoCode.NO_SLOT);
    const rival = lordOf(person) ?? person;
    need([undefined, rival.id].includes(lookedAt.get(player)), DilaoCode.OTHER_RIVAL);
    fight(player, DilaoQuery.EQ_FIGHT, rival, person, person);
  },
  [DilaoQuery.EQ_REVOLD](player) {
    const lord = need(lordOf(player), DilaoCode.NO_LORD);
    fight(player, DilaoQuery.EQ_REVOLD, lord, lord, player);
  },
  [DilaoQuery.EQ_RELEASE](player, id) {
    const vassal = needVassal(player, id);
    collect(player, vassal);
    bind(vassal, undefined, player.now);
  },
  [DilaoQuery.EQ_GET](player, id) {
    const vassal = needVassal(player, id);
    need(collect(player, vassal), DilaoCode.NO_TRIBUTE);
    // he reads what he owes
    tellAll(player.zone, [player, vassal]);
  },
  [DilaoQuery.EQ_BUY](player) {
    const today = todayOf(player);
    need(today.myBuy < parameter(DilaoGp.PURCHASES), DilaoCode.NO_PURCHASES);
    pay(player, [Coin.YB, parameter(DilaoGp.PRICE)], DilaoCode.NO_DIAMONDS);
    today.myBuy++;
    tell(player);
  },
};

/** Lord and vassal. Tribute costs a vassal nothing but his pride. */
export const dilao: Feature = {
  funcId: FunID.DILAO,
  enter: tell,
  meanwhile: (player) => void (hoursOwedTo(player) === toldHours.get(player) || tell(player)),
  newDay(player) {
    const { zone } = player;
    const chance = zone.chance('dilao', player.id, zone.day);
    const isRaided = takesPart(player) && !lordOf(player) && chance.happens(Raid.CHANCE);
    const least = Raid.POWER * powerOf(player);
    const raiders = (isRaided ? nearTo(player, zone.residents) : []).filter(
      (one) => lordOf(one)?.id !== player.id && powerOf(one) >= least,
    );
    if (raiders.length) bind(player, chance.pick(raiders), player.now);
    else tell(player);
  },
  requests: { [Cmd.REQ_OPER]: (player, { qType, parm1 }) => need(QUERIES[qType])(player, parm1) },
  veteran(player) {
    const { residents } = player.zone;
    bind(player, residents[61], player.now - 3 * HOUR);
    for (const place of [130, 170]) bind(residents[place]!, player, player.now - 5 * HOUR);
  },
};
