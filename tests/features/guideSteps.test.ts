/*
 * Builds small tables of guide rows, pushes one of them into the guide manager of a running game
 * and plays through it with taps, keys and elapsed time. withRows puts its own table behind the
 * lookup of GuideTpl and hands back the game, together with ways to push a chain, to count its
 * callbacks and to read the saved checkpoint. The table has to be in place before the first push,
 * since rows are found by their number. Where a chain should end, expectOver waits for the manager
 * to stop and then looks for anything left on the screen.
 */
import { expect, test, vi } from 'vitest';
import type { List, Sprite } from '#engine';
import { type GuideTpl, GuideType } from '#features/guide/GuideTpl';
import { enterGame, type Game, type Player } from '../harness/index.ts';
import { Newcomer } from '../harness/Newcomer.ts';

// The tutorial's machinery, on made-up rows. The real ones are played in guide.test.ts.

type Row = Partial<GuideTpl>;
/**
 * Card ids for the dragging test: the first is the hero to be picked up, the second the one he is
 * dropped on.
 */
const [LANTERN, GUARD] = [250405, 220804];
const CHEST = 310001;
/**
 * The row that most others are spread from, so a test names only what differs from a click on the
 * mail button.
 */
const MAIL: Row = { type: GuideType.CLICK, uiName: 'zhujiemian3', compName: 'btnMail' };
/**
 * A control that the guide waits for in vain. Unlike the misspelt btnMeil further down, this name
 * raises no alert.
 */
const NOWHERE: Row = { ...MAIL, compName: 'btnTipEndless' };
const BAG: Row = { uiName: 'bag', compName: 'listItems' };
/**
 * What is given in more is spread last, so it wins over the type and the words.
 */
const says = (words: string, more?: Row): Row => ({ type: GuideType.SPEAK, words, ...more });

/** A player in the city, and a table of these rows: forced, numbered from 1 and chained, unless they say otherwise. */
async function withRows(rows: Row[], player?: Player) {
  const game = await enterGame(player);
  const { LaunchConfig } = await import('#game/kyr/bootstrap/LaunchConfig');
  const { LoginInfo } = await import('#game/kyr/login/LoginInfo');
  // A row without these fields is forced, has no delay and no offset, and names no checkpoint.
  const plain = { forceGuide: 1, offGuideID: 0, protectGuideID: 0, toNextCD: 0, offX: 0, offY: 0, selectIndex: 0 };
  // Three rows get the successors 2, 3 and 0, and 0 ends the chain. The row itself is spread last,
  // so a test can set nextGuideID to close a circle or to point at a row that doesn't exist.
  const table = rows.map((row, i) => ({ ...plain, guideID: i + 1, nextGuideID: rows[i + 1] ? i + 2 : 0, ...row }));
  // Row 1 is table[0], so a row must not bring a guideID of its own. An id beyond the table, such
  // as 99, gives undefined.
  (await import('#features/guide/GuideTpl')).GuideTpl.peek = (id) => table[Number(id) - 1] as GuideTpl | undefined;
  // Keeps the arguments that the game was entered with and only sets guide.
  LaunchConfig.init({ ...LaunchConfig.args, guide: 'true' });
  const guides = game.managers.guideManager;
  // Shared by all pushes of one game, so its count adds up over several chains.
  const ended = vi.fn();
  // The 400 give the first step time to appear. With clearQueue the new chain replaces what is
  // running and waiting, instead of queueing behind it.
  const push = async (id = 1, clearQueue = false) => {
    guides.pushGuide(id, false, ended, clearQueue);
    await game.pass(400);
  };
  // The row from which the tutorial would be taken up again, or 0 when there is nothing to resume.
  const checkpoint = () => LoginInfo.savedData.getSaveData(1);
  return { game, guides, ended, push, checkpoint, newcomer: new Newcomer(game) };
}

/** What the tutorial has on the screen. */
const traces = (game: Game) => [
  ...game.client.KYRRender.myTips.children.filter(({ visible }) => visible),
  ...game.screen.nodes().filter(({ name }) => name === 'guideHand'),
];

