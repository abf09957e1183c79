/*
 * Plays through the page of a hero and the windows reached from it: levels, grades, awakening,
 * rebirth, dismantling and the banner of power. Most tests give the player a chosen set of heroes,
 * open the page from the bag, tap as a player would, and then compare what is shown with the
 * server's records and its reckoning of strength. Where the client wouldn't let a request through,
 * it is sent directly to see the server refuse it. Delayed replies and taps that aren't awaited
 * produce the moments when the player is faster than the line.
 */
import { expect, test } from 'vitest';
import { CardCmd } from '#features/card/CardCmd';
import { getGradeTpl } from '#features/card/heroTables';
import { CardLevTpl } from '#features/card/tpl/CardLevTpl';
import { BaseStarTpl } from '#game/resource/pattern/BaseStarTpl';
import {
  changeHero,
  giveHero,
  type HeldHero,
  heroBagOf,
  heroesOf,
  ownedBy,
  strengthOf,
  takeHeroes,
} from '../../world/server/game/card/index.ts';
import { Coin, countOf, give, type Player } from '../../world/server/game/kit/index.ts';
import { enterAsVeteran, enterGame } from '../harness/index.ts';

type Game = Awaited<ReturnType<typeof enterGame>>;
type Options = NonNullable<Parameters<typeof enterGame>[0]>;

const [XIYUE, LAOMAO] = [210105, 210205];
const [STONE, CRYSTAL, XIYUE_SHARD] = [300001, 300004, 2101001];
/**
 * Ample for the levels and grades bought here, and known exactly, so that a rebirth can be checked
 * to restore the purse to the last coin.
 */
const RICH = { [Coin.GOLD]: 9_000_000, [Coin.CARD_EXP]: 9_000_000, [STONE]: 500 };

/**
 * Panels are imported when a test calls for them, after it has entered the game.
 */
const module = {
  backItems: () => import('#features/card/backItems'),
  levels: () => import('#features/card/cardMain/CardPanel'),
  resolve: () => import('#features/card/cardMain/CardOneKeyResolve'),
  success: () => import('#features/card/UpStarSucPanel'),
  banner: () => import('#features/rolePortrait/CPChangeTip'),
};

/**
 * Items passed in replace RICH as a whole and are not merged with it; a test that wants both
 * spreads RICH itself.
 */
const enterWith = (heroes: Partial<HeldHero>[], { before, ...options }: Options = {}) =>
  enterGame({
    items: RICH,
    ...options,
    // The caller's own hook runs last, so it already finds the new heroes and can, for example,
    // lock one of them.
    before(player: Player) {
      takeHeroes(player, heroesOf(player));
      for (const hero of heroes) giveHero(player, hero.cardid ?? XIYUE, hero);
      before?.(player);
    },
  });

/** Somebody with these heroes, on the page of the first in his bag. */
async function raise(heroes: Partial<HeldHero>[], options?: Options): Promise<Game> {
  const game = await enterWith(heroes, options);
  await game.tap('btnCard');
  await game.pass(500);
  await game.row('listPar', 0).tap();
  return game;
}

/**
 * First in the server's order, the order of giving. The bag sorts by worth, so this is the hero on
 * the opened page only while the first given is also the best.
 */
const first = (game: Game) => heroesOf(game.player!)[0]!;
const shownPower = (game: Game) => Number(game.managers.cardMain.view.boxCP.labCP.text);
const truePower = (game: Game) => strengthOf(first(game), ownedBy(game.player!)).power;

