/*
 * Measures what the client does with the full list of events at login, as a multiple of merely
 * decoding that list. A veteran's world has its events opened first, and the list that reaches the
 * client is caught by a listener. That list is then encoded again for the decoding time, and its
 * records are fed to the event manager for the handling time.
 */
import { ActivityCmd } from '#features/activity/ActivityCmd';
import type { activeDetail } from '#game/kyr/netconnection/command';
import { HEAD } from '#game/kyr/netconnection/frame';
import { controls, details } from '../../world/server/game/activity/calendar.ts';
import { openEvent } from '../../world/server/game/activity/index.ts';
import { answerType, writeAnswer } from '../../world/server/game/protocol.ts';
import { Game } from '../harness/Game.ts';
import { openWorld } from '../harness/World.ts';
import { atMostTimes, type BenchRow, compared } from './row.ts';

/**
 * Decoding is part of the measured side as well, so a limit of 3 leaves handling twice the time of
 * decoding.
 */
const GOAL = 3;
const ROUNDS = 200;

/**
 * The shortest run counts, because interruptions by the machine can only add time.
 */
function fastest(run: () => void): number {
  let best = Number.POSITIVE_INFINITY;
  for (let round = 0; round < ROUNDS; round++) {
    const start = performance.now();
    run();
    best = Math.min(best, performance.now() - start);
  }
  return best;
}

export const rows: BenchRow[] = [
  {
    name: "a login's list with every event open, to the last dot, against decoding it",
    goal: atMostTimes(GOAL),
    async run() {
      const world = await openWorld();
      const game = await Game.enter(world, { username: 'veteran' });
      const { activityManager: events } = game.managers;
      let told!: activeDetail;
      events.listen(ActivityCmd.RECORDS, (body) => {
        told = body;
      });
      for (const { id, schedule } of controls.all) {
        if (schedule && details.rows(id).length) openEvent(game.player!.zone, id);
      }
      // The list has to arrive in this second, as `told` is empty until the listener has run.
      await game.pass(1000);

      // The decoder wants the body alone, so the frame's head is cut off.
      const payload = writeAnswer(ActivityCmd.RECORDS, told).subarray(HEAD);
      const type = answerType(ActivityCmd.RECORDS)!;
      const modules = [...events._id2Open.values()].flat().filter(({ open }) => open);
      const decoding = fastest(() => type.decode(payload));
      const registry = events as unknown as { takeStatus(record: unknown): void };
      const handling = fastest(() => {
        for (const record of told.singleDetail) registry.takeStatus(record);
        for (const module of modules) module.checkTip();
      });
      await world.close();
      const { text, ...found } = compared(decoding + handling, decoding, GOAL);
      return { ...found, text: `${text} for ${modules.length} modules` };
    },
  },
];