/**
 * Compares names instead of nodes, so a failure tells which tip or hand was left behind.
 */
async function expectOver(game: Game): Promise<void> {
  await game.until(() => !game.managers.guideManager.running, 'the end of the tutorial', 1000);
  expect(traces(game).map(({ name }) => name)).toEqual([]);
}

// The checkpoint reads 1, 2, 2, 4 and at last 0. It follows offGuideID as each row comes up; the 3
// of the second row's protectGuideID isn't seen, because the third row has put its 4 there by the
// time of the next reading.
test('a chain speaks, shields all but its target, keeps its checkpoints and calls back once', async () => {
  const { game, ended, push, checkpoint } = await withRows([
    says('灯拿稳。', { offGuideID: 1 }),
    { ...MAIL, bbWords: '看看信。', offGuideID: 2, protectGuideID: 3 },
    says('一闪就过。', { forceGuide: 0, toNextCD: 2000, speakerName: '老锚', offGuideID: 4 }),
  ]);
  await push();
  // A forced row with toNextCD 0 stays until it is tapped, however long that takes.
  await game.pass(20_000);
  expect([game.read('labMyName'), game.read('labContent'), checkpoint()]).toEqual(['【阿盏】', '灯拿稳。', 1]);
  await game.tap('btnSkip');
  // The harness throws at once when something covers the control, so the call is wrapped in a
  // function and not awaited.
  expect(() => game.tap('btnBag'), 'between two forced steps').toThrow('lies over it');
  await game.sees('看看信。');
  expect(() => game.tap('btnBag')).toThrow('lies over it');
  expect(checkpoint()).toBe(2);
  await game.pass(600);
  // Not awaited, so that the next line reads the checkpoint before the server has answered.
  game.tap('btnMail');
  expect(checkpoint(), 'until the server has done it').toBe(2);
  await game.sees('老锚');
  expect([game.managers.mailManager.isOpen, ended.mock.calls.length, checkpoint()]).toEqual([true, 0, 4]);
  // Longer than the 2000 of toNextCD, after which the last row leaves without a tap.
  await game.pass(2200);
  await expectOver(game);
  expect([checkpoint(), ended.mock.calls.length]).toEqual([0, 1]);
});

// The function in each case reads the effect of the tap from the game itself. It must be false
// before the push and true at the end, which shows that the step has brought it about.
test.each<[string, Row, (game: Game) => unknown]>([
  ['an item', { ...BAG, type: GuideType.USE_BAG_ITEM, itemID: CHEST }, (game) => game.texts.includes('木匣')],
  [
    'a child of a cell',
    { ...BAG, type: GuideType.CLICK_LIST_ITEM, cellItem: 'imgCtn' },
    (game) => game.client.KYRRender.myFloat.getChild('uiShield'),
  ],
  [
    'a tab',
    { type: GuideType.SELECT_LIST_ITEM, uiName: 'bag', compName: 'tabBagType', selectIndex: 1 },
    (game) => game.managers.bagManager.view.tabBagType.selectedIndex === 1,
  ],
])('%s is tapped by the player, or for him when the time is up', async (_, row, isDone) => {
  // With 0 the player has to follow the hand. With 1000 nobody taps, and after 1200 the guide must
  // have done it for him. Both rounds enter a game of their own.
  for (const toNextCD of [0, 1000]) {
    const { game, push, newcomer } = await withRows([{ ...row, toNextCD }]);
    await game.tap('btnBag');
    await game.pass(500);
    expect(isDone(game)).toBeFalsy();
    await push();
    if (toNextCD) await game.pass(1200);
    else await newcomer.follow();
    await expectOver(game);
    expect(isDone(game)).toBeTruthy();
  }
});

