/*
 * Checks the heroes of a player from both ends: the tests change the server's records, by its
 * functions or directly, and read what the client's card manager, card tool and panels make of
 * them. Records changed through the server's functions reach the client by themselves, while those
 * edited in place are learnt at the next reconnection. Several tests compare power or attributes
 * with the server's own reckoning, so a rule changed on one side alone fails here. Cards are
 * mostly addressed by their index, which follows the order in which the heroes were given.
 */
import { expect, test } from 'vitest';
import type { Image } from '#engine';
import { Camp } from '#features/card/Camp';
import { CardCmd } from '#features/card/CardCmd';
import type { Card } from '#features/card/cardBase/Card';
import { FmtType } from '#features/card/format/FmtType';
import { Hold } from '#features/card/Hold';
import {
  changeHero,
  freePlaces,
  giveHero,
  type HeldHero,
  heroBagOf,
  heroesOf,
  ownedBy,
  shownHero,
  strengthOf,
  takeHeroes,
} from '../../world/server/game/card/index.ts';
import { Coin, give, type Player, reward } from '../../world/server/game/kit/index.ts';
import { enterAsVeteran, enterGame } from '../harness/index.ts';

type Game = Awaited<ReturnType<typeof enterGame>>;

/** A healer of water, a guard of water, a fighter of fire, a guard of light, and a fighter of chaos. */
const [XIYUE, LAOMAO, JIAOJIE, YANSHOU, WUDING] = [210105, 210205, 220205, 250105, 270105];
/**
 * An item, not a hero: when it is given, heroes of that kind appear and the bag keeps none of it.
 */
const XIYUE_CARD = 2101050;

/**
 * Loaded on demand, and each test asks for it after it has entered a game; the types imported at
 * the top load nothing.
 */
const toolOf = async () => (await import('#features/card/CardTool')).CardTool;
const cardsOf = (game: Game) => game.managers.cardBagManager.Cards;
const listed = (game: Game) => game.managers.cardBagManager.view.listPar.array as readonly Card[];
/**
 * Keyed by attribute type, so totals(card)[2] is the value of type 2; were a type listed twice,
 * the last would win.
 */
const totals = ({ Attrs }: Card) => Object.fromEntries(Attrs.map(({ type, value }) => [type, value]));

/** Somebody who has just these heroes. */
const enterWith = (heroes: (number | Partial<HeldHero>)[], more: Parameters<typeof enterGame>[0] = {}) =>
  enterGame({
    ...more,
    // The heroes a new player starts with go first, so that index 0 is the first hero named by the
    // test. This hook stands after the spread and therefore replaces one passed in more.
    before(player: Player) {
      takeHeroes(player, heroesOf(player));
      for (const hero of heroes.map((one) => (typeof one === 'number' ? { cardid: one } : one))) {
        giveHero(player, hero.cardid!, hero);
      }
    },
  });

test('the bag shows the best first, by camp and by job, and links neighbours as it shows them', async () => {
  const game = await enterWith([
    LAOMAO,
    XIYUE,
    { cardid: JIAOJIE, lev: 30 },
    { cardid: WUDING + 8 },
    { cardid: YANSHOU + 8, spiritlv: 1 },
    { cardid: LAOMAO, insqua: 1 },
  ]);
  // The grade is appended because two of the six share a name; without a grade nothing is added,
  // which tells 老锚1 from 老锚.
  const names = () => listed(game).map(({ Name, Insqua }) => Name + (Insqua || ''));
  await game.tap('btnCard');
  await game.sees('6/120');
  // by spirit, star, level, worth and power
  expect(names()).toEqual(['晏守空', '无定名', '椒姐', '汐月', '老锚1', '老锚']);

  await game.row('listType', 1).tap();
  expect(names()).toEqual(['汐月', '老锚1', '老锚']);
  // Neighbours come from the filtered list, not from the whole bag: the first of the three has
  // nobody before him although three better heroes of other camps exist.
  expect(listed(game).map(({ Prev, Next }) => [Prev?.Name, Next?.Name])).toEqual([
    [undefined, '老锚'],
    ['汐月', '老锚'],
    ['老锚', undefined],
  ]);
  await game.tap('职业');
  await game.tap('坦克');
  expect(names()).toEqual(['老锚1', '老锚']);
  await game.tap('法师');
  await game.sees('暂无此类英雄');
  // Camp and job are both still set here. Closing and opening the bag must drop them, so all six
  // names are back.
  await game.tap('btnClose');
  await game.tap('btnCard');
  expect(names()).toHaveLength(6);
});

