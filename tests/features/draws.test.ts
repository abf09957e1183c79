/*
 * Draws heroes and prizes in the events that offer them, and checks that what was won is shown,
 * counted and kept even if the player closes the window, loses the line or taps too often. Most
 * tests open their events with during, before the player enters, and often set the server's record
 * so that a guaranteed hero is near. Longer ones let an event run out and open it again, to see
 * its counters start anew. The refusals at the end are asked of a bare server, without any window.
 */
import { expect, test } from 'vitest';
import { SummonCmd, SummonCode } from '#features/summon/SummonCmd';
import { decode, encode } from '#game/kyr/netconnection/Schemas';
import { BOOKS, differences } from '../../tools/tour/books.ts';
import { openEvent } from '../../world/server/game/activity/index.ts';
import { bestHeroesOf, giveHero, heroesOf, ownedBy, strengthOf } from '../../world/server/game/card/index.ts';
import { Coin, countOf, did, displayOf, give, type Player, reward } from '../../world/server/game/kit/index.ts';
import { schemas } from '../../world/server/game/protocol.ts';
import { setLevel, setVip } from '../../world/server/game/role.ts';
import { poolOf, recordOf, summons, tellDraws } from '../../world/server/game/summon/index.ts';
import { paidToday } from '../../world/server/game/summon/records.ts';
import { BarePlayer, bareServer } from '../harness/bare.ts';
import { enterAsVeteran, enterGame } from '../harness/index.ts';
import { leaveRoom } from '../harness/leaveRoom.ts';
import { middleOf, tapByHeart } from './byHeart.ts';

const DAY_MS = 86_400_000;
const Ticket = { LIMITED: 320002, PAVILION: 320141, HUNT: 320142, WISH: 320146, SKY: 320147 };

/**
 * The events are opened before the player comes in, so he finds them running. The given items are
 * spread last and may replace the 5000 diamonds, as the wish house does with 0.
 */
const during = (events: number[], items: Record<number, number> = {}, more?: (player: Player) => void) =>
  enterGame({
    level: 80,
    items: { [Coin.YB]: 5000, ...items },
    before(player) {
      for (const id of events) openEvent(player.zone, id);
      more?.(player);
    },
  });

const copiesOf = (player: Player, id: number) => heroesOf(player).filter(({ cardid }) => cardid === id).length;

test('the pavilion brings the chosen hero when it said it would, also to who leaves during the show, and ranks the draws', async () => {
  const game = await during([376], { [Ticket.PAVILION]: 1 }, (player) => {
    // The hero is sure at 80, so 78 leaves two draws: the free one, and the one for the single
    // ticket.
    recordOf(player, 14).inevtime = 78;
  });
  const pavilion = game.managers.starryPavilionMan;
  await game.open(pavilion);
  await game.tap('免费一次');
  // The free draw must not be spent while no hero has been chosen.
  await game.floats('请先选择');
  await game.tap('imgItem');
  await game.row('listGems', 1).tap();
  await game.tap('btnSure');
  expect(game.read('labCnt')).toBe('2');
  await game.tap('免费一次');
  await game.obtained();
  await game.tap('抽1次');
  // Closes the window in the middle of the show. The prize still has to come up, and the hero must
  // be there just once.
  await game.tap('btnClose');
  expect(await game.obtained()).toEqual(['炉千岁']);
  expect(copiesOf(game.player!, 220105)).toBe(1);

  await game.open(pavilion);
  // The guaranteed hero has come, so the count starts from 80 again.
  expect(game.read('labCnt')).toBe('80');
  await game.tap('排行榜');
  expect(game.read('labVal')).toBe('2');
  // Reports one more draw on the server while the ranking is open, which must follow from 2 to 3
  // by itself.
  did(game.player!, 'drewInEvent', { of: 110 });
  await game.settle();
  expect([game.read('labVal'), game.row('listCommon', 0).texts.at(-1)]).toEqual(['3', '3']);
});

