/*
 * Drives whole figures from AvatarProxy without a screen and checks what one would see of them:
 * layers, motions, tints, fading, status effects and titles. A fresh role stands on the stage
 * before each test, and errors written to the log are collected beside it. Time only moves when a
 * test awaits pass, so whatever is checked without it must hold at once.
 */
import { beforeAll, beforeEach, expect, test } from 'vitest';
import { advance, battleClock, type Sprite, stage, startHeadless } from '#engine';
import type { IconApe } from '#game/kyr/render/sysTools/comp/IconApe';
import { Logger } from '#vesk/tools/log/Logger';
import { Wardrobe } from '../../../../../tests/models.ts';
import { openTables } from '../../../../../tests/pages.ts';
import { AvatarProxy } from '../AvatarProxy.ts';
import { SkEffect } from '../animation/SkEffect.ts';
import type { PlayerRole } from './PlayerRole.ts';
import type { StatusLook } from './RoleBase.ts';

/**
 * Read by effectsOf: 32031 goes before the figure, 32034 behind it because of its 1, and the entry
 * 0 shows nothing.
 */
const BURNING: StatusLook = {
  id: 1,
  effID: '32031|32034_1|0',
  isFrameEff: 0,
  coverRole: 1,
  stackableEff: '0',
  hideByDeath: 0,
  hideByAlive: 0,
};

let errors: string[];
let role: PlayerRole;

beforeAll(() => {
  startHeadless();
  openTables('mydb_moxingshuju_tbl', 'mydb_texiaocanshu_tbl', 'mydb_title_tbl');
});

beforeEach(async () => {
  // Goes through a copy, because destroying a child takes it out of the list that is being walked.
  for (const child of [...stage.children]) child.destroy();
  new Wardrobe();
  errors = [];
  Logger.getMe().write = (level, text) => {
    if (level === 'error') errors.push(text);
  };
  // Slot 1 holds the number 0, which changeModel skips, so the role starts with its body alone.
  role = stage.addChild(AvatarProxy.getPlayerRole({ arModels: [2101, 0], combat: true }));
  await pass();
});

/**
 * Each of the six rounds lets waiting callbacks run and then draws a frame that takes no time, so
 * that loads can finish. Only then does time pass, in frames of 20 ms at most: 50 becomes 20, 20
 * and 10.
 */
async function pass(ms = 0): Promise<void> {
  for (let i = 0; i < 6; i++) {
    await new Promise((next) => setImmediate(next));
    advance(0);
  }
  for (; ms > 0; ms -= 20) advance(Math.min(ms, 20));
}

/** The effects on somebody from back to front, with their motions, and "doll" where the figure is. */
function layers(of: Sprite): string[] {
  return of.children.flatMap((child) => {
    if (child === role.doll) return 'doll';
    return child instanceof SkEffect ? `${child.resID} ${child.motion}${child.visible ? '' : ' hidden'}` : [];
  });
}

test('the body covers its wings and is covered by all else, whichever way it looks; "0" takes a layer off', () => {
  const { doll } = role;
  const order = () => doll.inDrawingOrder.map((unit) => (unit as SkEffect).resID);
  role.changeModel({ type: 1, model: '0-0' });
  role.changeModel({ type: 3, model: '2103-2' });
  role.changeModel({ type: 1, model: 2102 });
  expect(order()).toEqual(['2102', '2101', '2103']);
  role.changeDir(1);
  expect(order()).toEqual(['2102', '2101', '2103']);
  role.changeModel({ type: 5, model: 2104 });
  // The layer in slot 5 came after the turn and is mirrored like the three before it.
  expect(doll.children.map(({ scaleX }) => scaleX)).toEqual([-1, -1, -1, -1]);
  role.changeModel({ type: 1, model: '0-0' });
  // The number 0 is no order at all: changeModel returns early and 2103 stays on. Only texts such
  // as "0-0" or "0" take a layer off.
  role.changeModel({ type: 3, model: 0 });
  expect(order()).toEqual(['2101', '2103', '2104']);
  role.changeModel({ type: 0, model: '0' });
  // Taking the body off must not look for a model 0 in the table, which would log an error.
  expect([order(), errors]).toEqual([['2103', '2104'], []]);
});