test('heroes come, change and go while the bag is open, and those lost while the line was down are forgotten', async () => {
  const game = await enterWith([LAOMAO, JIAOJIE]);
  const tool = await toolOf();
  const player = () => game.player!;
  // The client's objects are kept so that identity can be checked later: an update has to change
  // the card in place, and a loss has to dispose of it.
  const [laomao, jiaojie] = cardsOf(game) as [Card, Card];
  await game.tap('btnCard');

  reward(player(), [XIYUE_CARD, 2]);
  await game.obtained();
  expect(game.bag[XIYUE_CARD] ?? 0).toBe(0);
  // The record keeps its id but becomes another hero with ten stars. The old object must stay in
  // the list and take the new name, since panels may hold on to it.
  changeHero(player(), heroesOf(player())[0]!, { cardid: YANSHOU + 5 });
  await game.settle();
  expect(listed(game).includes(laomao)).toBe(true);
  expect([laomao.Name, laomao.Star]).toEqual(['晏守空', 10]);
  // water, light, light and dark, the four elements, all
  expect([0, 4, 8, 7, -1].map((camp) => tool.getNumByCamp(-1, camp))).toEqual([2, 1, 1, 3, 4]);
  // By now the bag holds the changed hero, the fire fighter and two of XIYUE. The keys of saveData
  // are card ids, so the new kinds must have been entered, both by arrival and by change.
  expect(Object.keys(tool.saveData)).toEqual(expect.arrayContaining([`${XIYUE}`, `${YANSHOU + 5}`]));

  // Taken out of the server's list directly, so no message tells the client. It can only notice by
  // comparing when it connects again; index 1 is still the fire fighter, as new heroes are
  // appended.
  heroBagOf(player()).heroes.splice(1, 1);
  await game.loseLine();
  expect(tool.getCard(jiaojie.OnlyID)).toBeUndefined();
  expect(jiaojie.disposed).toBe(true);
  expect(tool.getCard(laomao.OnlyID)).toBe(laomao);
});

test('places are bought for a rising price, and not without the diamonds', async () => {
  // Enough for one purchase but not for two: 45 - 20 leaves 25, and the next costs 30. The refused
  // one must leave both the 125 places and the 25 diamonds as they are.
  const game = await enterWith([LAOMAO], { items: { [Coin.YB]: 45 } });
  await game.tap('btnCard');
  await game.tap('btnAddGrid');
  await game.sees('是否花费20钻石扩充5个英雄位置数量上限');
  await game.tap('btnConfirm');
  await game.floats('英雄背包扩充成功');
  await game.sees('1/125');
  await game.tap('btnAddGrid');
  await game.sees('30钻石');
  await game.tap('btnConfirm');
  await game.floats('钻石不足');
  expect([game.read('labGrid'), game.wealth(Coin.YB)]).toEqual(['1/125', 25]);

  // Sixty purchases of five places make 120 + 300 = 420. The button is gone there, so this is the
  // last step.
  heroBagOf(game.player!).purchases = 60;
  await game.loseLine();
  await game.open(game.managers.cardBagManager);
  await game.sees('1/420');
  expect(game.managers.cardBagManager.view.btnAddGrid.visible).toBe(false);
});

test('heroes without a place wait in mails that are small enough to be claimed', async () => {
  const game = await enterWith([]);
  // There are 120 free places, yet a gift of 135 isn't split: no hero arrives at once. Claiming
  // the mails then fills the bag exactly to 120, which a single mail of 135 could not do, and the
  // rest are told that there is no place.
  reward(game.player!, [XIYUE_CARD, 135]);
  await game.obtained();
  expect(cardsOf(game)).toHaveLength(0);
  await game.sees('位置数量上限');
  await game.press('Escape');
  await game.tap('btnMail');
  await game.tap('btnGet');
  expect([cardsOf(game).length, freePlaces(game.player!)]).toEqual([120, 0]);
  await game.sees('位置数量上限');
});