test("the dragon's draws are unlocked by what is paid in, pay within their range, and end with the run", async () => {
  const game = await during([344]);
  await game.open(game.managers.treasure);
  expect(game.hasDot('btnSummon')).toBe(false);
  await game.tap('btnSummon');
  // A draw that has not been unlocked takes no diamonds.
  expect(game.wealth(Coin.YB)).toBe(5000);
  did(game.player!, 'recharged', { count: 600 });
  await game.sees('剩余抽奖次数：1');
  expect(game.hasDot('btnSummon')).toBe(true);
  // TreasureRwdCell
  expect(game.screen.nodes(game.find('listRwd')).filter(({ name }) => name === 'imgGot')).toHaveLength(1);

  const before = game.wealth(Coin.YB);
  // Not awaited, so two taps compete for the one draw that is left.
  game.tap('btnSummon');
  await game.tap('btnSummon');
  await game.obtained();
  // The draw costs 100 and pays diamonds itself. The difference alone would be the net gain, so
  // the price is added back.
  const won = game.wealth(Coin.YB) - before + 100;
  expect(won >= 128 && won <= 288).toBe(true);
  expect([game.read('labCnt'), game.read('labCost')]).toEqual(['剩余抽奖次数：0', '300']);
  expect(game.hasDot('btnSummon')).toBe(false);
  await game.tap('btnLog');
  await game.sees(`第1次抽奖获得${won}钻石`);

  // Together with the 600 before, 3000 have been paid in, which unlocks the second draw.
  did(game.player!, 'recharged', { count: 2400 });
  await game.until(() => game.wealth(Coin.TREASURE) === 1, 'the second draw');
  // The draw that was not used ends with the run. When the event opens again, the price is back at
  // 100 and nothing counts as paid in.
  await game.skip(7 * DAY_MS);
  await game.until(() => game.wealth(Coin.TREASURE) === 0, 'the end of the run');
  openEvent(game.player!.zone, 344);
  await game.settle();
  await game.open(game.managers.treasure);
  expect([game.read('labCnt'), game.read('labCost'), game.read('labMoney')]).toEqual(['剩余抽奖次数：0', '100', '0元']);
});

test("a hunt's pointer stops on what was drawn, and a window that closes meanwhile loses nothing", async () => {
  const game = await during([382], { [Ticket.HUNT]: 14 }, (player) => setVip(player, 10));
  const frame = game.managers.actHuntMainManager;
  await game.open(frame);
  expect(game.hasDot('btnGift')).toBe(true);
  await game.tap('btnExtract1');
  // The second tap falls into the turning of the first draw and must not send another request.
  await game.tap('btnExtract1');
  const [shown] = await game.obtained();
  expect(game.sentOf(SummonCmd.REQ_SUMMON)).toHaveLength(1);
  // The prizes stand 45 degrees apart, so a pointer at 90 means the one at index 2. A pointer
  // between two places would find no prize and fail here.
  const prize = poolOf(summons.row(111))[game.find('imgPoint').rotation / 45]!;
  // An amount is written out from two on; a single piece stands without the sign.
  expect(shown).toMatch(new RegExp(prize.count > 1 ? `×${prize.count}$` : '^[^×]+$'));
  expect(game.bag[prize.itemID]).toBe(prize.count);

  await game.tap('btnExtract1');
  // Closed right after the tap, before the pointer could have stopped.
  frame.closeMe();
  expect(await game.obtained()).toHaveLength(1);
  await game.open(frame);
  await game.tap('checkCrazy');
  // The first draw was free and the second took one of the 14 tickets, which leaves 13. All of
  // them go at once, and 1 + 1 + 13 = 15 draws are counted.
  await game.tap('寻宝13次');
  await game.obtained();
  expect([game.read('labVal'), game.bag[Ticket.HUNT] ?? 0]).toEqual(['15/150', 0]);
  await game.row('listRwd', 0).tap('ctn');
  expect(await game.obtained()).toEqual(['专属精魄×50']);

  for (const target of ['btnGift', '免 费']) await game.tap(target);
  await game.obtained();
  await game.press('Escape');
  expect(game.hasDot('btnGift')).toBe(false);
});

