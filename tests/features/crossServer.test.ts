/*
 * Checks the hub of the cross-server modes: how its rows are laid out in cells, how its countdowns
 * run, and how it turns away those who can't enter a mode. The layout is tested as a plain
 * function, the rest through taps in a running client. `csManager.isOpen` tells after a refusal
 * that the player was not led out of the hub. Time is moved with `skip` and `pass`, so the figures
 * expected depend on the order of those calls.
 */
import { expect, test } from 'vitest';
import { ChapionShipCmd, CountdownType } from '#features/chapionship/ChapionShipCmd';
import { hubCells } from '#features/crossServer/hubCells';
import { setLevel } from '../../world/server/game/role.ts';
import { enterAsVeteran, enterGame } from '../harness/index.ts';

test('rows of one type share a cell, on the sides that the type says', () => {
  // Each rank is the row's place, and the rows go in reversed, so the cells must be ordered by
  // rank and not by input. Ranks 0 and 3 are of type 2, which fills the right side first; ranks 2
  // and 4 are of type 1, which begins on the left.
  const rows = [2, 0, 1, 2, 1, 3].map((type, rank) => ({ type, rank }));
  const cells = hubCells(rows.toReversed()).map(({ whole, left, right }) => [whole?.rank, left?.rank, right?.rank]);
  const _ = undefined;
  expect(cells).toEqual([
    [_, 3, 0],
    [1, _, _],
    [_, 2, 4],
    [_, _, 5],
  ]);
});

test('the ladder’s cell counts down from what is pushed, and then rests', async () => {
  const game = await enterAsVeteran();
  await game.tap('btnCross');
  game.managers.csManager.open(1);
  // 130 seconds read as 2 minutes, and the 50 that are left after 80 still read as 1. Another 51
  // make 131, just past the end, where the row shows its opening time instead.
  game.player!.send(ChapionShipCmd.ACT_OPEN, { nType: CountdownType.ET_TIANTI, nCoutdownval: 130 });
  // the ladder would soon tell of its true season
  game.world.game.faults.silent = true;
  await game.settle();
  expect(game.row('listEpic', 3).texts).toContain('赛季剩余 0天0时2分');
  await game.skip(80_000);
  expect(game.row('listEpic', 3).texts).toContain('赛季剩余 0天0时1分');
  await game.skip(51_000);
  game.world.game.faults.silent = false;
  await game.row('listEpic', '周一8点开启').tap();
  expect(game.managers.csManager.isOpen).toBe(true);

  await game.tap('btnCross');
  expect(game.managers.csManager.openType).toBe(0);
  await game.tap('btnCSSum');
  expect(game.rows('listSrvs').flat()).toEqual(['1服 白塔旧约', '2服 霜降长桥', '3服 晚钟回廊']);
  await game.tap('TipsImg');
  await game.seesNo('同组的服务器');
});

test('a mode that is still closed says why, and takes no tap', async () => {
  const game = await enterGame({ level: 20 });
  await game.tap('btnCross');
  const temple = game.row('listRifts', 3);
  expect(temple.read('open')).toContain('62');
  await temple.tap();
  expect(game.managers.csManager.isOpen).toBe(true);
});

test('a countdown goes on while the hub is closed', async () => {
  const game = await enterGame({ level: 20 });
  // The skip comes before the hub is first opened. It moves the clock from 10:00 to 11:30, and
  // from there to midnight after Sunday are 4 days, 12 hours and 30 minutes; a few seconds more
  // make it 29.
  await game.skip(90 * 60_000);
  await game.tap('btnCross');
  // from Wednesday at ten to Sunday's end
  expect(game.row('listRifts', 0).read('labTime')).toMatch(/4天12时(29|30)分/);
});

test('whom a mode refuses is still in the hub, and so is who thinks better of the mines', async () => {
  const game = await enterGame({ level: 70 });
  await game.tap('btnCross');
  await game.tap('为公会打下一座城');
  await game.floats('请先加入公会');
  expect(game.managers.csManager.isOpen).toBe(true);
  await game.tap('占一条矿脉，守住它');
  await game.sees('选择矿区');
  await game.tap('btnClose');
  expect(game.managers.csManager.isOpen).toBe(true);
});

test('who reaches the level of a mode sees at the gate that something waits there', async () => {
  const game = await enterGame({ level: 59 });
  const { imgEpicTip } = game.managers.actEntranceManager.view;
  expect(imgEpicTip.visible).toBe(false);
  // The level changes in the world and not through the client, so the view needs some time to hear
  // of it.
  setLevel(game.player!, 68);
  await game.pass(5000);
  expect(imgEpicTip.visible).toBe(true);
});