test('a hero is raised to its cap, advanced, and gives back by rebirth what it has cost', async () => {
  const game = await raise([{}]);
  const power = shownPower(game);
  // From level 1 these taps make 6, 11, 16 and 20. The last label offers 4, as the cap cuts the
  // step short.
  for (const label of ['升5级', '升5级', '升5级', '升4级']) await game.tap(label);
  expect([game.read('labLevel'), game.read('labMaxLevel')].join('')).toBe('20/20');
  // The costs in the table are running totals: the entry of level 20 holds what all levels up to
  // it have cost together.
  expect(game.wealth(Coin.GOLD)).toBe(RICH[Coin.GOLD]! - CardLevTpl.peek(20)!.cost1Dic[Coin.GOLD]!);
  const { attrs } = strengthOf(first(game), ownedBy(game.player!));
  expect(game.rows('listAttrs')[0]).toContain(String(Math.floor(attrs[1]!)));
  expect(shownPower(game)).toBeGreaterThan(power);

  await game.tap('btnQuaUp');
  expect(game.rows('listAttr1')).toEqual([['上限', '20', '40']]);
  const promised = game.rows('listAttr2')[0]!.at(-1)!;
  await game.sees('解锁技能');
  // Not awaited, so the second tap comes while the first is under way. It must not buy another
  // grade: four taps for levels and one for the grade make the five requests counted below.
  game.tap('btnUp');
  await game.tap('btnUp');
  await game.sees('一阶');
  expect(game.sentOf(CardCmd.REQ_UPGRADE)).toHaveLength(5);
  // The window promises the attributes of the hero alone, so they are reckoned here without the
  // owner's bonuses, whereas the power on the page includes them.
  expect(Math.round(strengthOf(first(game)).attrs[1]!)).toBe(Number(promised));
  expect(game.bag[STONE]).toBe(500 - getGradeTpl(1)!.cost1Dic[STONE]!);
  expect(shownPower(game)).toBe(truePower(game));

  // Some levels beyond the first cap, so that the rebirth has costs from before and after the
  // grade to give back.
  await game.tap('升5级');
  await game.tap('btnReborn');
  await game.sees('5/5');
  await game.tap('btnDone');
  expect(await game.obtained()).toContain('进阶石×15');
  expect([game.wealth(Coin.GOLD), game.wealth(Coin.CARD_EXP), game.bag[STONE]]).toEqual([9_000_000, 9_000_000, 500]);
  expect(shownPower(game)).toBe(power);
  // The hero is at level 1 again, with nothing left to return, so the window doesn't open a second
  // time.
  await game.tap('btnReborn');
  await game.floats('无需重生');
});

test('a hero of the main line-up that can be raised lights the way to it, and its rise is counted up', async () => {
  // a piece to wear would light them too
  const game = await enterGame({
    items: { [Coin.CARD_EXP]: 130, 110010: 0, 110011: 0 },
    before: (player) => giveHero(player, 210101),
  });
  await game.pass(1000);
  const dots = () => game.managers.cardBagManager.Cards.map(({ Tip }) => Tip);
  // The three heroes whom the player starts with light up. The fourth was added by the test,
  // stands in no line-up and stays dark, although the same purse would serve him.
  expect([game.hasDot('btnCard'), dots()]).toEqual([true, [true, true, true, false]]);
  await game.tap('btnCard');
  await game.pass(500);
  await game.row('listPar', 0).tap();
  const before = shownPower(game);
  await game.tap('升1级');
  await game.pass(700);
  const banner = (await module.banner()).CPChangeTip.getMe();
  // The banner may still be counting, so a tolerance is needed: a precision of -1.5 allows a
  // difference of about 16.
  expect(Number(banner.view.labAddCP.text)).toBeCloseTo(shownPower(game) - before, -1.5);
  await game.press('Escape');
  // The one level has used up the experience, so the other heroes of the line-up go dark as well.
  expect(dots()).not.toContain(true);
  await game.press('Escape');
  expect(game.hasDot('btnCard')).toBe(false);
});

test('a tap buys only the levels that the purse reaches for, and the page follows the purse', async () => {
  const game = await raise([{}], { items: { [Coin.GOLD]: 600, [Coin.CARD_EXP]: 9000 } });
  expect(game.hasDot('btnLevUp')).toBe(true);
  await game.tap('升2级');
  // Two levels cost 530 of the 600 gold. The 70 left don't reach for a third, so the dot goes out
  // and the next tap shows where gold is to be had.
  expect([first(game).lev, game.wealth(Coin.GOLD), game.hasDot('btnLevUp')]).toEqual([3, 70, false]);
  await game.tap('btnLevUp');
  await game.floats('金币不足');
  await game.sees('获取途径');
  await game.press('Escape');
  // Given from the server while the page is open; the label has to change without a tap.
  give(game.player!, [Coin.GOLD, 100_000]);
  await game.sees('升5级');
});

