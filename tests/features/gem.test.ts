/*
 * Takes gems through being worn, merged, awakened, fed, reset and handed back. withGems sets up a
 * player with one raised hero, atTheSockets and inTheBag lead to the two places where gems are
 * handled, and results are read from the client's bag by gemsOf or from the world's own state.
 * Where timing matters, faults.delay holds up the exchange, taps are left unawaited and pass moves
 * the clock, so that a second action falls into the wait for the first.
 */
import { expect, test } from 'vitest';
import { TempleCmd } from '#features/card/temple/TempleCmd';
import { GemCmd } from '#features/gem/GemCmd';
import { changeHero, giveHero, heroesOf, ownedBy, strengthOf, takeHeroes } from '../../world/server/game/card/index.ts';
import { awakenedOf, shift, stockOf } from '../../world/server/game/gem/bag.ts';
import { Coin, countOf, did, give } from '../../world/server/game/kit/index.ts';
import { setLevel } from '../../world/server/game/role.ts';
import type { Game } from '../harness/Game.ts';
import { enterAsVeteran, enterGame } from '../harness/index.ts';

/** Ids of the first level less one. Two red ones fit a weapon, and one pink one. */
const [RED, PINK, STONE, AWAKENED] = [140100, 140700, 140500, 141100];
const [DUST, CORE] = [300010, 300011];

/**
 * Goes by the level, so it finds the hero of withGems while the others stand at level 1. Once he
 * has lost his level, a reference kept from before is needed.
 */
const heroOf = (game: Game) => heroesOf(game.player!).find(({ lev }) => lev > 1)!;
/**
 * Counts by id as the client has them. Worn and awakened gems aren't among them, and an id without
 * stock has no key, so an empty bag equals {}.
 */
const gemsOf = (game: Game) =>
  Object.fromEntries(game.managers.gemManager.getGemBag().map(({ tpl, data }) => [tpl.id, data.dwCount]));

const withGems = (items: Record<number, number>, lev = 120) =>
  enterGame({
    level: 100,
    items: { [Coin.GOLD]: 1_000_000, ...items },
    before: (player) => void giveHero(player, 210110, { lev }),
  });

async function atTheSockets(game: Game): Promise<Game> {
  await game.tap('btnCard');
  await game.row('listPar', String(heroOf(game).lev)).tap();
  await game.tap('宝石');
  await game.sees('武器宝石');
  return game;
}

async function inTheBag(game: Game, row?: number): Promise<Game> {
  await game.tap('btnBag');
  await game.tap('宝石');
  if (row !== undefined) await game.row('listGem', row).tap();
  return game;
}

/**
 * The row counts within the group, where the highest level comes first: of the red ones, level 6
 * is taken before level 1.
 */
async function wear(game: Game, socket: string, group: string, row = 0): Promise<void> {
  await game.tap(socket);
  await game.row('listGroup', group).row('gems', row).tap();
}

test('sockets open by their rules and hold only so many alike; what is worn counts, and comes back', async () => {
  const game = await atTheSockets(await withGems({ [RED + 1]: 3, [RED + 6]: 1, [PINK + 1]: 1 }, 60));
  const power = () => game.managers.cardMain.Card!.Cp;
  const bare = power();
  await game.tap('box3');
  await game.floats('英雄80级开启');
  await game.tap('box5');
  await game.floats('开服第3天开启');
  expect(game.hasDot('box0')).toBe(true);

  await wear(game, 'box0', '攻击宝石');
  expect(game.hasDot('box0')).toBe(false);
  await wear(game, 'box1', '攻击宝石');
  await wear(game, 'box2', '攻击宝石');
  await game.floats('该类型宝石镶嵌数量已达上限');
  await game.row('listGroup', '攻击宝石').tap('boxHead');
  // The update that this brings must not unfold the group that was closed above; nothing but its
  // heading may show.
  setLevel(game.player!, 101);
  await game.settle();
  expect(game.row('listGroup', '攻击宝石').texts).toEqual(['攻击宝石']);
  await game.row('listGroup', '暴击宝石').row('gems', 0).tap();
  expect(heroOf(game).gemstones.slice(0, 3)).toEqual([RED + 6, RED + 1, PINK + 1]);
  expect(power()).toBeGreaterThan(bare);
  expect(power()).toBe(strengthOf(heroOf(game), ownedBy(game.player!)).power);

  await game.tap('box1');
  await game.sees('宝石达到6级激活');
  await game.tap('btnOff');
  expect(gemsOf(game)).toEqual({ [RED + 1]: 3 });
  takeHeroes(game.player!, [heroOf(game)]);
  await game.settle();
  expect(gemsOf(game)).toEqual({ [RED + 1]: 3, [RED + 6]: 1, [PINK + 1]: 1 });
});

