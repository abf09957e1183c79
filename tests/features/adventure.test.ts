/*
 * Plays a week-long board game through the client. atTheBoard opens the window on the first day
 * and hands out squareUnderPawn, which finds the pawn's square from where it is drawn. The tests
 * compare this with adventureInfo.dot, the square that the server has told. They throw, skip or
 * interrupt walks and delay answers, and check that what a square brings is dealt with, waits, or
 * is given up. Where a certain square is needed, a wish puts the player there instead of the dice.
 */
import { expect, test } from 'vitest';
import { ActivityCmd } from '#features/activity/ActivityCmd';
import { adventure } from '../../world/server/game/adventure.ts';
import { did } from '../../world/server/game/kit/index.ts';
import type { Game } from '../harness/Game.ts';
import { fight, veteranDuring } from './events.ts';
import { DAY, mailsOf } from './series.ts';

const Coin = { DICE: 56 };

/** The veteran before the board, on the first day of its week. */
async function atTheBoard() {
  const game = await veteranDuring(322);
  await game.open(game.managers.adventureMain);
  const board = game.managers.adventureMain.adventure;
  // The pawn has to stand exactly on the centre of a square: one at x 100 with a width of 80 holds
  // a pawn at x 140. Between two squares the result is -1, which equals no square of the server.
  const squareUnderPawn = () => {
    const { x, y } = board.view.imgPlayer;
    const holds = (one: { x: number; y: number; width: number; height: number }) =>
      x === one.x + one.width / 2 && y === one.y + one.height / 2;
    return board.view.Path.children.findIndex(holds);
  };
  return { game, board, squareUnderPawn };
}

/** From the pedlar, who asks before he takes diamonds. */
async function buyFirst(game: Game): Promise<void> {
  await game.row('listGoods', 0).tap('btnBuy');
  // The question appears only for some goods, so it is answered only when its text is on the
  // screen.
  if (game.texts.some((text) => text.includes('是否花费'))) await game.tap('确 定');
}

test('a week on the board: every event is dealt with as it comes, laps and tasks are paid, and the end brings the prize of the place', async () => {
  const { game, board, squareUnderPawn } = await atTheBoard();
  const { adventureMain, adventureField } = game.managers;
  const dice = () => game.wealth(Coin.DICE);

  // Cuts the walk short and then deals with whatever the square brings, told apart by the texts on
  // the screen. A free throw leads to another square, so the function calls itself until one
  // brings no further throw. A square without any of these windows needs nothing.
  async function arrive(): Promise<void> {
    await game.tap('labTurn');
    await game.settle();
    expect(squareUnderPawn()).toBe(board.adventureInfo!.dot);
    if (game.texts.includes('再次投掷')) {
      const held = dice();
      await game.tap('btnOpen');
      // The throw that the square offers costs no die.
      expect(dice()).toBe(held);
      await arrive();
    } else if (game.texts.includes('领 取')) {
      await game.tap('btnOpen');
      expect(await game.obtained()).not.toEqual([]);
    } else if (game.texts.includes('云上货郎')) {
      await buyFirst(game);
      await game.obtained();
      await game.tap('btnDone');
    } else if (game.texts.includes('拦路的家伙')) {
      await game.tap('btnChallenge');
      await fight(game, adventureField!);
    }
  }

  for (let day = 0; day < 3; day++) {
    if (day) await game.nextDay();
    // the notice of an achievement would lie over what the first square brings
    await game.pass(3000);
    await game.open(adventureMain!);
    // Five throws on the first day and two on each of the next two.
    for (let i = day ? 2 : 5; i > 0; i--) {
      await game.tap('btnRoll');
      await arrive();
      // After each throw the status has to be back at 1, or the next btnRoll would ask whether to
      // give up the event.
      expect([board.isOpen, board.adventureInfo!.status]).toEqual([true, 1]);
    }
    await game.tap('btnTask');
    const today = game.row('listTask', '投掷5次');
    // Two throws are made on a later day, and the range up to 4 leaves room for free ones. The
    // five of the first day fill the task in any case.
    expect(today.read('labPro')).toMatch(day ? /^[2-4]\/5$/ : /^5\/5$/);
    if (!day) {
      await today.tap('btnGet');
      expect((await game.obtained()).join()).toContain('命盘骰');
    }
    await game.press('Escape');
  }
  // The loop ended on the third day. Three days skipped and one more lead to the seventh, and the
  // nextDay further down ends the event.
  await game.skip(3 * DAY);
  await game.nextDay();
  // Laps and throws are entered on the server directly, which spares the test from playing them.
  // Both have to be there before the event closes.
  did(game.player!, 'walkedLap');
  await game.open(adventureMain!);
  await game.tap('btnRwd');
  await game.row('listRounds', 0).tap('btnGet');
  await game.obtained();
  did(game.player!, 'threwDice', { count: 400 });
  await game.nextDay();
  expect([board.open, adventureMain!.isOpen]).toEqual([false, false]);
  expect(mailsOf(game.player!)).toContain('奇妙冒险奖励');
});

