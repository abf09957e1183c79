/*
 * Plays the bag, and the tips and reward popup around it, from both ends: a test sets up a
 * player's items on the server, taps through the client, and compares the screen with the server's
 * bag, heroes and wealth. Many tests go through tapInBag, which finds a thing by its base id, and
 * read the popup with game.obtained, whose texts are a name and, for more than one, ×count. A tap
 * without await is used where something has to happen while the tap's own request is still under
 * way. Other tests open the tips and the popup directly.
 */
import { expect, test } from 'vitest';
import type { TextInput } from '#engine';
import { BagCmd } from '#features/bag/BagCmd';
import { OthersCmd } from '#features/Others/OthersCmd';
import { ItemType } from '#game/resource/pattern/ItemKind';
import { ItemNotice } from '#gamePlay/proxys/logicImpl/ItemNotice';
import { heldOf } from '../../world/server/game/bag.ts';
import { freePlaces, giveHero, heroesOf } from '../../world/server/game/card/index.ts';
import { contentsOf } from '../../world/server/game/contents.ts';
import { Coin, give, items, lotsOf, type Player, pay } from '../../world/server/game/kit/index.ts';
import { enterAsVeteran, enterGame, type Game } from '../harness/index.ts';
import { leaveRoom } from '../harness/leaveRoom.ts';

/**
 * Worth 5,000 gold apiece in the first test: 11 of them make 55,000, and one more makes 60,000.
 */
const PURSE = 330004;
const SUPPER = 330013;
const STONE = 300001;
const CHOICE = 310005;
/** Of 老锚, who takes 50. */
const FRAGMENT = 2102001;
/**
 * Twelve left-over fragments sell for 96 of these, 8 for each.
 */
const SOULS = Coin.FELLOW_SPIRIT;

/** Taps a thing in the bag. */
async function tapInBag(game: Game, id: number, tab = '道具') {
  // The bag may still be open from an earlier call, so it is opened only when it isn't.
  if (!game.managers.bagManager.isOpen) await game.tap('btnBag');
  await game.tap(tab);
  await game.pass(700);
  // Rows are tapped by place, so the id is looked up in the list's data. The first match wins,
  // which can't tell apart two things of one base id, and a thing that isn't under this tab gives
  // -1.
  const index = game.managers.bagManager.view.listItems.array.findIndex((item) => item!.dwBaseId === id);
  await game.row('listItems', index).tap();
}

// Gold starts at 0, so the wealth read later is just what the purses paid.
test('a heap is used in the number that was chosen, a single thing through its tip', async () => {
  const game = await enterGame({ items: { [PURSE]: 12, [Coin.GOLD]: 0 } });
  await tapInBag(game, PURSE);
  expect(game.read('inputCnt')).toBe('12/12');
  // The tap makes the field ready to be overwritten: typing 3 gives 3, not 123.
  await game.tap('inputCnt');
  game.find<TextInput>('inputCnt').type('3');
  expect(game.read('inputCnt')).toBe('3');
  // What is typed is kept between 1 and the number held: 50 becomes 12, 0 becomes 1, and 10 stays.
  for (const [typed, shown] of [
    ['50', '12'],
    ['0', '1'],
    ['10', '10'],
  ] as const) {
    await game.write('inputCnt', typed);
    expect(game.read('inputCnt').split('/')[0]).toBe(shown);
  }
  // One more than the 10 typed last, so 11 stays chosen when the heap grows from 12 to 15.
  await game.tap('btnAdd1');
  // what comes meanwhile can be chosen too, and isn't by itself
  give(game.player!, [PURSE, 3]);
  await game.settle();
  expect(game.read('inputCnt')).toBe('11/15');
  await game.tap('btnUse');
  expect(await game.obtained()).toEqual([expect.stringMatching(/^金币×/)]);
  // Of 15 purses 11 are used and 4 remain.
  expect([game.bag[PURSE], game.wealth(Coin.GOLD)]).toEqual([4, 55_000]);
  // Takes three of the last four, because only a single thing goes through the tip.
  pay(game.player!, [PURSE, 3]);
  await game.settle();

  await tapInBag(game, PURSE);
  await game.sees('拥有1个');
  await game.tap('btnUse');
  await game.tap('btnUse');
  await game.obtained();
  expect(game.wealth(Coin.GOLD)).toBe(60_000);
});

