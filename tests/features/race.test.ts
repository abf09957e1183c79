/*
 * Plays the elemental towers by taps and checks what the page shows, what it has sent and what the
 * player holds on the server. Most tests begin with `inTheHub`, which stops at the list of towers,
 * where `box0` to `box3` each open one. Several set `faults.delay` so that a tap, a closed window
 * or a broken line falls between a request and its answer. They put it back to 0 before steps that
 * need a quick answer. The steps of a test build on each other, because floors, sweeps and
 * diamonds that are used up stay so.
 */
import { expect, test } from 'vitest';
import { CombatCmd } from '#features/combat/CombatCmd';
import { RaceTowerCmd } from '#features/race/RaceTowerCmd';
import { Coin, DAY, give, pay } from '../../world/server/game/kit/index.ts';
import { race } from '../../world/server/game/race.ts';
import { enterAsVeteran, enterGame } from '../harness/index.ts';

/** The tower of water gives it. */
const OFFERING = 300025;

/** It is Wednesday: the towers of water, wind and thunder are open. */
async function inTheHub(options?: Parameters<typeof enterAsVeteran>[0]) {
  // The options go on to the veteran's entry. With the `world` of an earlier game, a second page
  // finds the state that the first one left there.
  const game = await enterAsVeteran(options);
  await game.tap('btnTrain');
  await game.row('listSys', '一层一层').tap();
  return game;
}

test('a tower calls for a sweep from its first floor that is cleared', async () => {
  const game = await enterGame({ level: 80 });
  await game.tap('btnTrain');
  await game.row('listSys', '一层一层').tap();
  expect(game.hasDot('box0')).toBe(false);
  // The floor is granted on the server, without a battle. The page has to light the dot from the
  // news alone, which is why the test settles before it looks again.
  race.wishes!['爬塔/元素之塔层数']!.grant(game.player!, 1);
  await game.settle();
  expect(game.hasDot('box0')).toBe(true);
});

test('a tower is entered on its days only, and fought by its camp', async () => {
  const game = await inTheHub();
  // `box1` has no dot because its tower opens on Tuesdays, Thursdays and Sundays, as the message
  // after the tap says.
  expect([game.hasDot('box0'), game.hasDot('box1')]).toEqual([true, false]);
  await game.tap('box1');
  await game.sees('每周二、四、日开放');
  await game.tap('box3');
  await game.row('listTower', '挑 战').tap('btnCha');
  await game.tap('挑 战');
  // Nobody has been placed for this tower yet, so the challenge is turned down until a team has
  // been saved.
  await game.floats('请先上阵英雄');
  await game.tap('布 阵');
  await game.tap('一键上阵');
  await game.tap('btnSave');
  const field = game.managers.raceTowerField;
  // There has to be a battle under way before one can be broken off. `checkFinishChlg` then asks
  // first, and only the tap on its button ends the battle.
  await game.until(() => field.curRound > 0, 'the first round');
  field.checkFinishChlg();
  await game.sees('终止挑战');
  await game.tap('终止挑战');
  await game.sees('雷之塔');
  expect(game.managers.raceTower.topFloor).toBe(23);
  // Wednesday turns into Thursday, which is not among the days 1, 3 and 5 of this tower. So the
  // sweep has to vanish, and opening the tower shows its days instead.
  await game.nextDay();
  await game.seesNo('今日扫荡');
  // as a battle does that ends after midnight
  game.managers.raceTower.openMe();
  await game.sees('每周一、三、五开放');
});

test('who fetches an offering in a tower comes back to where he lacked it', async () => {
  const game = await enterAsVeteran();
  const { GetWayTip } = await import('#features/tips/GetWayTip');
  await game.tap('btnBag');
  GetWayTip.getMe().openID(OFFERING);
  await game.sees('获取途径');
  await game.row('listGetWay', '元素与噩梦').tap('btnGoto');
  // The first tap enters the tower. The two that close go back window by window, and the list of
  // ways to get the offering has to be there again.
  for (const target of ['box0', 'btnClose', 'btnClose']) await game.tap(target);
  await game.sees('获取途径');
});

test('a defeat uses up the automatic run, and the filter of one tower hides nobody from the next', async () => {
  const game = await inTheHub();
  await game.tap('box3');
  await game.tap('btnAuto');
  // This narrows the list of heroes in the tower of `box3`. The same choice must not be in force
  // in the tower of `box0` further down.
  await game.tap('item4');
  await game.row('listCard', '阿筒').tap();
  await game.tap('btnSave');
  await game.sees('确 定');
  await game.tap('btnSure');
  // The run ended in a defeat, so it cannot be started again in this tower.
  expect(game.find('btnAuto')).toMatchObject({ gray: true });
  await game.tap('btnClose');
  await game.tap('box0');
  await game.tap('btnAuto');
  await game.tap('一键上阵');
  // Saving is possible only if the quick choice has found heroes. With the filter of the other
  // tower still on, it might have found none.
  expect(game.find('btnSave')).toMatchObject({ gray: false });
});

