/*
 * Checks music, sound effects and their three switches by running a game and reading the engine's
 * sound object. The first three tests go through listen, which waits for the city before it hands
 * out the controller. The last two deal with storage: the switches must outlive a new page, and
 * must be taken over late when storage refuses at the start.
 */
import { expect, test } from 'vitest';
import { enterGame, type Game, openPage, openWorld } from '../harness/index.ts';

async function listen(game: Game) {
  await game.sees('召唤大厅');
  return { ctrl: game.managers.soundCtrl, sound: game.engine.sound };
}

test('the city has its music, which features change and a switch turns off', async () => {
  const game = await enterGame();
  const { ctrl, sound } = await listen(game);
  expect(sound.musicUrl).toBe('sound/BG_zhucheng.mp3');
  ctrl.checkPlayBGM(null, 'BG_chouka.mp3');
  ctrl.enableBGM = false;
  expect(sound.musicUrl).toBe('');
  // A tune asked for while music is off stays silent but is remembered, so switching on again
  // plays BG_boss and not BG_chouka.
  ctrl.checkPlayBGM({ bgm: 'BG_boss.mp3' });
  expect(sound.musicUrl).toBe('');
  ctrl.enableBGM = 1;
  expect([sound.musicUrl, sound.music.muted]).toEqual(['sound/BG_boss.mp3', false]);

  // Losing focus mutes the running music and makes new effects return null.
  game.engine.stage.emit('blur');
  expect([sound.music.muted, ctrl.playEffectSound('gold.mp3')]).toEqual([true, null]);
  game.engine.stage.emit('focus');
  expect(sound.music.muted).toBe(false);
});

test('a sound is heard once, unless some time has passed or it cuts off the last one', async () => {
  const game = await enterGame();
  const { ctrl } = await listen(game);
  const plays = (...call: Parameters<typeof ctrl.playEffectSound>) => ctrl.playEffectSound(...call) !== null;
  // The second gold.mp3 comes at the same moment and is dropped; an empty name and '0' mean no
  // sound. After 600 ms the same file is heard again.
  expect([plays('gold.mp3'), plays('gold.mp3'), plays(''), plays('0')]).toEqual([true, false, false, false]);
  await game.pass(600);
  expect(plays('gold.mp3')).toBe(true);
  const line = ctrl.playEffectSound('call_fire', true)!;
  // With true as the second argument a sound stops the one before it, so call_fire ends when
  // call_water starts, and call_water may repeat without a wait.
  expect([plays('call_water', true), line.playing, plays('call_water', true)]).toEqual([true, false, true]);

  ctrl.enableSE = false;
  // The third argument puts a sound under enableVE instead of enableSE.
  expect([plays('ty_obtain.mp3'), plays('call_wind', false, true)]).toEqual([false, true]);
  ctrl.enableSE = true;
  ctrl.enableVE = false;
  expect([plays('ty_obtain.mp3'), plays('call_dark', false, true)]).toEqual([true, false]);
});

test('the switches are kept for the account, also when all are off', async () => {
  const world = await openWorld();
  const open = () => openPage(world, { args: { skipIS: 'true', autoCreate: 'true', hideNotice: 'true' } });
  const first = await open();
  const { ctrl } = await listen(first);
  const switches = ({ enableBGM, enableSE, enableVE }: typeof ctrl) => [enableBGM, enableSE, enableVE];
  expect(switches(ctrl)).toEqual([true, true, true]);
  Object.assign(ctrl, { enableBGM: false, enableSE: false, enableVE: false });
  const asked = () => world.faults.asked.filter((path) => path === '/storage').length;
  const before = asked();
  ctrl.saveUserSetting();
  // The next page must not open before the save has reached the storage, or it would read the old
  // switches.
  await first.until(() => asked() > before, 'the storage');
  const game = await open();
  await game.sees('开始游戏');
  game.tap('开始游戏');
  expect(switches((await listen(game)).ctrl)).toEqual([false, false, false]);
});

test('switches that can only be read during the game count from then on, and a look at the settings leaves them alone', async () => {
  const world = await openWorld();
  // A function, so that the store and the final comparison hold separate objects and a change to
  // the stored one would show.
  const allOff = () => ({ '-1.sys.userseting.anna': 1 });
  world.store.set('storage.1.anna', allOff());
  world.faults.set('/storage', 'refuse');
  const game = await enterGame({ world });
  const { sound } = game.engine;
  const { SetingPanel } = await import('#features/Seting/SetingPanel');
  const lookAtSettings = async () => {
    await game.open(SetingPanel.getMe());
    await game.press('Escape');
  };
  await lookAtSettings();
  expect(sound.musicUrl).toBe('sound/BG_zhucheng.mp3');
  world.faults.clear();
  // Storage answers again from here, and the stored switches must silence the city without a new
  // login.
  await game.until(() => !sound.musicUrl, 'silence', 60_000);
  await lookAtSettings();
  expect(world.store.get('storage.1.anna', () => ({}))).toEqual(allOff());
});