test('without room in the bag nothing is opened', async () => {
  const game = await enterGame({ items: { [PURSE]: 3 }, before: (player) => leaveRoom(player, 3) });
  await tapInBag(game, PURSE);
  // The grey button still answers a tap, with a message. The client refuses by itself, so no
  // request may have gone out.
  expect(game.find('btnUse')).toMatchObject({ gray: true });
  await game.tap('btnUse');
  await game.floats('背包空间不足');
  expect(game.sentOf(ItemNotice.REQ_BATCH_USE)).toEqual([]);
});

test('a skin is activated from the bag', async () => {
  const [skin, hero] = [340001, 210105];
  const game = await enterGame({ items: { [skin]: 1 }, before: (player) => giveHero(player, hero) });
  await tapInBag(game, skin);
  await game.tap('btnUse');
  await game.floats('皮肤激活成功');
});

test('a ticket leads from the bag to the draw that takes it, among several in one place', async () => {
  const limited = 320002;
  // The limited one has to stay last: its branch in the loop doesn't close anything, whereas the
  // others go back to the bag for the next ticket.
  const tickets = [320001, 320003, 320045, 320046, 320016, 320061, 300022, 320125, limited];
  const game = await enterGame({ level: 100, items: Object.fromEntries(tickets.map((ticket) => [ticket, 10])) });
  for (const ticket of tickets) {
    await tapInBag(game, ticket);
    await game.tap('btnUse');
    // this one says its price only once a hero is chosen
    if (ticket === limited) await game.sees('英雄点将');
    else {
      // The ticket's own icon has to be in sight, which shows that the place opened is one that
      // takes this ticket.
      const seen = game.screen.inSight(game.screen.nodes()) as { skin?: string }[];
      expect(seen.map(({ skin }) => skin)).toContainEqual(expect.stringContaining(`icon/${ticket}.`));
      // Closes windows until the bag's title shows again, however many lie above it.
      while (!game.texts.includes('背 包')) await game.tap('btnClose');
    }
  }
});

test('a way to get an item leads to the tab that gives it', async () => {
  const game = await enterGame({ level: 100 });
  const { GetWayTip } = await import('#features/tips/GetWayTip');
  // Four of these share the way 寻宝转盘 and differ only in the tab, so reaching the right window
  // isn't enough to pass.
  for (const [item, way, tab] of [
    [300022, '寻宝转盘', '高级转盘'],
    [381000, '寻宝转盘', '战术'],
    [330008, '每日任务', '周常'],
    [140501, '寻宝转盘', '宝石'],
    [300024, '寻宝转盘', '星空'],
    [300005, '深渊回廊', '深渊商店'],
  ] as const) {
    GetWayTip.getMe().openID(item);
    await game.sees('获取途径');
    await game.row('listGetWay', way).tap('btnGoto');
    // The open tab is found by its state: of all nodes that are selected, the texts of the
    // children must include the tab's name.
    const open = game.screen.nodes().filter((node) => 'selected' in node && node.selected);
    expect(open.flatMap((node) => node.children.map((child) => game.screen.textOf(child)))).toContain(tab);
  }
});

test('a way to a tab that has yet to open says from when on', async () => {
  const game = await enterGame({ level: 47 });
  const { GetWayTip } = await import('#features/tips/GetWayTip');
  // Each level lies above the player's 47, so the row carries the level instead of leading there.
  for (const [item, way, level] of [
    [300022, '寻宝转盘', 50],
    [381000, '寻宝转盘', 74],
    [160021, '占卜', 80],
  ] as const) {
    await game.does(() => GetWayTip.getMe().openID(item));
    expect(game.row('listGetWay', way).texts).toEqual([way, `${level}级开启`]);
  }
});

test('whatever says that it can be used leads somewhere or holds something', async () => {
  const { player } = await enterGame();
  // Things with an action lead somewhere and skins are put on, so both are left out; whatever
  // remains must have contents.
  const usable = items.all.filter(
    ({ useStr, gameActionId, fashion }) => useStr && useStr !== '0' && !gameActionId && !fashion,
  );
  // These don't go through the check for contents, as what a choice box gives depends on what is
  // picked.
  const isChoice = (id: number) =>
    items.row(id).typeName === '自选宝箱' || items.row(id).type === ItemType.GLORY_FRAGMENT;
  const empty = usable.filter(({ id }) => !isChoice(id) && !lotsOf(contentsOf(player!, id, 20) ?? []).length);
  // Without this a filter that lets nothing through would make the next check pass on an empty
  // list.
  expect(usable.length).toBeGreaterThan(20);
  expect(empty.map(({ name }) => name)).toEqual([]);
});

