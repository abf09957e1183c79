/*
 * Checks that a late answer from the server brings what the player has opened meanwhile up to
 * date, and doesn't undo what he has chosen meanwhile. Both tables take the same path: a game is
 * prepared at normal speed, `faults.delay` is raised, the request is made and the player goes on,
 * and then enough time passes for the answer to arrive. The first table compares all texts on the
 * screen before the answer, after it and on reopening. The second reads one value that stands for
 * the choice. Each case enters its own game, so a raised delay doesn't reach the next one.
 */
import { expect, test } from 'vitest';
import type { Button, Label } from '#engine';
import { RewardType } from '#features/reward/RewardType';
import { perform, type Step } from '../tools/tour/steps.ts';
import { Coin, give } from '../world/server/game/kit/index.ts';
import { earnPoints } from '../world/server/game/reward/index.ts';
import { enterWithHeroes } from './features/heroes.ts';
import { DAY, openMode } from './features/series.ts';
import { enterAsVeteran, enterGame, type Game } from './harness/index.ts';

/** The way to something that takes a while on a slow line, and what the player opens before it is answered. */
const HASTY: [way: Step[], opened: Step][] = [
  [['btnCard', 'listPar#2', 'btnLevUp'], 'btnAttr'],
  [['btnCard', 'listPar#2', 'boxGodHood', 'btnChange', 'listEquip.use'], 'btnAttr'],
  [['imgRelic', '第零盏灯', 'btnUpLevel', 'btnUpLevel'], 'btnReborn'],
  [['imgLevCrystal', 'btnXingpan', 'slot1', 'btnOn', 'listAstral.btnUse'], 'slot11'],
  [['imgLevCrystal', 'btnXingpan', 'slot1', 'btnOn', 'listAstral.btnUse#3'], 'btnBag'],
  [['imgLevCrystal', 'btnXingpan', 'slot1', 'btnOn', 'listAstral.btnUse#3'], 'btndetail'],
];

/**
 * Makes one step of a tour through the interface and then lets `ms` of game time pass. A step that
 * can't be made fails right here under its own name, and not later through texts that don't match.
 */
async function take(game: Game, step: Step, ms: number): Promise<void> {
  const { engine, client } = game;
  const playing = { engine, panels: client.UIStage.getInstance(), pass: (time: number) => game.pass(time) };
  expect(await perform(playing, step), step).toBe(true);
  await game.pass(ms);
}

test.each(HASTY)('what is opened before an answer says what is so after it: %j, then %s', async (way, opened) => {
  const game = await enterAsVeteran();
  for (const step of way.slice(0, -1)) await take(game, step, 800);
  // The delay is raised just before the last step, so the way there isn't slowed. The waits up to
  // `before` add up to 300 + 800 = 1100 ms, less than the 2000 ms of the answer, so `before` shows
  // the state with the request still open.
  game.world.game.faults.delay = 2000;
  await take(game, way.at(-1)!, 300);
  await take(game, opened, 800);
  const before = game.texts;
  await game.pass(6000);
  const after = game.texts;
  // Without this check a case would also pass if its request had changed nothing on the screen.
  expect(after, 'the answer changes what stands there').not.toEqual(before);
  game.world.game.faults.delay = 0;
  game.press('Escape');
  await game.pass(800);
  // Opened anew without a delay, the same view is drawn from the settled state. If the late answer
  // had renewed only part of it, these texts would differ from `after`.
  await take(game, opened, 800);
  expect(game.texts).toEqual(after);
});

interface Choice {
  enter(): Promise<Game>;
  /** He asks for something, and chooses the next thing before that is answered. */
  act(game: Game): Promise<unknown>;
  read(game: Game): unknown;
  expected: unknown;
}

async function tap(game: Game, ...targets: string[]): Promise<void> {
  for (const target of targets) await game.tap(target);
}

const CHOICES: Record<string, Choice> = {
  'a hero for the next rollback': {
    async enter() {
      // Two heroes with the same card, so that the second can take the place of the first once
      // that one's rollback has been asked for.
      const heroes = [210211, 210211].map((cardid) => ({ cardid, lev: 100, insqua: 9 }));
      const game = await enterWithHeroes(heroes, { items: { 330011: 9 } });
      await game.open(game.managers.cardRecoveryManager);
      await tap(game, '高级回退', 'imgOpenCard');
      await game.row('listCard', 0).tap();
      await tap(game, 'btnSure', 'btnRecover');
      return game;
    },
    async act(game) {
      await tap(game, 'btnSure', 'btnCancel', 'btnChange');
      await game.row('listCard', 1).tap();
      await tap(game, 'btnSure');
    },
    read: (game) => game.find<Button>('btnRecover').gray,
    expected: false,
  },
  'runes for the next melt': {
    async enter() {
      const game = await enterGame({ level: 80, before: (player) => give(player, '150001_6') });
      await game.open(game.managers.runeCom);
      await tap(game, 'btnAuto', 'boxRune0', 'btnMelt', 'btnMelt');
      return game;
    },
    async act(game) {
      await tap(game, 'btnMelt', 'btnCancel');
      await game.row('listRune', 3).tap();
    },
    // One rune was picked after the melt was asked for, so the count has to stand at 1 when the
    // answer has come, and not at 0.
    read: (game) => game.find<Label>('labCount').text,
    expected: '1/15',
  },
  'the gift of the optional track': {
    async enter() {
      const game = await enterGame({
        level: 30,
        before: (player) => earnPoints(player, RewardType.DAILY_REWARD, 5000),
      });
      await game.tap('btnReward');
      return game;
    },
    async act(game) {
      await game.row('listTask', 0).within('free').tap('ctn');
      await game.tap('自选');
      await game.row('listTask', 0).tap('add');
      await game.tap('确 定');
    },
    read: (game) => game.find<Button>('Lock').gray,
    expected: false,
  },
  'how many of the next pieces are made': {
    async enter() {
      const game = await enterGame({ level: 100, items: { [Coin.GOLD]: 900_000, 110010: 11, 110020: 6 } });
      await game.open(game.managers.equipSyn);
      await game.pass(300);
      return game;
    },
    async act(game) {
      await game.tap('btnCom');
      await game.row('listProducts', 1).tap();
      await game.tap('btnDecrease');
    },
    read: (game) => game.find<Label>('labCount').text,
    expected: '1',
  },
  'his friends in place of strangers': {
    async enter() {
      const game = await enterAsVeteran();
      await game.skip(2 * DAY);
      await game.pass(5000);
      await openMode(game, '三个人，三支队');
      await game.row('listTeam', 1).tap('boxAdd');
      await game.tap('btnTeam');
      return game;
    },
    act: (game) => tap(game, 'btnRefresh', 'btnLook'),
    // Reads the second text of the first row. With an empty list this gives undefined, which fails
    // the comparison instead of throwing.
    read: (game) => game.rows('listMember')[0]?.[1],
    expected: '邀 请',
  },
};

test.each(Object.entries(CHOICES))('what he chooses before an answer stays chosen: %s', async (_, choice) => {
  const game = await choice.enter();
  game.world.game.faults.delay = 1500;
  await choice.act(game);
  await game.pass(5000);
  expect(choice.read(game)).toBe(choice.expected);
});
