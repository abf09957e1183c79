/*
 * Plays the little games that can come before a role is made: the runner, the tower and the
 * puzzles. Arrive opens the page with the number of a game and waits for a sign of it; the helpers
 * then act with real strokes and taps on the stage. Nearly every way out, by winning, closing or
 * losing the line, must end at the making of a role, or in the city for a player who has one. Many
 * steps depend on positions and waiting times, so changes to layout or pace show up here first.
 */
import { expect, test } from 'vitest';
import { Coin } from '../../world/server/game/kit/index.ts';
import { enterGame, type Game, openPage, openWorld, type TestWorld } from '../harness/index.ts';

const CREATION = '开启旅程';

/** Comes as far as the little game that the platform has asked for. */
async function arrive(miniGame: number, sign: string, world?: TestWorld, username?: string): Promise<Game> {
  const args = { miniGame: String(miniGame), skipIS: 'true', autoCreate: '', noAutoEnter: 'true', hideNotice: 'true' };
  // Without a world a new one is opened, in which nobody has a role yet. The last test passes one
  // in, together with the name of a player who has.
  const game = await openPage(world ?? (await openWorld()), { args, username });
  await game.sees('开始游戏');
  game.tap('开始游戏');
  await game.sees(sign);
  return game;
}

/** Draws a finger through points of the stage. */
async function stroke(game: Game, ...points: [x: number, y: number][]): Promise<void> {
  const { pointer } = game.engine;
  // A single point makes this a plain tap: there is nothing to move through, and the finger is
  // lifted where it was put down.
  pointer.press(...points[0]!);
  for (const point of points.slice(1)) pointer.move(...point);
  pointer.release(...points.at(-1)!);
  await game.settle();
}

/** Takes the lane of a gate's option, and passes through it. */
async function steer(game: Game, option: string): Promise<void> {
  await game.sees(option);
  const lane = game.rows('list').findIndex((texts) => texts.includes(option));
  // Two turns to the left reach the first lane from any of three, and from there the lane's index
  // is the number of turns to the right. The option must be in a row of the list: an index of -1
  // would make the array throw.
  for (const turn of ['btnLeft', 'btnLeft', ...Array(lane).fill('btnRight')]) await game.tap(turn);
  // Waits until the gate is behind him, or the next call might steer by options that are still
  // drawn.
  await game.until(() => !game.drawn.includes(option), 'the gate');
}

async function spin(game: Game): Promise<void> {
  await game.sees('把握时机');
  // The wait sets the moment of the stopping tap. It is the same in every level, so that the gates
  // alone decide between winning and losing.
  await game.pass(550);
  await game.press('Escape'); // asks nothing behind it
  await game.within('dianbingzi3').tap('imgMask');
}

test('the runner is lost through the poor gates and won through the good ones; a pause holds it, and quitting leads on', async () => {
  const game = await arrive(1, '点兵出城');
  await game.tap('btnStart');
  await steer(game, '+5');
  await steer(game, '+20');
  await spin(game);
  await game.sees('就差一点点了');
  await game.tap('再来一次');

  await game.tap('btnStart');
  await steer(game, '×3');
  await game.tap('btnPause');
  // Six seconds pass during the pause, and the number from the gate must still be 30 afterwards.
  await game.pass(6000);
  expect(game.texts).toContain('30');
  await game.tap('btnPause');
  // he looks at something else: battles get no time then
  for (let seconds = 0; seconds < 20; seconds++) game.engine.clock.advance(1000);
  await steer(game, '攻击+5');
  expect(game.texts).toContain('22');
  await spin(game);
  expect(await game.obtained()).toEqual(['金币×5000', '钻石×50']);
  await game.sees('第2关');

  await game.tap('btnClose');
  await game.tap('退 出');
  await game.sees(CREATION);
});

test('through the best gates every level of the runner is won, and a new role has all that they brought', async () => {
  const game = await arrive(1, '点兵出城');
  const won: string[] = [];
  for (const gates of [
    ['×3', '攻击+5'],
    ['×4', '攻击+10'],
    ['+50', '攻击+20', '×3'],
  ]) {
    await game.sees('点兵出城');
    await game.tap('btnStart');
    for (const option of gates) await steer(game, option);
    await spin(game);
    won.push(...(await game.obtained()));
  }
  await game.sees(CREATION);
  await game.pass(1000);
  await game.tap(CREATION);
  await game.sees('召唤大厅');
  // Adds up the lots of one name: a lot like 金币×5000 counts 5000 and one of another name 0. The
  // new role must own exactly these sums.
  const sumOf = (name: string) =>
    won.reduce((sum, lot) => sum + (lot.startsWith(`${name}×`) ? Number(lot.split('×')[1]) : 0), 0);
  expect([game.wealth(Coin.GOLD), game.wealth(Coin.YB)]).toEqual([sumOf('金币'), sumOf('钻石')]);
});

/** Drops the hero on a floor of the monsters' tower, counted from 0; the boss stands above the last. */
async function attack(game: Game, floor: number): Promise<void> {
  const { x, y } = game.find('boxZhu');
  // Floors are 163 apart and y grows downwards: floor 0 is at 1070, floor 1 at 907 and floor 3 at
  // 581. The wait after it gives the fight time to end.
  await stroke(game, [x + 50, y + 50], [375, 200], [540, 1070 - 163 * floor]);
  await game.pass(1400);
}

