/*
 * Plays how a hero borrows equipment, runes, fates and gems from the player's top heroes, from
 * taps on the client down to the state the server keeps. Most tests begin with editing, which
 * prepares the top heroes, puts a newcomer in the crystal and leaves his plan open; several then
 * tap btnSync to apply that plan. The newcomer is looked at from two sides: held is the server's
 * record of him, card the client's. Changes made directly on the server need a wait before the
 * client is read.
 */
import { expect, test, vi } from 'vitest';
import { Shared } from '#features/equip/resonance';
import { ECEquipCmd } from '#features/equipCrystal/ECEquipCmd';
import { emptyPlan } from '#features/equipCrystal/planRules';
import { LevCrystalCmd } from '#features/levCrystal/LevCrystalCmd';
import type { pbAmulet } from '#game/kyr/netconnection/command';
import {
  changeHero,
  giveHero,
  heroesOf,
  heroStars,
  needHero,
  ownedBy,
  strengthOf,
} from '../../world/server/game/card/index.ts';
import { newFate } from '../../world/server/game/fate/bag.ts';
import { FmtType, lineUpOf } from '../../world/server/game/format/index.ts';
import { savedOf } from '../../world/server/game/format/teams.ts';
import type { Player } from '../../world/server/game/kit/index.ts';
import { tell } from '../../world/server/game/levCrystal/lending.ts';
import { tellPlans } from '../../world/server/game/levCrystal/plans.ts';
import { crystalLevOf, topHeroesOf } from '../../world/server/game/levCrystal/state.ts';
import { enterAsVeteran } from '../harness/index.ts';

const FREE_SLOT = 5;
const NEWCOMER = 210115;
const [FATE_A, FATE_B] = [160001, 160002];
const [GEM_A, GEM_B, AWAKENED] = [140103, 140203, 141311];

/** All top heroes have a fate, a gem in their weapons, and an awakened one in their shoes. */
function dressTopHeroes(player: Player): void {
  // The fate's level rises with the hero's place: 3 for the first, 4 for the second and so on. The
  // least that can be lent is therefore 3, the level the tests look for. With 900 + i no two
  // heroes share an onlyId, and an empty place in awakenstone keeps onlyid 0, because the && stops
  // at a stoneid of 0.
  for (const [i, hero] of topHeroesOf(player).entries()) {
    changeHero(player, hero, {
      fates: [{ baseId: FATE_A, level: 3 + i, expVal: 0, onlyId: 900 + i, cellIndex: 0, starlv: 0 }],
      gemstones: [GEM_A],
      awakenstone: [0, 0, AWAKENED, 0].map((stoneid) => ({ onlyid: stoneid && 900 + i, stoneid, exp: 0 })),
    });
  }
}

/** A new hero has been placed in the crystal, and the editor is open for it. */
async function editing(dress: (player: Player) => void = dressTopHeroes) {
  // The dressing comes before the gift, so topHeroesOf is worked out while the newcomer is not yet
  // there and he starts without anything from it.
  const before = (player: Player) => {
    dress(player);
    giveHero(player, NEWCOMER);
  };
  const game = await enterAsVeteran({ before });
  // The last match is taken in case the player already owned a hero with this cardid. The tests
  // read held again after each step, so it has to be the server's live object and not a copy.
  const held = heroesOf(game.player!).findLast(({ cardid }) => cardid === NEWCOMER)!;
  const card = game.managers.cardBagManager.CardDic.get(held.cardonlyid)!;
  await game.tap('imgLevCrystal');
  await game.row('listSlot', FREE_SLOT).tap();
  await game.row('listCard', 0).tap();
  await game.tap('btnConfirm');
  await game.tap('btnConfirm');
  await game.tap('btnClose');
  game.managers.cardMain.openCard(card);
  await game.until(() => game.managers.cardMain.isOpen, 'the hero');
  await game.pass(1000);
  await game.until(() => !game.drawn.includes('成就达成'), 'the end of the notice');
  await game.tap('boxPlan');
  return { game, held, card };
}