test.each([
  { hero: { lev: 100, insqua: 4 }, says: '前往升星' },
  { hero: { cardid: 210115, lev: 340, insqua: 6 }, says: undefined },
])('at the cap of its star the button says $says', async ({ hero, says }) => {
  const game = await raise([hero]);
  const { btnLevUp, btnQuaUp, imgMax } = (await module.levels()).CardPanel.getMe().view;
  // A hidden button counts as no label. At the cap of five stars the button leads on to more
  // stars, while at the very top a picture takes its place.
  expect([btnLevUp.visible ? btnLevUp.label : undefined, btnQuaUp.visible, imgMax.visible]).toEqual([
    says,
    false,
    !says,
  ]);
  expect(game.texts.includes('升星')).toBe(Boolean(says));
});

test('the server refuses a level or a grade that is not due, and takes nothing', async () => {
  // One stone short of the 15 that the first grade costs, so the hero at his cap is refused for
  // want of stones and not for his level.
  const game = await enterWith([{ lev: 20 }, { lev: 19 }, { lev: 100, insqua: 4 }], {
    items: { ...RICH, [STONE]: 14 },
  });
  const [atCap, below, atStar] = heroesOf(game.player!).map(({ cardonlyid }) => cardonlyid);
  const codes: number[] = [];
  game.managers.cardMain.onResult(CardCmd.REQ_UPGRADE, 'any', ({ dwRet }) => codes.push(dwRet));
  // In order: a level beyond the cap, a grade without the stones, a grade before the cap, a level
  // that needs more stars, and a hero who doesn't exist. Each must have its own code.
  for (const [heroOnlyId, bQua] of [
    [atCap, false],
    [atCap, true],
    [below, true],
    [atStar, false],
    [999, false],
  ] as const) {
    game.managers.cardMain.sendRpcNotice(CardCmd.REQ_UPGRADE, { heroOnlyId, bQua });
    await game.settle();
  }
  expect(codes).toEqual([8, 4, 7, 5, 2]);
  expect(countOf(game.player!, Coin.GOLD)).toBe(RICH[Coin.GOLD]);
});

test('the frame turns from hero to hero, locks one, shows its picture alone, and closes when its hero is gone', async () => {
  const game = await raise([{ lev: 10 }, { cardid: LAOMAO }]);
  const { view } = game.managers.cardMain;
  // Both arrows and the level in one string; the levels 10 and 1 tell the two heroes apart.
  const place = () => [view.btnLast.visible, view.btnNext.visible, game.read('labLevel')].join();
  expect(place()).toBe('false,true,10');
  await game.tap('btnNext');
  expect(place()).toBe('true,false,1');
  // a star more puts him before the other one, but not while the player goes from one to the next
  changeHero(game.player!, heroesOf(game.player!)[1]!, { cardid: LAOMAO + 1 });
  await game.settle();
  expect(place()).toBe('true,false,1');
  // Going back to the list doesn't sort it anew, so he is still in row 1. Once the bag itself has
  // been closed and opened, his sixth star puts him in row 0.
  await game.tap('btnClose');
  await game.row('listPar', 1).tap();
  expect(place()).toBe('true,false,1');
  for (const target of ['btnClose', 'btnClose', 'btnCard']) await game.tap(target);
  await game.row('listPar', 0).tap();
  expect(place()).toBe('false,true,1');
  await game.tap('btnLock');
  // The lock must fall on the hero who is shown. He is now first in the bag but still second in
  // the server's order.
  expect(heroBagOf(game.player!).locked).toEqual([heroesOf(game.player!)[1]!.cardonlyid]);
  expect(view.btnLock.skin).toContain('sbtn_suoding.png');

  // a passive skill
  await game.row('listSkill', '生了根').tap();
  await game.sees('被动');
  await game.press('Escape');

  await game.tap('btnModelChange');
  await game.seesNo('老锚');
  await game.tap('imgBg');
  await game.sees('升5级');

  game.managers.cardMain.containVis = true;
  await expect(async () => game.tap('btnLast')).rejects.toThrow();
  // The hero on the page is removed, so the frame closes and the list lies open again. Its only
  // row is the other hero, whose level goes from 10 to 15.
  takeHeroes(game.player!, [heroesOf(game.player!)[1]!]);
  await game.settle();
  await game.row('listPar', 0).tap();
  await game.tap('升5级');
  expect(first(game).lev).toBe(15);
});

