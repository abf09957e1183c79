/*
 * Plays a monthly climb with its floors, bosses, shop and points as a veteran who has already come
 * some way. The tests start from inTheCorridor, and those that fight go through win, which ends a
 * battle early and returns to the corridor. Progress is read from labels, from requests and from
 * the player's goods, and the clock is moved to see what a new month takes away.
 */
import { expect, test } from 'vitest';
import { AbysmCmd } from '#features/abysm/AbysmCmd';
import { abysm } from '../../world/server/game/abysm.ts';
import type { Game } from '../harness/Game.ts';
import { enterAsVeteran } from '../harness/index.ts';

const TRACK_POINTS = 93;
const SOLD_HERE = 300016;

/** The veteran has beaten three bosses, and stands on the third floor. */
async function inTheCorridor() {
  const game = await enterAsVeteran();
  await game.tap('btnTrain');
  await game.row('listSys', '一路向下').tap();
  return game;
}

async function win(game: Game): Promise<void> {
  const field = game.managers.abysmField;
  // The battle is ended only once a round has begun. The last check makes sure that the corridor
  // is in front again, so that callers can go on tapping there.
  await game.until(() => field.curRound > 0, 'the first round');
  field.checkFinishChlg();
  await game.sees('战利品');
  await game.press('Escape');
  await game.sees('距离重置');
}

test('a path is taken stage by stage, by a team without the job that it bans', async () => {
  const game = await inTheCorridor();
  await game.tap('imgNext');
  expect(game.read('labFloor')).toBe('4/10');
  await game.row('listLeft', '偏厅').tap();
  await game.tap('btnCha');
  await game.floats('请先通关前置关卡');
  await game.press('Escape');

  await game.row('listLeft', '左廊').tap();
  expect(game.find('btnCha')).toMatchObject({ gray: true });
  await game.tap('btnCha');
  await game.floats('请先按关卡要求上阵英雄');
  await game.tap('btnWipe');
  await game.tap('一键上阵');
  await game.tap('btnSave');
  await game.press('Escape');
  expect(game.find('btnCha')).toMatchObject({ gray: false });
  const points = game.wealth(TRACK_POINTS);
  await game.tap('btnCha');
  await win(game);
  await game.tap('btnZhanling');
  expect(game.read('labScore')).toBe(String(points + 12));
  await game.press('Escape');
  // Each sign is folded into one value: false when hidden, 'locked' when visible and gray, 'open'
  // when visible and not gray.
  const signs = [0, 1, 2].map((row) => game.managers.abysmManager.view.listLeft.cells[row]!.sign);
  expect(signs.map(({ visible, gray }) => visible && (gray ? 'locked' : 'open'))).toEqual(['locked', 'open', false]);
});

test('a boss is fought again for the stars beyond the best, and his panel remembers the choice', async () => {
  const game = await inTheCorridor();
  const points = game.bag[701068] ?? 0;
  await game.tap('imgBoss');
  await game.sees('超过最佳星级');
  await game.sees('咕咚大人');
  await game.within('shenyuanhuilang2').tap('imgRight');
  await game.within('shenyuanhuilang2').row('listBuff', 1).tap('checkSel');
  await game.tap('btnCha');
  expect(game.sentOf(AbysmCmd.REQ_OPER)).toMatchObject([{ bossdifficulty: 3, buffindex: [1] }]);
  await win(game);
  expect(game.bag[701068]).toBe(points + 2 * 18);
  await game.tap('imgBoss');
  await game.tap('btnCha');
  // The panel isn't touched before this second fight, so the difficulty and the buff can only come
  // from the choice made for the first.
  expect(game.sentOf(AbysmCmd.REQ_OPER)[1]).toMatchObject({ bossdifficulty: 3, buffindex: [1] });
});

// Nine and ten are the two sides of the threshold: only the tenth boss moves the next month up to
// lv2.
test.each([
  [9, 'lv1'],
  [10, 'lv2'],
])('who has beaten %i bosses begins the next month anew on %s', async (floors, difficulty) => {
  const game = await inTheCorridor();
  abysm.wishes!['爬塔/深渊回廊']!.grant(game.player!, floors);
  await game.skip(26 * 86_400_000);
  await game.nextDay();
  await game.open(game.managers.abysmManager);
  expect([game.read('labDif'), game.read('labFloor')]).toEqual([difficulty, '1/10']);
});

test('the shop that sells a reward opens above the list of rewards, and leaves it as it is', async () => {
  const game = await inTheCorridor();
  await game.tap('btnRwd');
  const { GetWayTip } = await import('#features/tips/GetWayTip');
  GetWayTip.getMe().openID(SOLD_HERE);
  await game.sees('获取途径');
  await game.row('listGetWay', '深渊回廊').tap('btnGoto');
  await game.sees('深渊商店');
  // Escape takes away one window at a time, so the places are named from the top down.
  for (const place of ['获取途径', '关卡奖励']) {
    await game.press('Escape');
    await game.sees(place);
  }
});

test('the points of the track last as long as the stages that earned them stay cleared', async () => {
  const game = await inTheCorridor();
  const { zone } = game.player!;
  const points = game.wealth(TRACK_POINTS);
  // Stops on the last day of the month. With month.end at 30 and today at 10, it skips 19 days to
  // day 29, and nextDay then reaches day 30, where the points are gone.
  await game.skip((zone.month.end - zone.day - 1) * 86_400_000);
  expect(game.wealth(TRACK_POINTS)).toBe(points);
  await game.nextDay();
  // Without the check on points, a veteran who had none from the start would pass as well.
  expect([points > 0, game.wealth(TRACK_POINTS)]).toEqual([true, 0]);
});
