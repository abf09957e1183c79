/*
 * Checks what a window keeps when the server refuses a request or its answer is lost with the
 * line. Faults are switched on in the game's world, the client is tapped as a player would, and
 * the screen and the sent requests are compared. In the first test the work must survive and go
 * out again unchanged; in the second it has already taken effect, and the window must be gone.
 */
import { expect, test } from 'vitest';
import { CsArenaCmd } from '#features/csArena/CsArenaCmd';
import { FormationCmd } from '#features/formation/FormationCmd';
import { LadderCmd } from '#features/ladder/LadderCmd';
import { EmengTowerCmd } from '#features/practice/emeng/EmengTowerCmd';
import { SummonCmd } from '#features/summon/SummonCmd';
import type { RequestId } from '#game/kyr/netconnection/command';
import { Coin, FAILED } from '../world/server/game/kit/index.ts';
import type { Game } from './harness/Game.ts';
import { enterAsVeteran, enterGame } from './harness/index.ts';

/** What is put together, what sends it, the button for that, and the way to the window. */
const WORKS: [string, RequestId, string, (game: Game) => Promise<void>][] = [
  [
    'the name of a preset',
    FormationCmd.REQ_SET,
    'btnDone',
    async (game) => {
      await game.tap('btnCard');
      await game.tap('btnFormat');
      await game.tap('预设阵容');
      await game.row('listFmt', 2).tap('changeName');
      await game.write('textName', '一队人');
    },
  ],
  [
    'the teams for the ladder',
    LadderCmd.REQ_ATTACK_TEAMS,
    'btnSave',
    async (game) => {
      await game.open(game.managers.ladderManager);
      await game.tap('box0');
      await game.tap('btnFmt');
      await game.tap('btnAuto');
    },
  ],
  [
    'the teams for the arena of all servers',
    CsArenaCmd.REQ_ATTACK,
    'btnSave',
    async (game) => {
      await game.open(game.managers.csArenaManager);
      await game.row('listPlayer', 0).tap('btnCha');
      await game.tap('btnFmt');
      await game.tap('btnAuto');
    },
  ],
  [
    'the teams for the nightmare',
    EmengTowerCmd.REQ_EMENGTOWER_FORMAT,
    'btnSave',
    async (game) => {
      await game.open(game.managers.emengTowerMan);
      await game.row('listTower', '挑 战').tap('btnCha');
      await game.tap('btnFmt');
      await game.tap('btnAuto');
    },
  ],
  [
    'the wished heroes',
    SummonCmd.REQ_SETWISHCARD,
    'btnSure',
    async (game) => {
      await game.open(game.managers.summonMain);
      await game.row('listWish', 0).tap();
      await game.within('boxWish').row('listWish', 1).tap();
    },
  ],
];

test.each(WORKS)('a refusal and a lost line leave %s as they are, to be sent again', async (_, cmd, button, begin) => {
  const game = await enterAsVeteran();
  const { faults } = game.world.game;
  await begin(game);
  // Taken after the work is put together, so it holds what the player would lose.
  const before = game.texts;
  faults.refuse[cmd] = FAILED;
  await game.tap(button);
  expect(game.floated).toHaveLength(1);
  // Further texts may appear, such as the refusal itself, but each earlier one must still be
  // there.
  expect(game.texts).toEqual(expect.arrayContaining(before));
  faults.refuse = {};
  faults.silent = true;
  // Not awaited, as no answer will come; the 200 ms below let the request go out instead.
  game.tap(button);
  await game.pass(200);
  // Ended before the line is lost, so that the server answers again once the client is back.
  faults.silent = false;
  await game.loseLine();
  await game.tap(button);
  // whom he was going to challenge is forgotten with the line
  const [first, ...again] = game.sentOf(cmd).map((sent) => ({ ...(sent as object), taronlyid: 0 }));
  // Two repeats equal to the first make exactly three requests: one refused, one unanswered, one
  // accepted. After the last the button must be gone.
  expect(again).toEqual([first, first]);
  expect(() => game.find(button)).toThrow();
});

test.each([
  ['a new name', ['head', 'btnRename'], 'textName', 'btnDone'],
  ['a guild', ['btnClan', '创建公会'], 'iName', 'btnCreate'],
])('who has got %s as the line was lost is not asked for it again', async (_, way, input, button) => {
  const game = await enterGame({ level: 60, items: { [Coin.YB]: 5000 } });
  for (const step of way) await game.tap(step);
  await game.write(input, '两盏灯');
  game.world.game.faults.silent = true;
  // The one tap of this test on the button. Whatever shows the name after the line is lost must
  // therefore stem from this request.
  game.tap(button);
  await game.pass(200);
  game.world.game.faults.silent = false;
  await game.loseLine();
  expect(game.texts.join()).toContain('两盏灯');
  expect(() => game.find(button)).toThrow();
});