test.each([
  ['btnReborn', 'btnDone'],
  ['btnQuaUp', 'btnUp'],
  ['btnAwk', 'btnUp'],
])('the window of %s closes when its hero is gone', async (way, button) => {
  // Seven stars, grade 5 and level 120 make all three windows available for the first hero. The
  // second one remains, so the bag doesn't become empty.
  const game = await raise([{ lev: 120, insqua: 5, cardid: XIYUE + 2 }, {}], { level: 100 });
  await game.tap(way);
  await game.pass(500);
  takeHeroes(game.player!, [first(game)]);
  await game.pass(500);
  // The async wrapper turns a throw from tap into a rejection, whether it comes at once or later.
  await expect(async () => game.tap(button)).rejects.toThrow();
});

test('rebirths are counted by the day', async () => {
  const game = await raise([{ lev: 6 }]);
  // Each round ends where it began: the rebirth brings level 6 down to 1 and one tap brings it
  // back, so the next rebirth has something to return.
  for (let i = 0; i < 5; i++) {
    await game.tap('btnReborn');
    await game.tap('btnDone');
    await game.obtained();
    await game.tap('升5级');
  }
  await game.tap('btnReborn');
  await game.sees('0/5');
  expect(game.managers.cardReborn.view.btnDone.disabled).toBe(true);
  // Sent past the disabled button: the server keeps its own count and must leave the hero at level
  // 6.
  game.managers.cardReborn.sendRpcNotice(CardCmd.REQ_CARD_REBORN, { cardonlyid: first(game).cardonlyid });
  await game.settle();
  expect(first(game).lev).toBe(6);
  await game.nextDay();
  await game.sees('5/5');
});

test('who goes on to the next hero while a rebirth is on its way is first told what that one has given back', async () => {
  const game = await enterAsVeteran();
  await game.tap('btnCard');
  await game.pass(500);
  await game.row('listPar', 0).tap();
  await game.tap('btnReborn');
  // The three taps take 750 ms in all, less than the delay, so the last one asks for the next
  // hero's rebirth before the first has been answered. No window may open then, and what came back
  // has to be shown.
  game.world.game.faults.delay = 1000;
  for (const button of ['btnDone', 'btnNext', 'btnReborn']) {
    game.tap(button);
    await game.pass(250);
  }
  expect(game.managers.cardReborn.isOpen).toBe(false);
  expect(await game.obtained()).toContain('雷塔引针×+20');
});

test('awakening raises every hero of the kind and its skill, as far as the level of the player allows', async () => {
  const game = await raise([{ lev: 90, insqua: 4 }, {}], { level: 104, items: { [CRYSTAL]: 500 } });
  // The second hero of the same kind is never tapped. His power has to rise because awakening
  // belongs to the kind and not to the single hero.
  const twin = game.managers.cardBagManager.Cards[1]!;
  const before = twin.Cp;
  expect(game.hasDot('btnAwk')).toBe(true);
  await game.tap('btnAwk');
  await game.sees('4级：');
  game.tap('btnUp');
  for (let i = 0; i < 4; i++) await game.tap('btnUp');
  await game.sees('8级：');
  expect(twin.Cp).toBeGreaterThan(before);
  const attributes = () => game.rows('listAttr2').map(([name]) => name);
  const promised = attributes();
  await game.tap('btnUp');
  expect(attributes()).toEqual(promised);
  // The limit is set by the player's level 104 and not by the crystals, and the message has to say
  // so.
  await game.tap('btnUp');
  await game.floats('玩家等级不足');

  await game.press('Escape');
  expect([game.read('labRiseEffLev'), game.hasDot('btnAwk')].join()).toBe('2,false');
  expect(strengthOf(first(game), ownedBy(game.player!)).skills).toContainEqual({ dwBaseId: 210104, dwLevel: 2 });
  // After a new connection the client reckons from what the server sends, so agreement here shows
  // that the awakening was really stored.
  await game.loseLine();
  expect(game.managers.cardBagManager.Cards[0]!.Cp).toBe(truePower(game));
});

