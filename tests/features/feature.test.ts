/*
 * Plays through a player's looks: head, figure, frame, chat bubble and title. The tests give
 * items, heroes or a VIP level on the server side, let the game settle so that the client has
 * heard of it, and then choose looks by taps or through the managers. What `lookOf` tells is
 * compared with what the client shows, and hero power is read before and after because owned looks
 * add to it. The end of a timed look is reached by skipping the clock.
 */
import { expect, test } from 'vitest';
import { Camp } from '#features/card/Camp';
import { FmtType } from '#features/card/format/FmtType';
import { SetingCmd } from '#features/Seting/SetingCmd';
import type { IconApe } from '#game/kyr/render/sysTools/comp/IconApe';
import { giveHero, takeHeroes } from '../../world/server/game/card/index.ts';
import { give, lookOf } from '../../world/server/game/kit/index.ts';
import { setVip } from '../../world/server/game/role.ts';
import { enterGame, type Game } from '../harness/index.ts';

const DAY = 86_400_000;
const [LANTERN_FRAME, FIREWORK_FRAME, FISH_BUBBLE, NOT_AFRAID] = [350001, 350003, 350004, 701106];
const [XIYUE, VIP_HEAD] = [2101, 31];

async function openTab(game: Game, tab: string): Promise<void> {
  await game.tap('head');
  await game.tap('更换形象');
  await game.within('tabFeature').tap(tab);
}

/** Taps the head or the figure with this id. */
async function choose(game: Game, list: string, id: number): Promise<void> {
  // The row is looked up by template id, so the test doesn't depend on how the list is sorted. An
  // id that the list lacks would give index -1.
  const { array } = game.find(list) as unknown as { array: { tpl: { id: number } }[] };
  const index = array.findIndex(({ tpl }) => tpl.id === id);
  await game.row(list, index).tap();
}

const isHeadDotted = (game: Game) => game.find('head').parent!.getChild('headTip')!.visible;
const powerOf = (game: Game) => game.managers.cardBagManager.getCardsOfCamp(Camp.ALL)[0]!.Cp;

test('a head comes with its hero and outlasts him, makes all heroes stronger, and is what others see', async () => {
  const game = await enterGame();

  const before = powerOf(game);
  await openTab(game, '头像');
  await choose(game, 'listHead', VIP_HEAD);
  await game.floats('获得VIP3后解锁');
  await choose(game, 'listHead', XIYUE);
  await game.floats('获得5星汐月后解锁');
  await game.tap('btnChange');
  await game.floats('未解锁该头像');
  // Tapping the change button for a locked head ends in a message on the client, and no request
  // goes out.
  expect(game.sentOf(SetingCmd.REQ_CHANGE_CFG)).toEqual([]);

  const xiyue = giveHero(game.player!, 210105);
  await game.settle();
  expect(game.read('labCond')).toBe('（永久）');
  expect(powerOf(game)).toBeGreaterThan(before);
  await game.tap('btnChange');
  await game.floats('更换成功');
  expect(lookOf(game.player!).headId).toBe(XIYUE);

  takeHeroes(game.player!, [xiyue]);
  await game.settle();
  const after = powerOf(game);
  // A fresh client in the same world must reach the same power, so the bonus of the head has to
  // come from what the server keeps and not from the first client's memory.
  expect(powerOf(await enterGame({ world: game.world }))).toBe(after);
});

test('the second of two quick changes keeps the first, and what the player lacks is refused', async () => {
  const game = await enterGame({ before: (player) => give(player, [LANTERN_FRAME, 1]) });
  setVip(game.player!, 3);
  await game.settle();
  const { roleInfoManager } = game.managers;
  // Both changes go out before the game has settled. If the second carried the old head along with
  // the new frame, it would undo the first.
  roleInfoManager.changeSetting('headId', VIP_HEAD);
  roleInfoManager.changeSetting('headframeid', 1);
  await game.settle();
  expect(lookOf(game.player!)).toMatchObject({ headId: VIP_HEAD, headframeid: 1 });

  for (const [key, id] of [
    ['headId', XIYUE],
    ['bodyId', VIP_HEAD],
    ['headframeid', 2],
    ['chatframeid', 1],
  ] as const) {
    roleInfoManager.changeSetting(key, id);
    await game.settle();
  }
  // Unlike the four ids he lacks, 0 is accepted: it takes off the frame that he put on above.
  roleInfoManager.changeSetting('headframeid', 0);
  await game.settle();
  expect(lookOf(game.player!)).toMatchObject({ headId: VIP_HEAD, bodyId: game.player!.head, headframeid: 0 });
  expect(game.managers.bubble.PlayerBubble).toBe(0);
});

