/*
 * Plays the board of 35 cards of event 314: choosing a big prize, flipping until it is found and
 * going on to the next round. Each test builds its board with a set number of tickets and compares
 * the cards on the screen with turncardinfo, the state the client holds, and with the server's
 * bag. The window is closed and opened again at awkward moments, since the board must then be
 * drawn from that state alone. The last test asks the rule for the next round directly, without a
 * game.
 */
import { expect, test } from 'vitest';
import { isEnterNextRound } from '#features/activity/fanpai/flipRules';
import { OptionFanPaiCmd } from '#features/activity/fanpai/OptionFanPaiCmd';
import { openEvent } from '../../world/server/game/activity/index.ts';
import { give } from '../../world/server/game/kit/index.ts';
import { enterGame } from '../harness/index.ts';

const [FLIPS, TICKET, SUMMON_TICKET] = [314, 320140, 320001];
type Game = Awaited<ReturnType<typeof enterGame>>;

/**
 * He starts without summon tickets, so that any found in the bag later were won on the board. The
 * event opens before he enters, and is there when the window is asked for.
 */
async function atTheBoard(tickets: number): Promise<Game> {
  const game = await enterGame({
    level: 30,
    items: { [TICKET]: tickets, [SUMMON_TICKET]: 0 },
    before: ({ zone }) => openEvent(zone, FLIPS),
  });
  await game.open(game.managers.fanPaiActManager);
  return game;
}

async function choose(game: Game): Promise<void> {
  await game.tap('boxBigPrize');
  await game.row('lisgRwd', 0).row('listItem', 0).tap();
  await game.tap('btnSure');
}

const stateOf = (game: Game) => game.managers.activityManager.getActivityInfoByID(FLIPS)!.turncardinfo!;
/**
 * Gives the positions, 0 to 34 in rising order, of the cards that lie face up.
 */
const facesOf = (game: Game) =>
  Array.from({ length: 35 }, (_, i) => i).filter((i) => game.find(`img${i}`).getChild('face')?.visible);

test('a free pack behind a button of an event lights it until it is taken', async () => {
  const game = await atTheBoard(0);
  expect(game.hasDot('btnItemOutput')).toBe(true);
  await game.tap('btnItemOutput');
  await game.tap('免 费');
  await game.obtained();
  await game.press('Escape');
  expect(game.hasDot('btnItemOutput')).toBe(false);
});

test('a round is played from the choice to the next, and is found as it was left in the middle of any movement', async () => {
  const game = await atTheBoard(35);
  const frame = game.managers.fanPaiActManager;
  const reopen = async () => {
    frame.closeMe();
    await game.open(frame);
  };
  expect(facesOf(game)).toHaveLength(35);
  await game.tap('boxBigPrize');
  await game.tap('btnSure');
  await game.floats('请选择大奖');
  await game.tap('btnCancel');
  await choose(game);

  // the backs are up, but the cards are still on their way
  await game.pass(1500);
  // 1500 ms after the choice a tap must neither ask a question nor send a flip. The tap on
  // btnConfirm would send one if the question had come up.
  await game.tap('img17');
  await game.tap('btnConfirm');
  expect(game.sentOf(OptionFanPaiCmd.REQ_TURNCARD_LOTTERY)).toEqual([]);
  await reopen();
  expect(facesOf(game)).toEqual([]);

  await game.tap('img0');
  // Ticking this ends the question for the day, so the flips in the loop below need no
  // confirmation.
  await game.tap('checkTips');
  await game.tap('btnConfirm');
  const isFound = () => stateOf(game).grandprizes.length > 0;
  // Goes on from card 1 until the big prize is among the finds. Each tap is followed at once by
  // one on card 34, which must be ignored while the other is turning.
  for (let i = 1; !isFound(); i++) {
    game.tap(`img${i}`);
    // before he knows what the first one was
    await game.tap('img34');
  }
  const { prizes } = stateOf(game);
  expect(prizes.map(({ order }) => order)).not.toContain(34);
  // A flip costs one ticket, so after 8 finds 27 of the 35 would be left. A flip of card 34 that
  // slipped through would show here too.
  expect(game.bag[TICKET] ?? 0).toBe(35 - prizes.length);
  expect(game.bag[SUMMON_TICKET]).toBe(
    prizes.reduce((sum, { id, count }) => sum + (id === SUMMON_TICKET ? count : 0), 0),
  );
  // who taps on reads it all the same
  await game.press('Escape');
  await game.sees('恭喜您获得大奖，是否进入下一轮？');
  await game.tap('取 消');
  await reopen();
  // The cards were flipped from 0 upwards, so the order of the finds is also the rising order of
  // facesOf.
  expect(facesOf(game)).toEqual(prizes.map(({ order }) => order));

  await game.tap('imgAni');
  await game.tap('确 定');
  await reopen();
  expect([game.read('labLoop'), facesOf(game).length]).toEqual(['第二轮', 35]);
  await game.tap('boxBigPrize');
  // The prize taken in the first round has one of its two pieces left, and rows of later rounds
  // stay locked.
  expect(game.row('lisgRwd', 0).texts).toContain('1/2');
  expect(game.row('lisgRwd', 2).texts).toContain('【第三轮解锁】');
});

test('who has no flip is told so before he is asked, tasks earn some, and the next run starts clean', async () => {
  const game = await atTheBoard(0);
  await choose(game);
  await game.pass(3500);
  await game.tap('img3');
  await game.floats('翻牌签不足');
  await game.seesNo('今日不再提示');

  // a question that is still open at midnight goes with the board
  give(game.player!, [TICKET, 1]);
  await game.settle();
  await game.tap('img3');
  await game.sees('今日不再提示');
  await game.nextDay();
  await game.seesNo('今日不再提示');
  const frame = game.managers.fanPaiActManager;
  await game.open(frame);

  // who doesn't wait for his card to turn is told what it was
  await game.tap('img3');
  // Not awaited, so the window closes while the card is still turning, and the find has to be
  // shown without it.
  game.tap('btnConfirm');
  frame.closeMe();
  expect(await game.obtained()).toHaveLength(1);
  await game.open(frame);

  await game.tap('任务');
  await game.row('listTask', 0).tap('领取奖励');
  await game.obtained();
  // One ticket was given and one spent, so these three are what the task brought.
  expect(game.bag[TICKET]).toBe(3);
  expect(game.rows('listTask').at(-1)).toContain('已领取');

  await game.skip(28 * 86_400_000);
  await game.until(() => game.managers.activityManager.isActOpen(FLIPS) && !stateOf(game).prizeid, 'the next run');
  expect(stateOf(game)).toMatchObject({ round: 1, prizes: [], grandprizes: [] });
});

test('a prize that is used up in one round can still be won in another', () => {
  const option = { dwBaseId: 1001, dwCount: 1, tplArgs: [1001, 1, 1] };
  const rows = [1, 2].map((loop) => ({ loop, bigRwds: [option] }));
  const won = (...rounds: number[]) => ({
    grandprizes: rounds.map((round) => ({ round, id: 1001, count: 1, getcount: 1 })),
  });
  // The prize may be won once in each loop. After round 1 the second loop still has it, so the
  // game goes on; after rounds 1 and 2 nothing is left to choose.
  expect([isEnterNextRound(rows, won(1)), isEnterNextRound(rows, won(1, 2))]).toEqual([true, false]);
});
