import { expect, test } from 'vitest';
import type { pbAmulet } from '#game/kyr/netconnection/command';
import { Shared } from '#gamePlay/proxys/renderImpl/sysImple/Managers/equip/resonance';
import { emptyPlan } from '#gamePlay/proxys/renderImpl/sysImple/Managers/equipCrystal/planRules';
import { changeHero, giveHero, heroesOf, ownedBy, strengthOf } from '../../world/server/game/card/index.ts';
import type { Player } from '../../world/server/game/kit/index.ts';
import { topHeroesOf } from '../../world/server/game/levCrystal/state.ts';
import { enterAsVeteran } from '../harness/index.ts';

const FREE_SLOT = 5;
const NEWCOMER = 210115;
const [FATE_A, FATE_B] = [160001, 160002];
const [GEM_A, GEM_B, AWAKENED] = [140103, 140203, 141311];

/** All top heroes have a fate, a gem in their weapons, and an awakened one in their shoes. */
function dressTopHeroes(player: Player): void {
  for (const [i, hero] of topHeroesOf(player).entries()) {
    changeHero(player, hero, {
      fates: [{ baseId: FATE_A, level: 3 + i, expVal: 0, onlyId: 900 + i, cellIndex: 0, starlv: 0 }],
      gemstones: [GEM_A],
      awakenstone: [0, 0, AWAKENED, 0].map((stoneid) => ({ onlyid: stoneid && 900 + i, stoneid, exp: 0 })),
    });
  }
  giveHero(player, NEWCOMER);
}

/** A new hero has been placed in the crystal, and the editor is open for it. */
async function editing() {
  const game = await enterAsVeteran({ before: dressTopHeroes });
  const held = heroesOf(game.player!).findLast(({ cardid }) => cardid === NEWCOMER)!;
  const card = game.managers.cardBagManager!.CardDic.get(held.cardonlyid)!;
  await game.tap('imgLevCrystal');
  await game.row('listSlot', FREE_SLOT).tap();
  await game.row('listCard', 0).tap();
  await game.tap('btnConfirm');
  await game.tap('btnConfirm');
  await game.tap('btnClose');
  game.managers.cardMain!.openCard(card);
  await game.until(() => game.managers.cardMain!.isOpen, 'the hero');
  await game.pass(1000);
  await game.tap('boxPlan');
  return { game, held, card };
}

test('a plan is filled with the least that the top heroes have, edited, named and worn, and follows them', async () => {
  const { game, held, card } = await editing();
  const bare = card.Cp;
  await game.tap('方案二');
  await game.write('inputWords', '夜班');
  await game.tap('rune1');
  await game.row('listAttr', 0).tap('btnArrow');
  await game.row('listChangeAttr', '速度').tap();
  await game.row('listSkill', 1).tap('change');
  await game.row('listGem', '温茶').tap('btnClick');
  await game.tap('btnSave');
  await game.tap('btnSync');

  await game.sees('夜班');
  expect(held.equips).toHaveLength(10);
  expect(held.fates).toMatchObject([{ baseId: FATE_A, level: 3 }]);
  expect([held.gemstones[0], held.awakenstone[2]!.stoneid]).toEqual([GEM_A, AWAKENED]);
  expect(held.amulets.map(({ dattrs }) => dattrs[0]!.attrs[0]!.attrtype)).toEqual([13, 16]);
  expect(held.amulets[1]!.dattrs[0]!.skills[1]!.itemid).toBe(630007);
  expect(card.Cp).toBeGreaterThan(bare);
  expect(card.Cp).toBe(strengthOf(held, ownedBy(game.player!)).power);

  const [first, second] = topHeroesOf(game.player!);
  changeHero(game.player!, first!, { fates: [{ ...first!.fates[0]!, baseId: FATE_B, level: 1 }] });
  changeHero(game.player!, second!, { amulets: [] });
  await game.until(() => card.rune.length === 0, 'the loss of the runes');
  expect(card.Fates).toMatchObject([{ baseId: FATE_B, level: 1 }]);
});

test('what is edited and not applied is no part of the plan', async () => {
  const { game } = await editing();
  const attrOf = (rune?: pbAmulet) => rune!.dattrs[0]!.attrs[0]!.attrtype;
  await game.tap('btnSync');
  await game.tap('boxPlan');
  await game.tap('rune0');
  await game.row('listAttr', 0).tap('btnArrow');
  await game.row('listChangeAttr', '速度').tap();
  expect(attrOf(game.managers.equipCrystalManager!.draft!.runeIn(0))).toBe(16);
  expect(attrOf(game.managers.levCrystalManager!.getCrystalPlanByPage(1)!.amulets[0])).toBe(13);
});

test('nothing is worn that is not lent, whatever a client asks for; single things come off and go on', async () => {
  const { game, held, card } = await editing();
  const ask = async (body: object) => {
    game.managers.equipCrystalManager!.sendRpcNotice('3.139', body);
    await game.settle();
  };
  const hero = [held.cardonlyid];
  const forged = {
    ...emptyPlan(1),
    gemstones_1: [0, 1, 2].map((itemcount) => ({ itemid: GEM_B + 7, itemcount })),
    fates: [
      { baseId: FATE_A, level: 10, cellIndex: 0 },
      { baseId: FATE_B, level: 10, cellIndex: 1 },
    ],
  };
  await ask({ plan: forged, fromHeroOnlyId: hero });
  expect([held.gemstones.filter(Boolean), held.fates.map(({ level }) => level)]).toEqual([[GEM_A], [3]]);

  const [least] = topHeroesOf(game.player!).map(({ cardonlyid }) => [cardonlyid]);
  const fate = { myHeroRemove: hero, fromType: Shared.FATE, fromIndex: 0 };
  await ask({ ...fate, fromHeroOnlyId: least });
  await ask({ ...fate, myHeroOnlyId: hero, fromHeroOnlyId: hero });
  expect(card.Fates).toEqual([]);
  await ask({ ...fate, myHeroOnlyId: hero, fromHeroOnlyId: least });
  expect(card.Fates).toMatchObject([{ level: 3 }]);
});
