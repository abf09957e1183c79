/*
 * Opens a timed event before the player enters, does its deeds on the server through the rows of
 * the running event, and watches on the client how the hero is claimed. One test claims the tasks
 * and then the hero, after which the event must stay shut even through a reconnection. The other
 * claims nothing and finds the prizes and the hero in a mail.
 */
import { expect, test } from 'vitest';
import type { Button } from '#engine';
import { openEvent, runOf } from '../../world/server/game/activity/index.ts';
import { type DeedName, did, FunID } from '../../world/server/game/kit/index.ts';
import { enterAsVeteran } from '../harness/index.ts';

const FOR_COMING = 'cameIn';

test.each([
  [316, 'captainManager', 2],
  [332, 'devilChild', 4],
] as const)(
  'the hero of event %d joins when all tasks are claimed, and the event is gone then',
  async (id, name, days) => {
    const game = await enterAsVeteran({ before: ({ zone }) => openEvent(zone, id) });
    const captain = game.managers[name];
    // Rows without an action, and those for coming, can't be done by hand here; the days passed
    // below stand in for the latter.
    for (const { actionID, key1 } of runOf(game.player!.zone, id)!.rows) {
      if (actionID && actionID !== FOR_COMING) did(game.player!, actionID as DeedName & 'summoned', { count: key1 });
    }
    for (let i = 0; i < days; i++) await game.nextDay();
    await game.open(captain);
    const isGray = () => game.find<Button>('btnRwd').gray;
    expect(isGray()).toBe(true);
    await game.tap('btnRwd');
    expect(game.read('labCount')).toBe('0');
    await game.row('listTask', 0).tap('getRwd');
    await game.obtained();
    expect([game.read('labCount'), isGray()]).toEqual(['6', false]);
    await game.tap('btnRwd');
    expect([captain.open, captain.isOpen]).toEqual([false, false]);
    await game.loseLine();
    expect(captain.open).toBe(false);
  },
);

test('who has finished all tasks and claimed none gets the hero with their prizes when the event is over', async () => {
  const game = await enterAsVeteran({ before: ({ zone }) => openEvent(zone, FunID.CAPTAIN) });
  for (const { actionID, key1 } of runOf(game.player!.zone, FunID.CAPTAIN)!.rows)
    if (actionID && actionID !== FOR_COMING) did(game.player!, actionID as DeedName & 'summoned', { count: key1 });
  // Passes days until the zone no longer runs the event, so its length needn't be known here; the
  // mail is looked for after that.
  while (runOf(game.player!.zone, FunID.CAPTAIN)) await game.nextDay();
  await game.tap('btnMail');
  await game.row('listMail', '船长降临奖励补发').tap();
  await game.tap('领取奖励');
  expect(await game.obtained()).toEqual(expect.arrayContaining(['钻石×200', '老锚']));
});