test('all layers move together, in the time that the model table gives', async () => {
  role.changeModel({ type: 1, model: 2102 });
  role.gotoAndPlay(false, 'attack');
  const { doll } = role;
  expect(doll.cycleTime).toBe(doll.config!.attack);
  expect(doll.children.map((unit) => (unit as SkEffect).circleT)).toEqual([doll.cycleTime, doll.cycleTime]);
  // Stops one frame short of the end; the 40 ms after it cross the end, where motionEnded sends
  // the figure back to idle.
  await pass(doll.cycleTime - 20);
  expect(doll.motion).toBe('attack');
  await pass(40);
  expect(doll.motion).toBe('idle');
});

test('who strikes ends the blow before doing anything else, unless forced, dying or held', () => {
  const tries = (motion: string, force = false) => role.gotoAndPlay(false, motion, force);
  expect([tries('attack'), tries('attack'), tries('beaten'), tries('beaten', true)]).toEqual([
    true,
    false,
    false,
    true,
  ]);
  // The new blow needs no force because being beaten may be interrupted, and dying may interrupt
  // even a blow.
  expect([tries('attack'), tries('die')]).toEqual([true, true]);
  role.motionLocking = true;
  // The lock is asked before force, so both forced calls fail and the doll keeps the motion it
  // had.
  expect([role.toStand(), role.toDead(true), role.doll.motion]).toEqual([false, false, 'die']);
});

test('a hit lights up for 200 ms of the battle, and takes the tint with it, but not one that it brings', async () => {
  role.showState(1, false);
  const tint = role.doll.filters;
  role.gotoAndPlay(false, 'beaten', true);
  const white = role.doll.filters;
  expect([white.length, white[0] === tint[0]]).toEqual([1, false]);
  // The role was made with combat set, so its flash waits while the battle clock stands still,
  // however many frames go by.
  battleClock.scale = 0;
  await pass(300);
  expect(role.doll.filters).toBe(white);
  battleClock.scale = 1;
  await pass(220);
  // The tint from before the hit doesn't return with the end of the flash.
  expect(role.doll.filters).toEqual([]);

  role.toStand();
  role.gotoAndPlay(false, 'beaten', true);
  await pass(50);
  // This tint arrives 50 ms into the flash, and so must outlast it.
  role.showState(1, true);
  await pass(220);
  expect(role.doll.filters).toEqual(tint);
});

test('death fades while it falls, and leaves nothing behind when it is taken back', async () => {
  const dying = role.durationOf('die');
  role.dead = true;
  await pass(dying / 2);
  expect(role.alpha).toBeLessThan(1);
  role.dead = false;
  // Waits a whole death longer, so that a fade left running would show in alpha.
  await pass(dying);
  expect([role.alpha, role.doll.motion]).toEqual([1, 'idle']);
  role.stayAlpha = 0.5;
  role.dead = true;
  await pass(dying + 20);
  // The fade still runs down to 0; faded then puts the lasting alpha of 0.5 back.
  expect([role.alpha, role.doll.motion]).toEqual([0.5, 'die']);
  role.stayAlpha = -1;
  // Without a lasting alpha the dead are invisible, and only a forced call could make them stand.
  expect([role.alpha, role.toStand(false)]).toEqual([0, false]);
});

test('who is frozen falls like everybody else', async () => {
  const frozen = () => role.showState(0, true);
  frozen();
  role.motionLocking = true;
  role.dead = true;
  // Freezing somebody dead resumes the doll instead of pausing it, otherwise the fall would never
  // end.
  frozen(); // the round ends
  await pass(role.durationOf('die') + 20);
  expect([role.doll.motion, role.doll.motionFinished]).toEqual(['die', true]);
});

test('who is dead from the start lies down and stays there; who is knocked down gets up', async () => {
  const feature = { Feature: { sex: 0, arModels: [2101, 0] } } as never;
  // The list in the record wins over the empty one beside it. The record also says dead, so the
  // figure is laid down without the dead setter: it doesn't fade, and dead stays false.
  const fallen = stage.addChild(AvatarProxy.getPlayerRole({ arModels: [], cret: { lifeState: 1, tmpID: 1, feature } }));
  role.toDead();
  await pass(3000);
  expect([fallen.doll.motion, fallen.alpha, fallen.dead, role.doll.motion]).toEqual(['die', 1, false, 'idle']);
});

test('a doll that is stopped stays as it is with all its layers, until it is asked for another motion', async () => {
  const { doll } = role;
  const times = () => doll.aniUnitArr.map(({ time }) => time);
  role.changeModel({ type: 1, model: 2102 });
  role.gotoAndPlay(false, 'attack');
  await pass(100);
  doll.stop();
  const stopped = times();
  doll.resume();
  await pass(2000);
  expect([times(), doll.motion, doll.loop]).toEqual([stopped, 'attack', false]);
  // This call isn't forced and a blow can't be interrupted, so it succeeds only because a stopped
  // doll counts as finished.
  expect(role.toRun(false)).toBe(true);
  await pass(40);
  expect([doll.aniUnitArr.map(({ playing }) => playing), doll.loop]).toEqual([[true, true], true]);
});

