import { expect, test } from 'vitest';
import { AutoHuntingTpl } from '#features/campaign/AutoHuntingTpl';
import { FuncOpenTpl } from '#features/funcOpen/tpl/FuncOpenTpl';
import { heroesOf } from '../../world/server/game/card/index.ts';
import { table } from '../../world/server/game/kit/index.ts';
import { Evening } from '../harness/Evening.ts';
import { enterGame } from '../harness/index.ts';
import { COMPANIONS, chainOf, GUIDED, ofStages, unseenOf } from './guides.ts';

const functions = table(FuncOpenTpl);
const stages = table(AutoHuntingTpl);
/** These come with the levels that open the treasury and the wheel. */
const FIRST_RELIC = 205001;
const WHEEL_TICKET = 320045;

/** A fresh page knows only what the server keeps. While that hasn't changed, a reload is the one that he has just played. */
function reloads(evening: Evening): () => Promise<void> {
  const { world } = evening.game;
  let played = '';
  return async () => {
    if (world.store.snapshot() === played) return;
    evening.game.close();
    evening.sitAt(await enterGame({ world, args: GUIDED }));
    played = world.store.snapshot();
  };
}

const MISHAPS: Record<string, typeof reloads> = {
  reload: reloads,
  'lost line': (evening) => () => evening.game.loseLine(),
};

test.each(Object.keys(MISHAPS))('a %s at or just before a step of the first chapter ends well', async (mishap) => {
  const evening = new Evening(await enterGame({ args: GUIDED }));
  evening.onStep = MISHAPS[mishap]!(evening);
  evening.onLesson = evening.onStep;
  await evening.playUntil(() => evening.cleared > 10, 'the second chapter', 60);
  expect(evening.missed).toEqual([]);
  // whoever comes back from the middle of a battle has no result to close
  const closings = stages.all.map(({ overGuide }) => overGuide);
  expect(unseenOf(evening, ofStages()).filter((id) => !closings.includes(id))).toEqual([]);
  expect(heroesOf(evening.game.player!).length).toBeGreaterThan(COMPANIONS);
});

test('the guide of each function is played to its end, with a reload at each step', async () => {
  const evening = new Evening(
    await enterGame({ args: GUIDED, level: 100, items: { [FIRST_RELIC]: 1, [WHEEL_TICKET]: 1 } }),
  );
  evening.onStep = reloads(evening);
  const { funcopenManager } = evening.game.managers;
  const open = functions.all.filter(({ funcID, idAfterOpen }) => idAfterOpen && funcopenManager.sysAvailable(funcID));
  const steps = open.flatMap(({ idAfterOpen }) => chainOf(idAfterOpen));
  const isOver = () => {
    const { guideManager, funcopenManager } = evening.game.managers;
    return !guideManager.running && !funcopenManager.hasGuideWaiting;
  };
  await evening.playUntil(isOver, 'the end of the guides', steps.length);
  expect(evening.missed).toEqual([]);
  expect(unseenOf(evening, steps)).toEqual([]);
}, 900_000); // a login for each step
