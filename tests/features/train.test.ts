/*
 * Plays the training of heroes through the client's windows while the server runs beside it, so
 * that a test can compare both sides or change one behind the other's back. `atTraining` opens the
 * window on the first hero in the bag, and the tests go on from there with the items that they
 * asked for. They cover single and tenfold training, the loop, results that must be kept or
 * reverted, and the break-through. Time moves by `pass`, which the limit of one training a second
 * and the loop depend on.
 */
import { expect, test } from 'vitest';
import { CardCmd, TrainCode, TrainOper } from '#features/card/CardCmd';
import { Coin } from '#gamePlay/proxys/logicImpl/Coin';
import { powerOf } from '../../world/server/game/format/index.ts';
import { pay } from '../../world/server/game/kit/index.ts';
import { enterGame } from '../harness/index.ts';

const [POST, IRON_MAN, MACHINE, STONE] = [300019, 300020, 300061, 300002];

/**
 * The items decide how far a test can train. `values` is a function because the rows change; it
 * picks from each row the text with a slash, `value/cap`.
 */
async function atTraining(items: Record<number, number>) {
  const game = await enterGame({ level: 80, items });
  const card = game.managers.cardBagManager.Cards[0]!;
  game.managers.cardMain.openCard(card);
  await game.sees('重生');
  await game.within('boxPoint').tap('btnTrain');
  await game.sees('英雄训练');
  const values = () => game.rows('listAttr').map((row) => row.find((text) => text.includes('/'))!);
  return { game, card, values };
}

test('training raises a hero on both sides, once a second, and a refusal leaves its values alone', async () => {
  const { game, card, values } = await atTraining({ [POST]: 12, [IRON_MAN]: 0 });
  const [power, teamPower] = [card.Cp, powerOf(game.player!)];
  await game.tap('训练10次');
  const trained = values();
  expect(card.Cp).toBeGreaterThan(power);
  expect(powerOf(game.player!)).toBeGreaterThan(teamPower);
  expect(game.managers.cardFormatManager.getCP(0)).toBe(powerOf(game.player!));
  // The hero starts untrained, so its first gain is its whole value: a row that reads `12/50` must
  // show `+12`. `parseInt` stops at the slash.
  expect(game.row('listAttr', 0).read('labChange')).toBe(`+${Number.parseInt(trained[0]!, 10)}`);
  await game.tap('训练1次');
  await game.floats('操作过于频繁');
  await game.pass(1100);
  expect(game.row('listAttr', 0).texts).toContain('48~120');

  // of which he has none
  await game.row('listCost', '训练铁人').tap();
  await game.sees('获取途径');
  await game.press('Escape');
  await game.tap('训练1次');
  await game.floats('训练铁人不足');
  await game.row('listCost', '训练木桩').tap();
  await game.pass(1000);
  // Of 12 posts the first training took 10. Taking the last 2 on the server alone leaves the
  // client believing that it can pay, so the refusal has to come from the server.
  pay(game.player!, [POST, 2]);
  await game.tap('训练1次'); // before the client knows
  await game.floats('不足');
  expect(values()).toEqual(trained);
});

test('the banner of a risen power stands above the window that has raised it, and makes room for one that opens', async () => {
  const { game } = await atTraining({ [POST]: 10, [Coin.GOLD]: 9000, [Coin.CARD_EXP]: 9000 });
  // Compares the lower edge of the banner with the upper edge of the list in global coordinates,
  // as the two have different parents. A banner at 100 that is 40 high ends at 140 and is clear of
  // a list at 150.
  const isClear = () => {
    const banner = game.find('labCurCP');
    return banner.toGlobal({ x: 0, y: banner.height }).y < game.find('listAttr').toGlobal({ x: 0, y: 0 }).y;
  };
  await game.tap('训练10次');
  await game.sees('战力提升');
  expect(isClear()).toBe(true);
  await game.press('Escape');
  // Gives the first banner time to go, so that the next one seen is that of the level. This time
  // the banner is there first and the window opens after it.
  await game.pass(3000);
  await game.tap('btnLevUp');
  await game.sees('战力提升');
  await game.within('boxPoint').tap('btnTrain');
  await game.sees('英雄训练');
  expect(isClear()).toBe(true);
});

