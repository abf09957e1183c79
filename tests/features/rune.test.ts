/*
 * Takes runes through their life on a hero and in the smithy, from being worn and recast to being
 * composed or melted. enterWith starts a game with one strong hero and the runes named; wearing
 * goes on from there until the hero wears the single rune of the bag and its tip is open. The
 * server's hero and bag are read beside the client's, so that a window which merely looks right is
 * found out.
 */
import { expect, test } from 'vitest';
import { giveHero, heroesOf, ownedBy, strengthOf } from '../../world/server/game/card/index.ts';
import { Coin, give } from '../../world/server/game/kit/index.ts';
import { bagOf } from '../../world/server/game/rune/bag.ts';
import { enterGame } from '../harness/index.ts';

const [BLUE, PURPLE, ORANGE, REFINED, BEST] = [150001, 150003, 150005, 150006, 150007];
const [CHISEL, LUCKY_CHISEL] = [300012, 300013];

/**
 * runes is written as kind_count, joined by |, such as 150001_2|150003_5 for two of one kind and
 * five of another. The caller's items are spread last, so they win over the default gold.
 */
const enterWith = (runes: string, items: Record<number, number> = {}) =>
  enterGame({
    level: 80,
    items: { [Coin.GOLD]: 1_000_000, ...items },
    before(player) {
      giveHero(player, 210109, { lev: 120, insqua: 6 });
      give(player, runes);
    },
  });

type Game = Awaited<ReturnType<typeof enterWith>>;
/**
 * Keeps the order of the client's list, on which the tests rely when they compare whole arrays.
 */
const kindsInBag = (game: Game) => game.managers.runeManager.allRune.map(({ dwBaseId }) => dwBaseId);

/** The hero wears the one rune of the bag, and its tip is open. */
async function wearing(items: Record<number, number>) {
  const game = await enterWith(`${ORANGE}_1`, items);
  // The hero given in enterWith is the last on both sides, so card and held are the same one as
  // client and server know him.
  const card = game.managers.cardBagManager.Cards.at(-1)!;
  const held = heroesOf(game.player!).at(-1)!;
  const bare = card.Cp;
  game.managers.cardMain.openCard(card);
  await game.settle();
  await game.tap('天赋');
  expect(game.hasDot('boxRune0')).toBe(true);
  await game.tap('boxRune0');
  await game.row('listRune', 0).tap('equip');
  expect(game.hasDot('boxRune0')).toBe(false);
  await game.tap('boxRune0');
  return { game, card, held, bare };
}

test('a worn rune is recast: one roll is dropped, the next is saved, and only that one counts', async () => {
  const { game, card, held, bare } = await wearing({ [CHISEL]: 4 });
  // A copy, because held is the server's live record. One entry means that the rune has its own
  // roll only, two that a new one waits to be saved or dropped.
  const rolls = () => structuredClone(held.amulets[0]!.dattrs);
  const [[first], worn] = [rolls(), card.Cp];
  expect(worn).toBeGreaterThan(bare);
  await game.tap('btnRecast');
  await game.sees('随机属性');
  game.tap('btnCast');
  await game.tap('btnCast');
  expect([rolls().length, card.Cp, game.read('labCountdown')]).toEqual([2, worn, '19']);
  await game.press('Escape');
  await game.tap('btnRefine');
  expect(game.find('btnConfirm')).toMatchObject({ gray: true });
  await game.press('Escape');
  await game.tap('boxRune0');
  await game.tap('btnRecast');
  // With a roll waiting, this tap only drops it and casts nothing; the next tap casts again.
  await game.tap('btnCast');
  expect(rolls()).toEqual([first]);

  await game.tap('btnCast');
  const [, second] = rolls();
  await game.tap('btnSave');
  expect(rolls()).toEqual([second]);
  expect(card.Cp).toBe(strengthOf(held, ownedBy(game.player!)).power);
  // Two casts have used up the 4 chisels, 2 for each, so the third is refused.
  await game.tap('btnCast');
  await game.floats('重铸凿不足');
});

test('a recast is lucky by its item or by the counter, which then begins anew', async () => {
  const { game, held } = await wearing({ [CHISEL]: 10, [LUCKY_CHISEL]: 1 });
  const levels = () => held.amulets[0]!.dattrs[1]!.skills.map(({ itemcount }) => itemcount);
  // Sets the counter so far that luck comes by itself; at 2 for each cast, 10 chisels would pay
  // for five only.
  bagOf(game.player!).casts[4] = 20;
  await game.tap('btnRecast');
  await game.tap('checkItem');
  await game.tap('btnCast');
  expect(levels()).toEqual([2, 2]);
  await game.tap('btnCast');
  await game.tap('btnCast');
  await game.floats('幸运重铸道具不足');
  // at the next opening nobody pays for luck unasked
  await game.press('Escape');
  await game.tap('btnRecast');
  await game.sees('下一次重铸');
  await game.tap('btnCast');
  expect([levels(), game.read('labCountdown')]).toEqual([[2, 2], '20']);
});

