/*
 * Holds a championship between players of several zones, each with three teams. `csChampionship`
 * sets the timetable, field and prizes, and `desk` answers queries and bets from it, with
 * `CrossDesk` shaping the replies into this championship's messages. The teams that fight are the
 * saved defence sets in `teams`, read when the tournament asks for them. For that reason a new
 * formation may be stored only after the rounds already due have been played.
 */
import { CsChapionRwdTpl } from '#features/chapionship/ChapionRwdTpl';
import { locksTeams } from '#features/chapionship/chapionRules';
import { ChatType } from '#features/chat/ChatCmd';
import { CsChapionCmd as Cmd, CsChapionGp, ET_FORMATION, TEAMARR, TEAMS_SET } from '#features/csChapion/CsChapionCmd';
import { asLog, battlesOf, Desk, type Ranked } from './chapionship/Desk.ts';
import { type Match, Tournament } from './chapionship/Tournament.ts';
import { teamSide } from './combat/index.ts';
import {
  DAY,
  type Feature,
  FunID,
  HOUR,
  MINUTE,
  need,
  needOpen,
  type Player,
  parameter,
  table,
  type Zone,
} from './kit/index.ts';
import { faceOf } from './ladder/series.ts';
import { TeamSets } from './ladder/TeamSets.ts';
import { FightType } from './video/records.ts';

const INS = 2021;
const TEAMS_LOCKED = 1;
/**
 * An offset that ends at 20:30: `evening(1)` is 24 + 20.5 = 44.5 hours, the evening of the second
 * day when counted from a midnight.
 */
const evening = (day: number) => day * DAY + 20.5 * HOUR;

const teams = new TeamSets('csChapion', TEAMARR);

/**
 * Nine rounds in three stages, the last at `evening(12)`, which still falls inside the two weeks.
 * A full field of 80 makes 10 for each of the 8 groups.
 */
export const csChampionship = new Tournament('csChapion', {
  title: '跨服冠军赛',
  funcId: FunID.CS_CHAPION,
  acrossZones: true,
  channel: ChatType.CS_CHAPIONSHIP,
  weeks: 2,
  opens: 8.5 * HOUR,
  stages: [[1, 3, 5].map(evening), [7, 8, 9].map(evening), [10, 11, 12].map(evening)],
  betting: 8 * HOUR,
  afterwards: [15 * MINUTE, 10 * MINUTE, 5 * MINUTE],
  field: 80,
  groups: 8,
  ins: INS,
  teamsOf: (person) => teams.of(person, 'defence').map(teamSide),
  prizes: table(CsChapionRwdTpl).all,
  // A function, so the parameters are looked up when odds are needed and not once at loading.
  odds: () => ({
    ratio: parameter(CsChapionGp.RATIO),
    most: parameter(CsChapionGp.MOST),
    granted: parameter(CsChapionGp.NEW_COINS),
  }),
});

class CrossDesk extends Desk {
  protected tellRanking(player: Player, ranking: Ranked[]): void {
    const rankInfos = ranking.map(({ person, points: nVal, power: scoreVal }) => {
      // Taken from each ranked person's own zone, since the list mixes zones and the asking
      // player's would be wrong for many.
      const { id: zoneid, game } = person.zone;
      return { cretinfo: faceOf(person), nVal, scoreVal, zoneid, platid: game.platform };
    });
    player.send(Cmd.MSG_RANK, { rankInfos });
  }

  protected tellMatch(player: Player, match?: Match): void {
    const { zone } = player;
    // Without a match an empty message still goes out, so the client gets its answer.
    player.send(Cmd.MSG_RACE, match ? { info: asLog(zone, match), teamcells: battlesOf(zone, match, INS) } : {});
  }

  protected asFeatured(zone: Zone, match: Match) {
    const { id: battleTmpId, stage, round, group } = match;
    const teamcells = battlesOf(zone, match, INS);
    // Both players are read from the first battle, so a featured match must have at least one.
    const { leftPlayer, rightPlayer } = teamcells[0]!;
    const players = { leftPlayer: { playerinfo: leftPlayer }, rightPlayer: { playerinfo: rightPlayer } };
    return { battleTmpId, teamcells, briefinginfo: { battleTmpId, stage, round, group, ...players } };
  }
}

const desk = new CrossDesk(csChampionship, Cmd);

function tellTeams(player: Player, ret = 0): void {
  player.send(Cmd.MSG_FORMAT, { onlyId: player.id, teams: teams.told(player).emenyTeams, ret });
}

/** The championship of a neighbourhood of zones, over two weeks, with three teams a side. */
export const csChapion: Feature = {
  ...desk.upkeep,
  catchesUp: { [FightType.CS_CHAPION]: (zone) => void csChampionship.play(zone) },
  requests: {
    [Cmd.REQ_OPER](player, query) {
      needOpen(player, FunID.CS_CHAPION);
      if (query.nType === ET_FORMATION) tellTeams(player);
      else desk.answer(player, query);
    },
    [Cmd.REQ_QUIZ]: (player, wish) => desk.bet(player, wish),
    [Cmd.MSG_FORMAT](player, { emenyTeams }) {
      needOpen(player, FunID.CS_CHAPION);
      // Refused while the current phase locks the teams.
      need(!locksTeams(csChampionship.momentOf(player.zone).phase), TEAMS_LOCKED);
      // A bad formation is turned away here, before any round is played or anything saved.
      teams.needDefence(player, emenyTeams);
      // the rounds that are due belong to the teams as they stood
      csChampionship.play(player.zone);
      teams.saveDefence(player, emenyTeams);
      tellTeams(player, TEAMS_SET);
    },
  },
};