test('what was won stays in its popup when more comes, also while he hammers the button for another draw', async () => {
  const game = await during([382], { [Ticket.HUNT]: 14 });
  await game.open(game.managers.actHuntMainManager);
  await game.tap('btnExtract1');
  await game.sees('再抽1次');
  // the next result comes beneath his finger, and these taps can't have meant its price
  await tapByHeart(game, [middleOf(game.find('再抽1次'))], 14, 150, 0);
  // The first draw and one more: of the many taps a single one has counted.
  expect(game.sentOf(SummonCmd.REQ_SUMMON)).toHaveLength(2);
  reward(game.player!, [Coin.GOLD, 777]);
  await game.sees('777');
  // Two popups one after the other. The gold that came meanwhile must not slip into the one that
  // was already open.
  expect(await game.obtained()).toEqual([expect.not.stringContaining('金币'), '金币×777']);
});

test('the veteran plays whole rounds, closes the windows at any moment, is shown every prize, and begins the next period anew', async () => {
  const game = await enterAsVeteran();
  const { starryPavilionMan, actHuntMainManager, wishHouse } = game.managers;
  // The draws of each round go in tens and just fill it: 8 × 10 for the 80 of the guaranteed hero,
  // 15 × 10 for 150, and 10 × 10 for 100.
  const rounds = [
    { event: 376, page: starryPavilionMan!, button: 'btn10', label: 'labCnt', start: '80', draws: 8 },
    { event: 382, page: actHuntMainManager!, button: 'btnExtract2', label: 'labVal', start: '0/150', draws: 15 },
    { event: 352, page: wishHouse!, button: 'btn10', label: 'labLuck', start: '0/100', draws: 10 },
  ];
  const begin = async () => {
    for (const { event } of rounds) openEvent(game.player!.zone, event);
    await game.settle();
  };
  await begin();
  await game.open(starryPavilionMan!);
  await game.tap('imgItem');
  await game.row('listGems', 1).tap();
  await game.tap('btnSure');
  for (const { page, button, label, start, draws } of rounds) {
    await game.open(page);
    expect(game.read(label)).toBe(start);
    for (let i = 0; i < draws; i++) {
      game.tap(button);
      // Waits between 0 and 2000 ms in steps of 400, so that the window closes at another point of
      // the show each time.
      await game.pass((i % 6) * 400);
      page.closeMe();
      // However early the window was closed, the ten prizes have to appear.
      expect(await game.obtained()).toHaveLength(10);
      await game.open(page);
    }
    // The pavilion has no row of milestones to collect; the other two do once their round is full.
    if (page === starryPavilionMan) continue;
    await game.row('listRwd', 0).tap('ctn');
    expect(await game.obtained()).not.toEqual([]);
  }
  expect(copiesOf(game.player!, 220105)).toBeGreaterThan(0);
  for (const book of Object.values(BOOKS)) expect(differences(book, game, game.player!)).toEqual([]);

  // After two weeks the same events are opened again, and each label must show its starting value.
  await game.skip(14 * DAY_MS);
  await begin();
  for (const { page, label, start } of rounds) {
    await game.open(page);
    expect(game.read(label)).toBe(start);
  }
});

// Each case gives the tickets, the preparation on the server, the label that the button should
// bear, and the reason that the player should be told.
test.each([
  ['the bag is full', 5, (player: Player) => leaveRoom(player, 0), '寻宝5次', '背包'],
  [
    "the day's draws for diamonds are used up",
    0,
    (player: Player) => paidToday.add(player, 50, 111),
    '寻宝1次',
    '次数不足',
  ],
])(
  'a bulk hunt that would make no draw because %s says so, and sends nothing',
  async (_, tickets, prepare, label, told) => {
    const game = await during([382], { [Ticket.HUNT]: tickets }, (player) => {
      setVip(player, 10);
      prepare(player);
    });
    await game.open(game.managers.actHuntMainManager);
    await game.tap('checkCrazy');
    expect(game.read('btnExtract2')).toBe(label);
    // Gray, but it still takes the tap: this is how the player learns the reason.
    expect(game.find('btnExtract2')).toMatchObject({ gray: true });
    await game.tap('btnExtract2');
    await game.floats(told);
    expect(game.sentOf(SummonCmd.REQ_SUMMON)).toEqual([]);
  },
);