test('shield and hand follow a cell while its list scrolls', async () => {
  const row = { type: GuideType.CLICK_LIST_ITEM, uiName: 'zhandou7', compName: 'listRwds', selectIndex: 9 };
  const { game, push, newcomer } = await withRows([row]);
  await game.open(game.managers.stageRwdManager);
  await push();
  await game.pass(600);
  const list = game.find<List>('listRwds');
  // Taken as a number before the scrolling, because asked is read anew afterwards.
  const before = newcomer.asked!.y;
  // Moving the bar by 200 lifts the cells by 200, so the place that is asked for must have a y
  // that is 200 smaller.
  list.scrollBar.value += 200;
  await game.settle();
  expect(newcomer.asked!.y).toBeCloseTo(before - 200);
  // The neighbour stays covered, so the gap in the shield has moved along with cell 9 and hasn't
  // grown.
  expect(() => game.engine.tap(list.getCell(8)!)).toThrow('lies over it');
  game.engine.tap(list.getCell(9)!);
  await game.settle();
  await expectOver(game);
});

// The last column is the field of the bag's view whose state is compared. In the third case
// compName joins several controls with underscores, and the nobody among them has no control,
// which must not keep the others from being shown.
test.each<[string, Row, string]>([
  ['a control', { type: GuideType.PANEL_HIGHLIGHT, uiName: 'bag', compName: 'btnClose' }, 'btnClose'],
  ['a part of a cell', { ...BAG, type: GuideType.LIST_HIGHLIGHT, cellItem: 'imgCtn' }, 'listItems'],
  ['several', { type: GuideType.HIGH_SPEAK, uiName: 'bag', compName: 'btnClose_nobody_tabBagType' }, 'tabBagType'],
])('what is only shown takes no tap, and is as it was afterwards: %s', async (_, row, name) => {
  const { game, push, newcomer } = await withRows([{ ...row, bbWords: '请看。' }]);
  await game.tap('btnBag');
  await game.pass(500);
  const control: Sprite = Reflect.get(game.managers.bagManager.view, name);
  // Parent, position among the siblings and mouse state are what a highlight could leave changed.
  const state = () => [control.parent, control.parent!.children.indexOf(control), control.mouseEnabled];
  const [before, place, texts] = [state(), game.screen.boundsOf(control)!, game.texts];
  await push();
  await game.sees('请看。');
  // While the words are up only the place is compared. Parent and order are checked after the
  // step, which leaves the guide free to lift the control out of its parent in the meantime.
  expect(game.screen.boundsOf(control)).toEqual(place);
  // A point within the control, 40 to the right of its corner and 30 below. The tap ends the step
  // without reaching the control.
  await newcomer.tapAt({ x: place.x + 40, y: place.y + 30 });
  await expectOver(game);
  // Compared by identity, one by one, so a failure shows which of the three has changed.
  expect(state().map((one, i) => one === before[i])).toEqual([true, true, true]);
  expect([game.screen.boundsOf(control), game.texts]).toEqual([place, texts]);
});

test('one hero is dragged onto another', async () => {
  // For this type cellItem holds the dragged hero's card id as text, and selectIndex holds a card
  // id too, not a position in a list.
  const row = { type: GuideType.SWAP_SPRITE, uiName: 'yingxiongbuzhen', cellItem: `${LANTERN}`, selectIndex: GUARD };
  const { game, guides, push, newcomer } = await withRows([row]);
  const editor = game.managers.cardFormatManager;
  await game.does(() => editor.openID());
  await push();
  await game.pass(600);
  const from = newcomer.asked!;
  const to = editor.getModelBoxByCardID(GUARD)!.parent!.toGlobal({ x: 75, y: 75 });
  const { pointer } = game.engine;
  expect(guides.running).toBe(true);
  // The drag is played by hand, with a stop halfway, and both the last move and the release are
  // given time to settle.
  pointer.press(from.x, from.y);
  pointer.move((from.x + to.x) / 2, (from.y + to.y) / 2);
  pointer.move(to.x, to.y);
  await game.settle();
  pointer.release(to.x, to.y);
  await game.settle();
  // The manager may have dropped the step already, and a missing curGuide then counts as done.
  expect(guides.curGuide?.isDone ?? true).toBe(true);
  await expectOver(game);
});

test('a step may open the making of a role', async () => {
  // Needs neither a window nor a control, and the chain ends without a tap once the screen is
  // there.
  const { game, push } = await withRows([{ type: GuideType.SHOW_CREATE_ROLE }]);
  await push();
  await game.sees('开启旅程');
  await expectOver(game);
});