test('what is told late of one hero neither closes nor covers the window of the next', async () => {
  // Crystals enough for both awakenings but no gold, so that the tap on the level button is
  // certain to be refused.
  const game = await raise([{ lev: 5 }, { cardid: LAOMAO }], { level: 104, items: { [CRYSTAL]: 500, [Coin.GOLD]: 0 } });
  await game.tap('btnAwk');
  // From here the replies lag behind the taps: the answer about the first hero arrives when the
  // awakening window already belongs to the second.
  game.world.game.faults.delay = 1000;
  await game.tap('btnUp');
  await game.press('Escape');
  await game.tap('btnNext');
  await game.tap('btnLevUp');
  await game.tap('btnAwk');
  await game.floats('金币不足');
  await game.pass(500);
  await game.tap('btnUp');
  // The second request proves that the window was still open and could be tapped after both late
  // answers had come.
  expect(game.sentOf(CardCmd.REQ_CARD_AWAKE)).toHaveLength(2);
});

test('one key dismantles the free heroes of five stars into what the window showed', async () => {
  // Two of the four may go: the third is locked and the last has six stars. The level and the
  // grade of the first show that what was spent on a hero comes back too.
  const game = await enterWith([{ lev: 21, insqua: 1 }, {}, {}, { cardid: 210106 }], {
    items: { [Coin.GOLD]: 0, [STONE]: 0 },
    before: (player) => heroBagOf(player).locked.push(heroesOf(player)[2]!.cardonlyid),
  });
  const panel = (await module.resolve()).CardOneKeyResolve.getMe();
  await game.open(panel);
  const shown = panel.view.listItems.array.map((item) => [item!.dwBaseId, item!.dwCount]);
  expect(shown).toEqual([
    [STONE, 15],
    [701003, 72_137],
    [701008, 58_586],
    [XIYUE_SHARD, 40],
  ]);
  await game.tap('btnConfirm');
  expect(heroesOf(game.player!).map(({ cardid }) => cardid)).toEqual([XIYUE, 210106]);
  expect([game.bag[XIYUE_SHARD], game.wealth(Coin.GOLD)]).toEqual([40, 72_137]);

  // The window leaves locked heroes out, so the request is sent directly to see that the server
  // guards them as well.
  panel.sendRpcNotice(CardCmd.REQ_CARD_RESOLVE, { cardonlyid: [first(game).cardonlyid] });
  await game.floats('锁');
  expect(heroesOf(game.player!)).toHaveLength(2);
});

test('what comes back lists the hero as it is, then stacks, and heroes of the first level', async () => {
  await enterGame();
  // p1 and p2 are the hero and his level, and operItems and errItems are ids and counts side by
  // side. Heroes among the items come out as cards, their stars taken from the last two digits,
  // 210206 giving 6; the entry with id 0 is dropped.
  const items = (await module.backItems()).getBackItems({
    p1: 210109,
    p2: 77,
    operItems: [STONE],
    errItems: [3],
    items: [{ itemid: 210206, itemcount: 9 }],
    items2: [{ itemid: 0, itemcount: 1 }],
    item3: [],
  });
  expect(
    items.map(({ dwBaseId, dwCount, cardInfo, baseInfo }) => [dwBaseId, dwCount, cardInfo, baseInfo!.cardID]),
  ).toEqual([
    [2101050, 1, { lev: 77, star: 9 }, 210109],
    [STONE, 3, undefined, 0],
    [2102050, 1, { lev: 1, star: 6 }, 210206],
  ]);
});

test.each([
  { to: 210106, caps: ['100', '140'], skills: '本次升星没有技能提升' },
  { to: 210109, caps: ['100', '205'], skills: '技能提升' },
])('a rise to $to is celebrated with its caps, attributes and skills', async ({ to, caps, skills }) => {
  const game = await enterWith([{ cardid: to, lev: 50, insqua: 2 }]);
  const card = game.managers.cardBagManager.Cards[0]!;
  const panel = (await module.success()).UpStarSucPanel.getMe();
  // The template is the hero before the rise and the card the one after it, so the number of stars
  // gained is 1 or 4 here.
  panel.showPanel({ tpl: BaseStarTpl.peek(XIYUE)!, card, star: card.Star - 5, first: true });
  await game.pass(3000);
  expect(game.texts).toEqual(expect.arrayContaining([...caps, skills]));
  // Level and grade stay the same and only the card id differs, so the two figures show what the
  // stars alone bring.
  const [before, after] = [XIYUE, to].map((cardid) => strengthOf({ ...first(game), cardid }).attrs[2]!);
  expect(game.rows('listAttr')[1]).toEqual(['攻击：', String(Math.round(before!)), String(Math.round(after!))]);
  // Escape must not take the celebration away; a tap on it does.
  await game.press('Escape');
  expect(panel.isOpen).toBe(true);
  await game.tap('升星成功');
  expect(panel.isOpen).toBe(false);
});