test('midnight closes the windows that belong to a draw together with it', async () => {
  const game = await during([326, 376]);
  const { optionSummonMain, starryPavilionMan } = game.managers;
  for (const [page, control, title] of [
    [optionSummonMain!, 'btnSelect2', '选择英雄'],
    [optionSummonMain!, 'boxRwd', '累计奖励'],
    [starryPavilionMan!, 'imgItem', '自选奖励'],
  ] as const) {
    await game.open(page);
    await game.tap(control);
    await game.sees(title);
    // The day changes while the inner window is open, and that one must go too, not just the page
    // beneath it.
    await game.nextDay();
    await game.seesNo(title);
  }
});

test("the wish house's milestones begin anew when it says so; the star sky beside the wheels has none", async () => {
  // Neither star tickets nor diamonds, so the free draw at the end can't be paid in another way.
  const game = await during([352], { [Ticket.WISH]: 10, [Ticket.SKY]: 0, [Coin.YB]: 0 });
  const house = game.managers.wishHouse;
  await game.open(house);
  await game.tap('btn10');
  await game.obtained();
  expect([game.read('labLuck'), game.wealth(Coin.CHOICE_SEAL)]).toEqual(['10/100', 10]);
  // The ten tickets are spent and there are no diamonds, so the tap leads to the gift packs
  // instead of a draw.
  await game.tap('btn10');
  await game.sees('许愿大礼包');

  // The event's value is the moment of its reset in seconds. The skip stops one minute short of
  // it, where the ten draws must still count.
  const reset = Number(game.managers.activityManager.getActivityInfoByID(352)!.value);
  await game.skip((reset - game.player!.now - 60) * 1000);
  expect(recordOf(game.player!, 104).instime).toBe(10);
  await game.nextDay();
  await game.open(house);
  expect(game.read('labLuck')).toBe('0/100');
  await game.tap('btnClose');
  await game.tap('btnMail');
  // The milestone that was reached but not collected comes by mail when the count begins anew.
  expect(game.row('listMail', '许愿屋奖励补发').texts).toContain('2');
  await game.tap('btnClose');

  game.managers.turnTableManager.openByIndex(3);
  await game.sees('免费一次');
  expect(game.texts).not.toContain('累计许愿');
  await game.tap('免费一次');
  expect(await game.obtained()).toHaveLength(1);
  await game.sees('抽1次');
  await game.tap('btnShop');
  await game.sees('星空商店');
});

test('the option summon keeps its choice through a login, shows what a bulk draw spends, and starts its next period clean', async () => {
  const game = await during([326], { [Ticket.LIMITED]: 7 }, (player) => {
    setVip(player, 10);
    // The 55 draws count against the limit of whichever hero is chosen: 80 − 55 = 25 for the
    // first, and 60 − 55 = 5 after the change.
    recordOf(player, 6).inevtime = 55;
  });
  const frame = game.managers.optionSummonMain;
  await game.open(frame);
  expect([game.within('boxHide').read('labName'), game.read('labCnt')]).toEqual(['汐月', '25']);
  await game.tap('btnSelect2');
  expect(game.rows('listCard').flat()).not.toContain('晏守空');
  await game.row('listCard', '老锚').tap();
  await game.tap('btnSure');
  await game.pass(3000);
  await game.loseLine();
  await game.open(frame);
  expect([game.within('boxHide').read('labName'), game.read('labCnt')]).toEqual(['老锚', '5']);

  await game.tap('checkCrazy');
  // With the box checked the button offers as many draws as there are tickets, 7 instead of 10.
  expect(game.within('boxCost10').texts.join('')).toBe('7/7');
  await game.tap('抽7次');
  await game.obtained();
  // whose heroes leave no room for more goes to the altar, and comes back
  game.managers.cardBackMan.tipsOpenMe();
  await game.sees('是否前往献祭');
  await game.tap('确 定');
  await game.tap('btnClose');
  // Five draws were missing to the sure hero, so seven must have brought him.
  expect(copiesOf(game.player!, 210205)).toBeGreaterThan(0);
  // With the tickets gone the button offers ten again, and no diamonds were added to the seven
  // tickets.
  expect([game.within('boxRwd').read('labNum'), game.read('btn10'), game.wealth(Coin.YB)]).toEqual([
    '7/20',
    '抽10次',
    5000,
  ]);

  await game.skip(36 * DAY_MS);
  await game.until(() => game.managers.activityManager.getActivityInfoByID(326)?.seqId === 2, 'the second period');
  await game.settle();
  await game.open(frame);
  // The choice of the first period is gone with its counts: another hero stands there, with the
  // full 80 before him.
  expect([game.within('boxHide').read('labName'), game.read('labCnt'), game.within('boxRwd').read('labNum')]).toEqual([
    '炉千岁',
    '80',
    '0/20',
  ]);
});

