/*
 * Checks how `Cret` takes on, counts, shows and drops statuses, against a small status table and a
 * fake figure that records what it is told. The table is loaded once, before any status is
 * attached, because `attachState` throws for a status that it cannot find. Creature, figure and
 * record are made anew for each test, and the engine's clock is moved by hand where drawing is
 * delayed.
 */
import { beforeAll, beforeEach, expect, test } from 'vitest';
import { clock } from '#engine';
import { TplParser } from '#game/resource/pattern/TplParser';
import { Logger } from '#vesk/tools/log/Logger';
import { parseTable } from '../../../../tools/pack/tables/source.ts';
import { writePack } from '../../../../tools/pack/tables/writePack.ts';
import { Cret, type CretModel, StatusChange } from './Cret.ts';

const { ADDED, TOOK_EFFECT } = StatusChange;
const [FROZEN, SHEEP, TOAD, GHOST, RED, BLUE, FEIGNING] = [1, 2, 3, 4, 5, 6, 7];

/**
 * Every row is of level 1, the level that the tests ask for. In the columns for alpha and size -1
 * leaves the figure as it is, other values are percentages.
 */
const STATUSES = `状态id|d,状态等级|d,特殊表现|d,生效时使用其他模型|d,状态改变alpha|d,模型大小|d,状态染色|d,模型是否受时装影响|d
${FROZEN},1,3,0,-1,-1,0,0
${SHEEP},1,0,900,-1,-1,0,0
${TOAD},1,0,901,-1,-1,0,1
${GHOST},1,0,0,40,150,0,0
${RED},1,0,0,-1,-1,2,0
${BLUE},1,0,0,-1,-1,3,0
${FEIGNING},1,5,0,-1,-1,0,0`;

let cret: Cret;
/** What its figure was told, the latest last. */
let told: unknown[];
let figure: CretModel;

beforeAll(() => {
  Logger.getMe().level = 'fatal';
  TplParser.getIns().open(writePack([parseTable('mydb_status_tbl', STATUSES)]));
});

beforeEach(() => {
  // Without a type id no hero is looked up, so the status table is enough.
  cret = new Cret();
  told = [];
  figure = {
    changeModel: ({ type, model }) => {
      // Written back so that `Cret` sees the changed model as its present one. It must therefore
      // remember the first model just once, or a second change would overwrite it.
      cret.feature.Feature.arModels[type] = model;
      told.push(model);
    },
    gotoAndPlay: () => {},
    durationOf: () => 0,
    addStateEff: () => {},
    delStateEff: () => {},
    showState: (...state) => told.push(state),
    motionLocking: false,
    stayAlpha: -1,
    scale: 1,
  };
  cret.model = figure;
});

/**
 * The id defaults to the kind, which allows one status of each kind. Tests that stack a kind pass
 * ids of their own, since a repeated id replaces the status that has it.
 */
function suffer(dwStatusId: number, { id = dwStatusId, cd = -1, changeType = ADDED as number } = {}): void {
  cret.attachState({ detailonlyid: id, dwStatusId, dwLevel: 1, cd, changeType });
}

test('a status counts for its rounds, and is there until the report takes it away', () => {
  suffer(FROZEN, { cd: 2 });
  suffer(RED);
  // Not a new status, so the 2 rounds left are kept and the 9 is ignored.
  suffer(FROZEN, { cd: 9, changeType: TOOK_EFFECT });
  expect([cret.paralysis, cret.states.get(FROZEN)?.cd]).toEqual([true, 2]);
  const rounds = [1, 2, 3].map(() => {
    cret.updateStatesAfterRound();
    return cret.paralysis;
  });
  // The count goes from 2 to 1, then to 0, where it stays. The -1 of the tint never runs out.
  expect(rounds).toEqual([true, false, false]);
  expect(cret.stateSumArr.map(({ id, arr }) => [id, arr.length])).toEqual([
    [FROZEN, 1],
    [RED, 1],
  ]);
  cret.deleteStatus(RED);
  cret.deleteStatus(FROZEN, true);
  // Deleting an id that is gone does nothing.
  cret.deleteStatus(FROZEN, true);
  expect([cret.stateSumArr, cret.states.size]).toEqual([[], 0]);
});

test('somebody who was turned into something else becomes that again, or the former thing, or himself', () => {
  cret.insData = { fashionTpl: { modelOff: 50 } } as Cret['insData'];
  cret.feature.Feature.arModels[0] = 2151;
  suffer(SHEEP);
  suffer(TOAD);
  cret.deleteStatus(TOAD);
  cret.deleteStatus(SHEEP);
  // The toad follows the skin: 901 + 50 = 951. The sheep does not and stays 900.
  expect(told).toEqual([900, 951, 900, 2151]);
});

test('a status is shown as often as it lies on somebody', () => {
  const times: number[] = [];
  figure.addStateEff = (_, stackNum) => times.push(stackNum);
  for (const id of [7, 8, 9]) suffer(RED, { id });
  cret.deleteStatus(8);
  expect(times).toEqual([1, 2, 3, 2]);
});

test('a ghost is pale and large as long as it is one', () => {
  suffer(GHOST, { id: 7 });
  suffer(GHOST, { id: 8 });
  // One ghost is left, so the figure keeps 40 / 100 and 150 / 100.
  cret.deleteStatus(7);
  expect([figure.stayAlpha, figure.scale]).toEqual([0.4, 1.5]);
  cret.deleteStatus(8);
  expect([figure.stayAlpha, figure.scale]).toEqual([-1, 1]);
});

test('of several tints the latest is seen', () => {
  suffer(BLUE, { id: 12 });
  suffer(RED, { id: 11 });
  // Without a change type there is no delay, but drawing still waits for the clock.
  cret.attachState({ detailonlyid: 5, dwStatusId: FROZEN, dwLevel: 1, cd: 1 }, true);
  clock.advance(16);
  cret.deleteStatus(12, true);
  // The highest id counts as the latest, not the last to arrive: 12 wins over 11.
  expect(told).toEqual([
    [3, true],
    [2, true],
  ]);
});

test('who feigns death has fallen before he lies still, whatever else comes over him meanwhile', () => {
  // Set before the statuses come, as `attachState` reads the duration at once.
  figure.durationOf = () => 500;
  for (const id of [FEIGNING, RED]) {
    cret.attachState({ detailonlyid: id, dwStatusId: id, dwLevel: 1, cd: 1, changeType: ADDED }, true);
  }
  clock.advance(499);
  expect(told).toEqual([]);
  clock.advance(1);
  // The second status found a drawing already waiting and added none, so a single call shows both.
  expect(told).toEqual([[2, true]]);
});
