/*
 * Checks through client requests that rankings follow a newly gained hero, and that milestone
 * records list a player ahead of the residents who catch up later. Each test starts a server of
 * its own and reads the last answer that the client got.
 */
import { expect, test } from 'vitest';
import { RankAchOpt, RankCmd } from '#features/rank/RankCmd';
import { HERO_RANKS, RankID } from '#features/rank/RankID';
import { BarePlayer, bareServer } from '../../../../tests/harness/bare.ts';
import { giveHero, raised } from '../card/index.ts';
import { heroKinds } from '../card/tables.ts';
import { setLevel } from '../role.ts';

test('who has got a better hero is ranked by it the next time that anybody asks', () => {
  const game = bareServer();
  const [anna, ben] = [new BarePlayer(game), new BarePlayer(game, 'ben')];
  const kind = heroKinds.all.find(({ camp }) => camp === HERO_RANKS.get(RankID.FIRE))!;
  // Two players are few enough for `bestOfCamp` to rate a stale player on the spot. If ben is
  // missing from the list this gives NaN, which fails the comparison with 0.
  const valueSeenWith = (level: number) => {
    const hero = raised(kind, level);
    giveHero(ben.player, hero.cardid, hero);
    anna.ask(RankCmd.REQ_RANK_INFO, { type: RankID.FIRE });
    const entry = anna.last(RankCmd.RET_RANK_INFO)!.info.find(({ guid }) => guid === ben.player.id);
    return Number(entry?.dwValue);
  };
  const first = valueSeenWith(200);
  expect(first).toBeGreaterThan(0);
  expect(valueSeenWith(240)).toBeGreaterThan(first);
});

const LEVEL_40 = 202;

test('neighbours who have grown since yesterday came one after the other, and after who was first', () => {
  const anna = new BarePlayer(bareServer());
  const { player } = anna;
  setLevel(player, 40);
  const holders = () => {
    anna.ask(RankCmd.REQ_CHARTACH_QUERY, { opttype: RankAchOpt.ECAOT_SIMPLEINFO });
    const { infos } = anna.last(RankCmd.RET_CHARTACH_SIMPLE)!;
    return infos.flatMap(({ chartachindex, playerinfo }) => (chartachindex === LEVEL_40 ? playerinfo! : []));
  };
  expect(holders()).toHaveLength(1);
  // Residents are looked at once a day, so the clock has to reach the next day before asking again
  // can add holders.
  while (holders().length < 5) player.game.clock.skip(player.zone.startOf(player.zone.day + 1) - player.now);
  const times = holders().map(({ timetick }) => timetick);
  expect(holders()[0]!.playeronlyid).toBe(player.id);
  expect(new Set(times).size).toBe(5);
});