test('until the show of a draw has been loaded there is no other, whose heroes would hide what it brought', async () => {
  const game = await during([326], { [Ticket.LIMITED]: 7 });
  const { SummonAniPanel } = await import('#features/summon/SummonAniPanel');
  await game.open(game.managers.optionSummonMain);
  game.tap('btn1');
  // Waits for the moment in which the show has been asked for but is not there yet. The second tap
  // falls right into it.
  await game.until(() => SummonAniPanel.getMe().isComing, 'the show');
  await game.tap('btn1');
  expect(game.sentOf(SummonCmd.REQ_SUMMON)).toHaveLength(1);
});

test('who watches a preview while its event ends is told so when it is over, and not that it has yet to begin', async () => {
  const game = await during([326]);
  const frame = game.managers.optionSummonMain;
  await game.open(frame);
  await game.tap('btnReplay');
  // The preview takes the page's place, so the event runs out while its window is closed.
  await game.until(() => !frame.isOpen, 'the battle');
  await game.skip(14 * DAY_MS);
  await game.floats('活动已结束');
  expect(frame.isOpen).toBe(false);
});

test("an event's milestones stay its own while the hall that led there lies behind", async () => {
  const game = await during([326]);
  await game.open(game.managers.summonMain);
  game.managers.optionSummonMain.leadHere();
  await game.sees('累计召唤');
  await game.tap('boxRwd');
  const milestones = game.rows('listRwd');
  // Sends the records of the draws again. With the hall still open underneath, the list must not
  // change over to the hall's milestones.
  tellDraws(game.player!);
  await game.settle();
  expect(game.rows('listRwd')).toEqual(milestones);
});

test("the hall's third page draws the kind of the hero that was picked, and nothing before", async () => {
  const game = await during([302], { [Ticket.LIMITED]: 1 });
  await game.open(game.managers.summonMain);
  await game.tap('btnHeroPoint');
  expect(game.find('btn1')).toMatchObject({ gray: true });
  await game.tap('btn1');
  await game.floats('请先选择保底英雄');
  await game.tap('btnSelect');
  await game.row('listCard', '椒姐').tap();
  await game.tap('btnSure');
  // One short of the sure hero, so the next draw has to bring the one who was picked.
  Object.assign(recordOf(game.player!, 5), { inevgottime: 3, inevtime: 99 });
  tellDraws(game.player!);
  await game.settle();
  expect(game.read('labCnt')).toBe('1');
  await game.tap('btn1');
  // The hero's id stays 0: the pick is expressed by the kind of draw, 15, alone.
  expect(game.sentOf(SummonCmd.REQ_SUMMON)).toMatchObject([{ choukatype: 15, herocardid: 0 }]);
  expect(copiesOf(game.player!, 220205)).toBe(1);
  // the cards are still face down
  await game.loseLine();
  await game.sees('椒姐');
  await game.pass(3000);
  await game.tap('点击任意区域继续');
  await game.pass(1000);
  await game.tap('btnConfirm');

  const showPacks = async () => {
    await game.open(game.managers.summonMain);
    await game.tap('btnHeroPoint');
    await game.tap('btnGrit');
  };
  await showPacks();
  await game.sees('活动期间内不重置购买次数');
  await game.row('listGift', '点将小包').tap('buy');
  await game.tap('btnSure');
  await game.obtained();
  // The pack's limit belongs to the event, not to the day, so one purchase is still counted after
  // midnight.
  await game.nextDay();
  await showPacks();
  expect(game.row('listGift', '点将小包').texts).toContain('剩余购买次数：1');

  await game.skip(7 * DAY_MS);
  openEvent(game.player!.zone, 302);
  await game.settle();
  await game.open(game.managers.summonMain);
  await game.tap('btnHeroPoint');
  // In the next period no hero is picked any more, and the way to the sure one starts from 60.
  expect(game.texts).toContain('选择英雄');
  await game.tap('btnSelect');
  await game.row('listCard', 0).tap();
  await game.tap('btnSure');
  expect(game.read('labCnt')).toBe('60');
});