// Columns are the counts held by level, the gold spent and the counts left. Three alike make one
// of the next level, for 1,000 gold times their level. In the third row, three of level 3 make one
// of level 4 (3,000), with the two held that makes one of level 5 (4,000), and with the two of
// that level one of level 6 (5,000); the fourth gem of level 3 stays.
test.each([
  ['of its own level', { 5: 3 }, 5000, { 6: 1 }],
  ['of the level below', { 5: 1, 4: 6 }, 5000 + 2 * 4000, { 6: 1 }],
  ['of three levels, and no more than it needs', { 5: 2, 4: 2, 3: 4 }, 5000 + 4000 + 3000, { 6: 1, 3: 1 }],
  ['that are one too few', { 5: 2, 4: 2, 3: 2 }, 0, { 5: 2, 4: 2, 3: 2 }],
])('a gem in the bag is raised with others %s', async (_, held, gold, left) => {
  const reds = (counts: object) => Object.fromEntries(Object.entries(counts).map(([lev, n]) => [RED + Number(lev), n]));
  const game = await inTheBag(await withGems(reds(held)), 0);
  await game.tap('btnUp');
  await game.tap('btnCom');
  if (!gold) await game.floats('未磨赤芒石不足');
  expect(gemsOf(game)).toEqual(reds(left));
  expect(game.wealth(Coin.GOLD)).toBe(1_000_000 - gold);
});

test('a gem that arrives late closes no window that was opened since', async () => {
  const game = await atTheSockets(await withGems({ [RED + 1]: 3 }));
  game.world.game.faults.delay = 1000;
  await game.tap('box0');
  // Not awaited: the window is closed at 300 and another opened at 600, before the delay of 1,000
  // is over, so the answer meets a window that isn't its own.
  game.row('listGroup', '攻击宝石').row('gems', 0).tap();
  await game.pass(300);
  game.press('Escape');
  await game.pass(300);
  game.tap('box1');
  await game.pass(1500);
  expect(gemsOf(game)).toEqual({ [RED + 1]: 2 });
  await game.sees('攻击宝石');
});

test('a gem that was raised meanwhile is no more offered at its old price', async () => {
  const game = await atTheSockets(await withGems({ [RED + 1]: 12 }));
  await wear(game, 'box0', '攻击宝石');
  await game.tap('box0');
  await game.tap('btnUp');
  game.world.game.faults.delay = 1000;
  game.tap('btnCom');
  await game.pass(300);
  // Opens the upgrade again while the first is under way, so it still shows the gem as it was; the
  // arrival of the raised one has to close it.
  game.tap('btnUp');
  await game.pass(300);
  expect(game.texts).toContain('宝石升级');
  await game.pass(1500);
  await game.seesNo('宝石升级');
});

test('the bulk upgrade spends just what it has planned, once, and leaves the rest as it is', async () => {
  const game = await inTheBag(await withGems({ [RED + 1]: 10, [RED + 3]: 5, [PINK + 1]: 4 }));
  await game.tap('btnGemCom');
  await game.sees('合成后获得');
  expect(game.read('labLev')).toBe('4级');
  // two of level 3, one of level 2 and three of level 1 are merged
  await game.sees('/1.1万');
  game.tap('btnSure');
  await game.tap('btnSure');
  expect(await game.obtained()).toEqual(['凝辉赤芒石×2']);
  // Nine of level 1 make three of level 2 (3,000), these make one of level 3 (2,000), and with the
  // five held that makes two of level 4 (6,000).
  expect(game.wealth(Coin.GOLD)).toBe(1_000_000 - 11_000);
  expect(gemsOf(game)).toEqual({ [RED + 1]: 1, [RED + 4]: 2, [PINK + 1]: 4 });
  // The four pink ones still allow a level 2, while the single red one of level 1 allows nothing.
  expect(game.read('labLev')).toBe('2级');
  await game.tap('衣服');
  expect(game.read('labLev')).toBe('未选中');
  expect(game.find('btnSure')).toMatchObject({ disabled: true });
});

