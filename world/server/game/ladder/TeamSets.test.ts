/*
 * Checks on a bare server that a deliberately empty defence team is kept, and that one emptied
 * later by losing its heroes is not.
 */
import { expect, test } from 'vitest';
import { LadderCmd } from '#features/ladder/LadderCmd';
import { BarePlayer, bareServer } from '../../../../tests/harness/bare.ts';
import { giveHero, takeHeroes } from '../card/index.ts';
import { setLevel } from '../role.ts';
import { teams } from './rungs.ts';

test('a team may be left empty, but who gives up all heroes of one defends with his usual teams again', () => {
  const anna = new BarePlayer(bareServer());
  setLevel(anna.player, 100);
  const [first, second] = [210105, 210205].map((cardid) => giveHero(anna.player, cardid));
  const emenyTeams = [[], [first], [second]].map((heroes) => ({
    setinfos: heroes.map((hero) => ({ cardonlyid: hero!.cardonlyid })),
  }));
  const sizes = () => teams.of(anna.player, 'defence').map(({ members }) => members.length);
  anna.ask(LadderCmd.REQ_EMENY_TEAMS, { emenyTeams });
  expect(sizes()).toEqual([0, 1, 1]);
  takeHeroes(anna.player, [first!]);
  // The second team was saved with a hero and has none left, so all three saved teams give way to
  // the usual ones.
  expect(sizes()).toEqual([0, 0, 4]);
});
