/*
 * Checks that a hero is worth the same on his owner's page, with an observer, in a chat link and
 * in the world's own reckoning. A veteran's hero is first grown until nearly every source of
 * strength gives him something, so that a source left out on one side shows as a difference. He is
 * then handed to the observing page as a record cut down to what a message can carry. The other
 * tests tap through that page to see that it sends nothing, and that leaving it leads back to the
 * player's own heroes.
 */
import { expect, test } from 'vitest';
import { CardCmd, CardOper, TrainOper } from '#features/card/CardCmd';
import { cardIdOf } from '#features/card/heroTables';
import { toHero } from '#features/card/strength/Hero';
import { allWays } from '#features/card/strength/strength';
import { ChatType } from '#features/chat/ChatCmd';
import { skinsOf } from '#features/fashion/fashionRules';
import { decode, encode } from '#game/kyr/netconnection/Schemas';
import { heldOf } from '../../world/server/game/bag.ts';
import {
  bestHeroesOf,
  changeHero,
  type HeldHero,
  heroesOf,
  ownedBy,
  shownHero,
  strengthOf,
} from '../../world/server/game/card/index.ts';
import { displayOf, type Player } from '../../world/server/game/kit/index.ts';
import { schemas } from '../../world/server/game/protocol.ts';
import type { Game } from '../harness/Game.ts';
import { enterAsVeteran, enterGame } from '../harness/index.ts';

/**
 * Lists the ways that give this hero nothing. A way counts as used if one of its attributes is
 * other than 0 or if it yields at least one skill; one that lists attributes which are all 0 is
 * still reported.
 */
function waysUnusedBy(player: Player, held: HeldHero): string[] {
  const [hero, owner] = [toHero(held), ownedBy(player)];
  const gives = (way: ReturnType<typeof allWays>[number]) =>
    way.attrs?.(hero, owner).some(({ value }) => value) || way.skills?.(hero, owner).length;
  return allWays().flatMap((way) => (gives(way) ? [] : way.name));
}

const XIYUE = 2101;
const TRAINING_ITEM = 300019;

/** Makes the veteran's best-equipped hero one who has a treasure and a skin, and takes the steps that it still lacks. */
async function growInEveryWay(game: Game): Promise<HeldHero> {
  const player = game.player!;
  // The hero with the fewest unused ways comes first, so that the requests below have the least
  // left to fill in.
  const [hero] = heroesOf(player).toSorted((a, b) => waysUnusedBy(player, a).length - waysUnusedBy(player, b).length);
  // From here on the hero carries a card id of XIYUE, which the requests below rely on, since they
  // name XIYUE and not this one hero.
  changeHero(player, hero!, { cardid: cardIdOf(XIYUE, 13), zhuanshu: { star: 1, level: 12 } });
  const skin = skinsOf(XIYUE)[0]!;
  const bag = game.managers.cardBagManager;
  bag.sendRpcNotice(CardCmd.REQ_CARD_AWAKE, { belongType: XIYUE });
  bag.sendRpcNotice(CardCmd.REQ_TRAIN, { opt: TrainOper.TRAIN, cardbelongid: XIYUE, itemid: TRAINING_ITEM, times: 10 });
  // The skin's items are used up before the skin is put on in the next request; the order matters,
  // as a skin has to be owned to be worn.
  for (const { id } of heldOf(player, skin.itemID)) bag.sendRpcNotice(CardCmd.REQ_ACT_FASHION, { itemid: id });
  bag.sendRpcNotice(CardCmd.REQ_TAKE_FASHION, { fashionindex: skin.id });
  await game.pass(3000);
  return hero!;
}

/** Hands the veteran's hero to another account, with all that others may see of him: what a message has room for. */
async function observe(game: Game, owner: Player, hero: HeldHero) {
  // Encoding and decoding drops whatever the schema has no field for. Handing over the world's
  // object directly would let the observer reckon with values that a real message never brings.
  const display = schemas.find('netData.stDisplayInfo')!;
  const playerInfo = decode(display, encode(display, displayOf(owner))) as ReturnType<typeof ownedBy>;
  // The clone keeps the observer's record apart from the world's hero, so that neither side can
  // change the other's.
  game.managers.cardObServeMain.openRecord({ ...structuredClone(shownHero(hero)), playerInfo }, owner.id);
  await game.settle();
}

/** The power and all attributes, as the page that is open names them. */
async function readSheet(game: Game) {
  const main = game.rows('listAttrs').map(([, value]) => Number(value));
  const power = Number(game.within('boxMainCP').read('labCP'));
  // The other attributes are listed only in the window behind this button. Escape closes it again,
  // so that the page is left as it was found.
  await game.tap('btnAttr');
  const others = game.rows('listAttr');
  await game.press('Escape');
  return { power, main, others };
}

