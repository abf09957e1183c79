// The guild war: see the README beside the client's.
import { ClanBattleCmd, WarCode } from '#features/clan/battle/cmd/ClanBattleCmd';
import { Stage, stageAt } from '#features/clan/battle/warRules';
import type { Id } from '#game/kyr/netconnection/Id';
import { type Feature, FunID, need, needCount, type Player, parameter } from '../../kit/index.ts';
import { tellBase } from '../../role.ts';
import { FightType } from '../../video/records.ts';
import { guildOf } from '../guilds.ts';
import { handOver } from './contest.ts';
import { warOf } from './days.ts';
import { deliver, isWatching, stopWatching, tellHeroes, tellMap } from './news.ts';
import { cityQueries, needCity, needSoldier, sendTeam } from './orders.ts';
import { seasonEndAt, soldierOf, type Troop } from './War.ts';

export { handOver } from './contest.ts';
export { warOf } from './days.ts';
export { cityRows, ROBOTS, seasonEndAt } from './War.ts';

/** The war costs nothing until he has looked at it. From then on it is up to date before he can change his heroes. */
function keepUp(player: Player): void {
  // `needSoldier` sets `since` at his first request about the war.
  if (!soldierOf(player).since) return;
  // Has to come before `deliver`: catching up is what may add the letters and victories that are
  // handed over there. These reach him even if he has no guild by now.
  const war = warOf(player.zone);
  const guild = guildOf(player);
  deliver(player);
  if (!guild || !isWatching(player)) return;
  tellMap(war, player, guild.id);
  tellHeroes(war, player);
}

/** With them go his heroes in the teams of others. */
function callTeamsHome(player: Player): void {
  stopWatching(player);
  if (!soldierOf(player).since) return;
  const isHis = (lender?: Id) => lender === player.id;
  // Besides choosing, this changes the teams: heroes that he lent are taken out of the line-ups of
  // others. A team goes if it is his own or if that leaves it empty. One without a `lineUp` stays
  // unless it is his.
  const stays = ({ owner, lineUp }: Troop) => {
    if (lineUp) lineUp.places = lineUp.places.filter(({ lender }) => !isHis(lender));
    return !isHis(owner) && lineUp?.places.length !== 0;
  };
  // `warOf` first settles all that is due, so fights up to this moment still count his teams and
  // heroes.
  for (const city of warOf(player.zone).cities) {
    city.guards = city.guards.filter(stays);
    if (city.contest) city.contest.troops = city.contest.troops.filter(stays);
  }
}

/**
 * The clock belongs to the whole game, so everybody in it is told, not just the one who wished.
 * The war follows when `warOf` is next asked for.
 */
function skipTo({ game, now }: Player, time: number): void {
  game.clock.skip(time - now);
  for (const player of game.players.values()) tellBase(player);
}

/** Guilds bid on cities, fight over them each evening, and are paid for those that they hold. */
export const clanBattle: Feature = {
  after: ['clan', 'mail'],
  funcId: FunID.CLAN_BATTLE,
  // What he was told before no longer counts, and `keepUp` then finds him not watching. So he gets
  // his mails here, but the map and his heroes when he asks.
  enter(player) {
    stopWatching(player);
    keepUp(player);
  },
  newDay: keepUp,
  meanwhile: keepUp,
  afterwards: deliver,

  catchesUp: { [FightType.CLAN_BATTLE]: (zone) => void warOf(zone) },
  warQueries: cityQueries,
  requests: {
    [ClanBattleCmd.REQ_CLAN_WAN_OPT](player, query) {
      // Each feature may answer some of the `etype`s, and the first with a handler for this one is
      // taken.
      const answer = player.game.features
        .having('warQueries')
        .map(({ warQueries }) => warQueries[query.etype])
        .find(Boolean);
      // An unknown `etype` is refused before `needSoldier` runs, so it doesn't make him a
      // participant.
      need(answer, WarCode.ERR_DATA)(needSoldier(player), query);
    },
    [ClanBattleCmd.REQ_GUARD_FORAMTION]: sendTeam,
  },
  deeds: { leftClan: callTeamsHome },

  wishes: {
    '公会战/跳到阶段': {
      hint: '1休战 2宣战 3备战 4战斗',
      grant(player, stage = Stage.DECLARE) {
        // The loop below would not end for a number beyond the last stage.
        needCount(stage, Stage.COMBAT);
        let time = player.now;
        // Goes on at least once, so wishing for the stage that is on now leads to its next turn.
        do time = stageAt(time, parameter).end;
        while (stageAt(time, parameter).stage !== stage);
        skipTo(player, time);
      },
    },
    '公会战/赛季结束': { hint: '不用填', grant: (player) => skipTo(player, seasonEndAt(player.zone, player.now)) },
    '公会战/占领城池': {
      hint: '城池编号，1到78',
      grant(player, id = 0) {
        // Counts as taking part, like any request about the war, and so needs a guild and passes
        // the same checks.
        const soldier = needSoldier(player);
        handOver(soldier.war, needCity(soldier, id), soldier.guild.id);
      },
    },
    '公会战/檄文': {
      hint: '增加的公会檄文',
      grant(player, writs = 0) {
        needCount(writs, 1_000_000);
        const { war, guild } = needSoldier(player);
        war.campOf(guild.id).writs += writs;
      },
    },
  },
};
