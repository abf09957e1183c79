/*
 * Checks the name of the stage around the midnights at which it changes, with the server's clock
 * replaced by a fixed moment.
 */
import { expect, test, vi } from 'vitest';
import { serverTime } from '#game/kyr/render/sysTools/serverTime';
import { TeamArenaTools } from './TeamArenaTools.ts';

vi.mock('#game/kyr/render/sysTools/serverTime', () => ({ serverTime: vi.fn() }));

test.each([
  ['2025-06-05T23:59', '休赛期'],
  ['2025-06-06T23:59', '组队期'],
  ['2025-06-07T00:00', '比赛期'],
  ['2025-06-08T23:59', '比赛期'],
  ['2025-06-09T00:00', '休赛期'],
])('at %s it is %s', (moment, stage) => {
  // The mocked clock gives seconds, while getTime gives milliseconds.
  vi.mocked(serverTime).mockReturnValue(new Date(moment).getTime() / 1000);
  expect(TeamArenaTools.getStageDesc()).toBe(stage);
});