test('a plan is filled with the least that the top heroes have, edited, named and worn, and follows them', async () => {
  const { game, held, card } = await editing();
  const bare = card.Cp;
  // There is no await here, so the next tap starts without waiting for this one to finish.
  game.tap('方案二');
  await game.tap('btnSync'); // of that page nothing has come yet
  await game.write('inputWords', '夜班');
  await game.tap('rune1');
  await game.row('listAttr', 0).tap('btnArrow');
  await game.row('listChangeAttr', '速度').tap();
  await game.row('listSkill', 1).tap('change');
  await game.row('listGem', '温茶').tap('btnClick');
  await game.tap('btnSave');
  await game.loseLine();
  await game.tap('btnSync');
  await game.seesNo('应 用');
  game.managers.cardMain.openCard(card);
  await game.sees('夜班');
  expect(held.equips).toHaveLength(10);
  expect(held.fates).toMatchObject([{ baseId: FATE_A, level: 3 }]);
  expect([held.gemstones[0], held.awakenstone[2]!.stoneid]).toEqual([GEM_A, AWAKENED]);
  // Only rune1 was given 速度, which is type 16; the first rune keeps the 13 it was filled with. The
  // skill changed in row 1 is likewise looked for at index 1 of that second rune.
  expect(held.amulets.map(({ dattrs }) => dattrs[0]!.attrs[0]!.attrtype)).toEqual([13, 16]);
  expect(held.amulets[1]!.dattrs[0]!.skills[1]!.itemid).toBe(630007);
  expect(card.Cp).toBeGreaterThan(bare);
  // The client and the server each have a figure for the hero's power, and the two must agree once
  // the plan is worn.
  expect(card.Cp).toBe(strengthOf(held, ownedBy(game.player!)).power);

  const [first, second] = topHeroesOf(game.player!);
  // One top hero is enough to change what is lent. The others still have FATE_A, yet the wearer
  // must end with FATE_B at level 1; and when the second hero loses his runes, the wearer loses
  // both of his.
  changeHero(game.player!, first!, { fates: [{ ...first!.fates[0]!, baseId: FATE_B, level: 1 }] });
  changeHero(game.player!, second!, { amulets: [] });
  await game.until(() => card.rune.length === 0, 'the loss of the runes');
  expect(card.Fates).toMatchObject([{ baseId: FATE_B, level: 1 }]);

  await game.tap('boxPlan');
  // to a page that he has turned since
  tellPlans(game.player!, [1]);
  await game.settle();
  // Page 1 is the one a plan has when no other page was chosen, while 方案二 is open here. News of
  // page 1 must not overwrite the name on show.
  expect(game.read('inputWords')).toBe('夜班');
});

test('the veteran dresses a new hero by his plan, and wins with him at the lent level', async () => {
  const { game, held } = await editing(() => {});
  const player = game.player!;
  await game.tap('btnSync');
  await game.sees('守夜班');
  // Empty gem sockets hold 0, so they are filtered out before counting; the other three lists are
  // counted as they are.
  const worn = [held.equips, held.amulets, held.fates, held.gemstones.filter(Boolean)];
  expect(worn.map(({ length }) => length)).toEqual([10, 2, 2, 3]);

  // he takes the place of his older self
  const lineUp = structuredClone(lineUpOf(player, FmtType.HUNT_ATK));
  // Heroes are compared by sign and not by cardid, so that another card of the same hero counts as
  // his older self. If none stands in the line-up, the first place is used.
  const signOf = (id: number) => heroStars.row(needHero(player, id).cardid).sign;
  const place = lineUp.places.find(({ id }) => signOf(id) === signOf(held.cardonlyid)) ?? lineUp.places[0]!;
  // Only the id is replaced, inside the cloned line-up. The cell stays, which lets the fight below
  // be checked for the newcomer at place.cell.
  Object.assign(place, { id: held.cardonlyid });
  savedOf(player)[FmtType.HUNT_ATK] = lineUp;
  await game.loseLine();
  const field = game.managers.stageField;
  // The spy has to be there before the fight starts, or its first call would be missed. It still
  // runs the real setFights, so the rounds go on as usual.
  const setFights = vi.spyOn(field, 'setFights');
  await game.tap('btnAutoHuting');
  await game.sees('挂机宝箱');
  await game.tap('btnChlg');
  await game.tap('btnSave');
  await game.until(() => field.curRound > 0, 'the first round');
  const { win, carobjs } = setFights.mock.calls[0]![0][0]!.fightresult!;
  expect(lineUpOf(player, FmtType.HUNT_ATK).places).toContainEqual(place);
  // The level expected in the fight is that of the crystal, not one read from the hero's own
  // record.
  expect(carobjs).toContainEqual(
    expect.objectContaining({ side: 0, cardpos: place.cell, cardid: NEWCOMER, cardlev: crystalLevOf(player) }),
  );
  expect(win).toBe(true);
});

