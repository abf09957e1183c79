/*
 * Plays the peerage from the screen and from its manager, and checks what is paid, refused and
 * marked with a dot. A rise needs the four tasks of the next rank claimed first, and daily pay is
 * a separate claim through the same command. Where a button would stop a request, the last test
 * sends it through the manager instead. Power and rank are compared with the server's own player.
 */
import { expect, test } from 'vitest';
import { DailyTaskCmd } from '#features/dailyTask/DailyTaskCmd';
import { JueweiCmd, JueweiOper } from '#features/juewei/JueweiCmd';
import { powerOf } from '../../world/server/game/format/index.ts';
import { displayOf } from '../../world/server/game/kit/index.ts';
import { enterAsVeteran, enterGame } from '../harness/index.ts';

test('the veteran claims his tasks and rises, and each rank pays once a day', async () => {
  const game = await enterAsVeteran();
  const power = powerOf(game.player!);
  expect(game.hasDot('imgJueweiEntrance')).toBe(true);
  await game.tap('imgJueweiEntrance');
  await game.tap('btnDaily');
  await game.obtained();
  await game.tap('btnDaily');
  expect(game.find('imgBubble').visible).toBe(true);
  await game.tap('boxTitle');
  await game.floats('请先完成并领取全部任务奖励');
  // The first tap on the daily pay is the one request so far: neither the second tap nor the title
  // sent another.
  expect(game.sentOf(JueweiCmd.REQ_OPER)).toHaveLength(1);

  for (const task of [0, 1, 2, 3]) {
    await game.row('listTask', task).tap('领取奖励');
    await game.obtained();
  }
  await game.tap('btnUp');
  // one after the other, for the banner would lie over what he got
  await game.seesNo('战力提升');
  // The daily pay was claimed above, so the rise brings a single item; the next test shows the sum
  // when it was not.
  expect(await game.obtained()).toEqual([expect.stringContaining('×500')]);
  await game.sees('战力提升');
  expect(game.within('boxTitle').texts).toEqual(['灯骑士']);
  expect(powerOf(game.player!)).toBeGreaterThan(power);
  expect(game.managers.cardFormatManager.getCP(0)).toBe(powerOf(game.player!));
  expect(displayOf(game.player!).simpleinfo).toMatchObject({ peeragelevel: 5, myname: '老灯·不熄' });

  // The new rank has its own pay for the same day, so the dot is lit although the old rank's was
  // taken.
  expect(game.hasDot('btnDaily')).toBe(true);
  await game.tap('btnDaily');
  await game.obtained();
  expect(game.hasDot('btnDaily')).toBe(false);
  await game.nextDay();
  expect(game.hasDot('btnDaily')).toBe(true);
});

test('who rises before he has claimed what his rank pays today gets it with his new one', async () => {
  const game = await enterAsVeteran();
  await game.tap('imgJueweiEntrance');
  for (const task of [0, 1, 2, 3]) {
    await game.row('listTask', task).tap('领取奖励');
    await game.obtained();
  }
  await game.tap('btnUp');
  await game.seesNo('战力提升');
  // The rise gives 500 as in the test before, and the unclaimed daily pay adds 30 diamonds and the
  // gold: 500 + 30 = 530.
  expect(await game.obtained()).toEqual(['钻石×530', '金币×25000']);
});

test('nothing is seen of the peerage before it opens, and only the tasks of the next rank can be claimed', async () => {
  const young = await enterGame({ level: 20 });
  expect(young.texts).not.toContain('等级达到28级');

  const game = await enterGame({ level: 40 });
  await game.sees('等级达到28级');
  const peerage = game.managers.jueweiManager;
  // 4102 is asked for before 4101, yet 4101 alone ends up logged, as the two counts below show.
  for (const nIndex of [4102, 4101]) peerage.request(DailyTaskCmd.REQ_CPL_ACH, { nIndex }, DailyTaskCmd.ACH_INFO);
  await game.obtained();
  expect([4101, 4102].map((index) => game.managers.dailyTaskManager.getAchInfo(index).nLog)).toEqual([1, 0]);
  peerage.request(JueweiCmd.REQ_OPER, { eType: JueweiOper.RANK_UP });
  await game.floats('请先完成并领取全部任务奖励');
  peerage.request(JueweiCmd.REQ_OPER, { eType: JueweiOper.DAILY_REWARD });
  await game.obtained();
  expect(game.hasDot('imgJueweiEntrance')).toBe(false);
});
