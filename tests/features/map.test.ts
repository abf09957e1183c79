/*
 * Drives MapSwitchTool through changes of scene and records the order in which its handlers and
 * the listeners of the change are called. Two objects, one with a visible flag and one with a
 * hiding method, are bound to different groups of scenes to show that both kinds follow the
 * change.
 */
import { expect, test } from 'vitest';
import { enterGame } from '../harness/index.ts';

test('a change of scene leaves the old one first, and shows and hides what is bound to it', async () => {
  const game = await enterGame();
  const { MapSwitchTool } = await import('#features/map/MapSwitchTool');
  const { MapActType } = await import('#features/map/MapActType');
  const { MAIN_TOWN, ENDLESS_PRACTICE } = MapActType;
  const heard: string[] = [];
  const enter = () => heard.push(`enter ${MapSwitchTool.mapActID}`);
  MapSwitchTool.addInOutActHandler(ENDLESS_PRACTICE, enter);
  // The same handler is added twice on purpose; it may run only once.
  MapSwitchTool.addInOutActHandler(ENDLESS_PRACTICE, enter);
  MapSwitchTool.addInOutActHandler(MAIN_TOWN, null, () => heard.push('leave'));
  game.managers.othersManager.listen('uiMapChange', () => heard.push('told'));
  const inBattles = new game.engine.Sprite();
  const inTrials = { hidden: false, hideByCmder: (_: object, hidden: boolean) => Object.assign(inTrials, { hidden }) };
  MapSwitchTool.bindHideInAct(inBattles, 1);
  MapSwitchTool.bindHideInAct(inTrials, 6);
  const seen = () => [inBattles.visible, !inTrials.hidden];
  expect(seen()).toEqual([false, false]);

  const fight = { mapActType: ENDLESS_PRACTICE, bgm: 'BG_PVE.mp3' };
  MapSwitchTool.handleMapChange(fight);
  // Repeating the scene runs no handler again, but the listeners are told a second time.
  MapSwitchTool.handleMapChange(fight);
  expect([heard, seen()]).toEqual([
    ['leave', 'enter 9', 'told', 'told'],
    [true, true],
  ]);
  MapSwitchTool.handleMapChange({ ...fight, mapActType: MapActType.ARENA });
  expect([seen(), MapSwitchTool.checkCanShowCP()]).toEqual([[true, false], false]);
  MapSwitchTool.handleMapChange();
  expect(MapSwitchTool.mapActID).toBe(MAIN_TOWN);
  // Handed to map unbound, so the method must work without its object; an unknown number gives an
  // empty name.
  expect([1, 999].map(MapActType.getMapNameBySultType)).toEqual(['出城第一步', '']);
});