test('one thing is chosen from a box, and a held plus counts by itself', async () => {
  const game = await enterGame({ items: { [CHOICE]: 7, [Coin.GOLD]: 0 } });
  await tapInBag(game, CHOICE);
  await game.tap('btnDone');
  // Chosen and left always add up to the seven boxes held: 7 and 0, then 1 and 6, later 3 and 4.
  const counts = () => [game.read('labCnt'), game.read('labLeft')];
  // Ten more than nothing would be too many, so the count stops at 7.
  await game.tap('+10');
  expect(counts()).toEqual(['7', '剩余宝箱：0']);
  // Another reward takes the place of the first and starts again at 1.
  await game.row('listItems', '金币').tap('labName');
  expect(counts()).toEqual(['1', '剩余宝箱：6']);
  // Down from 1 to 0, and with nothing chosen the button turns grey.
  await game.tap('btnDecrease');
  expect(game.find('btnDone')).toMatchObject({ gray: true });
  await game.tap('btnDone');
  await game.floats('请先选择奖励');

  const { pointer } = game.engine;
  // Presses through the pointer itself to control how long it is held. The second after the
  // release would show a count that runs on.
  const hold = async (name: string, ms: number) => {
    const { x, y } = game.row('listItems', '金币').find(name).toGlobal({ x: 24, y: 24 });
    pointer.press(x, y);
    await game.pass(ms);
    pointer.release(x, y);
    await game.pass(1000);
  };
  // at 700, 1015 and 1298 ms
  await hold('add', 1450);
  expect(counts()).toEqual(['3', '剩余宝箱：4']);
  // A long press on the thing itself opens its tip and leaves the count alone.
  await hold('item', 400);
  await game.sees('正面是铜鸦');
  await game.press('Escape');
  // who corrects his choice while it is on its way opens no more boxes
  game.world.game.faults.delay = 600;
  game.tap('btnDone');
  await game.pass(200);
  game.tap('btnDecrease');
  game.tap('btnDone');
  await game.pass(600);
  await game.obtained();
  // Three boxes were opened for 100,000 gold each, and four of the seven are left.
  expect([game.bag[CHOICE], game.wealth(Coin.GOLD)]).toEqual([4, 300_000]);
  await game.seesNo('任选其一');
});

test('fragments become heroes while there are enough, and the rest is sold', async () => {
  // 162 fragments are three heroes at 50 each and 12 over. The chooser starts at three and is
  // reduced to two.
  const game = await enterGame({ items: { [FRAGMENT]: 162, [SOULS]: 0 } });
  const heroes = heroesOf(game.player!).length;
  await tapInBag(game, FRAGMENT, '碎片');
  await game.tap('btnComp');
  await game.tap('btnReduce');
  game.tap('btnCom');
  // a correction comes too late
  game.tap('btnReduce');
  // The request for two is already on its way, so neither the reduction nor this tap changes what
  // comes.
  await game.tap('btnCom');
  expect(await game.obtained()).toEqual(['老锚×2']);

  // 62 are left, enough for one hero only, so it is made at once without asking for a number.
  await tapInBag(game, FRAGMENT, '碎片');
  await game.tap('btnComp');
  expect(await game.obtained()).toEqual(['老锚']);
  expect(heroesOf(game.player!)).toHaveLength(heroes + 3);

  await tapInBag(game, FRAGMENT, '碎片');
  // The last 12 fall short of 50, which leaves selling them.
  await game.tap('btnComp');
  await game.floats('碎片数量不足以合成英雄');
  await game.tap('btnMelt');
  await game.tap('btnAdd');
  // Adding to a full choice changes nothing: it stays at 12 of 12.
  expect([game.read('inputCnt'), game.rows('listRes')]).toEqual(['12/12', [['96']]]);
  await game.tap('btnResolve');
  await game.obtained();
  expect([game.bag[FRAGMENT] ?? 0, game.wealth(SOULS)]).toEqual([0, 96]);
  await game.sees('空空如也');
});