test('a hero that may not be used up says why, and a locked one can be unlocked there', async () => {
  // The third hero differs from the second only in the jewel's level: 2 forbids using him up, 1
  // does not.
  const game = await enterWith([
    { cardid: LAOMAO, task: 1 },
    { cardid: XIYUE, zhuanshu: { star: 1, level: 2 } },
    { cardid: XIYUE, zhuanshu: { star: 1, level: 1 } },
    LAOMAO,
  ]);
  const [tasked, jewelled, free, other] = cardsOf(game) as [Card, Card, Card, Card];
  game.managers.sendRpcNotice(CardCmd.REQ_CARD_OPER, { opttype: 0, param1: Number(tasked.OnlyID) });
  await game.floats('已上锁');
  // This lock is put straight into the server's list and becomes known through the reconnection,
  // while the one above came by a request. Both have to end up in the same flag of the card.
  heroBagOf(game.player!).locked.push(Number(other.OnlyID));
  await game.loseLine();
  expect(cardsOf(game).map(({ locked }) => locked)).toEqual([true, false, false, true]);
  // he may have been lined up by himself
  const but = (...holds: number[]) => [Hold.IN_TEAM, ...holds];
  // The list names the holds to overlook, and the first hold that remains is returned. For a
  // locked hero with a task that is LOCKED, then STAR_TASKS once LOCKED is overlooked, then NONE.
  expect(
    [but(), but(Hold.LOCKED), but(Hold.LOCKED, Hold.STAR_TASKS)].map((list) => tasked.disOper(false, list)),
  ).toEqual([Hold.LOCKED, Hold.STAR_TASKS, Hold.NONE]);
  expect(free.disOper(true, but())).toBe(Hold.NONE);
  // A card made from the tables alone belongs to nobody, which is a hold of its own.
  expect((await toolOf()).genCard(XIYUE).disOper(false, but())).toBe(Hold.NOT_OWN);
  // With true as first argument the reason is also shown to the player; the calls with false above
  // only return it.
  expect(jewelled.disOper(true, but())).toBe(Hold.JEWEL);
  await game.floats('升过专属的英雄不能作为材料被吃掉');

  tasked.disOper(true);
  await game.sees('该英雄已上锁，是否解锁？');
  expect(tasked.locked).toBe(true);
  // The reply is held back and the tap isn't awaited, so the second call below happens while the
  // unlocking is still on its way. It must not open the question again.
  game.world.game.faults.delay = 500;
  game.tap('btnConfirm');
  await game.frame();
  // who taps on in the meantime isn't asked again
  tasked.disOper(true);
  await game.floats('已解锁');
  await game.seesNo('是否解锁');
  // Only the hero asked about is released; the other lock stays in the server's list.
  expect([tasked.locked, heroBagOf(game.player!).locked]).toEqual([false, [other.OnlyID]]);
});

test('the last hero of the campaign is not asked to leave its line-up, only told to stay', async () => {
  const game = await enterGame();
  const team = () => game.managers.cardFormatManager.getCardsByFmt(FmtType.HUNT_ATK);
  // The line-up is read anew in each round, as the confirmed hero has left it by then. The loop
  // stops at one because the last hero gets a refusal instead of a question.
  while (team().length > 1) {
    team()[0]!.disOper(true);
    await game.sees('是否下阵？');
    await game.tap('btnConfirm');
    await game.floats('英雄已下阵');
  }
  team()[0]!.disOper(true);
  await game.floats('阵容中至少保留一名英雄');
  await game.seesNo('是否下阵？');
  expect(team()).toHaveLength(1);
});

test("client and world agree on every hero of the veteran's, and on those of a resident", async () => {
  const game = await enterAsVeteran();
  const { Card } = await import('#features/card/cardBase/Card');
  const player = game.player!;
  const resident = player.zone.residents[0]!;
  // Built as the client would build the cards of somebody else: the record as shown to others, the
  // owner's bonuses beside it, and a foreign player id, so that the veteran's own bonuses don't
  // leak in.
  const foreign = heroesOf(resident).map((hero) =>
    Object.assign(new Card({ ...shownHero(hero), playerInfo: ownedBy(resident) }), { playerOnlyID: resident.id }),
  );
  expect(cardsOf(game).length).toBeGreaterThan(250);
  for (const [person, cards] of [
    [player, cardsOf(game)],
    [resident, foreign],
  ] as const) {
    const owner = ownedBy(person);
    // Powers are compared by position and exactly, so both sides must keep the same order and
    // round alike. The single attributes are compared for the first hero alone.
    const expected = heroesOf(person).map((hero) => strengthOf(hero, owner));
    expect(cards.map(({ Cp }) => Cp)).toEqual(expected.map(({ power }) => power));
    expect(totals(cards[0]!)).toEqual(expected[0]!.attrs);
  }
});

