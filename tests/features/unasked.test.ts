// What opens by itself: see `Unasked`.
import { expect, test } from 'vitest';
import type { List } from '#engine';
import { ChapionEvent, ChapionShipCmd } from '#features/chapionship/ChapionShipCmd';
import { ClanCmd } from '#features/clan/ClanCmd';
import { AuctionType, MarketCmd } from '#features/market/MarketCmd';
import type { LotEntry } from '#features/market/MarketPage';
import { deliverPaid } from '../../world/server/game/recharge/index.ts';
import type { Game } from '../harness/Game.ts';
import { enterAsVeteran, enterGame } from '../harness/index.ts';

const HOUR = 3_600_000;
const LARGE_PACK = 6;

/**
 * Moves the clock on until the clan's auction is open and its invitation due.
 */
const toAuction = async (game: Game) => {
  await game.nextDay();
  await game.skip(20 * HOUR);
};
/**
 * Sends the announcement straight from the server, so no test has to wait for the hour of the
 * championship.
 */
const callToChampionship = async (game: Game) => {
  game.player!.send(ChapionShipCmd.MSG_STATE, { _info: { itemid: ChapionEvent.ET_OPEN, itemcount: 300 } });
};
/**
 * What the purchase brings is shown first and has to be dealt with before the card's own window is
 * looked for.
 */
const activateCards = async (game: Game) => {
  deliverPaid(game.player!, LARGE_PACK);
  await game.obtained();
};

// Each row holds the words to look for, how to enter, and what makes the window come. The first
// needs no event: the offer opens on entering.
test.each([
  ['累计充值6元', () => enterGame({ level: 8, offers: true }), async () => {}],
  ['公会拍卖开启中', enterAsVeteran, toAuction],
  ['冠军赛已开启', enterAsVeteran, callToChampionship],
  ['月卡激活', () => enterGame({ level: 10 }), activateCards],
])('"%s" outlasts a lost line, and is told once', async (words, enter, happen) => {
  const game = await enter();
  await happen(game);
  await game.sees(words);
  await game.loseLine();
  await game.sees(words);
  // Other windows may lie above it, so Escape is pressed until the words are gone. The second lost
  // line then must not bring them back.
  while (game.texts.join().includes(words)) await game.press('Escape');
  await game.loseLine();
  await game.pass(5000);
  await game.seesNo(words);
});

test('who reloads the page over an invitation gets it again, until he has answered', async () => {
  let game = await enterAsVeteran();
  const { world } = game;
  await toAuction(game);
  // The first round reloads without an answer, and the second has to find the invitation again and
  // declines it. The world is kept throughout, so what was answered can only be remembered there.
  for (const answer of ['', '取 消']) {
    await game.sees('公会拍卖开启中');
    if (answer) await game.tap(answer);
    game.close();
    game = await enterAsVeteran({ world });
  }
  await game.pass(5000);
  await game.seesNo('公会拍卖开启中');
});

test('what makes way for something else before it was loaded or read comes later', async () => {
  const game = await enterAsVeteran();
  // Only the addresses with `/pk.` are slow, so the call is still loading when the player turns to
  // his heroes. The 3000 ms that follow outlast its 2000.
  game.world.network.asked = (address) => (address.includes('/pk.') ? 2000 : 0);
  await callToChampionship(game);
  await game.until(() => game.client.UIStage.getInstance().coming, 'the call');
  await game.tap('英雄');
  await game.pass(3000);
  await game.seesNo('冠军赛已开启');
  await game.tap('主城');
  await game.sees('冠军赛已开启');
  // he has asked for these before it came
  await game.open(game.managers.mailManager);
  await game.seesNo('冠军赛已开启');
  await game.press('Escape');
  await game.sees('冠军赛已开启');
});

test('who is outbid while he writes is told at once, and asked about each lot when he is free', async () => {
  const game = await enterAsVeteran();
  await toAuction(game);
  await game.tap('取 消');
  await game.tap('listMsg');
  await game.write('inputWords', '等我写完');
  // Two lots, so two questions must come one after the other. The short message may appear while
  // he writes, but the questions wait until Escape has ended that.
  for (const saleID of [1, 2])
    game.player!.send(MarketCmd.RET_MARKET_NOTICE, { saleID, auctionType: AuctionType.CLAN });
  await game.floats('商品被其他玩家竞价');
  await game.pass(3000);
  await game.seesNo('是否前往查看');
  await game.press('Escape');
  await game.sees('是否前往查看');
  await game.tap('取 消');
  await game.sees('是否前往查看');
  await game.tap('确 定');
  expect(game.managers.markManager.isOpen).toBe(true);
});

test('who is outbid on a lot far down in the auction is led to it', async () => {
  const game = await enterAsVeteran();
  await toAuction(game);
  await game.tap('确 定');
  await game.settle();
  const list = game.find<List>('listItem');
  const last = list.array.at(-1) as LotEntry;
  // The auction is closed before the notice comes. `list` is kept and read again at the end, so
  // the auction has to reopen with the same list.
  await game.press('Escape');
  game.player!.send(MarketCmd.RET_MARKET_NOTICE, { saleID: last.item.saleID, auctionType: AuctionType.CLAN });
  await game.sees('是否前往查看');
  await game.tap('确 定');
  // The last lot lies below the first screen, so a bar still at 0 would mean that he was led to
  // the auction but not to the lot.
  expect(list.scrollBar.value).toBeGreaterThan(0);
});

test('whose line breaks while he lines up a team or writes a notice goes on with that', async () => {
  const game = await enterAsVeteran();
  await game.open(game.managers.practiceTower);
  await game.row('listTower', '挑 战').tap('btnCha');
  await game.tap('btnFmt');
  await game.tap('乌先生');
  // The line breaks with a hero tapped but the team not yet saved; saving afterwards proves that
  // the window is still there and works.
  await game.loseLine();
  await game.seesNo('守塔者');
  await game.tap('保存阵容');
  await game.floats('阵容保存成功');
  await game.press('Escape');

  await game.tap('公会');
  await game.tap('btnNotice');
  await game.write('inputMsg', '今晚八点，一起去看酋长');
  await game.loseLine();
  await game.tap('确 定');
  // Comparing the whole list of requests shows that the text survived and was sent exactly once.
  expect(game.sentOf(ClanCmd.REQ_CLAN_NOTICE_DEF)).toEqual([{ szNotice: '今晚八点，一起去看酋长' }]);
});

test('what comes over a text that he writes lies above it, and leaves it as it is', async () => {
  const game = await enterGame({ level: 10 });
  await game.tap('listMsg');
  await game.write('inputWords', '等我写完');
  deliverPaid(game.player!, LARGE_PACK);
  await game.obtained();
  // The input has to give up the focus to the window above it, while its text stays.
  expect(game.engine.TextInput.focused).toBeUndefined();
  expect(game.find('inputWords')).toMatchObject({ text: '等我写完' });
});