test('as many heroes are made as there are places; then the fragments stay, and the altar is offered', async () => {
  const before = (player: Player) => {
    // Fills the places with other heroes until one is free, so that 100 fragments, enough for two,
    // make only one.
    while (freePlaces(player) > 1) giveHero(player, 210205);
  };
  const game = await enterGame({ level: 30, items: { [FRAGMENT]: 100 }, before });
  await tapInBag(game, FRAGMENT, '碎片');
  await game.tap('btnComp');
  await game.tap('btnCom');
  expect(await game.obtained()).toEqual(['老锚']);
  await tapInBag(game, FRAGMENT, '碎片');
  await game.tap('btnComp');
  await game.sees('英雄背包空间不足，是否前往献祭？');
  expect(game.bag[FRAGMENT]).toBe(50);
});

test('the very piece of equipment that was tapped is sold', async () => {
  const SWORD = 110010;
  const game = await enterGame({ items: { [SWORD]: 2, 110011: 0 } });
  // Both swords have the same base id, and only the id of their own tells them apart. Row 1 is the
  // second, so a request that names the first would mean the wrong one was sold.
  const [first, second] = heldOf(game.player!, SWORD).map(({ id }) => id);
  await game.tap('btnBag');
  await game.tap('装备');
  await game.pass(700);
  await game.row('listItems', 1).tap();
  await game.tap('btnResolve');
  await game.tap('btnResolve');
  expect(await game.obtained()).toEqual(['金币×100']);
  expect(game.sentOf(BagCmd.REQ_MELT_EQUIP)).toMatchObject([{ itemonyids: [{ key: second }] }]);
  expect([heldOf(game.player!, SWORD).map(({ id }) => id), game.read('labCount')]).toEqual([[first], '1']);
});

test('what spoils says how long it lasts, and is of no use afterwards', async () => {
  const game = await enterGame({ items: { [SUPPER]: 2 } });
  // The label then shows 36 hours, so another 37 are sure to run past the end.
  await game.skip(35.5 * 3_600_000);
  await tapInBag(game, SUPPER);
  await game.tap('btnItem');
  expect(game.read('labTime')).toBe('1天12小时');
  await game.press('Escape');
  await game.skip(37 * 3_600_000);
  await tapInBag(game, SUPPER);
  expect(game.read('labTime')).toBe('已过期');
  await game.tap('btnUse');
  await game.floats('物品已到使用期限');
  expect(game.bag[SUPPER]).toBe(2);
});

test("a tip of what isn't the player's own only tells, and leads to where it is had", async () => {
  const game = await enterGame({ level: 8, items: { [STONE]: 0 } });
  const { SItemTips } = await import('#features/tips/SItemTips');
  SItemTips.showTips({ dwBaseId: STONE, dwCount: 5 }, true);
  await game.sees('垫脚用');
  await game.seesNo('出 售');
  await game.tap('btnGetWay');
  // The row carries the level 16, twice what this player has, so the tap on it below opens
  // nothing.
  expect(game.row('listGetWay', '日常副本').texts[1]).toContain('16');
  await game.row('listGetWay', '日常副本').tap();
  // Checked before the next tap as well, so that only the tap on 每日签到 can have opened it.
  expect(game.managers.signManager.isOpen).toBe(false);
  await game.row('listGetWay', '每日签到').tap();
  expect(game.managers.signManager.isOpen).toBe(true);
});

test('every item of the world has a tip that names it', async () => {
  const game = await enterGame();
  const { SItemTips } = await import('#features/tips/SItemTips');
  for (const { id, name } of items.all) {
    SItemTips.showTips({ dwBaseId: id });
    await game.sees(name);
    // Closes each tip before the next one, so that they don't pile up over all items.
    await game.press('Escape');
  }
});

