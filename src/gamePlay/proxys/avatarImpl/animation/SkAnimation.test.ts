/*
 * Checks how figures and effects load, keep time, end and give back their files, on a headless
 * stage with simulated time. Each test gets a new Wardrobe in place of the net: it records the
 * addresses asked for, and can hold a file back or lack it. Tests put nodes on the stage, let
 * files arrive and time pass with pass() or wait(), and then compare templates, times and
 * requests. The stage, the battle clock and the resource counts are shared, so they are reset
 * before each test.
 */
import { beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { advance, battleClock, clock, onError, type SkeletonTemplate, Sprite, stage, startHeadless } from '#engine';
import { ResRef } from '#game/kyr/render/sysTools/ResRef';
import { ResGetTools } from '#gamePlay/proxys/avatarImpl/ResGetTools';
import { Wardrobe } from '../../../../../tests/models.ts';
import { openTables } from '../../../../../tests/pages.ts';
import { DollUnit } from './DollUnit.ts';
import type { SkEffect } from './SkEffect.ts';
import { SkLongEff } from './SkLongEff.ts';
import { SkModel } from './SkModel.ts';
import { SkTplRef } from './SkTplRef.ts';

let net: Wardrobe;
let errors: string[];

beforeAll(() => {
  startHeadless();
  openTables('mydb_moxingshuju_tbl', 'mydb_texiaocanshu_tbl');
});

beforeEach(() => {
  // Destroyed nodes give back what they hold, so the stage is emptied before the resource
  // bookkeeping is cleared.
  for (const child of [...stage.children]) child.destroy();
  ResRef.clearCheckingRes();
  // The clock outlives a test, and one of them leaves it standing at 0.
  battleClock.scale = 1;
  net = new Wardrobe();
  errors = [];
  // Collected rather than thrown, so that tests can count how often a failure is told.
  onError((error, during) => errors.push(`${during}: ${(error as Error).message}`));
});

/** Lets files arrive and time pass. */
async function pass(ms = 0): Promise<void> {
  // Loading takes several promises in a row, and its answers are partly put off to the end of a
  // frame. Frames of 0 ms run those without moving any motion on.
  for (let i = 0; i < 6; i++) {
    await new Promise((next) => setImmediate(next));
    advance(0);
  }
  for (; ms > 0; ms -= 20) advance(Math.min(ms, 20));
}

/** As the start-up does it every second. */
async function wait(seconds: number): Promise<void> {
  // One frame of 1000 ms for each second, with the count of unused resources brought up to date
  // after it. The closing pass() lets files that were asked for meanwhile arrive.
  for (let i = 0; i < seconds; i++) {
    advance(1000);
    ResRef.updateRef();
  }
  await pass();
}

/**
 * It is on the stage before it has a number, so setting the number starts the loading.
 */
function unit(resID: string): DollUnit {
  const one = stage.addChild(new DollUnit());
  one.resID = resID;
  return one;
}

test('a figure is loaded while somebody sees it, and goes on where it was when it comes back', async () => {
  const hero = new DollUnit();
  // The dye after the hyphen is cut off, so the addresses below name 2101 alone.
  hero.resID = '2101-3';
  hero.changeMotion('run', true);
  await pass(100);
  expect(net.asked).toEqual([]);
  stage.addChild(hero);
  await pass(240);
  expect(net.asked).toEqual(['avatar/2101/2101.sk', 'avatar/2101/2101.webp']);
  // The 100 ms before it came onto the stage don't count, since its motion was paused.
  expect(hero.time).toBe(240);
  const { template } = hero;
  hero.removeSelf();
  await pass(500);
  expect(hero.template).toBe(null);
  // moved to another parent within a frame it isn't even let go
  stage.addChild(hero);
  await pass();
  expect([hero.template === template, hero.time]).toEqual([true, 240]);
  // Leaving and arriving both put checkStage off to the end of the frame, where it finds the node
  // displayed and releases nothing. The motion runs on from 240 to 260.
  stage.addChild(new Sprite()).addChild(hero);
  await pass(20);
  expect([hero.template === template, hero.time]).toEqual([true, 260]);
  expect(net.asked.length).toBe(2);
});

test('what somebody else shows already is there in the very frame in which it comes onto the stage', async () => {
  const other = unit('2101');
  await pass();
  const hero = new DollUnit();
  hero.resID = '2101';
  stage.addChild(hero);
  // A single frame without waiting for promises: the loader's own answer can't have come yet, so
  // the template must be the one that checkKnown found.
  advance(20);
  expect(other.template).not.toBe(null);
  expect(hero.template).toBe(other.template);
  // it is asked for no motion but that which its owner names next
  const played = vi.spyOn(hero.template!, 'motion');
  const third = new DollUnit();
  stage.addChild(third);
  third.resID = '2101';
  third.changeMotion('run', true);
  advance(20);
  expect(third.template).toBe(other.template);
  // A new unit stands at "idle" until told otherwise. Were the template attached as soon as the
  // number is set, that motion would be looked up first.
  expect(played.mock.calls.flat()).not.toContain('idle');
});

test('what is late comes in where it would be by now, in the time of its cycle', async () => {
  let arrive = () => {};
  net.late.set('avatar/2101/2101.sk', new Promise<void>((resolve) => (arrive = resolve)));
  const hero = unit('2101');
  // While the file is missing, the cycle of 1000 ms serves as the length, so time reaches 300. On
  // arrival the length becomes 500 and time 300 * 500 / 1000 = 150.
  hero.circleT = 1000;
  hero.changeMotion('attack', false);
  await pass(300);
  arrive();
  await pass();
  // as drawn it takes 500 ms
  expect([Math.round(hero.time), hero.rate]).toEqual([150, 0.5]);
  // 300 + 690 = 990 ms, just short of the cycle; the next 20 go past it.
  await pass(690);
  expect(hero.motionFinished).toBe(false);
  await pass(20);
  expect(hero.motionFinished).toBe(true);
});

test('of several looks asked for in a row the last one is worn, whatever arrives when', async () => {
  let arrive = () => {};
  net.late.set('avatar/2102/2102.sk', new Promise<void>((resolve) => (arrive = resolve)));
  const [hero, other] = [unit('2102'), unit('2102')];
  await pass();
  hero.resID = '2103';
  await pass();
  const worn = hero.template;
  expect(worn).not.toBe(null);
  // The hero gave back 2102 when it changed, so the late file reaches only the other unit, which
  // still waits for it.
  arrive();
  await pass();
  expect([hero.template === worn, other.template === null]).toEqual([true, false]);
  // 0 is no valid number: what was worn is released and nothing is loaded in its place.
  hero.resID = '0';
  await pass();
  expect(hero.template).toBe(null);
});

test('textures go three minutes after the last one has left, effects with all they had; both come back', async () => {
  const hero = unit('2107');
  const effect = ResGetTools.playSkEffect(stage, 1012, 'loop', true)!;
  await pass();
  const template = hero.template as SkeletonTemplate;
  const light = effect.template;
  for (const one of [hero, effect]) one.removeSelf();
  // 170 s stay below the three minutes and 182 go beyond them, so the first return costs no
  // request and the second does.
  await wait(170);
  for (const one of [hero, effect]) stage.addChild(one);
  await pass();
  expect([hero.template === template, effect.template === light]).toEqual([true, true]);
  expect(net.asked.length).toBe(4);
  for (const one of [hero, effect]) one.removeSelf();
  await wait(182);
  expect(template.textures).toBe(null);
  for (const one of [hero, effect]) stage.addChild(one);
  await pass();
  // a figure keeps what was unpacked
  expect(net.asked.slice(4).sort()).toEqual(['avatar/2107/2107.webp', 'effect/1012/1012.sk', 'effect/1012/1012.webp']);
  expect([hero.template === template, effect.template === light]).toEqual([true, false]);
});

test('after a battle, what it has left behind for 20 s is given back', async () => {
  const hero = unit('2101');
  await pass();
  const template = hero.template!;
  hero.destroy();
  // 19 s are too few for checkClearRes to take the textures; one second more is enough.
  await wait(19);
  SkTplRef.checkClearRes();
  expect(template.textures).not.toBe(null);
  await wait(1);
  SkTplRef.checkClearRes();
  expect(template.textures).toBe(null);
});

test('whoever is missing is told once, keeps nobody waiting, and comes when the net is back', async () => {
  net.missing.add('avatar/2105/2105.sk');
  const heroes = [unit('2105'), unit('2105')];
  await pass();
  let ends = 0;
  for (const hero of heroes) {
    hero.on('motionComplete', hero, () => ends++);
    hero.circleT = 400;
    hero.changeMotion('attack', false);
  }
  // With no template the length falls back to circleT, so both motions end after 400 ms.
  await pass(420);
  expect(ends).toBe(2);
  // A third unit that asks for a file known to be missing causes neither another request nor
  // another report.
  heroes.push(unit('2105'));
  await pass();
  expect(errors.length).toBe(1);
  expect(net.asked.filter((address) => address.endsWith('.sk')).length).toBe(1);
  net.missing.clear();
  // Each unit asks again by itself after PAUSE, with nobody setting its number anew.
  await wait(10);
  expect(heroes.filter(({ template }) => !template)).toEqual([]);
});

test('who asks for several that are known to be missing hears of each, but for those given back', async () => {
  const urls = ['2111', '2112', '2113'].map((id) => `avatar/${id}/${id}.sk`);
  const [before, battle] = [{}, {}];
  const heard: string[] = [];
  for (const url of urls) {
    net.missing.add(url);
    SkTplRef.refTpl(before, url, () => {});
  }
  await pass();
  // A missing template comes as null, which makes the callback note the address.
  for (const url of urls) SkTplRef.refTpl(battle, url, (template) => void (template ?? heard.push(url)));
  SkTplRef.releaseTpl(battle, urls[2]!);
  // Giving back the third address before the answers come silences it. Cancelling the owner's own
  // clock calls must not silence the other two.
  clock.cancelAll(battle);
  await pass();
  expect(heard).toEqual(urls.slice(0, 2));
  // These owners are plain objects that no destroy event releases, so it is done by hand.
  for (const url of urls) for (const owner of [before, battle]) SkTplRef.releaseTpl(owner, url);
});

test('a motion that a figure lacks is told once and ends after its time', async () => {
  const hero = unit('2106');
  await pass();
  for (const time of [400, 400]) {
    hero.circleT = time;
    // Forced, as the second round asks for the same motion again and would otherwise be passed
    // over. Each round ends between 390 and 410 ms, by its circleT of 400.
    hero.changeMotion('fly', false, true);
    await pass(390);
    expect(hero.motionFinished).toBe(false);
    await pass(20);
    expect(hero.motionFinished).toBe(true);
  }
  expect(errors.length).toBe(1);
});

test('held still, it waits with whatever it is asked to do', async () => {
  const hero = unit('2101');
  hero.changeMotion('run', true);
  await pass(100);
  hero.extPaused = true;
  hero.changeMotion('attack', false);
  // Longer than the attack lasts, which would have ended by now if it had begun.
  await pass(600);
  expect([hero.time, hero.motionFinished]).toEqual([100, false]);
  hero.extPaused = false;
  await pass(100);
  // This 100 belongs to the attack, which began at 0 on release; had the old time gone on, it
  // would be 200.
  expect([hero.time, hero.motionFinished]).toEqual([100, false]);
});

test('an effect played once leaves at its end; one that loops, that stays or that has somebody else to see to it does not', async () => {
  const box = stage.addChild(new Sprite());
  box.size(101, 50);
  const once = ResGetTools.playSkEffect(box, '1012', 'show')!;
  // Half of 101 is rounded down to 50.
  expect([once.x, once.y]).toEqual([50, 25]);
  const looping = ResGetTools.playSkEffect(box, '1012', 'show', true)!;
  const staying = ResGetTools.playSkEffect(box, '1012', 'show')!;
  staying.onceEff = false;
  const seen: SkEffect[] = [];
  const watched = ResGetTools.playSkEffect(box, '1012', 'show')!;
  watched.stopCb = (effect) => seen.push(effect);
  // The first check falls 20 ms before the end of the cycle, the second 20 ms after it.
  await pass(once.circleT - 20);
  expect(box.children.length).toBe(4);
  await pass(40);
  expect(box.children).toEqual([looping, staying, watched]);
  expect(seen).toEqual([watched]);
  for (const nothing of [undefined, '', '0', 0]) expect(ResGetTools.playSkEffect(box, nothing)).toBe(null);
});

test('effects of a battle follow its speed, and stand still with it', async () => {
  const effect = ResGetTools.playComBatSkEffect(stage, 32031, 'texiao', true, 500)!;
  await pass();
  battleClock.scale = 2;
  // 100 ms at double speed make 200, still within the cycle of 500, so the loop hasn't started
  // over.
  await pass(100);
  expect(effect.time).toBe(200);
  battleClock.scale = 0;
  await pass(100);
  expect(effect.time).toBe(200);
});

test('an effect that has ended begins anew as another one', async () => {
  const effect = ResGetTools.playSkEffect(stage, 1012, 'show')!;
  effect.onceEff = false;
  await wait(2);
  expect([effect.playing, effect.motionFinished]).toEqual([false, true]);
  // A new number marks the motion as not begun, so it plays from the start although the old one
  // had stopped.
  effect.resID = '1033';
  await pass(100);
  expect([effect.playing, effect.time > 0, effect.time < 200]).toEqual([true, true, true]);
});

test('a light of the main screen stays ready while another screen is open', async () => {
  const light = new SkLongEff();
  light.resID = '1012';
  light.changeMotion('loop', true);
  stage.addChild(light);
  await pass(100);
  light.removeSelf();
  // Longer than the three minutes after which other effects lose their textures.
  await wait(200);
  expect(light.template?.textures).not.toBe(null);
  stage.addChild(light);
  await pass();
  expect(net.asked.length).toBe(2);
  // Leaving the stage didn't give it back; being destroyed does, and the usual time then runs.
  light.destroy();
  await wait(182);
  expect(light.template).toBe(null);
});

test('a figure on its own stands again after whatever it did', async () => {
  const model = stage.addChild(new SkModel());
  model.resID = '2101';
  let ends = 0;
  model.on('motionComplete', model, () => ends++);
  model.changeMotion('attack', false);
  await pass(model.circleT - 20);
  expect(model.motion).toBe('attack');
  await pass(40);
  // Finished stays true while it idles, since changeMotion resets it only for motions that don't
  // loop. The idling adds no second end.
  expect([model.motion, model.parent === stage, model.motionFinished, ends]).toEqual(['idle', true, true, 1]);
});