test('the loop stops at a result that lowers something, which waits over a lost line and can be reverted', async () => {
  const { game, card, values } = await atTraining({ [POST]: 500 });
  await game.tap('autoSelect');
  await game.tap('训练1次');
  await game.sees('保留还是还原');
  // Counted once the loop has stopped. Neither two more seconds nor the refused break-through may
  // add a request.
  const sent = game.sentOf(CardCmd.REQ_TRAIN).length;
  await game.pass(2000);
  await game.tap('btnBreak');
  await game.floats('请先选择保留或还原');
  expect(game.sentOf(CardCmd.REQ_TRAIN)).toHaveLength(sent);

  await game.loseLine();
  game.managers.cardMain.openCard(game.managers.cardBagManager.CardDic.get(card.OnlyID)!);
  await game.sees('重生');
  await game.within('boxPoint').tap('btnTrain');
  await game.sees('保留还是还原');
  // The rows show the result as if it were kept, so the old value is the shown one less its
  // change: 12 with `-3` was 15. Reverting must bring back just these.
  const before = values().map(
    (text, i) => Number.parseInt(text, 10) - Number(game.row('listAttr', i).read('labChange')),
  );
  await game.tap('btnCancel');
  expect(values().map((text) => Number.parseInt(text, 10))).toEqual(before);
  await game.sees('训练10次');
});

test('at the caps only a break-through helps, and the next one waits for a higher level', async () => {
  const { game, values } = await atTraining({ [MACHINE]: 200, [STONE]: 100 });
  await game.row('listCost', '训练机关人').tap();
  await game.tap('autoSelect');
  await game.tap('训练10次');
  await game.floats('所有训练属性已达上限');
  const [value, cap] = values()[0]!.split('/').map(Number);
  expect(value).toBe(cap);
  expect(game.find('btnTrainTen')).toMatchObject({ gray: true });
  // The first tap opens the window, where `80/80` sets the player's level against the one
  // required; the second tap breaks through, and the third is refused at `80/90`.
  await game.tap('btnBreak');
  await game.sees('80/80');
  await game.tap('btnBreak');
  await game.sees('80/90');
  await game.tap('btnBreak');
  await game.floats('玩家等级需达到90级');
  // One break-through took 10 of the 100 stones, and the refused one took none.
  expect(game.bag[STONE]).toBe(90);
  await game.press('Escape');
  expect(values()[0]).toBe(`${value}/${cap! * 1.5}`);
});

test('an answer that comes after the window was closed counts, and leaves it closed', async () => {
  const { game, card } = await atTraining({ [POST]: 1 });
  const power = card.Cp;
  // Not awaited, so that Escape closes the window while the answer is still under way.
  game.tap('训练1次');
  await game.press('Escape');
  await game.seesNo('英雄训练');
  expect(card.Cp).toBeGreaterThan(power);
});

test('a break-through that was asked for while a result came that has to be settled first stays closed', async () => {
  const { game, card } = await atTraining({});
  game.tap('btnBreak');
  // Sent by hand to cross the request for the break-through. The -1 in `changeval` together with
  // `bnegative` makes it a result that the player has to settle.
  game.player!.send(CardCmd.REQ_TRAIN, {
    opt: TrainOper.TRAIN,
    code: TrainCode.TRAINED,
    cardbelongid: card.Sign,
    val: [1, 1, 1],
    changeval: [1, -1, 1],
    bnegative: true,
  });
  await game.sees('保留还是还原');
  await game.pass(500);
  await game.seesNo('80/80');
});

test('who taps on while it trains by itself neither stops nor delays that', async () => {
  const { game } = await atTraining({ [POST]: 100 });
  await game.tap('autoSelect');
  for (let i = 0; i < 8; i++) {
    game.tap('训练1次');
    await game.pass(300);
  }
  // Eight taps, 300 ms apart, cover 2400 ms, in which the loop spends 4 posts. If each tap began
  // its wait anew, fewer would be gone.
  expect(game.bag[POST]).toBe(96);
});

test('the loop waits while the window of the break-through is open', async () => {
  const { game } = await atTraining({ [POST]: 500 });
  const sent = () => game.sentOf(CardCmd.REQ_TRAIN).length;
  await game.tap('autoSelect');
  await game.tap('训练1次');
  await game.tap('btnBreak');
  await game.sees('80/80');
  const before = sent();
  await game.pass(2000);
  expect(sent()).toBe(before);
  await game.press('Escape');
  // The loop has to go on by itself: nothing is tapped after the window is closed.
  await game.pass(600);
  expect(sent()).toBeGreaterThan(before);
});