const SEVERAL: Row = { type: GuideType.HIGH_SPEAK, uiName: 'zhujiemian3', compName: 'btnMail_btnRank' };
/**
 * The keys appear in the titles of the cases and are used to look the function up again.
 */
const WAYS_OUT: Record<string, (game: Game) => unknown> = {
  skipped: (game) => game.tap('btnSkipGuide'),
  'cut off': (game) => game.loseLine(),
};
// Two ways out times four kinds of step make eight cases.
test.each(
  Object.keys(WAYS_OUT).flatMap((way) =>
    [MAIL, says('且慢。'), SEVERAL, { ...MAIL, type: GuideType.PANEL_HIGHLIGHT }].map(
      (row) => [row.type, way, row] as const,
    ),
  ),
)('a step of type %i that is %s leaves nothing behind, and nobody waiting', async (_, way, row) => {
  // The second row is there to be abandoned: its words must not come up after the first step was
  // left. Neither row has an offGuideID, so a new login has nothing to resume.
  const { game, ended, push } = await withRows([{ ...row, bbWords: '这里。', showSkipT: 2000 }, says('后话。')]);
  await push();
  // Only 400 have passed since the push, and the button is due at 2000. After the next wait it is
  // 2400.
  expect(() => game.find('btnSkipGuide')).toThrow();
  await game.pass(2000);
  await WAYS_OUT[way]!(game);
  await expectOver(game);
  expect(ended).toHaveBeenCalledTimes(1);
  // A tap throws when something covers its target, so this also shows that the shield is gone.
  await game.tap('btnMail');
  await game.until(() => game.managers.mailManager.isOpen, 'the mailbox');
});

test('the button that skips makes room for what is asked for, and for a window that comes in between', async () => {
  const { game, push } = await withRows([{ ...MAIL, compName: 'btnWeafare', showSkipT: 500 }]);
  await push();
  await game.pass(1000);
  game.find('btnSkipGuide');
  // A window over the step must not have the skip button lying on top of it or within reach.
  await game.open(game.managers.levChange);
  expect(() => game.tap('btnSkipGuide')).toThrow();
  await game.tap('imgClose');
  await game.tap('btnWeafare');
  await game.sees('福 利');
});

test('the button that skips leaves the words in sight', async () => {
  const words = '从这里认识几位吧。';
  const { game, push } = await withRows([{ ...MAIL, compName: 'btnFriend', bbWords: words, showSkipT: 500 }], {
    level: 30,
  });
  await push();
  await game.pass(1000);
  const [button, bubble] = [game.find('btnSkipGuide'), game.find(words).parent!].map(
    (one) => game.screen.boundsOf(one)!,
  );
  // They must not overlap in height. With a bubble from 100 to 160, the button has to begin at 160
  // or lower down, or end at 100 or higher up.
  expect(button!.y >= bubble!.y + bubble!.height || button!.y + button!.height <= bubble!.y).toBe(true);
});

// The third row asks for an item that this player hasn't got. The check reaches back to the first
// row of the errand, so after the opening words rows 2 to 4 are left out and the chain goes on at
// 5, the protectGuideID of the row that can't be paid.
test('whoever lacks what an errand costs is led on from where he would be after it', async () => {
  const errand = { offGuideID: 2, bbWords: '去召唤。' };
  const { game, ended, push } = await withRows([
    says('赢了！', errand),
    { ...MAIL, ...errand },
    { ...MAIL, ...errand, itemID: CHEST, selectIndex: 99, protectGuideID: 5 },
    says('召唤好了？'),
    says('出发吧。'),
  ]);
  await push();
  await game.sees('赢了！');
  await game.tap('btnSkip');
  await game.sees('出发吧。');
  await game.tap('btnSkip');
  await expectOver(game);
  expect(ended).toHaveBeenCalledOnce();
});

