import { expect, test } from 'vitest';
import { AutoHuntingTpl } from '#features/campaign/AutoHuntingTpl';
import { CombatCmd } from '#features/combat/CombatCmd';
import { FuncOpenTpl } from '#features/funcOpen/tpl/FuncOpenTpl';
import { SummonCmd } from '#features/summon/SummonCmd';
import { heroesOf } from '../../world/server/game/card/index.ts';
import { FAILED, table } from '../../world/server/game/kit/index.ts';
import { Evening } from '../harness/Evening.ts';
import { enterGame, type Game } from '../harness/index.ts';
import { COMPANIONS, chainOf, GUIDED, ofStages, unseenOf, untrueTo } from './guides.ts';

const functions = table(FuncOpenTpl);
const stages = table(AutoHuntingTpl);
/** The first battle is asked for, and something is said in it. */
const [FIRST_BATTLE, ON_THE_FIELD] = [1005, 1101];
/** In the summon hall, and on the way out with the new hero. */
const [FREE_SUMMON, AFTER_SUMMON] = [102604, 102607];
/** What comes with the levels that open the functions, such as the first relic. */
const GIFTS = { 205001: 1, 320045: 1, 207013: 1, 300021: 20, 300025: 5, 300181: 1, 320071: 5 };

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

/** Something else comes before him, and he looks at that for a while. */
function detours(evening: Evening): () => Promise<void> {
  return async () => {
    const { game } = evening;
    const { bagManager, stageField } = game.managers;
    if (stageField.combating || evening.sees('zhandou2')) return;
    await game.open(bagManager);
    await game.pass(5000);
  };
}

/** On a weak phone, where a lesson may begin before all has been heard that a login says. */
function losesLine({ game }: Evening): () => Promise<void> {
  let ms = 0;
  game.engine.setDevice({ stopwatch: () => ms++, date: () => game.world.time.now() });
  let losses = 0;
  return async () => {
    // some lines break again and again, until he seems to stand about
    for (let i = losses++ % 8 ? 0 : 16; i > 0; i--) {
      game.player?.line?.cut();
      await game.pass(1000);
    }
    await game.loseLine();
  };
}

const MISHAPS: Record<string, typeof reloads> = {
  reload: reloads,
  'lost line': losesLine,
  detour: detours,
};

test.each(Object.keys(MISHAPS))('a %s at or just before a step of the first chapter ends well', async (mishap) => {
  const evening = new Evening(await enterGame({ args: GUIDED }));
  evening.onStep = MISHAPS[mishap]!(evening);
  evening.onLesson = evening.onStep;
  const untrue = untrueTo(evening);
  await evening.playUntil(() => evening.cleared > 10, 'the second chapter', 60);
  expect([evening.missed, untrue]).toEqual([[], []]);
  // whoever comes back from the middle of a battle has no result to close
  const closings = stages.all.map(({ overGuide }) => overGuide);
  expect(unseenOf(evening, ofStages()).filter((id) => !closings.includes(id))).toEqual([]);
  expect(heroesOf(evening.game.player!).length).toBeGreaterThan(COMPANIONS);
});

const AT_HIS_FIRST_SUMMON: Record<string, (game: Game, reload: () => Promise<void>) => Promise<void>> = {
  'skips it': async (game, reload) => {
    await game.tap('btnSkipGuide');
    await reload();
  },
  'skips the lesson and summons by himself': async (game, reload) => {
    await game.tap('btnSkipGuide');
    await game.tap('btn1');
    await reload();
  },
  'is refused': async (game) => {
    const { faults } = game.world.game;
    faults.refuse[SummonCmd.REQ_SUMMON] = FAILED;
    await game.tap('btn1');
    faults.refuse = {};
  },
  'has his line broken before the answer': async (game) => {
    game.tap('btn1');
    await game.loseLine();
  },
};
test.each(Object.entries(AT_HIS_FIRST_SUMMON))('who %s is told the truth about his companions', async (_, mishap) => {
  const evening = new Evening(await enterGame({ args: GUIDED }));
  await evening.playUntil(() => evening.shown.has(FREE_SUMMON), 'the free summon', 5);
  await evening.game.pass(4000);
  await mishap(evening.game, reloads(evening));
  const untrue = untrueTo(evening);
  await evening.playUntil(() => evening.shown.has(AFTER_SUMMON), 'what comes after it', 5);
  expect(untrue).toEqual([]);
});

test.each([
  ['before', CombatCmd.RET_CHLG_OPER],
  ['just after', CombatCmd.INFO_COMBAT],
])(
  'a battle whose line breaks %s it comes is fought when he is back, once, and its lesson follows',
  async (_, last) => {
    const evening = new Evening(await enterGame({ args: GUIDED }));
    const { game } = evening;
    const { faults } = game.world.game;
    await evening.playUntil(() => evening.shown.has(FIRST_BATTLE), 'the first battle', 5);
    faults.cutAfter = last;
    game.tap('btnSave');
    await game.until(() => !game.player, 'the cut');
    faults.cutAfter = undefined;
    await evening.playUntil(() => evening.shown.has(FREE_SUMMON), 'the lesson after it', 5);
    expect(evening.shown).toContain(ON_THE_FIELD);
    expect(game.sentOf(CombatCmd.REQ_CHLG_RET)).toHaveLength(1);
    expect(game.floated).not.toContain('未找到战斗结果');
  },
);

test.each(['reload', 'detour'])(
  'the guide of each function is played to its end, with a %s at each step',
  async (mishap) => {
    const evening = new Evening(await enterGame({ args: GUIDED, level: 100, items: GIFTS }));
    evening.onStep = MISHAPS[mishap]!(evening);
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
  },
  900_000,
); // a login for each step