test("the event's hero is blessed on both sides for as long as it runs, and its power and the days are rewarded once", async () => {
  const game = await during([349, 350, 351], {}, (player) => giveHero(player, 210105, { lev: 80, insqua: 4 }));
  const player = game.player!;
  const held = bestHeroesOf(player)[0]!;
  // The same hero's power twice, as the client shows it and as the server works it out. The two
  // must agree with the blessing and without it.
  const powers = () => [
    game.managers.cardBagManager.Cards.find(({ Sign }) => Sign === 2101)!.Cp,
    strengthOf(held, ownedBy(player)).power,
  ];
  const [blessed] = powers();
  expect(powers()[1]).toBe(blessed);
  // whoever looks at his heroes is told of it
  const display = schemas.find('netData.stDisplayInfo')!;
  // Packs and unpacks the player's display data as on the way to somebody else. A blessing that
  // the message did not carry would lower the power here.
  expect(strengthOf(held, decode(display, encode(display, displayOf(player)))).power).toBe(blessed);

  const frame = game.managers.optionSummonMain;
  await game.open(frame);
  await game.row('listTask', 0).within('free').tap('ctn');
  expect(await game.obtained()).toEqual(['限定召唤券']);

  await game.tap('战力比拼');
  expect(game.managers.activityManager.getActivityInfoByID(350)!.value).toBe(blessed);
  await game.tap('一键领取');
  await game.obtained();
  // The second attempt finds nothing more to claim.
  await game.tap('一键领取');
  await game.floats('暂无可领取的奖励');

  await game.skip(DAY_MS / 24);
  await game.tap('英雄祝福');
  await game.tap('挂机收益');
  const gold = game.wealth(Coin.GOLD);
  const [waiting] = game.managers.activityManager.getActivityInfoByID(349)!.heroblessing!.seeReward;
  await game.tap('btnGet');
  await game.tap('确 定');
  await game.obtained();
  // The blessing adds a tenth to the waiting gold, and fractions are dropped: 105 would become
  // 115.
  expect(game.wealth(Coin.GOLD) - gold).toBe(Math.floor(waiting!.itemcount * 1.1));
  await game.tap('btnGet');
  await game.floats('暂无奖励');
  await game.skip(120_000);
  await game.tap('btnGet');
  await game.tap('取 消');

  await game.skip(14 * DAY_MS);
  // The blessing ends with the event, and the server's number has to fall along with the client's.
  await game.until(() => powers()[0]! < blessed!, 'the end of the blessing');
  expect(powers()[1]).toBe(powers()[0]);
});

test.each([
  ['whose event is not running', { choukatype: 112 }, SummonCode.CLOSED],
  ['towards a hero of another period', { choukatype: 101, herocardid: 220105 }, SummonCode.FAILED],
  ['towards a hero that is still locked', { choukatype: 101, herocardid: 260105 }, SummonCode.FAILED],
  ['of a hero that is not on offer', { choukatype: 17 }, SummonCode.NO_SUCH_KIND],
])('a draw %s is refused, and costs nothing', (_, order, code) => {
  const anna = new BarePlayer(bareServer());
  const { player } = anna;
  setLevel(player, 80);
  give(player, [Coin.YB, 5000]);
  // Just these two events run. The first case asks for a kind outside them, while the others fail
  // because of the hero or the kind.
  for (const id of [302, 326]) openEvent(player.zone, id);
  // Read after the gift, so that any price taken for a refused draw would show.
  const diamonds = countOf(player, Coin.YB);
  expect(anna.ask(SummonCmd.REQ_SUMMON, { counttype: 1, ...order })).toContain(`3.63:${code}`);
  expect(countOf(player, Coin.YB)).toBe(diamonds);
});
