import { expect, test } from 'vitest';
import { FmtType, powerOf, teamOf } from '../../world/server/game/format/index.ts';
import { enterAsVeteran } from '../harness/index.ts';

test('the power that the editor shows is that of the server', async () => {
  const game = await enterAsVeteran();
  game.managers.cardFormatManager!.openID();
  await game.sees('保存阵容');
  expect(game.read('labCP')).toBe(String(powerOf(game.player!)));
  await game.tap('btnAuto');
  await game.tap('btnSave');
  await game.floats('阵容保存成功');
  expect(game.read('labCP')).toBe(String(teamOf(game.player!, FmtType.HUNT_ATK).power));
});
