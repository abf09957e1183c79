/*
 * Drives `RDBinder` without a screen, with plain objects as senders and bare images as dots. The
 * binder is shared by all the tests, so the types they use are cleared before each one. What
 * `sendTip` says shows at once, whereas the tests run a frame with `advance` before they look at
 * the outcome of `recheck`.
 */
import { beforeEach, expect, test } from 'vitest';
import { advance, clock, Image, Label, startHeadless } from '#engine';
import { RDBinder } from './RDBinder.ts';
import { RDType } from './RDType.ts';

startHeadless();

const { MAIL, CLAN, CLAN_BOSS, BAG } = RDType;
const [post, guild, boss] = [{}, {}, {}];

beforeEach(() => {
  for (const type of [MAIL, CLAN, CLAN_BOSS, BAG]) RDBinder.clearTip(type);
});

function dotFor(type: number, label?: Label): Image {
  const dot = new Image();
  RDBinder.bindRD(dot, type, label);
  return dot;
}

test('a type is lit as long as somebody has something for it', () => {
  const dot = dotFor(CLAN);
  expect(dot.visible).toBe(false);
  RDBinder.sendTip(guild, CLAN, true);
  // Said twice, it still counts once: the single `false` below takes it back, and `boss` alone
  // keeps the dot lit.
  RDBinder.sendTip(guild, CLAN, true);
  RDBinder.sendTip(boss, CLAN, true);
  RDBinder.sendTip(guild, CLAN, false);
  expect([dot.visible, dotFor(CLAN).visible, RDBinder.hasSender(guild, CLAN)]).toEqual([true, true, false]);
  RDBinder.clearTip(CLAN);
  expect([dot.visible, RDBinder.tipType(CLAN)]).toEqual([false, false]);
  RDBinder.sendTip(guild, 0, true);
  expect(dotFor(0).visible).toBe(false);
});

test('an image shows the type that it was bound to last, with its text', () => {
  const label = new Label();
  const dot = dotFor(MAIL, label);
  RDBinder.sendTip(post, MAIL, true, '3');
  // An empty text doesn't wipe the '3' that was sent before.
  RDBinder.sendTip(post, MAIL, true, '');
  expect([dot.visible, label.text]).toEqual([true, '3']);
  RDBinder.bindRD(dot, BAG, label);
  // The image belongs to BAG by now, so news for MAIL must not reach it.
  RDBinder.sendTip(post, MAIL, true, '4');
  expect([dot.visible, label.text]).toEqual([false, '']);
});

test('whatever happens in a frame is looked at once, and told on', () => {
  const feature = { unread: 2, asked: 0 };
  const label = new Label();
  const [page, entrance] = [dotFor(CLAN_BOSS, label), dotFor(CLAN)];
  RDBinder.lightAlso(CLAN_BOSS, CLAN);
  // A `function` and not an arrow, since it reads the feature through `this`. The number it
  // returns gives both light and text: 2 shows '2', 0 is dark with no text.
  RDBinder.watch(feature, CLAN_BOSS, function () {
    this.asked++;
    return this.unread;
  });
  for (let i = 0; i < 100; i++) RDBinder.recheck(feature);
  advance(16);
  expect([feature.asked, page.visible, entrance.visible, label.text]).toEqual([1, true, true, '2']);

  feature.unread = 0;
  RDBinder.recheck(feature);
  // The recheck has to come through even though the feature's own timers are cancelled.
  clock.cancelAll(feature);
  // With a sender of its own, the entrance stays lit while the page goes dark.
  RDBinder.sendTip(guild, CLAN, true);
  advance(16);
  expect([page.visible, entrance.visible, label.text]).toEqual([false, true, '']);
});

test('saying it again lights a dot that was cleared, or that a view has hidden', () => {
  const [page, entrance] = [dotFor(CLAN_BOSS), dotFor(CLAN)];
  RDBinder.lightAlso(CLAN_BOSS, CLAN);
  RDBinder.sendTip(boss, CLAN_BOSS, true);
  RDBinder.clearTip(CLAN);
  page.visible = false;
  // Nothing is new for the binder here, yet it must light the hidden image again and pass the tip
  // on to CLAN.
  RDBinder.sendTip(boss, CLAN_BOSS, true);
  expect([page.visible, entrance.visible]).toEqual([true, true]);
});