// The first count is the number of different keys among the five heroes: one for all together,
// four by kind as the two 汐月 share 2101, five one by one, three by camp and three by job.
test.each([
  // water, water, light, chaos; a healer, a guard, a guard, a fighter; then another of the first
  { kind: 0, key: undefined, first: 1, again: ['汐月'] },
  { kind: 1, key: 2101, first: 4, again: ['汐月'] },
  { kind: 2, key: 5, first: 5, again: ['老锚'] },
  { kind: 3, key: 4, first: 3, again: ['晏守空'] },
  { kind: 3, key: -1, first: 3, again: ['汐月', '晏守空'] },
  { kind: 4, key: undefined, first: 3, again: ['无定名'] },
  { kind: 4, key: -1, first: 3, again: ['汐月', '老锚', '无定名'] },
] as const)('a provider of kind $kind is asked once a key, and again after $key went stale', async (row) => {
  const game = await enterWith([XIYUE, LAOMAO, YANSHOU, WUDING, XIYUE]);
  const tool = await toolOf();
  const provider = {};
  const asked: string[] = [];
  const powers = () => cardsOf(game).map(({ Cp }) => Cp);
  // While this is 0 the provider gives nothing, so the powers taken first are those without the
  // bonus.
  let hitPoints = 0;
  tool.bindBounsAttrByCard(
    ({ sign }) => {
      asked.push(tool.getTpl(sign)!.name);
      return hitPoints ? [{ type: 13, value: hitPoints }] : [];
    },
    provider,
    row.kind,
  );
  const before = powers();
  // Emptied while it is read, so that the later checks see just the asks that follow.
  expect(asked.splice(0)).toHaveLength(row.first);

  hitPoints = 1000;
  tool.sendAttrChange(provider, row.key);
  // Announcing a change merely marks results as stale. The provider is asked when a power is next
  // read, which the filter below does for all five.
  expect(asked).toEqual([]);
  const risen = cardsOf(game).filter(({ Cp }, i) => Cp > before[i]!);
  expect(asked).toEqual(row.again);
  // More heroes may rise than were asked about: one answer of kind 0 serves all five.
  expect(risen.map(({ Name }) => Name)).toEqual(expect.arrayContaining([...row.again]));
});

/** The attack that all heroes get from it. */
const XIYUES_HEAD = 50;

test("what a hero wears counts as soon as its record comes; an owner's bonus, only for his own heroes", async () => {
  const game = await enterWith([XIYUE]);
  const tool = await toolOf();
  const { Card } = await import('#features/card/cardBase/Card');
  const way = { name: '试', kind: 2 } as const;
  // One rule serves both bindings: bound by card it counts the gems, bound by owner the ids.
  // Either part may be missing, hence the default and the spread of both.
  const rule: Parameters<typeof tool.bindBounsAttr>[0] = ({ gemstones }, { ids = [] }) =>
    [...gemstones, ...ids].map((value) => ({ type: 14, value }));
  tool.bindBounsAttrByCard(rule, way, way.kind);
  tool.bindBounsAttr(rule);
  const own = cardsOf(game)[0]!;
  // The rule grants type 14, but the effect is read in type 2, the attack, into which it flows one
  // to one: a gem of 30 raises it by 30.
  const plain = totals(own)[2]!;
  const gain = (card: Card) => Math.round(totals(card)[2]! - plain);

  changeHero(game.player!, heroesOf(game.player!)[0]!, { gemstones: [30] });
  await game.settle();
  expect(gain(own)).toBe(30);
  tool.setOwned(way, { ids: [500] });
  expect(gain(own)).toBe(530);
  // Setting equal contents again, though in a new object, must not count as a change; otherwise
  // each repeated message would make all cards reckon anew.
  const { revision } = own;
  tool.setOwned(way, { ids: [500] });
  expect(own.revision).toBe(revision);

  // A copy without gems gets the owner's 500 alone, and making it leaves the 30 + 500 of the
  // original untouched.
  expect([gain(new Card({ ...own.Data, gemstones: [] })), gain(own)]).toEqual([500, 530]);
  // another player's hero may have the same id
  const foreign = Object.assign(new Card({ ...own.Data, playerInfo: { ids: [7] } }), { playerOnlyID: 99 });
  // With id 0 the card has no bonus at all, so it even lacks the 50 that were in the plain figure.
  // The foreign one stands 37 above it: 30 for its gem and 7 from its own owner, nothing of the
  // 500.
  const ownerless = gain(new Card({ ...own.Data, cardonlyid: 0 }));
  // of what the player has, his heads were in the plain figure already
  expect([ownerless, gain(foreign) - ownerless, gain(own)]).toEqual([-XIYUES_HEAD, 37, 530]);
  const shown = tool.genCard(XIYUE);
  // The order in this array matters: the power is still 0 when read first, reading the attributes
  // reckons it, and the second read finds it.
  expect([shown.Cp, shown.Attrs.length > 0, shown.Cp > 0]).toEqual([0, true, true]);
});