test('a refined rune keeps its skills, gains a third attribute, and can be taken off after a look at the smithy', async () => {
  const { game, card, held, bare } = await wearing({ [CHISEL]: 20 });
  const [skill] = structuredClone(held.amulets[0]!.dattrs[0]!.skills);
  await game.tap('btnRefine');
  await game.tap('btnConfirm');
  await game.seesNo('符文精炼');
  expect(held.amulets[0]!.dattrs[0]!.attrs).toHaveLength(3);
  expect(held.amulets[0]!.dattrs[0]!.skills[0]).toEqual({ ...skill, itemcount: skill!.itemcount + 1 });
  await game.tap('boxRune0');
  // For a rune that is refined already, the same button leads on to the smithy.
  await game.tap('btnRefine');
  await game.sees('符文背包');
  await game.tap('btnClose');
  await game.tap('boxRune0');
  await game.tap('btnTakeOff');
  expect([kindsInBag(game), card.Cp]).toEqual([[REFINED], bare]);
});

test('with a rune that is taken off goes the window that was opened for it meanwhile, and another socket is offered it', async () => {
  const { game } = await wearing({});
  // Answers come late from here on, which leaves time to open the recast window for a rune that is
  // about to go.
  game.world.game.faults.delay = 500;
  await game.tap('btnTakeOff');
  await game.tap('boxRune0');
  await game.tap('btnRecast');
  await game.sees('随机属性');
  await game.pass(1000);
  await game.seesNo('随机属性');

  await game.tap('boxRune0');
  await game.tap('equip');
  await game.floats('符文佩戴成功');
  // The delay still holds: socket 1 is opened while the bag is empty, and the equip button must
  // appear when the rune comes back.
  for (const target of ['boxRune0', 'btnTakeOff', 'boxRune1']) await game.tap(target);
  await game.sees('背包里没有符文');
  await game.sees('穿 戴');
});

test('runes of one quality are composed, and points make one more', async () => {
  const game = await enterWith(`${BLUE}_2|${PURPLE}_5`, { [Coin.RUNE_POINT]: 1000 });
  await game.open(game.managers.runeCom);
  await game.row('listRune', 0).tap();
  await game.row('listRune', 2).tap();
  await game.floats('只能选择同品质');
  await game.tap('btnAuto');
  await game.tap('boxRune0');
  await game.tap('btnRefine');
  expect(game.read('labRate')).toBe('100%');
  await game.tap('btnCompose');
  await game.obtained();
  await game.tap('btnAuto');
  await game.floats('没有足够的同品质符文');
  await game.tap('btnExchange');
  await game.obtained();
  // Five purple ones became one orange, and the 1000 points bought the other.
  expect(kindsInBag(game)).toEqual([ORANGE, ORANGE, BLUE, BLUE]);
  await game.tap('btnExchange');
  await game.floats('符文精华不足');

  // what was refined is put in last
  give(game.player!, `${REFINED}_1|${ORANGE}_3`);
  await game.settle();
  await game.tap('btnAuto');
  await game.tap('btnCompose');
  await game.obtained();
  // Five plain orange ones lay beside the refined one, 2 from before and 3 new. They are used up,
  // and the refined one stays.
  expect(kindsInBag(game)).toEqual([BEST, REFINED, BLUE, BLUE]);
});

test('fifteen are melted at once, and leave the circle if they lay on it', async () => {
  const game = await enterWith(`${BLUE}_16`, { [Coin.RUNE_POINT]: 0 });
  await game.open(game.managers.runeCom);
  await game.tap('btnAuto');
  await game.tap('boxRune0');
  await game.tap('btnMelt');
  await game.sees('1/15');
  await game.tap('check2');
  await game.sees('15/15');
  await game.tap('btnMelt');
  await game.tap('btnMelt');
  expect(await game.obtained()).toEqual(['符文精华×300']);
  await game.sees('0/15');
  await game.tap('btnMelt');
  await game.floats('请先选择要分解的符文');
  await game.tap('btnClose');
  expect(game.find('btnCompose')).toMatchObject({ disabled: true });
});

test('what has left the bag while the line was cut is gone afterwards', async () => {
  const game = await enterWith(`${BLUE}_2`);
  // Taken out behind the client's back. After the cut its list must be replaced, not added to, or
  // the lost rune would stay.
  bagOf(game.player!).runes.pop();
  await game.loseLine();
  expect(kindsInBag(game)).toEqual([BLUE]);
});

test('a rune that a reborn hero has given back can no longer be taken off him', async () => {
  const { game } = await wearing({});
  // Shows that these words do stand on a worn rune's tip; otherwise their absence at the end would
  // prove nothing.
  expect(game.texts).toContain('卸 下');
  await game.press('Escape');
  await game.tap('btnReborn');
  await game.tap('btnDone');
  await game.sees('符文·');
  await game.row('listRwd', '符文·').tap('boxIcon');
  await game.sees('符文属性');
  expect(game.texts).not.toContain('卸 下');
});
