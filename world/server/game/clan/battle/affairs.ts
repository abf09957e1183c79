/*
 * Joins a guild's side of the city war into one feature: its queries, buffs, hunt bonus, rankings,
 * deeds and the work at the end of a war day. Many handlers come from neighbouring modules, while
 * the code here reports on a guild and a player's troops and closes the day. They meet in the camp
 * that the war keeps for a guild, with its supplies and activity.
 */
import { CBOptType, ClanBattleCmd } from '#features/clan/battle/cmd/ClanBattleCmd';
import { WAR_TASKS } from '#features/dailyTask/DailyTaskCmd';
import type { Feature } from '../../kit/index.ts';
import { guildOf, keptUpBy } from '../guilds.ts';
import { residentsHaul } from './convoy/road.ts';
import { countryHuntBonus, countryQueries, tellTitles, titlesIn } from './country.ts';
import { warOf } from './days.ts';
import { entrustingQueries, hired, takeBackHeroes } from './entrusting.ts';
import type { Soldier } from './orders.ts';
import { warRanks } from './ranks.ts';
import { asCountry, asEvents, asTroop } from './records.ts';
import { closeSeasonTasks, countForSeason, seasonTaskQueries, tellSeasonTasks } from './seasonTasks.ts';
import { WAR_TEAM } from './troops.ts';
import { dueOf, payUpkeep, upkeepBuffs } from './upkeep.ts';
import type { War } from './War.ts';

/** The activity that the keenest resident earns his guild on a good day. */
const RESIDENTS_ACTIVITY = 40;

function tellDetail({ war, guild, player }: Soldier): void {
  const { points, writs, supplies } = war.campOf(guild.id);
  const capital = war.capitalOf(guild.id);
  player.send(ClanBattleCmd.RET_CLAN_DETAIL, {
    country: capital && asCountry(capital),
    claninfo: { dwID: guild.id, szName: guild.name, szNotice: guild.papers.notice },
    clanRes: points,
    bidRes: writs,
    events: asEvents(war, ({ guilds }) => guilds.includes(guild.id)),
    ClanItems: supplies,
    fenghao: titlesIn(war, guild),
    weihuVal: dueOf(war, guild.id),
  });
}

/**
 * Goes by the owner of a troop, and sends one entry per troop, so a city with two of his troops
 * appears twice.
 */
function tellTeams({ war, player }: Soldier): void {
  const mine = war.troops.filter(({ troop }) => troop.owner === player.id);
  const teams = mine.map(({ city, troop }) => ({ cityId: city.id, team: asTroop(war, troop).team }));
  player.send(ClanBattleCmd.RET_PLAYER_TERAMS, { teams });
}

/** The cities are fed first: what residents have brought is the stock with which the next day is fought. */
function endDay(war: War): void {
  for (const guild of war.guilds) {
    const camp = war.campOf(guild.id);
    const chance = war.chance('activity', guild.id);
    payUpkeep(war, guild.id);
    camp.supplies += residentsHaul(war, guild);
    // A zeal of 0.5 draws between 0 and 20 points.
    for (const { zeal } of guild.residents) camp.activity += chance.between(0, Math.round(zeal * RESIDENTS_ACTIVITY));
  }
  // Stands after the loop so that the last day's supplies and activity are in the camps before the
  // season's tasks are closed.
  if (war.time >= war.state.end) closeSeasonTasks(war);
}

/**
 * The feature spreads this and then sets its own `deeds`, which replaces the whole object. That is
 * why `keptUp.deeds` is spread there once more.
 */
const keptUp = keptUpBy((player) => {
  tellSeasonTasks(player);
  tellTitles(player);
});

/** A guild's own side of the war: upkeep, its country and titles, entrusted heroes, tasks and rankings. */
export const clanAffairs: Feature = {
  ...keptUp,
  after: ['clanBattle'],
  warQueries: {
    [CBOptType.ET_DETAIL]: tellDetail,
    [CBOptType.ET_MEMBERS]: tellTeams,
    ...countryQueries,
    ...entrustingQueries,
    ...seasonTaskQueries,
  },
  warBuffs: upkeepBuffs,
  warDayEnds: endDay,
  huntBonus: countryHuntBonus,
  lineUps: { [WAR_TEAM]: { hired } },
  ranks: warRanks,
  anyDeed: countForSeason,
  deeds: {
    ...keptUp.deeds,
    leftClan: takeBackHeroes,
    // Activity from other sources than the war tasks, or of a player without a guild, adds nothing
    // to a camp.
    earnedActiveness(player, { of, count }) {
      const guild = guildOf(player);
      if (guild && of === WAR_TASKS) warOf(player.zone).campOf(guild.id).activity += count;
    },
  },
};