test('an errand for a thing that is gone already is left out to its end', async () => {
  const rows = [
    says('有个包裹。', { offGuideID: 2 }),
    { ...MAIL, offGuideID: 2 },
    { ...BAG, type: GuideType.USE_BAG_ITEM, itemID: CHEST },
  ];
  // The count of 0 takes the chest away. The last row then has nothing to use, and the click on
  // the mail button that leads up to it is dropped as well.
  const { game, ended, push } = await withRows(rows, { items: { [CHEST]: 0 } });
  await push();
  await game.tap('btnSkip');
  await expectOver(game);
  expect(ended).toHaveBeenCalledOnce();
});

test('nobody is sent to where he is', async () => {
  // The home button leads to the screen that is already open, so the step counts as done and the
  // next words come without a tap.
  const { game, push } = await withRows([{ ...MAIL, uiName: 'zhujiemianxia', compName: 'btnHome' }, says('到了。')]);
  await push();
  await game.sees('到了。');
});

test('nobody is kept behind a shield to close a window that he has closed himself', async () => {
  // The second row isn't forced, which leaves the player free to close the mailbox while it waits
  // for the bag.
  const [opens, waits] = [MAIL, { ...BAG, type: GuideType.CLICK, forceGuide: 0 }];
  const { game, push } = await withRows([
    opens,
    waits,
    { ...MAIL, uiName: 'youjian', compName: 'btnClose' },
    says('到了。'),
  ]);
  await push();
  await game.tap('btnMail');
  await game.pass(500);
  await game.tap('btnClose');
  await game.tap('btnBag');
  await game.tap('listItems');
  // The third row wants the mailbox closed, which it is already. The limit of 2000 makes sure that
  // it is passed over soon.
  await game.until(() => game.texts.includes('到了。'), 'the next step', 2000);
});

test('nobody speaks over a new level', async () => {
  const { game, push } = await withRows([says('灯拿稳。')]);
  await game.open(game.managers.levChange);
  await push();
  await game.pass(20_000);
  await game.seesNo('灯拿稳。');
  await game.tap('imgClose');
  await game.sees('灯拿稳。');
});

test('a step that was cut off before it was done comes again', async () => {
  // The row names itself as its checkpoint. Nothing has been tapped when the line is lost, so the
  // next login starts with it again.
  const { game, push } = await withRows([
    { ...MAIL, bbWords: '看看信。', offGuideID: 1, protectGuideID: 2 },
    says('后话。'),
  ]);
  await push();
  await game.loseLine();
  await game.sees('看看信。');
});

// The number is how long the guide holds on to such a step before it goes on.
test.each<[string, Row, number]>([
  ['belongs elsewhere', { ...MAIL, uiName: 'bag', compName: 'btnClose' }, 1500],
  ['never comes', NOWHERE, 15_000],
  ['waits for nothing', { type: GuideType.HERO_EXPD_MULTI_HILIGHT }, 15_000],
  ['is misspelt', { ...MAIL, compName: 'btnMeil' }, 0],
])('after a step that %s the chain goes on, and the screen is free at its end', async (_, row, ms) => {
  const { game, guides, ended, push } = await withRows([says('先说。'), row]);
  const { AlertBox } = await import('#game/kyr/bootstrap/AlertBox');
  // Keeps the alert from opening over the screen and records what it would have said.
  const alert = vi.spyOn(AlertBox, 'show').mockImplementation(() => undefined as never);
  await push();
  await game.tap('btnSkip');
  await game.pass(ms - 1000);
  expect(guides.running).toBe(true);
  // Goes 600 beyond the limit: a step that is held for 15000 still runs at 14000 and must be over
  // at 15600.
  await game.pass(1600);
  await expectOver(game);
  expect(ended).toHaveBeenCalledTimes(1);
  expect(alert.mock.calls).toEqual(ms ? [] : [['提示', '引导配置的控件不存在zhujiemian3中btnMeil']]);
});

test('who waits behind the shield for a step that never comes can skip it', async () => {
  const { game, ended, push } = await withRows([says('先说。'), { ...NOWHERE, showSkipT: 4000 }]);
  await push();
  await game.tap('btnSkip');
  // The button is due at 4000, long before the guide would drop the step by itself at 15000.
  await game.pass(5000);
  await game.tap('btnSkipGuide');
  await expectOver(game);
  expect(ended).toHaveBeenCalledTimes(1);
  await game.tap('btnMail');
});