test('the automatic run takes floors with and without a battle, until the server refuses the eleventh', async () => {
  const game = await inTheHub();
  await game.tap('box0');
  await game.tap('btnAuto');
  await game.tap('一键上阵');
  await game.tap('btnSave');
  await game.floats('今日登塔层数已达上限');
  expect(game.rows('listRecord')).toHaveLength(10);
  // Ten floors were taken, but fewer than ten results were asked for, and at least one. So the run
  // contains both kinds of floors, those with a battle and those without.
  expect(game.sentOf(CombatCmd.REQ_CHLG_RET).length).toSatisfy((battles: number) => battles > 0 && battles < 10);
  await game.tap('btnSure');
  expect(await game.obtained()).toContain('钻石×260');
  expect(game.find('btnAuto')).toMatchObject({ gray: true });

  // A fresh page in the same world shows that the server keeps the count of the day. Here the
  // button can still be tapped, and it turns grey only after the refusal.
  const later = await inTheHub({ world: game.world });
  await later.tap('box0');
  await later.row('listTower', '挑 战').tap('btnCha');
  await later.tap('挑 战');
  await later.floats('今日登塔层数已达上限');
  await later.row('listTower', '挑 战').tap('btnCha');
  expect(later.find('btnCha')).toMatchObject({ gray: true });
});

test('an automatic run that is closed in the middle of a floor shows what all floors have brought', async () => {
  const game = await inTheHub();
  await game.tap('box0');
  await game.tap('btnAuto');
  await game.tap('一键上阵');
  // Each answer now takes a moment, so that the run can be caught between two floors. Without it,
  // all ten might be over before the key is pressed.
  game.world.game.faults.delay = 100;
  await game.tap('btnSave');
  // The third request is sent only when the floors before it are done, so their loot has to appear
  // although the third is interrupted.
  await game.until(() => game.sentOf(RaceTowerCmd.REQ_BTALLE_TOWER).length === 3, 'the third floor');
  await game.press('Escape');
  await game.pass(1000);
  expect(await game.obtained()).toEqual(expect.arrayContaining(['钻石×40', '钻石×20']));
});

test('a line that breaks over the result of a floor costs neither an automatic run its last loot nor a player his victory', async () => {
  const game = await inTheHub();
  const { faults } = game.world.game;
  const diamonds = game.wealth(Coin.YB);
  // Breaks the line while a result is on its way: 500 ms after the question, when the answer needs
  // 1000. The delay goes back to 0 first, so that the return is not slowed as well. `asked` counts
  // all such questions since the game began, so the second call waits for 3 and not for 1.
  const loseResult = async (asked: number) => {
    faults.delay = 1000;
    await game.until(() => game.sentOf(CombatCmd.REQ_CHLG_RET).length === asked, 'the question for the result');
    await game.pass(500);
    faults.delay = 0;
    await game.loseLine();
  };
  await game.tap('box0');
  await game.tap('btnAuto');
  await game.tap('一键上阵');
  await game.tap('btnSave');
  await loseResult(1);
  // Takes the number out of texts such as 钻石×40, which gives 40, and counts other items as 0. The
  // sum must equal what the player has really gained, so a floor left out or told twice would
  // show.
  const told = (await game.obtained()).map((text) => Number(/^钻石×(\d+)/.exec(text)?.[1] ?? 0));
  expect(told.reduce((sum, count) => sum + count)).toBe(game.wealth(Coin.YB) - diamonds);

  await game.tap('btnTrain');
  await game.row('listSys', '一层一层').tap();
  await game.tap('box3');
  await game.row('listTower', '挑 战').tap('btnCha');
  await game.tap('布 阵');
  await game.tap('一键上阵');
  await game.tap('btnSave');
  await game.until(() => game.managers.raceTowerField.curRound > 0, 'the first round');
  game.managers.raceTowerField.checkFinishChlg();
  await loseResult(3);
  await game.sees('终止挑战');
});

test('who has climbed enough for a day is offered no automatic run, in that tower alone', async () => {
  const game = await inTheHub();
  // Ten floors are the limit of a day. The record is set for tower 0 alone, so the tower of `box3`
  // must stay open to the automatic run.
  game.player!.state<Record<number, number>>('race.won', () => ({}))[0] = 10;
  await game.tap('box0');
  await game.row('listTower', '挑 战').tap('btnCha');
  await game.tap('布 阵');
  await game.tap('一键上阵');
  // The refusal takes 600 ms, and the player is in another tower after about 100. It reaches him
  // there, but must turn grey only the button of the tower it was meant for.
  game.world.game.faults.delay = 600;
  // This tap is not awaited, since the next steps have to happen before its answer.
  game.tap('btnSave');
  await game.until(() => game.sentOf(RaceTowerCmd.REQ_BTALLE_TOWER).length === 1, 'the challenge');
  game.tap('btnClose');
  await game.pass(100);
  game.tap('box3');
  await game.floats('今日登塔层数已达上限');
  expect(game.read('labTitle')).toBe('雷之塔');
  expect(game.find('btnAuto')).toMatchObject({ gray: false });
  game.world.game.faults.delay = 0;
  await game.tap('btnClose');
  await game.tap('box0');
  expect(game.find('btnAuto')).toMatchObject({ gray: true });
  // Even the grey button answers a tap, with the reason why it is grey.
  await game.tap('btnAuto');
  await game.floats('今日登塔层数已达上限');
});

