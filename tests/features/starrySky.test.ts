/*
 * Plays the temple of six points, where a player fights a guardian or a holder for a place. Tests
 * open a point, line up a team and let endBattle finish the fight, then compare the client's map
 * of holders with the titles on the server. Delayed answers show what a client does while it does
 * not know the latest holder.
 */
import { expect, test } from 'vitest';
import { CombatCmd } from '#features/combat/CombatCmd';
import { card, ownedBy } from '../../world/server/game/card/index.ts';
import type { Player } from '../../world/server/game/kit/index.ts';
import type { Game } from '../harness/Game.ts';
import { enterAsVeteran, enterGame } from '../harness/index.ts';

/** Those of the temple that he has. */
const titlesOf = (game: Game) =>
  ownedBy(game.player!).titles!.flatMap(({ itemid }) => (itemid > 40 && itemid < 47 ? [itemid] : []));

async function openPoint(game: Game, point: number): Promise<void> {
  await game.open(game.managers.starrySky);
  await game.tap(`point${point}`);
}

/**
 * Waits until the fight really runs before it asks the field to finish, then lets the answers
 * arrive.
 */
async function endBattle(game: Game): Promise<void> {
  const field = game.managers.starrtSkyField;
  await game.until(() => field.combating, 'the battle');
  field.checkFinishChlg();
  await game.settle();
}

/**
 * Reads the client's own map, so it shows what the player has been told and not what the server
 * holds.
 */
const holders = (game: Game) =>
  [...game.managers.starrySky.starrySkyInfo!].flatMap(([point, { szname }]) =>
    szname === game.player!.name ? [point] : [],
  );

test('the veteran holds a point, gives it up for another, rests, and watches how he won', async () => {
  const game = await enterAsVeteran();
  await openPoint(game, 5);
  expect(holders(game)).toEqual([5]);
  // The button is gray yet still answers a tap, with the reason.
  expect(game.find('btnChallenge')).toMatchObject({ gray: true });
  await game.tap('btnChallenge');
  await game.floats('您已占领该位置');
  await game.press('Escape');

  await openPoint(game, 6);
  await game.tap('radio2');
  await game.tap('btnChallenge');
  await game.tap('确 定'); // the other point is lost then
  await game.tap('btnSave');
  await endBattle(game);
  await game.sees('成为开阳星卫');
  // on a slow line, too, he comes back to a temple where it is his
  expect(holders(game)).toEqual([6]);
  await game.tap('btnBack');
  // A title's id is its point plus 40: 46 belongs to point 6, and 45, for the point given up, must
  // be gone.
  expect(titlesOf(game)).toEqual([46]);

  await openPoint(game, 6);
  expect(game.read('labLevel')).toBe('6');
  // The button now shows a number, the rest that remains before he may challenge again.
  expect(Number(game.read('btnChallenge'))).toBeGreaterThan(280);
  await game.tap('btnReport');
  await game.row('listReport', '守护者LV6').tap('btnVedio');
  await endBattle(game);
  expect(game.managers.starrySky.isOpen).toBe(true);
  // Watching the report must not send a second result to the server.
  expect(game.sentOf(CombatCmd.REQ_CHLG_RET)).toHaveLength(1);
});

test('who is too far down in the arena may not challenge', async () => {
  // A month passes on the zone's clock before he enters.
  const aMonthLater = ({ game }: Player) => game.clock.skip(30 * 86_400);
  const game = await enterGame({ level: 70, before: aMonthLater });
  await openPoint(game, 6);
  await game.tap('btnChallenge');
  await game.floats('竞技场进入前150名后可挑战');
});

test('the best of a young city take their points once they have grown strong enough', async () => {
  const game = await enterGame({ level: 70 });
  const empty = async () => {
    await game.open(game.managers.starrySky);
    return game.texts.filter((text) => text === '虚位以待').length;
  };
  const { faults } = game.world.game;
  faults.delay = 500;
  // The answer takes 500 ms, so the page is open before it knows any holder. It must not call the
  // points vacant until the answer is there; then it counts six.
  expect(await empty()).toBe(0); // nobody knows yet
  faults.delay = 0;
  await game.pass(600);
  expect(await empty()).toBe(6);
  await game.press('Escape');
  await game.skip(30 * 24 * 3_600_000);
  // Three of the six points have found a holder within thirty days.
  expect(await empty()).toBe(3);
});

test.each([
  ['hears', 0],
  ['has yet to hear', 1500],
])(
  'who looks at a point and %s that somebody has taken it fights no stronger guardian than he chose',
  async (_, delay) => {
    const anna = await enterGame({
      level: 70,
      before: (player) => card.wishes!['英雄/获得英雄']!.grant(player, 2101, 7, 180, 1),
    });
    const bert = await enterGame({ world: anna.world, username: 'bert', level: 70 });
    await openPoint(bert, 6);
    expect(bert.texts).not.toContain(anna.player!.name);
    await openPoint(anna, 6);
    // Both line up while the guardian still holds the point, so bert's choice is out of date once
    // anna has won.
    for (const game of [anna, bert]) {
      await game.tap('btnChallenge');
      await game.tap('btnAuto');
    }
    anna.world.game.faults.delay = delay;
    // Not awaited, since with a delay the answer comes long after bert has to act.
    anna.tap('btnSave');
    await anna.pass(200);
    // he has lined up against a weaker guardian
    bert.tap('btnSave');
    await bert.floats('守护者更强了');
    anna.world.game.faults.delay = 0;
    // Gives the late news 4.5 seconds to arrive; without a delay no time passes.
    await bert.pass(3 * delay);
    // his team still stands there: now he hears it from his own client
    if (delay) await bert.tap('btnSave');
    expect(bert.read('labName')).toBe(anna.player!.name);
    // Anna holds the point now, and its guardian has grown to level 2, which bert must see before
    // he tries again.
    expect(bert.read('labLevel')).toBe('2');
    await bert.press('Escape');
    expect(bert.texts).toContain(anna.player!.name);
  },
);