test('a divine stone gains a level and a star, is no material for itself, and a reset gives all back', async () => {
  const game = await inTheBag(await withGems({ [STONE + 1]: 3, [DUST]: 200 }), 0);
  await game.tap('btnUp');
  await game.sees('2/1');
  await game.tap('btnSure');
  await game.row('listGem', '2级').tap();
  await game.tap('btnStar');
  await game.sees('1/1');
  await game.tap('btnSure');
  // The tens of the offset are the star and the ones the level: star 1 at level 2.
  expect(gemsOf(game)).toEqual({ [STONE + 12]: 1 });
  await game.row('listGem', 0).tap();
  await game.sees('攻击提升3%');
  await game.tap('btnReset');
  await game.tap('btnSure');
  await game.obtained();
  expect(gemsOf(game)).toEqual({ [STONE + 1]: 3 });
  expect([game.bag[DUST], game.wealth(Coin.GOLD)]).toEqual([200, 1_000_000]);
});

test('the bag shows at once what a stone has taken of a heap that stays', async () => {
  const game = await inTheBag(await withGems({ [STONE + 12]: 1, [STONE + 1]: 6 }), 0);
  await game.tap('btnUp');
  await game.sees('6/2');
  await game.tap('btnSure');
  // Two of the six are used up. The heap keeps its row, so its number has to be redrawn.
  expect(game.rows('listGem')).toEqual([['3级'], ['4', '1级']]);
});

test('a worn gem awakens in its place, devours its way up several levels, and gives way to an ordinary one', async () => {
  const game = await withGems({ [RED + 10]: 3, [RED + 8]: 1, [RED + 6]: 30, [PINK + 1]: 1, [CORE]: 2 });
  await atTheSockets(game);
  await wear(game, 'box0', '暴击宝石');
  await wear(game, 'box1', '攻击宝石');
  await game.tap('box1');
  await game.tap('btnAwaken');
  await game.row('listGem', 0).tap();
  await game.tap('btnAwaken');
  await game.floats('所选材料不足');
  await game.row('listGem', 1).tap();
  await game.tap('btnAwaken');
  expect(game.within('boxAwkGem0').texts).toEqual(['11级']);
  // The awakened gem takes up the weapon's sockets together, so the pink one from box0 is back in
  // the bag, while the two picked as material are gone.
  expect(gemsOf(game)).toEqual({ [RED + 8]: 1, [RED + 6]: 30, [PINK + 1]: 1 });

  await game.tap('boxAwkGem0');
  await game.tap('btnUp');
  await game.within('boxLevels').tap('6级');
  await game.tap('btnConfirm');
  // seven of 243 reach the 1,500 of this level; with the 2,187 of the last it doesn't reach the next 6,000
  await game.sees('0+1701/1500');
  await game.row('listGem', 31).tap();
  // Nine more of 243 make sixteen, 3,888 in all, and the 2,187 bring that to 6,075. The experience
  // is a running total: it passes 1,500 and 6,000, two levels up from 11, and nothing is
  // subtracted on the way.
  for (let row = 8; row < 17; row++) await game.row('listGem', row).tap();
  // what he has picked stays so when a hero changes
  changeHero(game.player!, heroOf(game), { lev: 121 });
  await game.settle();
  expect(game.read('labNextLev')).toBe('13级');
  // whatever he still picks, there is no second meal before he hears of this one
  const { faults } = game.world.game;
  faults.delay = 1500;
  game.tap('btnEat');
  await game.pass(600);
  game.row('listGem', 20).tap();
  await game.pass(600);
  // At 1,200 the answer to the first meal, due at 1,500, is still out, so this tap must send
  // nothing. The two requests counted below are the awakening and that one meal.
  game.tap('btnEat');
  await game.pass(3000);
  faults.delay = 0;
  expect(game.sentOf(GemCmd.REQ_AWK_OPER)).toHaveLength(2);
  expect(heroOf(game).awakenstone[0]).toMatchObject({ stoneid: AWAKENED + 13, exp: 6075 });
  expect(game.read('labLev')).toBe('13级');
  // and what he has picked for the next one stays
  expect(game.read('htmlExp')).toContain('+243/');
  await game.press('Escape');

  await game.tap('boxAwkGem0');
  await game.tap('btnStar');
  await game.tap('btnSure');
  await game.tap('boxAwkGem0');
  await game.tap('btnChange');
  await game.row('listGroup', '攻击宝石').row('gems', 0).tap();
  expect(heroOf(game).gemstones[0]).toBe(RED + 6);
  // An awakened gem carries its star in steps of 20, so level 13 with one star is 33. Its
  // experience stays with it in the bag.
  expect(awakenedOf(game.player!)).toMatchObject([{ stoneid: AWAKENED + 33, exp: 6075 }]);
  await wear(game, 'box2', '觉醒宝石');
  expect(gemsOf(game)).toEqual({ [RED + 6]: 14, [PINK + 1]: 1 });
});