test('a victory leads on in its own tower, also for who looks into another one before the battle begins', async () => {
  const game = await inTheHub();
  const { faults } = game.world.game;
  await game.tap('box3');
  await game.row('listTower', '挑 战').tap('btnCha');
  await game.tap('布 阵');
  await game.tap('一键上阵');
  // This leaves time to close the tower of `box3` and look into that of `box0` before the battle
  // begins.
  faults.delay = 900;
  game.tap('btnSave');
  const challenges = () => game.sentOf(RaceTowerCmd.REQ_BTALLE_TOWER);
  await game.until(() => challenges().length === 1, 'the challenge');
  await game.tap('btnClose');
  await game.tap('box0');
  const field = game.managers.raceTowerField;
  await game.until(() => field.curRound > 0, 'the first round');
  faults.delay = 0;
  field.checkFinishChlg();
  await game.sees('下一层');
  await game.tap('下一层');
  // Both challenges name tower 3. The next floor belongs to the tower of the battle and not to the
  // one that was opened last.
  expect(challenges()).toMatchObject([{ type: 3 }, { type: 3 }]);
});

test('a sweep follows a purchase, but not one that was refused', async () => {
  const game = await inTheHub();
  expect(game.hasDot('box2')).toBe(true);
  await game.tap('box2');
  const sweep = () => game.row('listTower', '18').tap('btnWipe');
  // While free sweeps are left, a purchase is turned down. The loop below uses up both of them.
  await game.tap('btnBuy');
  await game.floats('扫荡次数已满，无需购买');
  for (const _ of [1, 2]) {
    await sweep();
    await game.obtained();
  }
  const diamonds = game.wealth(Coin.YB);
  await sweep();
  // The diamonds are taken away on the server while the question is still open, so the refusal
  // comes after the player has agreed.
  pay(game.player!, [Coin.YB, diamonds]);
  await game.tap('btnSure');
  await game.floats('钻石不足');
  give(game.player!, [Coin.YB, diamonds]);
  await sweep();
  await game.tap('btnSure');
  // it would lie over the names of what the sweep has brought
  expect(game.floated).toEqual([]);
  expect(await game.obtained()).toContain('檐风祭品×4');
  // The first two are the free sweeps, sent as 2. Then come the refused purchase as 1, the paid
  // one as 1, and the sweep that follows it as 2. After the refusal no 2 is sent.
  expect(game.sentOf(RaceTowerCmd.REQ_TOWER_WIPE).map(({ opt }) => opt)).toEqual([2, 2, 1, 1, 2]);
  expect(game.wealth(Coin.YB)).toBe(diamonds - 50);

  await game.tap('btnRwdBox');
  for (const floor of ['第10层', '第15层']) {
    await game.row('listTarget', floor).tap('btnGo');
    await game.obtained();
  }
  await game.press('Escape');
  await game.tap('btnClose');
  // The sweeps are spent and both rewards for floors are fetched, so nothing is left to point at
  // in this tower.
  expect([game.hasDot('box2'), game.hasDot('box0')]).toEqual([false, true]);

  // on Friday it is open again, and its sweeps are back
  await game.skip(DAY * 1000);
  await game.settle();
  // This is Thursday: `box1` is open and `box2` is closed.
  expect([game.hasDot('box1'), game.hasDot('box2')]).toEqual([true, false]);
  await game.skip(DAY * 1000);
  await game.tap('box2');
  await sweep();
  expect(await game.obtained()).toContain('檐风祭品×4');
});

test('a ranking that comes late leaves its window closed', async () => {
  const game = await inTheHub();
  await game.tap('box0');
  // The answer needs three seconds and the window is closed after one. The six seconds that follow
  // let it arrive, and it must not open the window again.
  game.world.game.faults.delay = 3000;
  game.tap('btnRank');
  await game.pass(1000);
  game.press('Escape');
  await game.pass(6000);
  game.world.game.faults.delay = 0;
  await game.seesNo('登塔排行');
  await game.tap('btnRank');
  await game.until(() => game.rows('listRank').length > 0, 'the ranking');
  // The player has climbed to floor 10, which does not bring him into the list.
  expect([game.read('labNoRank'), game.read('labMyFloor')]).toEqual(['未上榜', '10']);
});
