/*
 * Raises a beast by worship and by grades, and checks that the client's figures agree with the
 * server's. Worship spends shells and strengthens one camp, while a grade uses up a hero and
 * raises what the levels give. The trickier cases delay the server's answer or change its record
 * behind the client's back, to see that a picked hero is neither used twice nor taken wrongly.
 */
import { expect, test } from 'vitest';
import { CardCmd, CardOper } from '#features/card/CardCmd';
import { giveHero, heroBagOf, heroesOf } from '../../world/server/game/card/index.ts';
import { powerOf } from '../../world/server/game/format/index.ts';
import { Coin } from '../../world/server/game/kit/index.ts';
import { enterAsVeteran, enterGame } from '../harness/index.ts';

const [SHELLS, STONE] = [300025, 300002];
/** Of the camp of water, at five stars. */
const WATER_HERO = 210405;

async function atBeast(items: Record<number, number>) {
  const game = await enterGame({
    level: 50,
    items: { [Coin.GOLD]: 10_000_000, ...items },
    // The test of grades takes the last of the player's heroes for the one to be used up, so
    // nobody may be added after this one.
    before: (player) => void giveHero(player, WATER_HERO),
  });
  await game.open(game.managers.sacredAniManager);
  return game;
}

test('worship fills a level and strengthens the heroes of that camp alone', async () => {
  const game = await atBeast({ [SHELLS]: 6 });
  const cards = game.managers.cardBagManager.Cards;
  const before = cards.map(({ Cp }) => Cp);
  expect(game.hasDot('btnUplev')).toBe(true);
  for (let i = 0; i < 6; i++) await game.tap('btnUplev');
  // Five of the six shells fill the first level and the sixth counts towards the next, hence 1/5.
  expect(game.texts).toEqual(expect.arrayContaining(['澜绡锦鲤 Lv.1', '1/5']));
  // Compares hero by hero, so it fails if one of the camp gains nothing as well as if one of
  // another camp gains.
  expect(cards.map(({ Cp }, i) => Cp > before[i]!)).toEqual(cards.map(({ Camp }) => Camp === 0));
  expect(game.hasDot('btnUplev')).toBe(false);
  await game.tap('btnUplev');
  await game.floats('不足');
  await game.loseLine();
  // After the new login the power that the client reckons must equal the server's.
  expect(game.managers.cardFormatManager.getCP(0)).toBe(powerOf(game.player!));
});

test('a grade takes the picked hero, never one that was picked for another camp or is locked, and boosts the level', async () => {
  const game = await atBeast({ [SHELLS]: 200, [STONE]: 5 });
  const player = game.player!;
  const total = () => Number(game.row('listTotalAttr', 0).read('labAttr'));
  const pick = async () => {
    await game.tap('labSelectCard');
    await game.tap('btnAuto');
    await game.tap('btnSure');
    expect(game.read('labUpgradeReqCardNum')).toBe('1/1');
  };
  for (let i = 0; i < 29; i++) await game.tap('btnUplev');
  await game.sees('澜绡锦鲤 Lv.5');
  const [plain, heroes] = [total(), heroesOf(player).length];
  await game.tap('进阶');
  const { cardonlyid: param1 } = heroesOf(player).at(-1)!;
  for (const [opttype, isFree] of [
    [CardOper.LOCK, false],
    [CardOper.UNLOCK, true],
  ] as const) {
    game.managers.cardBagManager.sendRpcNotice(CardCmd.REQ_CARD_OPER, { opttype, param1 });
    await game.settle();
    // The dot tells whether a hero can be given: none while the only fitting one is locked.
    expect(game.hasDot('labSelectCard')).toBe(isFree);
  }
  await pick();
  await game.tap('btnNext');
  expect(game.find('btnUpgrade')).toMatchObject({ disabled: true, label: '圣兽5级可进阶' });
  await game.tap('btnPre');
  expect(game.read('labUpgradeReqCardNum')).toBe('0/1');
  // Going to the next beast and back has dropped the pick, so this tap must cost nothing.
  await game.tap('btnUpgrade');

  await pick();
  // Locked on the server only, so the client still offers the hero and it is the server that has
  // to refuse.
  heroBagOf(player).locked.push(heroesOf(player).at(-1)!.cardonlyid);
  await game.tap('btnUpgrade');
  expect([heroesOf(player).length, game.bag[STONE]]).toEqual([heroes, 5]);
  heroBagOf(player).locked.pop();
  // Leaves time to move on to the next beast before the answer comes; the list opened there must
  // stay open.
  game.world.game.faults.delay = 300;
  await game.tap('btnUpgrade');
  await game.tap('btnNext');
  await game.tap('labSelectCard');
  await game.floats('进阶成功');
  await game.sees('选择材料'); // for the next beast
  await game.press('Escape');
  await game.tap('btnPre');
  // One hero is gone, and the level's total has grown by 5 percent, rounded.
  expect([heroesOf(player).length, total()]).toEqual([heroes - 1, Math.round(plain * 1.05)]);
  await game.tap('btnPrevGrade');
  expect(game.row('listGrade', 0).texts).toEqual(expect.arrayContaining(['澜绡锦鲤1阶', '当前', '圣兽生命+5.0%']));
});

test('who picks again before the answer is there goes on with what the next grade takes', async () => {
  const game = await enterAsVeteran();
  await game.open(game.managers.sacredAniManager);
  await game.tap('进阶');
  await game.tap('labSelectCard');
  await game.tap('btnAuto');
  await game.tap('btnSure');
  game.world.game.faults.delay = 500;
  game.tap('btnUpgrade');
  await game.pass(200);
  game.tap('labSelectCard');
  await game.floats('进阶成功');
  await game.sees('选择材料');
  // The hero just used up must not still count as picked.
  expect(game.read('labCnt')).toBe('0/1');
});