test('in the tower the weaker feed the hero, emptied floors fall, and the last stage leads to the making of a role', async () => {
  const game = await arrive(4, '第1关');
  // The second floor is too strong for a hero of 10, so this attack is lost, and trying again must
  // give him the 10 back. Two wins on the lowest floor then raise him to 16.
  await attack(game, 1);
  await game.tap('重新挑战');
  expect(game.read('labFight')).toBe('10');
  await attack(game, 0);
  await attack(game, 0);
  expect(game.read('labFight')).toBe('16');
  // after the first of each, every attack brings down the floor of the one before
  const stages = [
    [1, 1],
    [1, 0, 1, 1],
    [1, 3, 0, 1, 1],
    [3, 1, 3, 0, 1, 1],
  ];
  // The first entry finishes the stage that is already under way; the others play theirs from the
  // start. The fourth, at index 3, is the last and has another button.
  for (const [i, floors] of stages.entries()) {
    for (const floor of floors) await attack(game, floor);
    await game.tap(i < 3 ? '下一关' : '确 定');
  }
  await game.sees(CREATION);
});

/** So far a thumb rolls before it pulls anything along. */
const ROLL = 20;

async function wipe(game: Game, rows: number): Promise<void> {
  const [tool, layer] = [game.find('imgRazor'), game.find('imgHuzi')];
  // Four points a row, 100 apart, and 50 from row to row. The finger first goes straight up, and
  // the tool stays behind by the length of the roll; subtracting ROLL makes up for that, so that
  // the tool and not the finger follows the rows.
  const path = Array.from({ length: rows * 4 }, (_, i): [number, number] => [
    layer.x + 10 + (i % 4) * 100,
    layer.y + 10 - ROLL + Math.floor(i / 4) * 50,
  ]);
  await stroke(game, [tool.x + 10, tool.y + 10], [tool.x + 10, 20], ...path);
}

test('the puzzles follow each other, and one that runs out of time comes again', async () => {
  const game = await arrive(3, '月饼');
  // This cut drifts 45 to the side and does not win; the one that does further down drifts by only
  // 15.
  await stroke(game, [375, 380], [420, 900]);
  // no time passes for it while he looks at something else
  game.engine.clock.advance(31_000);
  await game.seesNo('重新挑战');
  // Here the time does run for the puzzle, unlike in the single leap of the clock above.
  await game.skip(31_000);
  await game.sees('重新挑战');
  await game.tap('重新挑战');
  await game.sees('月饼');
  // who has tapped the button twice hasn't cut anything
  await stroke(game, [375, 900]);
  await game.seesNo('下一关');
  await stroke(game, [375, 380], [390, 900]);
  expect(game.find('imgRes')).toMatchObject({ skin: 'ui/mini/mooncake_cut.png', displayed: true });
  await game.sees('下一关');
  await game.tap('下一关');

  await game.sees('煤灰');
  // Five rows leave too much of it, six are enough.
  await wipe(game, 5);
  await game.seesNo('下一关');
  await wipe(game, 6);
  await game.tap('下一关');

  await game.sees('三样东西');
  await game.pass(200);
  // The refresh takes back what was found before it. The thing in box0 was tapped only before, so
  // at the end just the other two are ticked.
  for (const area of ['box0', 'box0', 'box1', 'btnRefresh', 'box2', 'box1']) await game.tap(area);
  const ticked = [0, 1, 2].map((thing) => game.row('listTarget', thing).node.getChild('imgFound')!.visible);
  expect(ticked).toEqual([false, true, true]);
  await game.seesNo('下一关');
  await game.tap('box0');
  await game.sees('下一关');
});

test.each([
  [2, '拖动剑客'],
  [3, '月饼'],
  [4, '拖动剑客'],
  [5, '拖动剑客'],
])('closing game %i leads to the making of a role, and nothing of it comes later', async (number, sign) => {
  const game = await arrive(number, sign);
  await game.tap('btnClose');
  // A minute is longer than the puzzle's time, so a timer that had outlived the closed game would
  // offer another try by now.
  await game.skip(60_000);
  await game.sees(CREATION);
  await game.seesNo('重新挑战');
});

test('a line that breaks during a game leaves nobody without a way to a role', async () => {
  const game = await arrive(1, '点兵出城');
  await game.tap('btnStart');
  // The line is cut in the middle of a run, when there is no role yet to come back with.
  game.world.game.cut();
  await game.sees(CREATION);
  await game.pass(1000);
  await game.tap(CREATION);
  await game.sees('召唤大厅');
});

test('with a role, the package comes before the city, and the last puzzle only closes', async () => {
  // Makes the role first; the second page then enters the same world under the same name.
  const { world } = await enterGame({ username: 'anna' });
  const game = await arrive(2, '拖动剑客', world, 'anna');
  await game.tap('btnClose');
  await game.sees('召唤大厅');
  const { GameAction } = await import('#features/Others/GameAction');
  // Starts the last puzzle from within the city, where its end must lead back to the city and not
  // to the making of a role.
  GameAction.doAction(63, { pass: 6 });
  await game.sees('五样失物');
  await game.pass(200);
  for (let n = 0; n < 5; n++) await game.tap(`box${n}`);
  await game.sees('确 定');
  await game.tap('确 定');
  await game.seesNo(CREATION);
  await game.sees('召唤大厅');
});