test('a lent rune lies open in a socket that its hero has too few stars to use by itself', async () => {
  const game = await enterAsVeteran();
  // Needed is a hero with fewer than 7 stars who nevertheless has a rune at index 1, the socket
  // that boxRune1 opens.
  const guest = heroesOf(game.player!).find(({ cardid, amulets }) => amulets[1] && heroStars.row(cardid).star < 7)!;
  game.managers.cardMain.openCard(game.managers.cardBagManager.CardDic.get(guest.cardonlyid)!);
  await game.until(() => game.managers.cardMain.isOpen, 'the hero');
  await game.tap('btnTalent');
  await game.tap('boxRune1');
  await game.sees('符文详情');
});

test('another fate or gem that is lent is picked for a place, and no more alike are offered than may be worn', async () => {
  const [ATTACK, CRIT, DEFENCE, STEADY] = [140100, 140700, 140200, 140800];
  const { game, held } = await editing((player) => {
    for (const [i, hero] of topHeroesOf(player).entries()) {
      // Heroes with an even i have 160005 in cell 4 and 160006 in cell 5, those with an odd i the
      // other way round. The top heroes thus disagree about the last two cells, and the gems of
      // several sockets differ in the same manner.
      const kinds = [FATE_A, FATE_B, 160003, 160004, ...(i % 2 ? [160006, 160005] : [160005, 160006])];
      const weapon = i % 2 ? [ATTACK + 3, ATTACK + 4, CRIT + 4] : [CRIT + 3, ATTACK + 4, ATTACK + 4];
      const clothes = i % 2 ? [STEADY + 2, DEFENCE + 5, DEFENCE + 5] : [DEFENCE + 5, DEFENCE + 5, STEADY + 3];
      changeHero(player, hero, {
        fates: kinds.map((baseId, cellIndex) => ({ ...newFate(player, baseId, 2 + (i % 2)), cellIndex })),
        gemstones: [...weapon, ...clothes],
      });
    }
  });
  await game.tap('方案二');
  await game.tap('fate5');
  expect(game.row('listFate', '鱼自上钩').rows('gems')).toHaveLength(1);
  await game.row('listFate', '鱼自上钩').tap('鱼自上钩');
  await game.tap('gem2');
  await game.row('listGroup', '暴击宝石').row('gems', 0).tap();
  // The draft is read before it is applied, with 0 for an empty socket as in gemstones, so that
  // the hero can be compared with exactly what the editor showed.
  const shown = [0, 1, 2, 3, 4, 5].map((socket) => game.managers.equipCrystalManager.draft!.gemIn(socket) ?? 0);
  await game.tap('btnSync');
  // Sockets 0 to 4 match the gems of the heroes with an odd i, ending with DEFENCE + 5. Socket 5
  // stays empty although each top hero has a gem there.
  expect(shown).toEqual([ATTACK + 3, ATTACK + 4, CRIT + 4, STEADY + 2, DEFENCE + 5, 0]);
  expect(held.gemstones.slice(0, 6)).toEqual(shown);
  // An array in toMatchObject must also agree in length, so exactly three fates are worn, the
  // picked 160005 among them in cell 5.
  expect(held.fates).toMatchObject([{ cellIndex: 0 }, { cellIndex: 1 }, { cellIndex: 5, baseId: 160005 }]);
});

test('one piece is changed for the like of another top hero, who keeps it', async () => {
  const { game, held } = await editing();
  const idsOn = ({ equips }: typeof held) => equips.map(({ i64ItemID }) => i64ItemID);
  await game.tap('btnSync');
  const planned = idsOn(held);
  const { pieceOf } = await import('#features/equip/pieces');
  const { CardEquipWear } = await import('#features/equip/CardEquipWear');
  CardEquipWear.getMe().open(pieceOf(held.equips[0]!), 0, held.cardonlyid);
  await game.pass(1000);
  await game.row('listEquip', 0).tap('use');
  // One unknown id together with an unchanged count shows an exchange and not an addition. The
  // same id must still be found on a top hero, since lending takes nothing from its owner.
  const taken = idsOn(held).filter((id) => !planned.includes(id));
  expect([taken.length, held.equips.length]).toEqual([1, planned.length]);
  expect(topHeroesOf(game.player!).flatMap(idsOn)).toContain(taken[0]);
});