test('the heads of a VIP level that is taken back no longer count in the line-up', async () => {
  const game = await enterGame();
  const powers: number[] = [];
  // VIP goes up to 3 and back to 0, and the power must return to exactly its first value.
  for (const vip of [0, 3, 0]) {
    setVip(game.player!, vip);
    await game.settle();
    powers.push(game.managers.cardFormatManager.getCP(FmtType.HUNT_ATK));
  }
  expect(powers[1]).toBeGreaterThan(powers[0]!);
  expect(powers[2]).toBe(powers[0]);
});

test('a frame and a bubble that end can be worn until then', async () => {
  const game = await enterGame();
  give(game.player!, `${FIREWORK_FRAME}_1|${FISH_BUBBLE}_1`);
  await game.settle();
  await openTab(game, '头像框');
  await game.row('listBorder', '满城烟火').tap();
  // The frame lasts seven days and a few moments have passed, so the rest in whole hours is 6 days
  // and 23.
  expect(game.read('labRestT')).toBe('6天23小时');
  await game.tap('btnChange');
  expect(game.hasDot('气泡框')).toBe(true);
  await game.tap('气泡框');
  await game.row('listTitle', '小鱼灯').tap();
  await game.tap('btnChange');
  expect([game.hasDot('气泡框'), game.managers.bubble.PlayerBubble]).toEqual([false, 1]);

  expect(lookOf(game.player!)).toMatchObject({ headframeid: 3 });
  const frameInCity = () => (game.find('head').parent!.getChild('imgBorder') as IconApe).resID;
  const frameOnHisPage = () => (game.find('imgPortBorder') as IconApe).resID;
  expect([frameInCity(), frameOnHisPage()]).toEqual(['9300003.png', '9300003.png']);

  // Both places fall back to frame 0 while the page stays open, with no reconnect in between.
  await game.skip(7 * DAY);
  expect([frameInCity(), frameOnHisPage()]).toEqual(['9300000.png', '9300000.png']);
  expect(lookOf(game.player!)).toMatchObject({ headframeid: 0 });
  await game.tap('头像框');
  await game.row('listBorder', '满城烟火').tap();
  expect([game.read('labRestT'), game.managers.bubble.PlayerBubble]).toEqual(['（已过期）', 0]);
  await game.sees('前 往');
});

test('whoever looks for a bubble is led to the very achievement that gives it', async () => {
  const game = await enterGame({ level: 30 });
  await openTab(game, '气泡框');
  await game.row('listTitle', '热汤').tap();
  await game.tap('btnChange');
  await game.sees('结交1位好友');
});

test('a new title shows the way to itself, counts unworn, and is put on and taken off', async () => {
  const game = await enterGame();
  const before = powerOf(game);
  expect(isHeadDotted(game)).toBe(false);
  give(game.player!, [NOT_AFRAID, 1]);
  await game.settle();
  expect([isHeadDotted(game), powerOf(game) > before]).toEqual([true, true]);

  await openTab(game, '头像');
  expect(game.hasDot('称号')).toBe(true);
  await game.tap('称号');
  await game.row('listTitle', '通关第3章').tap();
  await game.tap('btnChange');
  expect([game.hasDot('称号'), lookOf(game.player!).titleid]).toEqual([false, 2]);
  // After a reconnect the title is still worn, so the same button now takes it off, and client and
  // server both go to 0.
  await game.loseLine();
  await openTab(game, '称号');
  await game.tap('btnChange');
  expect([game.managers.titleManager.usedTitle, lookOf(game.player!).titleid]).toEqual([0, 0]);
});