test('Escape is shielded too; a window that comes in between can be closed; one that goes ends its step', async () => {
  const { game, push } = await withRows([
    { ...BAG, type: GuideType.CLICK_LIST_ITEM, bbWords: '这个。' },
    says('后话。'),
  ]);
  const { bagManager } = game.managers;
  await game.tap('btnBag');
  await push();
  await game.press('Escape');
  expect(bagManager.isOpen).toBe(true);
  await game.open(game.managers.mailManager);
  await game.seesNo('这个。');
  await game.tap('btnClose');
  await game.sees('这个。');
  // The cell belongs to the bag, so when the bag goes the step has lost its target and the chain
  // moves on.
  bagManager.closeMe();
  await game.sees('后话。');
});

// The errand is in the bag, but the player has the mailbox open. Words pushed meanwhile must
// neither replace the checkpoint 1 nor make the guide forget the errand, which returns once the
// mailbox is closed.
test('what is said where somebody has strayed to leaves his errand waiting, also for the next login', async () => {
  const { game, guides, push, checkpoint, newcomer } = await withRows([
    { ...BAG, type: GuideType.CLICK, compName: 'btnClose', offGuideID: 1, nextGuideID: 0 },
    says('路上。', { nextGuideID: 0 }),
    says('还在路上。'),
  ]);
  await game.tap('btnMail');
  await push();
  await game.until(() => guides.isAstray, 'that he is left in peace');
  for (const [id, words] of [
    [2, '路上。'],
    [3, '还在路上。'],
  ] as const) {
    // Clears the queue, yet the errand survives, because the checkpoint still names it.
    await push(id, true);
    expect([game.read('labContent'), checkpoint()]).toEqual([words, 1]);
  }
  await game.tap('btnSkip');
  await game.until(() => guides.isAstray, 'that he is left in peace again');
  await game.tap('btnClose');
  await game.until(() => guides.curGuide?.guideID === 1, 'his errand');
  await game.tap('btnBag');
  await newcomer.follow();
  await expectOver(game);
});

// Five pushes bring three callbacks: from the id without a row, from the chain that is kept out,
// and from the last one when it ends. The first chain and the row waiting behind it are cleared
// away and stay silent.
test('who pushes is called back whatever becomes of his chain, unless a round of a battle clears it away', async () => {
  const { game, guides, ended, push } = await withRows([
    says('甲一', { nextGuideID: 2 }),
    says('甲二', { nextGuideID: 1, disForce: 1 }),
    says('乙', { nextGuideID: 99 }),
  ]);
  await push(99);
  expect([ended.mock.calls.length, guides.running], 'without a row').toEqual([1, false]);
  // Row 2 leads back to row 1, which is on the screen, so only row 2 is left waiting.
  await push(1);
  expect(guides.guideList.length, 'a circle is walked once').toBe(1);
  // The first chain moves on to its second row, and the newcomer waits behind it.
  await push(3);
  expect([game.read('labContent'), guides.guideList.map(({ guideID }) => guideID)]).toEqual(['甲二', [3]]);
  // While the row with disForce is up, this chain is turned away: its caller hears at once and the
  // queue stays as it was.
  await push(1);
  expect([ended.mock.calls.length, guides.guideList.length], 'kept out').toEqual([2, 1]);
  await push(3, true);
  expect(game.read('labContent')).toBe('乙');
  await game.tap('btnSkip');
  await expectOver(game);
  expect(ended).toHaveBeenCalledTimes(3);
});

test.each([
  [30, true],
  [31, false],
])('at level %i an unasked hint comes: %s', async (level, comes) => {
  const { guides } = await withRows([MAIL], { level });
  // Level 30 is the last at which the hint is let in. The answer is there as soon as the call
  // returns.
  guides.checkPushNoobGuide(1);
  expect(guides.running).toBe(comes);
});
