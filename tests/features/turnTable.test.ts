/*
 * Spins the wheel of fortune through the client and checks prizes, tickets, luck and diamonds
 * against the server. `atWheel` enters with a given number of tickets and 60 diamonds, and chooses
 * the prize of slot 0 unless told not to. Several tests delay or silence the server's answers,
 * because the wheel has to cope with a result that comes late, after closing, or while the other
 * wheel is shown.
 */
import { expect, test } from 'vitest';
import type { ItemBox } from '#game/kyr/render/sysTools/comp/ItemBox';
import { Coin, give, items } from '../../world/server/game/kit/index.ts';
import { enterAsVeteran, enterGame } from '../harness/index.ts';

const TICKET = 320045;
const POP_IN = 1500;

/**
 * `who` is spread first, so the level and the items set here win over its own. Its use is to share
 * a world or to name a second player.
 */
async function atWheel(tickets: number, chosen = true, who: Parameters<typeof enterGame>[0] = {}) {
  const game = await enterGame({ ...who, level: 30, items: { [TICKET]: tickets, [Coin.YB]: 60 } });
  await game.open(game.managers.turnTableManager);
  await game.pass(POP_IN);
  if (chosen) {
    await game.tap('imgAdd');
    await game.row('listRwd', '觉醒晶').tap();
    await game.tap('btnSure');
  }
  // Looks the slot up anew at each call, as a choice or a refresh changes what lies in it; an
  // unchosen slot gives null.
  const prizeIn = (slot: number) => (game.find(`icon${slot}`) as ItemBox).dataSource;
  return { game, prizeIn };
}

test('the pointer rests on the prize that was won, and nothing else can be asked for meanwhile', async () => {
  const { game, prizeIn } = await atWheel(3);
  for (let spin = 1; spin <= 3; spin++) {
    await game.tap('btn1');
    await game.tap('btn1');
    await game.floats('正在抽奖中');
    const [shown] = await game.obtained();
    // The wheel has slots of 45 degrees, so the pointer's rotation names the slot: 90 / 45 is slot
    // 2.
    expect(shown).toContain(items.row(prizeIn(game.find('imgPoint').rotation / 45)!.dwBaseId!).name);
    // The refused second tap may cost nothing: after the second spin 1 ticket is left and the luck
    // reads `2/150`. A bag without tickets may have no entry, hence the 0.
    expect([game.bag[TICKET] ?? 0, game.read('labLuck')]).toEqual([3 - spin, `${spin}/150`]);
  }
  await game.tap('btn1');
  await game.floats('转盘券不足');
});

test("the diamonds that were won aren't told before the wheel stops", async () => {
  const { game } = await atWheel(1);
  await game.tap('btn1');
  // Changes the sum on the server while the wheel turns. The label has to stay at 60 until the
  // prize is shown, and is then compared with the server's sum, since the spin itself may add to
  // the 5.
  give(game.player!, [Coin.YB, 5]);
  await game.settle();
  expect(game.read('labNum')).toBe('60');
  await game.obtained();
  expect(Number(game.read('labNum'))).toBe(game.wealth(Coin.YB));
});

test('a spin needs a chosen prize; a lost line frees the buttons; closing while it turns still shows what was won', async () => {
  const { game, prizeIn } = await atWheel(20, false);
  expect(prizeIn(0)).toBeNull();
  await game.tap('btn15');
  await game.floats('请先设置自选奖品');
  await game.tap('自选');
  await game.row('listRwd', '觉醒晶').tap();
  await game.tap('btnSure');
  expect(prizeIn(0)).toMatchObject({ dwBaseId: 300004 });
  // Silent just for this tap: the spin stays unanswered, and it is the lost line that has to end
  // the wait.
  game.world.game.faults.silent = true;
  await game.tap('btn15');
  game.world.game.faults.silent = false;
  await game.loseLine();
  await game.obtained();
  await game.open(game.managers.turnTableManager);
  await game.pass(2000);
  await game.tap('btn15');
  await game.tap('btnClose');
  expect(await game.obtained()).toHaveLength(10);
});