test('the pawn walks to where the server has it, also when the walk is skipped before the record has come', async () => {
  const { game, board, squareUnderPawn } = await atTheBoard();
  // None of the first taps is awaited, so the second throw falls into the walk of the first and is
  // refused, with the pawn still at its start.
  game.tap('btnRoll');
  game.tap('checkCrazy');
  await game.tap('btnRoll');
  await game.floats('棋子正在移动中，请稍后');
  expect(squareUnderPawn()).toBe(0);
  // what he comes upon waits until he is back at the board
  await game.tap('btnTask');
  await game.pass(5000);
  await game.press('Escape');
  await game.sees('奇 遇');
  const first = board.adventureInfo!.dot;
  expect([squareUnderPawn(), game.wealth(Coin.DICE)]).toEqual([first, 44]);
  await game.press('Escape');

  const player = game.player!;
  const send = player.send.bind(player);
  const late: Parameters<typeof send>[] = [];
  // Holds back the records and lets all other messages through, so the client learns of the throw
  // before it learns of the new square. The original send was bound beforehand, as it is needed
  // both here and for delivering the records later.
  player.send = ((cmd, body) =>
    void (cmd === ActivityCmd.RECORD ? late.push([cmd, body]) : send(cmd, body))) as typeof send;
  board.reqThrow(false);
  await game.settle();
  await game.tap('labTurn');
  await game.pass(3000);
  // Without a record the skipped walk has no goal yet, so the pawn must stay and no event may
  // open.
  expect(squareUnderPawn()).toBe(first);
  await game.seesNo('奇 遇');
  // Delivered in the order in which they were held back, so the last record is the one that
  // counts.
  for (const message of late) send(...message);
  await game.settle();
  expect(board.adventureInfo!.dot).toBeGreaterThan(first);
  expect(squareUnderPawn()).toBe(board.adventureInfo!.dot);
});

test('crazy throws keep battles and shops for later, and count their laps', async () => {
  const { game, board, squareUnderPawn } = await atTheBoard();
  const stored = (type: number) => board.adventureInfo!.events.find((one) => one.type === type)!.count;
  expect(game.hasDot('btnRwd')).toBe(false);
  await game.tap('checkCrazy');
  for (let i = 0; i < 4; i++) {
    // Each round waits for the reward, and then the pawn has to stand where the server has it, as
    // with single throws.
    await game.tap('btnRoll');
    await game.tap('labTurn');
    await game.obtained();
    expect(squareUnderPawn()).toBe(board.adventureInfo!.dot);
  }
  await game.tap('btnRoll');
  await game.floats('命盘骰不足');
  // One plain throw left 44 dice in the test above, so the week begins with 45. Four crazy throws
  // at ten each leave 5, too few for a fifth.
  expect(game.wealth(Coin.DICE)).toBe(5);
  expect(game.hasDot('btnRwd')).toBe(true);
  await game.tap('btnTask');
  // However many throws were made at once, the task may be listed only once.
  expect(game.rows('listTask').filter((row) => String(row).includes('投掷5次'))).toHaveLength(1);
  await game.row('listTask', '投掷5次').tap('btnGet');
  expect(await game.obtained()).toEqual(['命盘骰×3']);
  await game.press('Escape');
  const [shops, battles] = [stored(6), stored(2)];

  await game.tap('btnStoreEvent');
  await game.row('listEvents', 0).tap('oper');
  await buyFirst(game);
  expect(await game.obtained()).toHaveLength(1);
  await game.tap('btnDone');
  await game.row('listEvents', 1).tap('oper');
  await game.tap('btnChallenge');
  await fight(game, game.managers.adventureField);
  expect([stored(6), stored(2), board.isOpen]).toEqual([shops - 1, battles - 1, true]);
});

