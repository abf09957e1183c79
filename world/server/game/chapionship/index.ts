/*
 * Describes a weekly tournament as a set of rules for Tournament, and gives it a desk that puts
 * its times, rankings and matches into messages of Cmd. Control comes in through the feature: the
 * desk's upkeep is spread into it, a fight to catch up on goes to the tournament, and the three
 * requests go to the same desk. What the players are told about a match passes through detailOf,
 * whether they ask for one or it is the featured one.
 */
import { ChapionRwdTpl } from '#features/chapionship/ChapionRwdTpl';
import { ChapionGp, ChapionShipCmd as Cmd, CountdownType, NEW_COINS } from '#features/chapionship/ChapionShipCmd';
import { ChatType } from '#features/chat/ChatCmd';
import { teamSide } from '../combat/index.ts';
import { FmtType, teamOf } from '../format/index.ts';
import {
  DAY,
  type Feature,
  FunID,
  type Goods,
  HOUR,
  lookOf,
  MINUTE,
  type Player,
  parameter,
  table,
  type Zone,
} from '../kit/index.ts';
import { FightType } from '../video/records.ts';
import { BETTING_COIN } from './bets.ts';
import type { Moment } from './Calendar.ts';
import { battlesOf, Desk, type Ranked } from './Desk.ts';
import { type Match, Tournament } from './Tournament.ts';

const INS = 2017;
/**
 * An offset into a week that begins on Monday at midnight, so five whole days lie before it.
 * Fractions of an hour are allowed: 14.75 is 14:45.
 */
const saturday = (hour: number) => 5 * DAY + hour * HOUR;
const sunday = (hour: number) => saturday(hour) + DAY;

export const championship = new Tournament('chapionship', {
  title: '冠军赛',
  funcId: FunID.CHAPIONSHIP,
  acrossZones: false,
  channel: ChatType.CHAPIONSHIP,
  weeks: 1,
  opens: saturday(12),
  stages: [[14.75, 16.75, 18.75, 20.75].map(saturday), [12.75, 14.75, 16.75].map(sunday), [18.75, 20.75].map(sunday)],
  betting: HOUR,
  afterwards: [15 * MINUTE],
  field: 48,
  groups: 4,
  ins: INS,
  // The list holds one team. detailOf shows just the first battle of a match, so what a second
  // team did would not be seen there.
  teamsOf: (person) => [teamSide(teamOf(person, FmtType.CHAPIONSHIP))],
  prizes: table(ChapionRwdTpl).all,
  // A function, so the two parameters are looked up at each call and not once at loading, as the
  // prizes are.
  odds: () => ({ ratio: parameter(ChapionGp.RATIO), most: parameter(ChapionGp.MOST), granted: NEW_COINS }),
});

export const championshipPrizes = (): Goods => [
  [BETTING_COIN, NEW_COINS],
  championship.rules.prizes.map(({ rwd }) => rwd),
];

/** A match of one battle. */
function detailOf(zone: Zone, match: Match) {
  const { id: battleTmpId, stage, round, group, winside } = match;
  // There must be a battle for the match: with an empty list the destructuring would throw.
  const { leftPlayer, rightPlayer, fightindex: fightId, rounds, roundsmax } = battlesOf(zone, match, INS)[0]!;
  const players = { leftPlayer: { playerinfo: leftPlayer }, rightPlayer: { playerinfo: rightPlayer } };
  return {
    briefinginfo: { battleTmpId, stage, round, group, fightId, ...players },
    winside,
    rounds,
    roundmax: roundsmax,
  };
}

class ZoneDesk extends Desk {
  protected override tellOpening(player: Player, { opening }: Moment): void {
    // Held at 0 once the opening has passed. With the opening at 1000, a player at 940 is told 60;
    // at 1010 he is told 0, and is noted as called.
    const nCoutdownval = Math.max(0, opening - player.now);
    if (!nCoutdownval) this.called.set(player, player.now);
    player.send(Cmd.ACT_OPEN, {
      nType: CountdownType.ET_CHAMPION,
      nCoutdownval,
      myVal: Number(championship.takesPart(player)),
    });
  }

  protected tellRanking(player: Player, ranking: Ranked[]): void {
    const looks = ranking.map(({ person }) => lookOf(person));
    const rankInfos = ranking.map(({ points: nVal, power: scoreVal }, i) => {
      const { onlyId: ullOnlyId, myname: szName, headId, headframeid, lev: nLev, platid } = looks[i]!;
      return { ullOnlyId, szName, headId, headframeid, nLev, platid, nVal, scoreVal };
    });
    // Nothing is sorted here: the first three are the top only if the ranking arrives best first.
    player.send(Cmd.MSG_RANK, { rankInfos, tops: looks.slice(0, 3) });
  }

  protected tellMatch(player: Player, match?: Match): void {
    // Without a match an empty message still goes out, so the request gets its reply.
    player.send(Cmd.MSG_RACE, match ? detailOf(player.zone, match) : {});
  }

  protected asFeatured(zone: Zone, match: Match) {
    const { briefinginfo, winside, rounds } = detailOf(zone, match);
    return { briefinginfo, winside, battleround: rounds };
  }
}

const desk = new ZoneDesk(championship, Cmd);

/** A zone's championship, each weekend, with one team a side. */
export const chapionship: Feature = {
  ...desk.upkeep,
  catchesUp: { [FightType.CHAPION]: (zone) => void championship.play(zone) },
  requests: {
    [Cmd.REQ_OPER]: (player, query) => desk.answer(player, query),
    [Cmd.REQ_QUIZ]: (player, wish) => desk.bet(player, wish),
    [Cmd.REQ_WORSHIP]: (player, { tarIndex }) => desk.worship(player, Number(tarIndex)),
  },
};
