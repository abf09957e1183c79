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
  expect(bareServer({}, world).clock.today).toBe(today);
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
  expect(skip()).toContain('9.9:4294967295');
  expect(gm.player.now).toBe(now);
});
