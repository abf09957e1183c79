import { CHALLENGE_LEVELS, mayChallenge, StarrySkyCmd } from '#features/starrySky/StarrySkyCmd';
import { StarrySkyTpl } from '#features/starrySky/tpl/StarrySkyTpl';
import type { Id } from '#game/kyr/netconnection/Id';
import { arenaStandings } from './arena/index.ts';
import { compose, type Fought, Mode, packSide, type Setup, teamSide } from './combat/index.ts';
import { powerOf, teamOf } from './format/index.ts';
import {
  Coin,
  DAILY,
  type Feature,
  FunID,
  type Goods,
  HOUR,
  Known,
  kept,
  MINUTE,
  nameplateOf,
  need,
  type Person,
  type Player,
  table,
  type Zone,
} from './kit/index.ts';
import { sendMail } from './mail/index.ts';
import { setOffice } from './title.ts';
import { briefingsOf, FightType, keepBattle, relist } from './video/records.ts';

const Code = { RANK: 1, HIS_OWN: 2, COOLING: 3, NO_TEAM: 4, BUSY: 5, RAISED: 6 };

const COOL_DOWN = 5 * MINUTE;
const RECORDS = 5;
/** Who stands beside each boss. */
const GUARDS = '5024|5010';
/** Its skills tell more than a pack's, so it has less of the power that it shows. */
const BOSS_SHARE = 0.9;
/**
 * The points that residents take as soon as they are strong enough, if nobody has before them, each with who it is, counted
 * from the keenest.
 */
const SETTLED = [
  { point: 1, resident: 0 },
  { point: 2, resident: 6 },
  { point: 4, resident: 30 },
];
const VETERANS_POINT = 5;
/** How strong a boss has been left by such a holder, against his own power. */
const LEFT_AT = 0.6;

const bosses = table(StarrySkyTpl);

interface Seat {
  holder: Id;
  level: number;
  records: number[];
}

const templeOf = kept('starrySky.points', () => ({ seats: {} as Record<number, Seat> }));
/** Whether the residents have tried today. */
const todayOf = kept('starrySky.today', () => ({ settled: false }), DAILY);
const restOf = kept('starrySky', () => ({ until: 0 }));
/** The point that he has looked at, and how strong its boss was. */
const seenLevels = new Known<string>();
const levelAt = (point: number, level = 1) => `${point} ${level}`;

export const templePrizes = (): Goods => [
  [Coin.JJ_POINT, 50],
  [Coin.YB, 10],
];

/** The points are taken as the battle is fought, before anybody else can try. */
const battles = new Mode('starrySky', {
  busy: Code.BUSY,
  // one who leaves the battle early holds the point all the same
  settle(player, { bouts }) {
    if (!bouts[0]!.win) return undefined;
    tell(player);
    return { win: true, prize: templePrizes() };
  },
});

function setupOf(person: Person, { insID: ins, model, cp }: StarrySkyTpl): Setup {
  return { ins, left: teamSide(teamOf(person)), right: packSide(ins, `${model}|${GUARDS}`, BOSS_SHARE * cp) };
}

/** He has the title of this point now, or that of none. */
function setTitle(zone: Zone, holder: Id, point?: number): Player | undefined {
  const player = zone.game.playerOf(holder);
  if (player) setOffice(player, point && bosses.row(point).title);
  return player;
}

/** Nobody holds two points: the one that he leaves stands empty, and its boss stays as strong. */
function occupy(person: Person, { point, level }: StarrySkyTpl, fought: Fought): void {
  const { zone, id } = person;
  const { seats } = templeOf(zone);
  for (const seat of Object.values(seats)) if (seat.holder === id) seat.holder = 0;
  const { holder = 0, records = [] } = seats[point] ?? {};
  const ousted = holder && setTitle(zone, holder);
  if (ousted)
    sendMail(ousted, {
      title: '星空圣殿易主',
      text: '有人打赢了你留下的守护者。位置和称号都换了主人，想拿回来，就再去一趟。',
    });
  const { fightindex } = keepBattle(zone, FightType.STARRYSKY, fought, { right: { onlyid: point, level } });
  const reports = relist(zone, records, [fightindex, ...records].slice(0, RECORDS), (index) => [index]);
  seats[point] = { holder: id, level, records: reports };
  setTitle(zone, id, point);
}