test('its own page, an observer and the world agree on a hero that has grown in every way', async () => {
  const veteran = await enterAsVeteran();
  const other = await enterGame({ world: veteran.world, username: 'bert', level: 30 });
  const id = (await growInEveryWay(veteran)).cardonlyid;

  // The second round repeats all checks after both players lost their line, when the clients
  // depend on what they are sent on their return.
  for (const reconnect of [false, true]) {
    if (reconnect) for (const game of [veteran, other]) await game.loseLine();
    const player = veteran.player!;
    // Looked up anew in each round by its lasting id, so that the comparison is with the hero as
    // the world holds it now.
    const hero = heroesOf(player).find(({ cardonlyid }) => cardonlyid === id)!;
    // only the hero of a running event is blessed, and only those that the league lends have its skills
    expect(new Set(waysUnusedBy(player, hero))).toEqual(new Set(['英雄祝福', '联赛技能']));
    const { attrs, power } = strengthOf(hero, ownedBy(player));

    const own = veteran.managers.cardBagManager.CardDic.get(id)!;
    veteran.managers.cardMain.openCard(own);
    await veteran.settle();
    await observe(other, player, hero);
    const sheet = await readSheet(veteran);
    // The page shows types 1 to 4 as whole numbers, rounded down: 1234.9 has to read 1234. The
    // full values are compared below.
    expect(sheet).toMatchObject({ power, main: [1, 2, 3, 4].map((type) => Math.floor(attrs[type]!)) });
    expect(await readSheet(other)).toEqual(sheet);
    // Goes past what the pages print: both clients' cards must hold the same set of types as the
    // world, with room only for the rounding of fractions.
    for (const { Attrs } of [own, other.managers.cardObServeMain.card!])
      expect(attrs).toEqual(Object.fromEntries(Attrs.map(({ type, value }) => [type, expect.closeTo(value)])));
  }
});

test('every tab shows what is worn, and no cell or tip offers to do anything', async () => {
  const game = await enterAsVeteran();
  const hero = await growInEveryWay(game);
  // the hardest case: the viewer has a hero of the same id, and all that it would take to raise it
  game.managers.cardObServeMain.openRecord(structuredClone(shownHero(hero)));
  await game.settle();
  // Marks where the log of requests stands, so that the last check sees only what this page sent.
  const sent = game.sent.length;
  const cells = {
    信息: ['boxJewel', 'boxGodHood'],
    装备: ['EquipBox0'],
    天赋: ['EquipBox0', 'boxRune0'],
    神魂: ['box1'],
    宝石: ['box3'],
    纹章: ['boxGemPos0'],
  };
  for (const [tab, names] of Object.entries(cells)) {
    await game.within('tabCardType').tap(tab);
    for (const name of names) {
      const page = game.texts;
      await game.tap(name);
      // The tap has to change what is on screen. Without this check, a cell that opens nothing
      // would pass the search for buttons below.
      expect(game.texts, `${tab} ${name}`).not.toEqual(page);
      // Looks at the page and the tip together. Only texts that begin with one of these verbs
      // count, so a description that mentions an upgrade further on does no harm.
      expect(
        [...page, ...game.texts].filter((text) => /^(一键|卸下|更换|替换|升级|升星|强化|重置|重铸)/.test(text)),
      ).toEqual([]);
      await game.press('Escape');
    }
  }
  await game.within('tabCardType').tap('宝石');
  await game.tap('box13');
  await game.floats('英雄220级开启');
  await game.within('tabCardType').tap('装备');
  await game.tap('荣耀装备');
  await game.row('listLeft', 0).tap();
  expect(game.find('boxCard').getChild('team')!.visible).toBe(false);
  // A search that finds nothing throws, which is how the absence of the button is shown.
  expect(() => game.find('btnDrop')).toThrow();
  expect(game.sent.slice(sent)).toEqual([]);
});

test('a hero shared in the chat has the power that it has with its owner', async () => {
  const game = await enterAsVeteran();
  const hero = bestHeroesOf(game.player!)[0]!;
  const share = { opttype: CardOper.SHARE, param1: hero.cardonlyid, param2: ChatType.WORLD };
  // The hero goes the whole way through the world and back as a chat message, instead of being
  // opened from a record made by the test.
  game.managers.chatManager.sendRpcNotice(CardCmd.REQ_CARD_OPER, share);
  await game.settle();
  const { GameAction } = await import('#features/Others/GameAction');
  await game.open(game.managers.chatManager);
  GameAction.doAction(75, { value: '0' });
  await game.settle();
  expect((await readSheet(game)).power).toBe(strengthOf(hero, ownedBy(game.player!)).power);
  expect(game.texts).toContain('属性只算英雄自身，战力还算上主人的加成');
  await game.tap('btnClose');
  // Closing has to do both: uncover the chat from which the hero was opened, and forget the
  // observed card, so that later pages don't take it for the current one.
  expect([game.managers.chatManager.isOpen, game.managers.cardObServeMain.card]).toEqual([true, undefined]);
});

test('whatever a link leads to from another hero is his own again', async () => {
  const game = await enterAsVeteran();
  // Puts an observed hero in place first; the page opened by the link must not go on working with
  // that record.
  await observe(game, game.player!, heroesOf(game.player!)[0]!);
  const { GameAction } = await import('#features/Others/GameAction');
  GameAction.doAction(3); // to his fates
  await game.sees('观星阁');
  await game.within('tabFate').tap('背包');
  await game.row('listBag', 0).tap();
  await game.sees('未穿戴');
});