test('the popup shows one thing after the other, offers another go, and says when it has closed', async () => {
  const game = await enterGame({ items: { 320001: 3 } });
  const { ItemGetPanel } = await import('#features/item/ItemGetPanel');
  const heard: string[] = [];
  const gains = [STONE, 110010, 110011, 110012, 110013, 340002].map((itemid) => ({ itemid }));
  const again = { label: '再抽1次', run: () => heard.push('again') };
  const options = { again, cost: { id: 320001, price: 1 }, onClose: () => heard.push('closed') };
  ItemGetPanel.getMe().showPanel(gains, options);
  await game.sees('进阶石');
  // Fewer than the six rows are there when the first is seen, which proves that they come in turn.
  expect(game.rows('listRwd').length).toBeLessThan(6);
  await game.sees('皮肤·椒姐...');
  // Three tickets held against a price of one.
  expect(game.read('labItem')).toBe('3/1');

  await game.row('listRwd', '进阶石').tap('boxIcon');
  await game.sees('垫脚用');
  // Closes the tip alone; the popup below has to survive it for the next button to be there.
  await game.press('Escape');
  // who taps it away by heart buys nothing
  const wayOut = () => game.find('btnConfirm').toNode({ x: 0, y: 0 }, game.engine.stage);
  const place = wayOut();
  // The other go runs first, and onClose follows exactly once.
  await game.tap('再抽1次');
  expect([heard, ItemGetPanel.getMe().isOpen]).toEqual([['again', 'closed'], false]);
  ItemGetPanel.getMe().showPanel([{ itemid: STONE }]);
  await game.sees('进阶石');
  // The confirm button stands in the same place with and without the button for another go beside
  // it.
  expect(wayOut()).toEqual(place);
});

test('what comes while the popup is still being loaded is shown with what it was loaded for', async () => {
  const game = await enterGame({ level: 40 });
  const { ItemGetPanel } = await import('#features/item/ItemGetPanel');
  await game.open(game.managers.quickHuntManager);
  // Not awaited, since settling could let the popup finish loading before the notice below is
  // sent.
  game.tap('btnFreeCombat');
  await game.until(() => ItemGetPanel.getMe().isComing, 'the first rewards');
  game.player!.send(OthersCmd.TIP_GOT_ITEM, { infos: [{ itemid: 320001, itemcount: 2 }] });
  const shown = await game.obtained();
  expect(shown).toEqual(expect.arrayContaining([expect.stringMatching(/^金币/), '召唤券×2']));
});

test('the popup makes way for a preview of what was got, and comes back with what was got meanwhile', async () => {
  const game = await enterAsVeteran();
  const { ItemGetPanel } = await import('#features/item/ItemGetPanel');
  ItemGetPanel.getMe().showPanel([{ itemid: STONE }]);
  await game.sees('进阶石');
  // The preview is asked for while the popup is still open, so the stone has yet to be taken away.
  game.managers.combatChlgManager.reqPreviewIns(2101);
  await game.sees('第1/');
  game.player!.send(OthersCmd.TIP_GOT_ITEM, { infos: [{ itemid: 320001, itemcount: 2 }] });
  // Speeds up the battle only to shorten the wait.
  game.engine.battleClock.scale = 5;
  await game.until(() => !game.managers.previewInsField.combating, 'the end');
  // What was open before comes first, and what arrived during the battle is added behind it.
  expect(await game.obtained()).toEqual(['进阶石', '召唤券×2']);
});

test("a skill's tip shows its next level only to who has it, and each level from the preview", async () => {
  const game = await enterGame();
  const { SkillTips } = await import('#features/tips/SkillTips');
  const skill = { dwBaseId: 210103, dwLevel: 1 };
  SkillTips.getMe().open(skill);
  await game.sees('不赊账');
  await game.sees('进阶到2阶后解锁');
  await game.seesNo('2级：');
  // Kept for comparison: with the next level added, the tip has to grow.
  const short = SkillTips.getMe().view.height;
  SkillTips.getMe().open({ ...skill, act: true });
  await game.sees('2级：');
  await game.seesNo('阶后解锁');
  expect(SkillTips.getMe().view.height).toBeGreaterThan(short);
  // a hero of twelve stars who hasn't risen yet
  SkillTips.getMe().open({ ...skill, dwLevel: 3, act: false });
  await game.sees('进阶到2阶后解锁');
  await game.seesNo('升到12星');
  SkillTips.getMe().open({ ...skill, act: true });
  // Exactly once, so the tag may be neither missing nor repeated.
  expect(game.texts.filter((text) => text === '【祝灯】')).toHaveLength(1);

  await game.tap('labAttr');
  await game.row('listSkill', '不赊账 LV.2').tap();
  expect(game.read('labLev')).toBe('2');
  // A level opened from the preview offers no further preview of levels.
  await game.seesNo('各级效果');
});
