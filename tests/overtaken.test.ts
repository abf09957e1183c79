import { expect, test } from 'vitest';
import { perform, type Step } from '../tools/tour/steps.ts';
import { enterAsVeteran, type Game } from './harness/index.ts';

/** The way to something that takes a while on a slow line, and what the player opens before it is answered. */
const HASTY: [way: Step[], opened: Step][] = [
  [['btnCard', 'listPar#2', 'btnLevUp'], 'btnAttr'],
  [['btnCard', 'listPar#2', 'boxGodHood', 'btnChange', 'listEquip.use'], 'btnAttr'],
  [['imgRelic', '第零盏灯', 'btnUpLevel', 'btnUpLevel'], 'btnReborn'],
  [['imgLevCrystal', 'btnXingpan', 'slot1', 'btnOn', 'listAstral.btnUse'], 'slot11'],
  [['imgLevCrystal', 'btnXingpan', 'slot1', 'btnOn', 'listAstral.btnUse#3'], 'btnBag'],
  [['imgLevCrystal', 'btnXingpan', 'slot1', 'btnOn', 'listAstral.btnUse#3'], 'btndetail'],
];

async function take(game: Game, step: Step, ms: number): Promise<void> {
  const { engine, client } = game;
  const playing = { engine, panels: client.UIStage.getInstance(), pass: (time: number) => game.pass(time) };
  expect(await perform(playing, step), step).toBe(true);
  await game.pass(ms);
}

test.each(HASTY)('what is opened before an answer says what is so after it: %j, then %s', async (way, opened) => {
  const game = await enterAsVeteran();
  for (const step of way.slice(0, -1)) await take(game, step, 800);
  game.world.game.faults.delay = 2000;
  await take(game, way.at(-1)!, 300);
  await take(game, opened, 800);
  const before = game.texts;
  await game.pass(6000);
  const after = game.texts;
  expect(after, 'the answer changes what stands there').not.toEqual(before);
  game.world.game.faults.delay = 0;
  game.press('Escape');
  await game.pass(800);
  await take(game, opened, 800);
  expect(game.texts).toEqual(after);
});