test('a worn gem whose hero lacks the three sockets awakens into the bag', async () => {
  const game = await atTheSockets(await withGems({ [RED + 10]: 3 }, 40));
  await wear(game, 'box0', '攻击宝石');
  await game.tap('box0');
  await game.tap('btnAwaken');
  for (const row of [0, 1]) await game.row('listGem', row).tap();
  await game.tap('btnAwaken');
  expect(await game.obtained()).toEqual([expect.stringContaining('觉醒赤芒石')]);
  // The socket is empty and so is the list of ordinary gems: the awakened one lies in the bag,
  // where gemsOf doesn't count it.
  expect([heroOf(game).gemstones[0], gemsOf(game)]).toEqual([0, {}]);
  expect(awakenedOf(game.player!)).toMatchObject([{ stoneid: AWAKENED + 11 }]);
});

test('a step that lacked gold can be taken once that has come, at the level that was chosen', async () => {
  const game = await inTheBag(await withGems({ [RED + 1]: 9, [STONE + 1]: 2, [Coin.GOLD]: 0 }), 0);
  // Taps the same button without gold and then with it, choosing nothing in between. The first sum
  // must be nearly used up, or the second call wouldn't run short.
  const earn = async (button: string, gold: number) => {
    await game.tap(button);
    await game.floats('金币不足');
    give(game.player!, [Coin.GOLD, gold]);
    await game.settle();
    await game.tap(button);
  };
  await game.tap('btnUp');
  await earn('btnSure', 50_000);
  await game.tap('btnGemCom');
  await game.tap('btnArrow');
  await game.row('listLev', '2级').tap();
  await earn('btnSure', 3000);
  // The nine at hand could also have made one of level 3; three of level 2 show that the choice
  // has outlasted the refusal.
  expect(gemsOf(game)).toEqual({ [RED + 2]: 3, [STONE + 2]: 1 });
});

test('the world takes no gem as the price of itself, and no hero keeps gems in sockets that he has lost', async () => {
  const game = await withGems({ [RED + 10]: 2, [AWAKENED + 11]: 1, [RED + 1]: 1 });
  const gems = game.managers.gemManager;
  const { onlyid } = awakenedOf(game.player!)[0]!;
  // These requests go past the windows, straight to the world. Two gems are held here, but raising
  // one with two others takes three.
  gems.sendRpcNotice(GemCmd.REQ_AWK_OPER, { operate: 0, stoneId: RED + 10, coststone: [RED + 10, RED + 10] });
  await game.floats('消耗宝石不足');
  gems.sendRpcNotice(GemCmd.REQ_AWK_OPER, { operate: 1, stoneId: onlyid, costawakenstone: [onlyid] });
  await game.floats('所选宝石不能作为升级材料');
  gems.sendRpcNotice(GemCmd.REQ_WEAR, { stoneId: RED + 1, cardonlyId: heroOf(game).cardonlyid, gemstonePos: 3 });
  await game.floats('该孔位不能镶嵌此宝石');
  expect(countOf(game.player!, RED + 10)).toBe(2);

  const hero = heroOf(game);
  changeHero(game.player!, hero, { cardid: 210105, gemstones: [RED + 2, 0, 0, 0, 140203] });
  // The sockets are looked over on this event: the gem in socket 4 returns to stock, the one in
  // socket 0 stays.
  did(game.player!, 'heroWeakened', { hero });
  expect([0, 4].map((socket) => hero.gemstones[socket])).toEqual([RED + 2, 0]);
  expect(stockOf(game.player!)(140203)).toBe(1);

  const heir = giveHero(game.player!, 210110);
  gems.sendRpcNotice(TempleCmd.MOVE, { origincard: hero.cardonlyid, pointcard: heir.cardonlyid });
  await game.pass(1000);
  expect([hero.lev, hero.gemstones[0], stockOf(game.player!)(RED + 2)]).toEqual([1, 0, 1]);
});

test('what was spent while the line was down is gone after it; the draw gives gems', async () => {
  const game = await enterAsVeteran();
  const player = game.player!;
  const losing = game.loseLine();
  // The stock shrinks while the client is cut off, so it has to learn of this on its return.
  shift(player, RED + 10, -3);
  await losing;
  expect(gemsOf(game)[RED + 10]).toBeUndefined();

  const held = () => Object.values(gemsOf(game)).reduce((sum: number, count) => sum + count!, 0);
  const before = held();
  game.managers.turnTableManager.openByIndex(5);
  await game.sees('探宝10次');
  await game.tap('btnExtract2');
  await game.obtained();
  expect(held()).toBeGreaterThan(before);
});