test('a trial lists own heroes with their wounds, then guests who live, then the hired with their lenders', async () => {
  const game = await enterWith([XIYUE, LAOMAO]);
  const tool = await toolOf();
  const [wounded] = heroesOf(game.player!) as [HeldHero];
  // All entries reuse one hero's record on purpose. What keeps them apart is hireOnlyId: 0 stands
  // for the player's own, another number becomes the prefix of the card's id.
  const entry = (hireOnlyId: number, hpnow: number) => ({
    hero: shownHero(wounded),
    hpnow,
    hpMax: 900,
    hireOnlyId,
    hireScoreVal: 1234,
  });
  // Found by onlyId 9, the number in the hired entry. The fashion count 2 under 2101, the kind of
  // this hero, becomes the fashionindex of the card.
  const lender = { simpleinfo: { onlyId: 9 }, fashions: [{ itemid: 2101, itemcount: 2 }] };
  const cards = tool.getHireArr(
    {
      funcType: 0,
      myHeros: [entry(0, 400), entry(7, 50), entry(8, 0)],
      hireHrros: [entry(9, 900)],
      hirefromplayer: [lender as never],
    },
    false,
  );
  const id = wounded.cardonlyid;
  // The second own hero has no entry and so comes with full hit points, while guest 8 with 0 left
  // is dropped.
  expect(cards.map(({ OnlyID, ext }) => [OnlyID, ext!.hpnow])).toEqual([
    [id, 400],
    [id + 1, totals(cardsOf(game)[1]!)[1]],
    [`7_${id}`, 50],
    [`9_${id}`, 900],
  ]);
  expect(cards[3]!.Data).toMatchObject({ playerInfo: lender, fashionindex: 2, disInfo: { hireScoreVal: 1234 } });
  expect(tool.getSrcOnlyID(cards[3]!.OnlyID)).toBe(id);
});

test("heroes are found by camp, group and star, and another player's stand on the cells of the line-up asked for", async () => {
  const game = await enterWith([XIYUE, LAOMAO + 1, JIAOJIE, YANSHOU, WUDING]);
  const tool = await toolOf();
  const idsOf = (cards: Card[]) => cards.map(({ CardID }) => CardID).sort();
  const first = cardsOf(game)[0]!.OnlyID;
  // The guard of water has six stars here and falls out by the 5; with -1 in the next call stars
  // don't matter, but the first hero is left out by his id.
  expect(idsOf(tool.getCardsByCamp(Camp.NORMAL, 5))).toEqual([XIYUE, JIAOJIE]);
  expect(idsOf(tool.getCardsByCamp(Camp.WATER, -1, first))).toEqual([LAOMAO + 1]);
  expect(idsOf(tool.getCardsByCamp(Camp.YINYANG))).toEqual([YANSHOU]);
  // The special lookup answers nothing for the normal camps, unlike getCardsByCamp with the same
  // argument.
  expect(idsOf(tool.getCardsSpeCamp(Camp.NORMAL))).toEqual([]);
  expect(idsOf(tool.getCardsSpeCamp(Camp.ALL, 5, [first]))).toEqual([JIAOJIE, YANSHOU, WUDING]);

  // The levels 10, 11, 12 and so on serve as labels, so that the result shows which hero stands
  // where.
  const formations = heroesOf(game.player!).map((hero, i) => shownHero({ ...hero, lev: 10 + i }));
  const [a, b, c] = formations.map(({ cardonlyid }) => cardonlyid);
  const formationOnlyIds = [
    { fType: 0, onlyId: [a, b] },
    { fType: 1, onlyId: [0, c, 0, a] },
  ];
  const levelsIn = (type: number) =>
    tool.getCards({ formations, formationOnlyIds } as never, type).map((one) => one?.lev);
  // In line-up 1 a 0 leaves its cell empty, and c and a appear as 12 and 10. Nobody has a line-up
  // 2, which gives an empty list and not line-up 0.
  expect([1, 2].map(levelsIn)).toEqual([[undefined, 12, undefined, 10], []]);
});

