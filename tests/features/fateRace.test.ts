/*
 * Opens eleven contest events for one veteran player, does the counted deeds on the server, and
 * follows each contest through its ranking page, its prize tab and the mail at its end. The
 * contests share one game and one zone, so a single jump in time closes them together.
 */
import { expect, test } from 'vitest';
import { controls, details, runOf } from '../../world/server/game/activity/calendar.ts';
import { type DeedName, did } from '../../world/server/game/kit/index.ts';
import { veteranDuring } from './events.ts';
import { mailsOf } from './series.ts';

const CONTESTS = [368, 370, 371, 372, 373, 374, 375, 385, 386, 401, 402];
/** What counts by itself: he is as strong as he is, and a summon at the bronze crow is a wish. */
const BY_ITSELF = ['power', 'wished'];
const BRONZE_CROW = 4;
const COUNT = 3000;

test('each contest ranks what is done during it, shows the prize of that place, and mails it at its end', async () => {
  const game = await veteranDuring(...CONTESTS);
  const { player, managers } = game;
  const counted = CONTESTS.map((id) => ({ id, ...details.rows(id)[0]! }));
  for (const { actionID, actionSub } of counted) {
    // A row without an `actionSub` falls back to 4, the bronze crow, so that its deed still names
    // something it was done to.
    const deed = { of: actionSub || BRONZE_CROW, count: COUNT };
    if (!BY_ITSELF.includes(actionID)) did(player!, actionID as DeedName & 'summoned', deed);
  }
  await game.settle();
  for (const { id, actionID } of counted) {
    await game.open(managers.activityManager.modulesOf(id)[0]!);
    // Power isn't made by a deed of 3000, so its value is taken from the page itself; the others
    // must show 3000.
    const own = [player!.name, actionID === 'power' ? game.read('labVal') : String(COUNT)];
    expect([id, game.read('labMyName'), game.read('labVal')]).toEqual([id, ...own]);
    expect(game.rows('listCommon')).toContainEqual(expect.arrayContaining(own));
    await game.tap('排名奖励');
    expect([id, game.rows('listMyItem1').length, game.rows('listMyItem2').length]).toEqual([id, 2, 0]);
  }
  await game.skip(7 * 86_400_000);
  await game.nextDay();
  const prizes = CONTESTS.map((id) => `${controls.row(id).name}奖励`);
  expect(mailsOf(player!)).toEqual(expect.arrayContaining(prizes));
  expect(runOf(player!.zone, 368)).toBeUndefined();
});