test('a status shows its effects before or behind the figure, others when it stacks, and none once it is gone', () => {
  role.addStateEff(BURNING);
  const burning = ['32034 texiao', 'doll', '32031 texiao'];
  expect(layers(role)).toEqual(burning);
  const { children } = role;
  const first = children.at(-1);
  role.addStateEff(BURNING);
  // The same status with the same stack returns early, so its effects aren't made anew and don't
  // start over.
  expect(children.at(-1)).toBe(first);
  // Two layers pick the second part of the list. With coverRole 0 each effect is put at the very
  // back in turn, so the last one named ends up behind the others.
  role.addStateEff({ ...BURNING, id: 2, coverRole: 0, stackableEff: '32032_texiao,32032_texiao2|32034_texiao' }, 2);
  expect(layers(role)).toEqual(['32034 texiao', '32032 texiao2', ...burning]);
  role.delStateEff(2);
  expect(layers(role)).toEqual(burning);
  role.removeAllStateBuff();
  expect(layers(role)).toEqual(['doll']);
});

test('some effects belong to the living, some to the dead', () => {
  role.addStateEff({ ...BURNING, effID: '32031', hideByDeath: 1 });
  role.addStateEff({ ...BURNING, id: 2, effID: '32034', hideByAlive: 1 });
  expect(layers(role)).toEqual(['doll', '32031 texiao', '32034 texiao hidden']);
  role.dead = true;
  // Hidden effects stay children of the role, and the change of dead only switches their
  // visibility.
  expect(layers(role)).toEqual(['doll', '32031 texiao hidden', '32034 texiao']);
});

test('the lights of a look lie at its feet, and another look replaces them', () => {
  // Here 1 means before the figure, the reverse of the flag in effID.
  role.addStarEff('1012_0|1033_1', true);
  expect(layers(role)).toEqual(['1012 texiao', 'doll', '1033 texiao']);
  expect(role.children.filter((child) => child instanceof SkEffect).map(({ y, scale }) => [y, scale])).toEqual([
    [30, 0.5],
    [30, 0.5],
  ]);
  role.addStarEff('0');
  expect(layers(role)).toEqual(['doll']);
});

test('a title stands above the head, also of somebody taller', async () => {
  role.changeTitle(1);
  await pass();
  const icon = role.overHead.children[0] as IconApe;
  expect([icon.resID, icon.width]).toEqual(['9200001.png', 4]);
  // The icon hangs a small gap above overHead, so it lies higher than the body reaches.
  expect([role.overHead.y, icon.y + role.overHead.y < -role.bodyHeight]).toEqual([-role.bodyHeight, true]);
  role.changeModel({ type: 0, model: 5101 });
  expect(role.overHead.y).toBe(-role.doll.config!.bodyHeight);
});

test('a model or a motion without times is told once, and each motion takes 400 ms', () => {
  for (let i = 0; i < 2; i++) {
    const stranger = AvatarProxy.getUIRole({ szModel: 77 });
    expect([stranger.durationOf('idle'), stranger.durationOf('')]).toEqual([400, 0]);
    expect(role.durationOf('fly')).toBe(400);
    stranger.dispose();
  }
  // Model 77 is remembered by tellOnce beyond a single test: had an earlier test asked for it, its
  // error would be absent here.
  expect(errors).toEqual(['没有配置模型对应的动作周期数据：77', '没有配置动作周期数据：2101->fly']);
});

test('somebody in a panel keeps his own list of models, stands where he is put and takes no taps', () => {
  const arModels = [2101, 0];
  const figure = AvatarProxy.getShadowUIRole({ arModels, point: { x: 5, y: 6 }, dir: 1 });
  figure.changeModel({ type: 0, model: 2102 });
  expect([arModels[0], figure.x, figure.doll.dir, figure.doll.motion, figure.takesPointer]).toEqual([
    2101,
    5,
    1,
    'idle',
    false,
  ]);
  // Shadow, doll and overHead make three; the plain panel figure has no shadow.
  expect([figure.children.length, AvatarProxy.getUIRole({ szModel: 2101 }).children.length]).toEqual([3, 2]);
});