test('what floats after a level leaves the new power to be read', async () => {
  const game = await raise([{}]);
  await game.tap('btnLevUp');
  await game.floats('升级成功');
  const [text] = game.find('boxMsgText').children;
  const plate = game.managers.cardMain.view.boxCP;
  // Text and plate have different parents, so both are measured in global coordinates. y grows
  // downwards, so a smaller foot means that the text ends above the plate.
  const foot = text!.toGlobal({ x: 0, y: text!.height });
  expect(foot.y).toBeLessThan(plate.toGlobal({ x: 0, y: 0 }).y);
});

test('the banner counts a power up, begins anew with the next, and leaves by itself', async () => {
  const game = await enterGame();
  const banner = (await module.banner()).CPChangeTip.getMe();
  const shown = () => [banner.view.labCurCP.text, banner.view.boxAddCP.visible && banner.view.labAddCP.text];
  banner.showCPChange(1000, 1600);
  await game.until(() => banner.isOpen, 'the banner');
  await game.pass(310);
  // About half of the 600 is counted after half of the time; a precision of -2 allows 50 to either
  // side.
  expect(Number(shown()[0])).toBeCloseTo(1300, -2);
  await game.pass(700);
  expect(shown()).toEqual(['1600', '+600']);
  // Begun while the first count still stands on the screen: the figure starts from 1600 and the
  // old gain is hidden until the new count is done.
  banner.showCPChange(1600, 1700);
  expect(shown()).toEqual(['1600', false]);
  await game.pass(2100);
  // The first showing began some 3100 ms ago and the second 2100. That the banner is still open
  // here, but gone 600 ms later, shows that the time runs from the latest call.
  expect([banner.isOpen, ...shown()]).toEqual([true, '1700', '+100']);
  await game.pass(600);
  expect(banner.isOpen).toBe(false);
});

test('ways from a hero to places where all are raised lead back to him', async () => {
  const game = await enterAsVeteran();
  await game.tap('btnCard');
  await game.row('listPar', 0).tap();
  const name = game.read('labName');
  await game.tap('btnFate');
  await game.tap('btnRoutte');
  await game.sees('占卜1次');
  await game.tap('btnClose');
  // The hero's page has to be there again with the same hero, not the list or the first hero of
  // the bag.
  expect(game.read('labName')).toBe(name);
  await game.tap('btnMaster');
  await game.tap('星盘');
  await game.row('listEquip', 0).tap('go');
  await game.sees('本页总等级');
  await game.tap('btnClose');
  expect(game.read('labName')).toBe(name);
});

test('a hero who is tapped comes before the player, though a link has left his page beneath the list or window', async () => {
  const game = await enterAsVeteran();
  await game.tap('btnCard');
  await game.row('listPar', 0).tap();
  // Another tab than the one the page opens with, so the link back has a page to return to that
  // isn't in its first state.
  await game.within('tabType').tap('升星');
  await game.tap('btnMaster');
  await game.tap('星盘');
  await game.row('listEquip', 0).tap('go');
  await game.tap('btnMaster');
  await game.row('listPar', 1).tap();
  // His page is already open beneath the list, so opening it again must bring it to the front; the
  // name is read from what the player sees.
  expect(game.read('labName')).toBe(game.managers.cardMain.Card!.Name);

  // a window lies above all lists
  const { levCrystalManager, cardMain, cardBagManager } = game.managers;
  levCrystalManager.leadHere();
  await game.until(() => levCrystalManager.isOpen, 'the crystal');
  cardMain.openCard(cardBagManager.Cards[0]!);
  await game.sees(cardBagManager.Cards[0]!.Name);
  await game.press('Escape');
  // Escape takes away the hero alone, as he lay on top, and the crystal's window beneath is kept.
  expect([cardMain.isOpen, levCrystalManager.isOpen]).toEqual([false, true]);
});
