// Where the world stands, and how its clocks are changed there, nobody's device needs to know.
import { afterEach, expect, test } from 'vitest';
import { dateOf, dayOf, setClocks, startOf } from '#game/kyr/render/sysTools/calendar';
import { enterAsVeteran } from './harness/index.ts';

const HOUR = 3600;
/** In Berlin: until 26 October 2025 at three, until 29 March 2026 at two, and from then on. */
const BERLIN = [
  { since: 0, offset: 2 * HOUR },
  { since: Date.UTC(2025, 9, 26, 1) / 1000, offset: HOUR },
  { since: Date.UTC(2026, 2, 29, 1) / 1000, offset: 2 * HOUR },
];
/**
 * toISOString prints UTC fields, so a match with '2025-10-26T00:00' needs dateOf to carry the
 * world's local time in them. Sixteen characters keep the text to the minute.
 */
const shown = (moment: number) => dateOf(moment).toISOString().slice(0, 16);

// What setClocks sets outlasts a test, so the changes are taken back before another world is
// entered.
afterEach(() => setClocks([]));

test.each([
  ['2025-10-26', 25],
  ['2026-03-29', 23],
])('%s has %i hours, and a day is through at midnight also for who plays far away', async (date, hours) => {
  setClocks(BERLIN);
  const sunday = Date.parse(date) / 86_400_000;
  // The clock is moved before the player enters, to an hour before Sunday begins, so that the
  // first nextDay leads into the day whose clocks change.
  const game = await enterAsVeteran({
    before: ({ game: { clock } }) => clock.skip(startOf(sunday, -HOUR) - clock.seconds),
  });
  const { MyLogicData } = game.client;
  const { clock } = game.world.game;
  const { zone } = game.player!;
  const days = () => [MyLogicData.data!.openSrvDay, zone.day, zone.weekday];
  const [saturday] = days();
  await game.nextDay();
  expect([shown(clock.seconds), ...days()]).toEqual([`${date}T00:00`, saturday! + 1, saturday! + 1, 7]);
  expect(startOf(sunday + 1) - startOf(sunday)).toBe(hours * HOUR);

  // skip takes milliseconds. Stopping ten seconds short shows first that the banner is absent; the
  // 12 seconds that pass next lead over the hour at which it appears.
  await game.skip((startOf(sunday, 20 * HOUR) - clock.seconds - 10) * 1000);
  await game.seesNo('公会拍卖开启中');
  await game.pass(12_000);
  await game.sees('公会拍卖开启中');
  await game.tap('确 定');
  await game.row('listItem', 0).tap('once');
  await game.tap('btnSure');
  await game.floats('出价成功');
  await game.tap('btnClose');

  await game.nextDay();
  expect([shown(clock.seconds), ...days()]).toEqual([
    shown(startOf(dayOf(clock.seconds))),
    saturday! + 2,
    saturday! + 2,
    1,
  ]);
});