test('what nobody lent when a plan was applied comes to its wearers as soon as all top heroes have it', async () => {
  const nothing = { equips: [], amulets: [], fates: [], gemstones: [], awakenstone: [] };
  const dressed: Partial<Record<number, object>> = {};
  const { game, held } = await editing((player) => {
    for (const hero of topHeroesOf(player)) {
      // The copy has to be made before the hero is stripped. It holds equips and amulets only;
      // fates, gems and awakened stones come from dressTopHeroes later on.
      dressed[hero.cardonlyid] = structuredClone({ equips: hero.equips, amulets: hero.amulets });
      changeHero(player, hero, nothing);
    }
  });
  await game.tap('btnSync');
  await game.sees('方案已选用，等六位共鸣英雄都有穿戴时生效');
  expect(held.equips).toEqual([]);
  const player = game.player!;
  for (const hero of topHeroesOf(player)) changeHero(player, hero, dressed[hero.cardonlyid]!);
  dressTopHeroes(player);
  tell(player);
  await game.settle();
  expect([held.equips.length, held.amulets.length]).toEqual([10, 2]);
  expect([held.fates.map(({ baseId }) => baseId), held.gemstones[0]]).toEqual([[FATE_A], GEM_A]);
  expect(held.awakenstone[2]).toMatchObject({ stoneid: AWAKENED });
});

test('a plan whose runes and fates are lent no more is applied without them, and only after asking', async () => {
  const { game } = await editing();
  // The empty list goes straight to the client, while the top heroes on the server stay dressed.
  game.player!.send(LevCrystalCmd.RET_CRYSTAL_PLAN, { infos: [] });
  await game.settle();
  await game.tap('btnSync');
  await game.sees('当前方案符文、神魂不可选');
  // No request may have left before the question is confirmed; after that there is exactly one,
  // with empty runes and fates.
  expect(game.sentOf(ECEquipCmd.REQ_ECRYSTAL_USE)).toEqual([]);
  await game.tap('btnConfirm');
  expect(game.sentOf(ECEquipCmd.REQ_ECRYSTAL_USE)).toMatchObject([{ plan: { page: 1, amulets: [], fates: [] } }]);
});

test('what is edited and not applied is no part of the plan', async () => {
  const { game } = await editing();
  const attrOf = (rune?: pbAmulet) => rune!.dattrs[0]!.attrs[0]!.attrtype;
  await game.tap('btnSync');
  await game.tap('boxPlan');
  await game.tap('rune0');
  await game.row('listAttr', 0).tap('btnArrow');
  await game.row('listChangeAttr', '速度').tap();
  // The draft shows the new 16 while the stored plan keeps 13. If both shared the same rune
  // object, the edit would show up in the plan too.
  expect(attrOf(game.managers.equipCrystalManager.draft!.runeIn(0))).toBe(16);
  expect(attrOf(game.managers.levCrystalManager.getCrystalPlanByPage(1)!.amulets[0])).toBe(13);
});

test('nothing is worn that is not lent, whatever a client asks for; single things come off and go on', async () => {
  const { game, held, card } = await editing();
  const ask = async (body: object) => {
    // The request is sent through the manager and not by a tap, so it can hold things the editor
    // would not offer.
    game.managers.equipCrystalManager.sendRpcNotice(ECEquipCmd.REQ_ECRYSTAL_USE, body);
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
  // The forged plan asks for gem 140210 and for both fates at level 10. Nobody has that gem or
  // FATE_B, so the hero gets the lent GEM_A, and FATE_A at the lent level 3.
  expect([held.gemstones.filter(Boolean), held.fates.map(({ level }) => level)]).toEqual([[GEM_A], [3]]);

  // Each id is wrapped in an array because the request takes lists of heroes. The first top hero
  // has i = 0, hence the fate of level 3.
  const [least] = topHeroesOf(game.player!).map(({ cardonlyid }) => [cardonlyid]);
  const fate = { myHeroRemove: hero, fromType: Shared.FATE, fromIndex: 0 };
  // Without myHeroOnlyId the fate just comes off. Naming the bare hero himself as the source then
  // brings nothing; it returns only when a top hero is the source.
  await ask({ ...fate, fromHeroOnlyId: least });
  await ask({ ...fate, myHeroOnlyId: hero, fromHeroOnlyId: hero });
  expect(card.Fates).toEqual([]);
  await ask({ ...fate, myHeroOnlyId: hero, fromHeroOnlyId: least });
  expect(card.Fates).toMatchObject([{ level: 3 }]);
});