test('a hundred spins bring the chosen prize and a record, and each luck reward is claimed once', async () => {
  // A hundred spins leave 99 tickets, one too few for another hundred.
  const { game } = await atWheel(199);
  await game.tap('checkCrazy');
  await game.tap('btnCrazy');
  await game.sees('再抽100次');
  await game.pass(3000);
  const prizes = game.rows('listRwd').map((texts) => texts.at(-1));
  // Equal to its own set only if no entry comes twice, so prizes of one kind have to be merged
  // into one row.
  expect(prizes).toEqual([...new Set(prizes)]);
  await game.tap('再抽100次');
  await game.floats('转盘券不足');
  await game.press('Escape');
  await game.open(game.managers.turnTableManager);
  expect(game.bag[300004]).toBeGreaterThanOrEqual(2);
  await game.tap('labRecord');
  expect(game.rows('listSelfLog').join()).toContain('觉醒晶');
  expect(game.rows('listSrvLog')).toHaveLength(10);
  await game.press('Escape');

  // With the window of results closed, `listRwd` is the list of luck rewards again.
  await game.row('listRwd', 0).tap();
  expect(await game.obtained()).toEqual(['钻石×50']);
  await game.row('listRwd', 0).tap();
  await game.floats('已领取');
});

test('whoever looks at a wheel reads what others have won meanwhile', async () => {
  const { game } = await atWheel(0);
  const { game: bert } = await atWheel(100, true, { world: game.world, username: 'bert' });
  await bert.tap('checkCrazy');
  await bert.tap('btnCrazy');
  await game.tap('labRecord');
  await game.sees(bert.player!.name);
});

test('a refresh is free once in a while and else paid after a question; the high wheel waits for its level', async () => {
  const { game } = await atWheel(0);
  expect(game.hasDot('幸运转盘')).toBe(true);
  // The answer takes 500 ms and the test waits 1000, so it arrives while the window of choices
  // lies open.
  game.world.game.faults.delay = 500;
  await game.tap('btnRefresh');
  await game.tap('imgAdd');
  await game.pass(1000);
  game.world.game.faults.delay = 0;
  // its late answer leaves alone what has been opened since
  await game.tap('自选大奖');
  await game.press('Escape');
  expect([game.wealth(Coin.YB), game.hasDot('幸运转盘')]).toEqual([60, false]);
  expect(game.read('labTime')).toMatch(/^0(2:59|3:00)/);
  await game.tap('btnRefresh');
  await game.tap('btnConfirm');
  // The free refresh left the 60 diamonds alone; this one takes 50, and the 10 left can't pay for
  // a third.
  expect(game.wealth(Coin.YB)).toBe(10);
  await game.tap('btnRefresh');
  await game.floats('钻石不足');
  await game.tap('btnSuper');
  await game.floats('50');
  await game.tap('btnRecord');
  expect(game.row('listDesc', 1).texts).toEqual(['钻石（限量）', '2.50%']);
});

test("a late prize of one wheel doesn't turn the other, nor offer a spin of it", async () => {
  const game = await enterAsVeteran();
  const hunt = game.managers.turnTableManager;
  await game.open(hunt);
  await game.pass(POP_IN);
  // Long enough to close the one wheel and open the other before the prize arrives.
  game.world.game.faults.delay = 3000;
  await game.tap('btn1');
  await game.tap('btnClose');
  hunt.openByIndex(1);
  await game.until(() => game.texts.some((text) => /确\s?定/.test(text)), 'the prize');
  await game.pass(2000);
  await game.seesNo('再抽1次');
  expect(await game.obtained()).toHaveLength(1);
});

test('the higher wheel is there again after a preview', async () => {
  const game = await enterAsVeteran();
  await game.open(game.managers.turnTableManager);
  await game.tap('btnSuper');
  const luck = game.read('labLuck');
  game.managers.cardLibraManager.openCardBySign(2101);
  await game.sees('战斗预览');
  await game.tap('btnPreview');
  await game.sees('第1/');
  // Two closings lead back, through the preview and the hero's window, to the wheel.
  for (let left = 2; left > 0; left--) await game.tap('btnClose');
  expect(game.find('btnSuper')).toMatchObject({ selected: true });
  expect(game.read('labLuck')).toBe(luck);
});
