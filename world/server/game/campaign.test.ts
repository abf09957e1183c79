/*
 * Checks the campaign through a bare server and player: which requests are refused, how a saved
 * record moves on, what the idle chest yields, and whether the stages can be won at the levels
 * meant for them. The tests put a player at a stage with `reach`, which makes the following stage
 * the hunted one if there is one.
 */
import { expect, test } from 'vitest';
import { AdventureCode as Code, AdventureOptType as Opt } from '#features/campaign/CampaignCmd';
import { CombatCmd } from '#features/combat/CombatCmd';
import { BarePlayer, bareServer } from '../../../tests/harness/bare.ts';
import { huntedStage, reach } from './campaign.ts';
import { teamsAt } from './card/casts.ts';
import { strengthOf } from './card/index.ts';
import { compose, heroFighter, monsterSide } from './combat/index.ts';
import { countOf, HOUR, lotsOf } from './kit/index.ts';
import { setLevel } from './role.ts';

// The second column is the last stage won, so 9 means that he stands on stage 10. The boss of two
// teams needs level 60, or the check of the level would refuse him before that of the formation.
test.each([
  ['a boss above his level', 9, Opt.AOT_ELITEFIGHT, 0, Code.EC_LEVEL],
  ['a boss after the last', 210, Opt.AOT_ELITEFIGHT, 0, Code.EC_PASSED],
  ['a boss of two teams with one', 66, Opt.AOT_ELITEFIGHT, 0, Code.EC_FORMATION, 60],
  ['the prize of the stage he stands on', 4, Opt.AOT_STEPPRIZE, 1, Code.EC_VALUE],
  ["a newcomer's prize out of turn", 9, Opt.AOT_NEWPLAYERPRIZE, 2, Code.EC_VALUE],
  ['an empty chest', 0, Opt.AOT_GETPRIZENOMAL, 0, Code.EC_NOPRIZE],
  ['a quick battle before they are open', 0, Opt.AOT_GETPRIZEQUICK, 0, Code.EC_ETC],
])('%s is refused', (_, cleared, opttype, param, thecode, level = 5) => {
  const anna = new BarePlayer(bareServer());
  setLevel(anna.player, level);
  reach(anna.player, cleared);
  expect(anna.ask(CombatCmd.REQ_CHLG_OPER, { opttype, param })).toContain(CombatCmd.RET_CHLG_OPER);
  expect(anna.last(CombatCmd.RET_CHLG_OPER)).toMatchObject({ thecode });
});

test('who had won the last stage goes on when the campaign has become longer', () => {
  const game = bareServer();
  const { player } = new BarePlayer(game);
  reach(player, 120);
  const saved = game.world.store.find<{ curroundindex: number }>(`campaign.${player.id}`)!;
  // `reach` has already moved him on to 121; this puts him back to where he would stand if 120 had
  // been the last stage.
  saved.curroundindex = 120;
  expect(huntedStage(new BarePlayer(game).player).id).toBe(121);
});

test('whoever empties his chest every 100 seconds finds as much as who waits for four hours', () => {
  const found = (claims: number) => {
    const game = bareServer();
    const anna = new BarePlayer(game);
    reach(anna.player, 20);
    const things = lotsOf(huntedStage(anna.player).quickHuntRwd).map(({ itemid }) => itemid);
    const before = things.map((id) => countOf(anna.player, id));
    for (let i = 0; i < claims; i++) {
      // 144 claims are 100 seconds apart. Each pays whole minutes and leaves the rest running: 1
      // minute and 40 seconds over, then 2 and 20, then 2 and none.
      game.clock.skip((4 * HOUR) / claims);
      anna.ask(CombatCmd.REQ_CHLG_OPER, { opttype: Opt.AOT_GETPRIZENOMAL });
    }
    return things.map((id, i) => countOf(anna.player, id) - before[i]!);
  };
  expect(found(144)).toEqual(found(1));
});

test('every stage is beaten by heroes with nothing but the levels of their time, and not by those of half the way', () => {
  const { player } = new BarePlayer(bareServer());
  const CELLS = [0, 3, 7, 1, 5, 8];
  const wins = (stage: number, level: number) => {
    reach(player, stage - 1);
    return [0, 1, 2, 3, 4, 5].filter((attempt) => {
      const heroes = teamsAt(level, player.zone.chance(stage, attempt));
      return huntedStage(player).insID.every((ins, team) => {
        // Each team takes its own six of the heroes: team 0 has 0 to 5, team 1 has 6 to 11. All
        // teams must win.
        const fighters = CELLS.map((cell, n) => heroFighter(strengthOf(heroes[6 * team + n]!), cell));
        return compose({ ins, left: { fighters }, right: monsterSide(ins) }, player.chance).outcome.win;
      });
    }).length;
  };
  const stages = Array.from({ length: 210 }, (_, n) => n + 1);
  expect(stages.filter((stage) => wins(stage, stage * 1.15) < 2)).toEqual([]);
  // At stage 100 heroes of level 115 must win at least two of six attempts, and those of level 35
  // at most one.
  expect(stages.filter((stage) => stage >= 20 && stage % 5 === 0 && wins(stage, stage * 0.35) > 1)).toEqual([]);
}, 60_000);
