/*
 * Checks that a season's outcome depends neither on when its rounds are played nor on how the work
 * is split, and that bad requests are refused before due rounds are played. The tests run on bare
 * servers with a clock that they move themselves.
 */
import { expect, test } from 'vitest';
import { FmtType } from '#features/card/format/FmtType';
import { ChapionShipCmd } from '#features/chapionship/ChapionShipCmd';
import { CsChapionCmd } from '#features/csChapion/CsChapionCmd';
import { BarePlayer, bareServer } from '../../../../tests/harness/bare.ts';
import { savedOf } from '../format/teams.ts';
import { championship } from './index.ts';
import { matchesOf } from './Tournament.ts';

/** A whole season, in the middle of which the veteran sends his team home but for one hero. */
function live(isWatched: boolean) {
  const game = bareServer();
  const { player } = new BarePlayer(game, 'veteran', 2);
  const { zone, id } = player;
  const { opening } = championship.momentOf(zone);
  championship.entryOf(player).follows = isWatched;
  // Goes from phase to phase until `until` is 0, which it is once the season is over.
  for (let now = opening; now; now = championship.momentOf(zone).until) {
    // Five seconds into the phase, so that its step is surely due.
    game.clock.skip(now + 5 - player.now);
    game.features.tell('meanwhile', player);
    // `began` stays 0 until something is played. Watched, that is in the first phase; unwatched,
    // only in the last turn, after the end.
    expect(championship.seasonOf(zone).began > 0).toBe(isWatched || !championship.momentOf(zone).until);
    // Teams changed here must count only for later rounds, even when all are fought afterwards.
    if (championship.momentOf(zone).index === 3) savedOf(player)[FmtType.HUNT_ATK]!.places.splice(1);
  }
  const season = championship.seasonOf(zone);
  expect(matchesOf(season, id).length).toBeGreaterThan(3);
  return season.rounds.flat().map(({ leftSide, rightSide, winside }) => [leftSide, rightSide, winside]);
}

test('a season comes out the same, whether somebody has watched each round or nobody any', () => {
  expect(live(false)).toEqual(live(true));
});

test('it comes out the same, too, when it is played in parts, so that others are served in between', () => {
  const played = [true, false].map((inParts) => {
    const zone = bareServer().zone(2);
    let parts = 0;
    while (championship.playOn(zone, inParts)) parts++;
    return { parts, season: structuredClone(championship.seasonOf(zone)) };
  });
  expect(played[0]!.season).toEqual(played[1]!.season);
  // In parts, a call takes one step or fights a few matches. Otherwise it takes all that is due,
  // so few calls suffice.
  expect(played.map(({ parts }) => parts > 20)).toEqual([true, false]);
});

test('what may not be asked is refused before the rounds that are due are played', () => {
  const game = bareServer();
  const anna = new BarePlayer(game, 'veteran', 2);
  game.clock.skip(15 * 86_400);
  expect(anna.ask(ChapionShipCmd.REQ_WORSHIP, { tarIndex: 7 })).toContain('31.97:2');
  expect(anna.ask(CsChapionCmd.MSG_FORMAT, { emenyTeams: [] })).toContain('31.147:4294967295');
  // that nobody has ever won anything shows only when all has been played
  const young = bareServer();
  const bert = new BarePlayer(young, 'veteran', 2);
  young.clock.skip(championship.momentOf(bert.player.zone).opening + 5 - bert.player.now);
  expect(bert.ask(ChapionShipCmd.REQ_WORSHIP, { tarIndex: 0 })).toContain('31.97:2');
});