test('a pedlar and a fight wait on their squares until they are dealt with', async () => {
  const { game, board } = await atTheBoard();
  // The wish places the player on the server, and settling gives the client time to hear of it
  // before the square is tapped.
  const putOn = (square: number) => {
    adventure.wishes!['活动/奇妙冒险']!.grant(game.player!, square);
    return game.settle();
  };
  const bought = () => board.adventureInfo!.commongoods.map(({ bBuy }) => bBuy);
  await putOn(8);
  await game.tap('img8');
  await buyFirst(game);
  await game.obtained();
  await game.loseLine();
  await game.open(game.managers.adventureMain);
  await game.tap('img8');
  // Read after a new login, so the purchase comes from the server's record and not from what the
  // client remembered.
  expect(bought()).toEqual([true, false, false, false]);
  await game.tap('离开商店');
  expect(board.adventureInfo!.status).toBe(1);

  await putOn(3);
  await game.tap('img3');
  // the answer to this is still on its way as he throws on
  game.tap('放 弃');
  await game.tap('btnRoll');
  await game.seesNo('是否继续');

  await game.tap('labTurn');
  await game.press('Escape');
  await putOn(5);
  await game.tap('img5');
  // nor is what the chest held covered by what the next square brings
  game.world.game.faults.delay = 700;
  game.tap('领 取');
  await game.pass(150);
  game.tap('btnRoll');
  await game.pass(7000);
  await game.obtained();
});

test('a die that lies on the square is thrown for nothing, also by the button of the board', async () => {
  const { game, board } = await atTheBoard();
  adventure.wishes!['活动/奇妙冒险']!.grant(game.player!, 6);
  await game.settle();
  const held = game.wealth(Coin.DICE);
  await game.tap('btnRoll');
  await game.tap('labTurn');
  await game.settle();
  expect(board.adventureInfo!.dot).toBeGreaterThan(6);
  // Square 6 gives a free throw, which btnRoll has to use as well: the pawn moves on, but no die
  // is spent.
  expect(game.wealth(Coin.DICE)).toBe(held);
});

test('who throws on is no longer shown what the square holds that he leaves', async () => {
  const { game } = await atTheBoard();
  await game.tap('btnRoll');
  await game.tap('btnTask');
  await game.pass(5000);
  await game.press('Escape');
  await game.tap('btnRoll');
  await game.pass(600);
  await game.tap('确 定');
  await game.pass(600);
  // The order of the two checks matters: the event of the square he left must not appear now,
  // while the one that comes later belongs to his new square.
  expect(game.texts).not.toContain('奇 遇');
  await game.sees('奇 遇');
  await game.press('Escape');

  adventure.wishes!['活动/奇妙冒险']!.grant(game.player!, 6);
  await game.settle();
  game.world.game.faults.delay = 700;
  game.tap('btnRoll');
  await game.pass(200);
  // Tapped 200 after the throw, while the answers take 700. The free throw of square 6 is thus
  // asked for when he is already leaving it, and must never be offered.
  game.tap('img6');
  await game.pass(8000);
  expect(game.texts).not.toContain('再次投掷');
});

test("who throws on while the event of his square is just opening agrees to leave it, and doesn't find it open then", async () => {
  const { game } = await atTheBoard();
  await game.tap('btnRoll');
  game.tap('labTurn');
  await game.pass(16);
  await game.tap('btnRoll');
  await game.pass(600);
  await game.tap('确 定');
  await game.pass(600);
  expect(game.texts).not.toContain('奇 遇');
  // 45 at the start, less the two throws.
  expect(game.wealth(Coin.DICE)).toBe(43);
});

test.each([
  ['the line is lost', (game: Game) => game.loseLine()],
  ['the window is closed', (game: Game) => game.press('Escape')],
  ['midnight comes', (game: Game) => game.nextDay()],
])('when %s in the middle of a walk, the pawn stands on its square afterwards, and its event waits', async (_, cut) => {
  const { game, board, squareUnderPawn } = await atTheBoard();
  await game.tap('btnRoll');
  await game.pass(2300);
  const { dot } = board.adventureInfo!;
  // Proves that the cut comes in the middle of the walk: the server already has the new square,
  // and the pawn isn't there yet.
  expect(squareUnderPawn()).not.toBe(dot);
  await cut(game);
  await game.settle();
  expect(board.isOpen).toBe(false);
  await game.open(game.managers.adventureMain);
  expect([board.adventureInfo!.dot, squareUnderPawn()]).toEqual([dot, dot]);
  // The question whether to give up the event shows that it is still waiting after the
  // interruption.
  await game.tap('btnRoll');
  await game.sees('继续投掷将放弃该事件');
});
