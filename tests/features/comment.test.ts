/*
 * Plays the comment window of a hero from the client's side, and asks the comment service directly
 * where the window would step in first. `withHero` prepares a player, `enterGame` brings him in,
 * and `openComments` leads to the window. A second player joins by being given the world of the
 * first, so that both see the same comments. Answers under '/comments' can be held and released
 * through `faults`, which makes visible what the window does while it waits.
 */
import { expect, test } from 'vitest';
import type { Button } from '#engine';
import { giveHero } from '../../world/server/game/card/index.ts';
import type { Game } from '../harness/Game.ts';
import { enterGame } from '../harness/index.ts';

const XIYUE = 2101;
const BEST_LINES = /坐了三回船|全队快倒/;

/**
 * The hero's id is built from card and stars: 2101 * 100 + 6 gives 210106. Level 50 is the lowest
 * that may comment, as the refusal at 49 shows.
 */
const withHero = (star: number, level = 50) => ({
  level,
  before: (player: Parameters<typeof giveHero>[0]) => giveHero(player, XIYUE * 100 + star),
});

async function openComments(game: Game) {
  game.managers.cardLibraManager.openCardBySign(XIYUE);
  await game.settle();
  await game.tap('btnComment');
  await game.settle();
}

test('a comment is sent once, reaches others as plain text, and a vote switches sides', async () => {
  // Two kinds of markup and a bracket: the row is later looked up by this very string, so it must
  // be shown unparsed.
  const words = '{c:ff0000 好}<b>[0]';
  const anna = await enterGame(withHero(6));
  await openComments(anna);
  await anna.write('inputWords', words);
  // Not awaited, so the second tap comes before the first has been answered. One '评论成功' and
  // nothing floated after it means that one comment went out.
  anna.tap('btnSend');
  await anna.tap('btnSend');
  await anna.floats('评论成功');
  expect(anna.floated).toEqual([]);
  expect(anna.find('inputWords')).toMatchObject({ text: '' });
  const likes = Number(anna.read('labLike'));
  // While the answer is held the button must stay in state 2, and it comes up again once the
  // answer is released.
  anna.world.faults.set('/comments', 'hold');
  await anna.tap('btnLike');
  await anna.pass(200);
  const isDown = () => anna.find<Button>('btnLike').state === 2;
  expect(isDown()).toBe(true);
  anna.world.faults.release('/comments');
  await anna.floats('设置成功');
  expect(isDown()).toBe(false);

  const bert = await enterGame({ world: anna.world, username: 'bert' });
  await openComments(bert);
  expect(bert.read('labLike')).toBe(String(likes + 1));
  const votes = () => ['likeNum', 'dislikeNum'].map((label) => bert.row('listComment', words).read(label));
  // The votes build on each other: a dislike gives 0 and 1, a like moves it to 1 and 0, and the
  // same button again takes it back.
  for (const [button, expected] of [
    ['dislike', ['0', '1']],
    ['like', ['1', '0']],
    ['like', ['0', '0']],
  ] as const) {
    await bert.row('listComment', words).tap(button);
    await bert.floats('操作成功');
    expect(votes()).toEqual(expected);
  }
  await bert.tap('btnLike');
  await bert.floats('未持有该英雄');
});

// Each row fails on one condition alone: the stars, the level, or a comment of nothing but a
// space.
test.each([
  [withHero(5), '好', '该英雄解锁6星才能评论'],
  [withHero(6, 49), '好', '等级达到50级后可以评论'],
  [withHero(6), ' ', '评论不能为空'],
])('refusal %# is told to the writer', async (who, words, refusal) => {
  const game = await enterGame(who);
  await openComments(game);
  await game.write('inputWords', words);
  await game.tap('btnSend');
  await game.floats(refusal);
});

test("a late answer doesn't fill the window of another hero", async () => {
  const game = await enterGame();
  game.world.faults.set('/comments', 'hold');
  await openComments(game);
  await game.press('Escape');
  game.world.faults.release('/comments');
  // that answer is on its way, and this one never comes
  game.world.faults.set('/comments', 'hold');
  const { CardCommentPanel } = await import('#features/card/comment/CardCommentPanel');
  CardCommentPanel.getMe().open(game.managers.cardBagManager.Cards[0]!);
  await game.pass(500);
  await game.sees('评论数：0');
  expect(game.texts.filter((text) => BEST_LINES.test(text))).toEqual([]);
});

test("the service checks for itself: nobody writes in another's name, or without the right", async () => {
  const anna = await enterGame(withHero(6));
  const bert = await enterGame({ world: anna.world, username: 'bert', level: 50 });
  const { LoginInfo } = await import('#game/kyr/login/LoginInfo');
  const write = async ({ player }: Game) => {
    const body = { guid: player!.id, heroid: XIYUE, rolename: '别人', comment: '好' };
    // Both bodies carry the same `rolename`; what differs is the `guid`, so the two answers depend
    // on whose id is named. Bert has the level but no hero, which leaves the stars as his
    // obstacle.
    const asked = anna.world.network.fetch(LoginInfo.commentURL, {
      method: 'POST',
      body: JSON.stringify({ cmd: 'id_comment', body }),
    });
    await bert.settle();
    return asked;
  };
  expect((await write(anna)).status).toBe(403);
  expect(await (await write(bert)).json()).toMatchObject({ body: { errCode: 1, errMsg: '该英雄的星级不足' } });
});