/** Lets somebody have won a point earlier, if its boss was well within his strength. */
function settleIn(person: Person, point: number): void {
  const { zone } = person;
  const most = LEFT_AT * powerOf(person);
  const row = bosses.rows(point).findLast(({ cp }) => cp <= most);
  if (!row) return;
  const fought = compose(setupOf(person, row), zone.chance('starrySky', point), zone.game.clock.seconds - point * HOUR);
  if (fought.outcome.win) occupy(person, row, fought);
}

function seatsOf(zone: Zone): Record<number, Seat> {
  const { seats } = templeOf(zone);
  const today = todayOf(zone);
  if (today.settled) return seats;
  today.settled = true;
  for (const { point, resident } of SETTLED) if (!seats[point]) settleIn(zone.residents[resident]!, point);
  return seats;
}

function asPoint(zone: Zone, index: number) {
  const holder = seatsOf(zone)[index]?.holder;
  const person = holder && zone.game.personOf(holder);
  if (!person) return { index };
  const { myname: szname, headId: headid, headframeid, bodyId: bodyid } = nameplateOf(person);
  return { index, ownerinfo: { owneronlyid: holder, szname, headid, headframeid, bodyid } };
}

function tell(player: Player): void {
  const infos = Object.keys(seatsOf(player.zone)).map((point) => asPoint(player.zone, Number(point)));
  player.send(StarrySkyCmd.MSG_UPDATA_STATTYSKY, { infos });
}

function challenge(player: Player, point: number, raise: number): void {
  const { zone, now } = player;
  const { condition } = need(CHALLENGE_LEVELS.includes(raise) && bosses.get(point));
  const { holder, level = 1 } = seatsOf(zone)[point] ?? {};
  need(holder !== player.id, Code.HIS_OWN);
  need([undefined, levelAt(point, level)].includes(seenLevels.of(player)), Code.RAISED);
  need(mayChallenge(arenaStandings.placeOf(player), condition), Code.RANK);
  need(now >= restOf(player).until, Code.COOLING);
  const boss = bosses.rows(point).findLast((row) => row.level <= level + raise)!;
  const setup = setupOf(player, boss);
  need(setup.left.fighters.length, Code.NO_TEAM);
  const fought = battles.fight(player, setup, undefined);
  restOf(player).until = now + COOL_DOWN;
  if (!fought.outcome.win) return;
  occupy(player, boss, fought);
  // he himself is still to see how he has won
  for (const other of zone.present) if (other !== player) tell(other);
}

/** Six points with a title each. One is taken by beating its boss at a higher level than its holder did. */
export const starrySky: Feature = {
  after: ['arena', 'title'],
  funcId: FunID.STARRYSKY,

  requests: {
    [StarrySkyCmd.REQ_UPDATA_STATTYSKY]: tell,
    [StarrySkyCmd.REQ_DETAIL_STATTYSKY](player, { info }) {
      const { point } = need(info && bosses.get(info.index));
      seenLevels.tell(player, levelAt(point, seatsOf(player.zone)[point]?.level));
      player.send(StarrySkyCmd.RET_DETAIL_STATTYSKY, {
        info: asPoint(player.zone, point),
        level: seatsOf(player.zone)[point]?.level ?? 1,
        leftcd: Math.max(0, restOf(player).until - player.now),
        racerank: arenaStandings.placeOf(player),
      });
    },
    [StarrySkyCmd.REQ_REPORT_STATTYSKY](player, { index }) {
      const records = briefingsOf(player.zone, seatsOf(player.zone)[index]?.records ?? []);
      player.send(StarrySkyCmd.RET_REPORT_STATTYSKY, { index, records });
    },
    [StarrySkyCmd.REQ_BOSS_STATTYSKY]: (player, { index, level }) => challenge(player, index, level),
  },

  wishes: {
    '竞技场/圣殿冷却清零': {
      hint: '',
      grant(player) {
        restOf(player).until = 0;
      },
    },
  },
  veteran: (player) => settleIn(player, VETERANS_POINT),
};