test('monsters stand where they will fight, and cannot be looked into', async () => {
  const game = await enterGame();
  const { CardPreviewPanel } = await import('#features/Others/CardPreviewPanel');
  const panel = CardPreviewPanel.getMe();
  panel.showMe('10011_0|10041_7');
  await game.sees('敌方阵容');
  // Hidden cells yield false, so the list shows the place of each monster as well as its level.
  expect(panel.view.listCard.cells.map((cell) => cell.visible && cell.card!.Level)).toEqual([
    false,
    false,
    2,
    1,
    false,
    false,
    false,
    false,
    false,
  ]);
  await game.row('listCard', 3).tap();
  await game.floats('无法查看该对手的信息');
});

test('the tips of a hero show what counts, and explain an attribute until something else is tapped', async () => {
  const game = await enterGame();
  const { CardAttrPanel } = await import('#features/card/CardAttrPanel');
  const { RawCardTip } = await import('#features/card/RawCardTip');
  RawCardTip.getMe().open((await toolOf()).genCard(XIYUE));
  await game.sees('（5阶）');
  // The tip shows an unowned hero at grade 5, so the server has to reckon with the same grade to
  // match.
  expect(Number(game.read('labCP'))).toBe(strengthOf({ cardid: XIYUE, insqua: 5 }).power);
  await game.tap('btnClose');

  // Fractions are cut off, 99.9 to 99. Of the two entries of type 23 the later one counts, 12 and
  // not 13, and type 5 isn't listed.
  const attr = [
    { type: 1, value: 99.9 },
    { type: 5, value: 80 },
    { type: 23, value: 1 },
    { type: 23, value: 12.7, tipDesc: '更容易暴击' },
    { type: 24, value: 3 },
  ];
  CardAttrPanel.getMe().open({ attr });
  await game.sees('属性详情');
  expect([...game.rows('listBaseAttr'), ...game.rows('listAttr')].flat()).toEqual([
    '生命：',
    '99',
    '暴击：',
    '12',
    '抗暴：',
    '3',
  ]);
  await game.row('listAttr', 0).tap();
  await game.sees('更容易暴击');
  await game.row('listAttr', 1).tap();
  await game.sees('更容易暴击');
  await game.tap('imgBg');
  await game.seesNo('更容易暴击');
});

test.each([
  [{ Star: 5 }, 'star'.repeat(5)],
  [{ Star: 13 }, 'star2'.repeat(3)],
  [{ Star: 0 }, ''],
  [{ pSLevel: 7 }, 'fuling2'.repeat(2)],
  [{ showAll: true, Star: 6 }, 'star1star1(star1)(star1)(star1)'],
  [{ showAll: true, maxStar: true, Star: 13 }, 'star2'.repeat(5)],
])('a row of stars that showed nine shows %o', async (settings, expected) => {
  await enterGame();
  const { CardStarList } = await import('#features/card/runtime/CardStarList');
  // Nine stars are set first and the settings after them on the same row, so any star that isn't
  // hidden again would show up in the names.
  const row = Object.assign(new CardStarList(), { Star: 9 }, settings);
  const shown = (row.children as Image[]).filter(({ visible }) => visible);
  // Each picture is reduced to its name, with brackets around the dimmed ones.
  const names = shown.map(({ skin, alpha }) => skin.replace(/.*img_(.*)\.png/, alpha < 1 ? '($1)' : '$1'));
  expect(names.join('')).toBe(expected);
});

test.each([
  ['badge', 170006],
  ['godhood', 180001],
  ['rune', 150001],
])('a %s that comes into the bag calls to the hero who could wear it', async (_, id) => {
  // Gold and the pieces to wear are set to 0, as they could light the dot themselves. It has to be
  // dark before the gift, or its light would prove nothing.
  const game = await enterGame({
    level: 120,
    items: { 110010: 0, 110011: 0, [Coin.GOLD]: 0 },
    before: (player) => changeHero(player, heroesOf(player)[0]!, { cardid: 250409, lev: 160, insqua: 6 }),
  });
  expect(game.hasDot('btnCard')).toBe(false);
  give(game.player!, [id, 1]);
  await game.pass(500);
  expect(game.hasDot('btnCard')).toBe(true);
});
