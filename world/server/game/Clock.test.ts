/*
 * Lets the machine's clock go wrong in several ways and checks what the world's clock makes of it.
 * A further `bareServer` on the same `world` plays a restart: it has the store and the time of the
 * one before, and nothing else.
 */
import { expect, test, vi } from 'vitest';
import { GMCmd } from '#features/GMTool/GMCmd';
import { BarePlayer, bareServer } from '../../../tests/harness/bare.ts';
import { SteppedTime } from '../../../tests/harness/SteppedTime.ts';
import { Store } from '../Store.ts';
import { LATEST } from './Clock.ts';

const DAY = 86_400;

test.each([
  ['after the machine was set back to before the opening', -3, 0],
  ['when an older game has skipped more years than messages can tell', 0, 20 * 365],
])('a world lets players in %s', (_, days, skipped) => {
  const world = { store: new Store() };
  const { clock } = bareServer({}, world);
  // The first server has saved when it opened, so the next one starts from that and from this
  // number.
  world.store.set('skipped', skipped * DAY);
  const time = Object.assign(new SteppedTime(), { now: () => new SteppedTime().now() + days * DAY * 1000 });
  // whatever goes wrong on the way fails the test
  const { player } = new BarePlayer(bareServer({}, { ...world, time }), 'veteran', 2);
  expect(player.now).toBeGreaterThanOrEqual(clock.opened);
  expect(player.now).toBeLessThanOrEqual(LATEST);
});

test('a machine that is set back takes no day twice, neither while the world runs nor between two runs', () => {
  const world = { store: new Store(), time: new SteppedTime() };
  const { clock } = bareServer({}, world);
  clock.skip(DAY);
  const { today, seconds } = clock;
  vi.spyOn(world.time, 'now').mockReturnValue(world.time.now() - 3 * DAY * 1000);
  world.time.advance(5000);
  expect(clock.seconds).toBe(seconds + 5);
  // No full minute has passed, so the store has no `reached` yet. The new run counts from the
  // opening and the skipped day.
  expect(bareServer({}, world).clock.today).toBe(today);
});

/** A machine whose clock can be `wrong` by so many seconds. */
class WrongTime extends SteppedTime {
  wrong = 0;
  override now = () => this.passed() + this.wrong * 1000;
  pass(seconds: number) {
    // Single seconds let the clock look in between, as it does once a second.
    for (let i = 0; i < seconds; i++) this.advance(1000);
  }
}

test.each([8 * 3600, 375 * DAY])('a clock that is %i s ahead is believed only after a minute', (wrong) => {
  const world = { store: new Store(), time: new WrongTime() };
  const { player } = new BarePlayer(bareServer({}, world));
  const begun = player.now;
  world.time.pass(100);
  world.time.wrong = wrong;
  world.time.pass(5);
  world.time.wrong = 0;
  world.time.pass(7200);
  // These are 100, 5 and 7200 seconds. The five wrong ones leave no trace, for the least that a
  // minute shows is still right.
  expect(player.now).toBe(begun + 7305);
  expect(bareServer({}, world).clock.seconds).toBe(begun + 7305);
  // the machine has slept, or has only now heard from the net what time it is
  world.time.wrong = wrong;
  // The minute under way may still hold a right moment, but within 120 seconds there is a whole
  // one that shows only the new time.
  world.time.pass(120);
  expect(player.now).toBe(begun + 7425 + wrong);
});

test('a world that began ahead of its time comes back to it when nobody plays, or with its next run', () => {
  const world = { store: new Store(), time: new WrongTime() };
  const { opened } = bareServer({}, world).clock;
  world.time.wrong = 375 * DAY;
  // A run believes the machine at once when it begins, so this one starts 375 days ahead.
  const game = bareServer({}, world);
  const anna = new BarePlayer(game);
  world.time.wrong = 0;
  world.time.pass(3700);
  // Somebody plays, so the time isn't turned back, even after an hour.
  expect(game.clock.seconds).toBeGreaterThan(opened + 375 * DAY);
  const rightTime = world.time.now() / 1000;
  expect(bareServer({}, world).clock.seconds).toBe(rightTime);
  // With nobody left, the next full minute brings the clock back.
  anna.leave();
  world.time.pass(120);
  expect(game.clock.seconds).toBe(rightTime + 120);
});

test('no wish skips more time than messages can tell', () => {
  const game = bareServer();
  const gm = new BarePlayer(game, 'gm');
  const { info } = gm.last(GMCmd.UPDATE_FUN_LIST)!;
  const { nIndex } = info.find(({ OperatName }) => OperatName === '过几天')!;
  const skip = () => gm.ask(GMCmd.REQ_CALL_SRV_FUNC, { nIndex, szinput: '3650' });
  skip();
  const { now } = gm.player;
  expect(now).toBeGreaterThan(game.clock.opened + 3650 * DAY);
  // Ten years more would go beyond `LATEST`, so the wish is refused and the time stays.
  expect(skip()).toContain('9.9:4294967295');
  expect(gm.player.now).toBe(now);
});
