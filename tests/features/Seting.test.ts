/*
 * Plays the settings window through the running client: renaming, gift codes, a sound switch and
 * reminders. Each test enters a game of its own and acts by taps and typed text. It then compares
 * what is shown with the requests that were sent, so input that the client refuses shows as a
 * request that is missing.
 */
import { expect, test } from 'vitest';
import { SetingCmd } from '#features/Seting/SetingCmd';
import { Coin, give } from '../../world/server/game/kit/index.ts';
import { enterGame, type Game } from '../harness/index.ts';

const RENAME_CARD = 320012;

async function rename(game: Game, name: string): Promise<void> {
  await game.write('textName', name);
  await game.tap('btnDone');
}

test('the first new name is free, each other costs a card, and a bad one costs nothing', async () => {
  const game = await enterGame();
  await game.tap('head');
  await game.tap('btnRename');
  await game.sees('首次改名免费');
  await rename(game, '');
  await game.floats('请输入您中意的名字');
  await rename(game, '一二三四五六');
  await game.floats('角色名过长');
  expect(game.sentOf(SetingCmd.REQ_RENAME)).toEqual([]);
  // While the answer takes 500, the second name is entered before the first is settled. Only the
  // first may be sent, and it has to win.
  game.world.game.faults.delay = 500;
  await rename(game, '半盏灯火');
  await rename(game, '半盏灯光');
  game.world.game.faults.delay = 0;
  await game.sees('半盏灯火');
  expect(game.sentOf(SetingCmd.REQ_RENAME)).toHaveLength(1);

  await game.loseLine();
  await game.tap('head');
  await game.tap('btnRename');
  await rename(game, '一盏归人');
  await game.sees('改名卡不足');
  await game.tap('取 消');
  give(game.player!, [RENAME_CARD, 1]);
  // At most five characters, since six were refused above as too long. The name already belongs to
  // a resident, so the rename fails and the card stays.
  await rename(game, game.player!.zone.residents.find(({ name }) => name.length <= 5)!.name);
  expect([game.player!.name, game.bag[RENAME_CARD]]).toEqual(['半盏灯火', 1]);
  await rename(game, '一盏归人');
  expect([game.player!.name, game.bag[RENAME_CARD] ?? 0]).toEqual(['一盏归人', 0]);
});

test('a gift code gives once, and one of the wrong length is never sent', async () => {
  const game = await enterGame({ items: { [Coin.YB]: 0 } });
  await game.tap('head');
  await game.tap('btnCode');
  for (const code of ['', 'ABCDE', 'ABCDEFGHIJK', 'UNKNOWN', 'corvane']) {
    await game.write('txtInput', code);
    await game.tap('btnGetRwd');
  }
  expect(await game.obtained()).toContain('钻石×300');
  // Two of the five codes have seven characters and are sent. This tap sends the third request,
  // which adds nothing to the 300.
  await game.tap('btnGetRwd');
  expect([game.sentOf(SetingCmd.REQ_GIFT_CODE).length, game.wealth(Coin.YB)]).toEqual([3, 300]);
});

test('a switch is heard at once, and stays for whoever leaves without closing its window', async () => {
  const game = await enterGame();
  await game.tap('head');
  await game.tap('btnSys');
  await game.tap('checkMusic');
  expect(game.engine.sound.musicUrl).toBe('');
  // Entering the same world again shows that the switch was stored without its window being
  // closed.
  const { soundCtrl } = (await enterGame({ world: game.world })).managers;
  expect([soundCtrl.enableBGM, soundCtrl.enableSE]).toEqual([false, true]);
});

test('reminders are reported once the host has answered, and asked for again once a day', async () => {
  const game = await enterGame({ args: { showSubMsg: 'true' } });
  const { SubMsgManager } = await import('#features/Seting/SubMsgManager');
  await game.tap('head');
  await game.tap('btnSubMsg');
  await game.row('listMsg', '公会战').tap('cSelected');
  await game.row('listMsg', '公会战').tap('cSelected');
  expect(game.sentOf(SetingCmd.REQ_UPDATE_SUB_MSG)).toEqual([{ eType: [8] }]);

  const askDaily = async () => {
    SubMsgManager.getMe().checkSubDailyMsg(24);
    await game.settle();
    return game.sentOf(SetingCmd.REQ_UPDATE_SUB_MSG).length;
  };
  // One request went out above, so the first check makes two and its repetition on the same day
  // adds none.
  expect([await askDaily(), await askDaily()]).toEqual([2, 2]);
  await game.nextDay();
  expect(await askDaily()).toBe(3);
});
