import { RankAchOpt, RankCmd } from '#features/rank/RankCmd';
import { HERO_RANKS, RankID } from '#features/rank/RankID';
import { clearedOf } from '../campaign.ts';
import { shownHero } from '../card/index.ts';
import { shownPowerOf } from '../format/teams.ts';
import { type Feature, FunID, lookOf, need, needOpen, type Person, type Player } from '../kit/index.ts';
import { levelOf } from '../role.ts';
import { bestOfCamp, heroesChanged, rateHeroes } from './heroes.ts';
import { catchUp, claim, noteRecords, tellRecords } from './milestones.ts';
import { asEntry, rankingOf, rankRows, scoreOf } from './rankings.ts';

export { placeOf, placesIn, rankingOf } from './rankings.ts';

const PODIUM = 3;

/** Who has done something since the records were last held against him. */
const busy = new WeakSet<Player>();

/** A new record is news to all who are there. Gives whether there was one. */
function spreadRecords(player: Player): boolean {
  const news = noteRecords(player);
  if (news) for (const one of player.zone.present) tellRecords(one);
  return news;
}

/** Every ranking, whoever fills it, and the milestones of the leaderboard. */
export const rank: Feature = {
  ranks: {
    [RankID.CP]: shownPowerOf,
    [RankID.BS_CROSS_CP]: shownPowerOf,
    [RankID.LEVEL]: levelOf,
    [RankID.STAGE]: clearedOf,
    ...Object.fromEntries([...HERO_RANKS].map(([type, camp]) => [type, (person: Person) => bestOfCamp(person, camp)])),
  },

  // it takes long, and tests work out what comes before the first player enters only once for all their worlds
  begin: ({ zone }) => void catchUp(zone),
  enter(player) {
    noteRecords(player);
    tellRecords(player);
  },
  leave: rateHeroes,
  anyDeed: (player) => void busy.add(player),
  deeds: {
    strengthChanged: heroesChanged,
    reachedLevel: heroesChanged,
    gotHero: heroesChanged,
    lostHeroes: heroesChanged,
  },
  meanwhile(player) {
    if (busy.delete(player)) spreadRecords(player);
  },

  requests: {
    [RankCmd.REQ_RANK_INFO](player, { type }) {
      need(rankRows.get(type));
      const ranking = rankingOf(player.zone, type);
      const heroes = ranking.flatMap(({ score }) => score.hero ?? []);
      player.send(RankCmd.RET_RANK_INFO, {
        type,
        // spreading a hundred of them takes as long as all the rest
        info: ranking.map((one) => Object.assign(asEntry(one), { type })),
        tops: ranking.slice(0, PODIUM).map(({ person }) => (person ? lookOf(person) : {})),
        cardInfo: heroes.map((hero) => ({
          val1: hero.cardid,
          val2: hero.lev,
          val3: hero.limitoverlv,
          val4: hero.spiritlv,
        })),
      });
    },

    [RankCmd.REQ_DEV_RANK](player, { nType, userOnlyId }) {
      const hero = need(scoreOf(need(player.game.personOf(userOnlyId)), nType).hero);
      player.send(RankCmd.RET_DEV_RANK, { nType, userOnlyId, info: shownHero(hero) });
    },

    [RankCmd.REQ_CHARTACH_QUERY](player, { opttype, chartachindex, arrayindex }) {
      needOpen(player, FunID.RANK);
      if (opttype === RankAchOpt.ECAOT_GETPRIZE) claim(player, arrayindex.length ? arrayindex : [chartachindex]);
      else if (!spreadRecords(player)) tellRecords(player);
    },
  },
};
