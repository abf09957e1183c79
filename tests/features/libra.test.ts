/*
 * Looks up heroes in the library and checks its prizes, the preview battles and the list of
 * popular heroes. inLibrary enters with the heroes asked for and without diamonds, so the diamonds
 * counted later are prizes. Finds are kept by the server, apart from the heroes he still owns.
 * Previews start from the library or from the popular list, and leaving one must lead back to
 * where he was.
 */
import { expect, test } from 'vitest';
import { CardLibraCmd } from '#features/card/libra/CardLibraCmd';
import { CombatCmd } from '#features/combat/CombatCmd';
import { giveHero, heroesOf, takeHeroes } from '../../world/server/game/card/index.ts';
import { Coin } from '../../world/server/game/kit/index.ts';
import { enterGame } from '../harness/index.ts';

/**
 * The id holds the hero's sign and then his stars: 210105 is sign 2101 with 5 stars, and one more
 * makes the next form.
 */
const XIYUE = 210105;

async function inLibrary(...cardids: number[]) {
  const game = await enterGame({
    level: 20,
    items: { [Coin.YB]: 0 },
    // The heroes are given before he enters, so they count as found when the library opens.
    before: (player) => cardids.map((cardid) => giveHero(player, cardid)),
  });
  await game.tap('btnCard');
  await game.tap('btnLib');
  await game.pass(500);
  return game;
}

test('a first find is paid once, also for a hero that is gone again, and one not yet found is refused', async () => {
  const game = await inLibrary(XIYUE + 1);
  // The hero given last is the one taken away again, and the count of finds below must not drop
  // for it.
  takeHeroes(game.player!, [heroesOf(game.player!).at(-1)!]);
  await game.settle();
  expect(game.texts).toContain('1/3');

  await game.tap('汐月');
  expect(game.hasDot('btnLegend')).toBe(true);
  await game.tap('btnLegend');
  await game.sees('末班渡灯人');
  // Without await, the second tap comes before the first is answered; one request and a single 200
  // show that he is not paid twice.
  game.tap('btnGet');
  await game.tap('btnGet');
  await game.floats('领取成功');
  await game.obtained();
  expect([game.sentOf(CardLibraCmd.PRIZE).length, game.wealth(Coin.YB)]).toEqual([1, 200]);
  await game.seesNo('首次收集奖励');

  await game.press('Escape');
  expect(game.hasDot('btnLegend')).toBe(false);
  await game.tap('btnNext');
  await game.tap('btnLegend');
  await game.tap('btnGet');
  // The next hero in the library has not been found, so his prize is refused and the diamonds stay
  // at 200.
  await game.floats('尚未收集该英雄');
  expect(game.wealth(Coin.YB)).toBe(200);
});

test('claiming all puts every dot out, for good, and the next find lights them again', async () => {
  const game = await inLibrary();
  expect([game.hasDot('btnLib'), game.hasDot('btnAuto')]).toEqual([true, true]);
  await game.tap('btnAuto');
  await game.obtained();
  // the three who set out with him
  expect(game.wealth(Coin.YB)).toBe(20 + 80 + 80);

  // After the line is lost the dots are drawn from what the server remembers, so they show whether
  // the claim was really kept.
  await game.loseLine();
  await game.open(game.managers.cardLibraManager);
  expect([game.hasDot('btnLib'), game.hasDot('btnAuto')]).toEqual([false, false]);
  await game.tap('btnAuto');
  await game.floats('暂无可领取的奖励');
  // The second tap was answered without a request, since nothing was left to claim.
  expect(game.sentOf(CardLibraCmd.PRIZE)).toHaveLength(1);

  giveHero(game.player!, XIYUE);
  await game.settle();
  expect([game.hasDot('btnLib'), game.managers.cardLibraManager.getMaxStar(2101)]).toEqual([true, 5]);
});

test('the preview walks through a camp, and comes back to its hero and camp after the battle', async () => {
  const game = await inLibrary();
  await game.row('listType', 1).tap();
  await game.tap('炉千岁');
  // find throws when there is no such button: he is the first of his camp, so no hero comes before
  // him.
  expect(() => game.find('btnPrev')).toThrow();
  // it is shown with stars enough for its treasure
  await game.tap('boxJewel');
  expect(() => game.find('btnAll')).not.toThrow();
  await game.press('Escape');
  await game.tap('btnNext');
  await game.tap('btnPreview');
  // The request names the hero by sign, without stars, and it is the one reached by the step to
  // the next.
  expect(game.sentOf(CombatCmd.REQ_PREVIEWINS)).toMatchObject([{ indexval: 2202 }]);
  await game.sees('第1/');
  // The battle runs at five times its speed, so that its end comes sooner.
  game.engine.battleClock.scale = 5;
  await game.until(() => game.texts.includes('战斗预览'), 'the preview');
  expect(game.texts).toContain('椒姐');
  await game.tap('btnClose');
  await game.sees('炉千岁');
});

test('popularity is numbered anew within a camp and a job, and leads to previews and to the observer', async () => {
  const game = await inLibrary();
  await game.tap('btnHot');
  await game.row('listType', 1).tap();
  await game.tap('btnJobShow');
  await game.tap('辅助');
  expect(game.rows('listCard').map((texts) => texts[0])).toEqual(['汐月', '凌小碗']);
  await game.row('listCard', '凌小碗').tap('card');
  await game.sees('战斗预览');
  await game.tap('btnClose');

  await game.tap('推荐阵容');
  // Taken out as a number now, because the box is the same one that grows when the details unfold.
  const { height } = game.find('vBox');
  const first = game.within('城门初灯');
  await first.tap('详 情');
  await game.sees('刚点灯就凑得齐');
  expect(game.find('vBox').height).toBeGreaterThan(height);
  await first.row('listCard', 0).tap();
  await game.sees('栗子王');
  // he has no fates, gems or badges yet
  expect(game.within('tabCardType').texts).toEqual(['信息', '装备', '天赋']);
  await game.tap('btnClose');
  await game.sees('刚点灯就凑得齐');
});

test('the summon hall leads to the most popular heroes, whichever tab was looked at last', async () => {
  const game = await enterGame({ level: 20 });
  await game.open(game.managers.summonMain);
  // The second round matters: the first one ends on the other tab, and the popular heroes must be
  // in front again all the same.
  for (let i = 0; i < 2; i++) {
    await game.tap('btnHot');
    await game.sees('无定名');
    await game.tap('推荐阵容');
    await game.tap('btnClose');
  }
});
