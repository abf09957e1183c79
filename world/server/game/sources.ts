// Where things are had. An item's tip lists its ways; `npm run sources` writes them into the table of items from here.

import { AutoHuntingTpl } from '#features/campaign/AutoHuntingTpl';
import { StageNoobRwdTpl } from '#features/campaign/StageNoobRwdTpl';
import { StageRwdTpl } from '#features/campaign/StageRwdTpl';
import { CARD_STAR } from '#features/card/cardMain/refundRules';
import { getCardItem } from '#features/card/heroTables';
import { FUNDS_ITEM } from '#features/clan/ClanCmd';
import { AchievementTpl } from '#features/dailyTask/tpl/AchievementTpl';
import { DailyTaskTpl } from '#features/dailyTask/tpl/DailyTaskTpl';
import { TaskRwdTpl } from '#features/dailyTask/tpl/TaskRwdTpl';
import { Fashiontpl_shop } from '#features/fashionShop/Fashiontpl_shop';
import { recipes } from '#features/fate/fateRules';
import { MonCardTpl } from '#features/monCard/MonCardTpl';
import { OrderTpl } from '#features/order/OrderTpl';
import { recipes as runeRecipes } from '#features/rune/runeRules';
import { ShopID } from '#features/shop/ShopCmd';
import { SignTpl } from '#features/sign/SignTpl';
import { SPMallTpl } from '#features/spMall/SPMallTpl';
import { isCampWish, isOfSummonTab, SummonType } from '#features/summon/SummonType';
import { unlockItem } from '#features/xingpan/chartRules';
import { ItemType } from '#game/resource/pattern/ItemKind';
import { VIPTpl } from '#game/resource/pattern/VIPTpl';
import { abyssPrizes } from './abysm.ts';
import { arenaPrizes } from './arena/index.ts';
import { heroStars } from './card/index.ts';
import { championshipPrizes } from './chapionship/index.ts';
import { bossPrizes } from './clan/boss.ts';
import { PILLAR } from './clan/index.ts';
import { activityPrizes } from './clan/task.ts';
import { prayedFor } from './collection.ts';
import { csArenaPrizes } from './csArena.ts';
import { dailyDungeons } from './dailyIns.ts';
import { divisionPrizes } from './duanCompetition/index.ts';
import { endlessYield } from './EndlessPractice/index.ts';
import { realmFloors } from './eleIns.ts';
import { synthesised } from './equip/forge.ts';
import { madeOfFragments } from './equip/glory.ts';
import { divinedThings } from './fate/divination.ts';
import { fundPrizes } from './fund.ts';
import { madeGems } from './gem/index.ts';
import { gemDungeonPrizes } from './gemIns.ts';
import { pillarPrizes } from './godCast.ts';
import { growthPrizes } from './growthGift.ts';
import { expeditionYield } from './heroExpd/index.ts';
import { asItems, Coin, type Goods, items, table } from './kit/index.ts';
import { ladderPrizes } from './ladder/index.ts';
import { limitedPacks } from './limitShop.ts';
import { materialPacks } from './materialstore.ts';
import { nightmarePrizes } from './practice/emeng.ts';
import { trialPrizes } from './practice/index.ts';
import { elementTowerPrizes } from './race.ts';
import { packs } from './recharge/index.ts';
import { returnedByRelics } from './relic/index.ts';
import { runeKinds } from './rune/rolls.ts';
import { FOR_POINTS } from './rune/working.ts';
import { waresOf } from './shop/shelves.ts';
import { templePrizes } from './starrySky.ts';
import { summitPrizes } from './summit/index.ts';
import { yieldOf } from './summon/pools.ts';
import { madeAtAltar, yieldOfSacrifice } from './temple/index.ts';
import { wheelPrizes } from './turnTable.ts';
import { upgradedAstrals } from './xingpan.ts';

const each = (...ids: number[]): Goods => ids.map((id): Goods => [id, 1]);
const soldIn = (...shopIds: number[]): Goods => each(...shopIds.flatMap(waresOf).map(({ itemID }) => itemID));

const stages = table(AutoHuntingTpl).all;
const hunted: Goods = [stages.map(({ quickHuntRwd }) => quickHuntRwd), each(Coin.ENERGY, Coin.AFK1)];
const won: Goods = [
  stages.map(({ bossRwd }) => bossRwd),
  table(StageRwdTpl).all.map(({ rwdInfo }) => rwdInfo),
  table(StageNoobRwdTpl).all.map(({ rwd }) => rwd),
];
const dismantled: Goods = heroStars.all.flatMap(({ star, resolveItem }) => (star === CARD_STAR ? resolveItem : []));
const SEAL = asItems(each(Coin.CHOICE_SEAL))[0]!.itemid;

/** On any page of the frame in which one pays. */
const bought: Goods = [
  each(Coin.COLOR_DIAMOND, Coin.YB),
  table(VIPTpl).all.map(({ reward }) => reward),
  table(SPMallTpl).all.map(({ rwd }) => rwd),
  // seals are on one page alone, which has a way of its own
  [...limitedPacks.all, ...materialPacks.all].map(({ rwd }) => rwd.filter(({ dwBaseId }) => dwBaseId !== SEAL)),
  [fundPrizes(), growthPrizes()],
];

/** All that each way of `mydb_huoqutujing_tbl` gives. */
export const SOURCES: Readonly<Record<number, Goods>> = {
  2: arenaPrizes(),
  3: [divinedThings(), soldIn(ShopID.FATE), each(Coin.LADDER, ...recipes().map(({ fuseID }) => fuseID))],
  4: [hunted, won],
  5: [trialPrizes(), nightmarePrizes(), elementTowerPrizes()],
  6: dailyDungeons.all.map(({ rwd }) => rwd),
  7: [expeditionYield(), soldIn(ShopID.EXPD)],
  8: [yieldOf(isOfSummonTab), each(Coin.BLESS_EXP)],
  10: [madeAtAltar(), each(Coin.BLESS_EXP)],
  14: returnedByRelics(),
  16: [soldIn(ShopID.MYTH, ShopID.ITEM, ShopID.CARD, ShopID.SKILL), madeOfFragments()],
  18: bossPrizes(),
  20: soldIn(ShopID.CLAN),
  21: [endlessYield(), soldIn(ShopID.ENDLESS_PRACTICE)],
  24: activityPrizes(),
  25: madeGems(),
  26: gemDungeonPrizes(),
  28: hunted,
  29: each(Coin.SHIP_POINT),
  30: [
    runeRecipes().map(({ sucItems }) => each(sucItems[0]!)),
    each(FOR_POINTS, Coin.RUNE_POINT),
    runeKinds.all.flatMap(({ refineId }) => (refineId ? [each(refineId)] : [])),
  ],
  31: bought,
  33: table(OrderTpl).all.map(({ rwds }) => rwds),
  35: [yieldOfSacrifice(), dismantled],
  36: [
    wheelPrizes(),
    yieldOf((type) => type === SummonType.TACTICAL_HUNT || type === SummonType.GEM_SUMMON),
    // the star-sky treasure opens late: only who has a star chart is led there
    each(unlockItem()),
  ],
  37: synthesised(),
  40: yieldOf(isCampWish),
  42: [ladderPrizes(), each(Coin.LADDER_SCORE)],
  45: each(Coin.GOLD),
  48: championshipPrizes(),
  49: realmFloors.all.map(({ firstRwd, wipeRwd }) => [firstRwd, wipeRwd]),
  50: each(Coin.CLAN_CONTRI, FUNDS_ITEM, PILLAR.title),
  51: each(Coin.DOMAIN, Coin.LICENCE_SCORE),
  54: table(MonCardTpl).all.map(({ rwds }) => rwds),
  55: templePrizes(),
  58: [summitPrizes(), each(Coin.SUMMIT_SCORE)],
  59: upgradedAstrals(),
  60: pillarPrizes(),
  65: csArenaPrizes(),
  66: divisionPrizes(),
  69: [abyssPrizes(), soldIn(ShopID.ABYSM)],
  77: each(Coin.CHOICE_SEAL),
  81: table(AchievementTpl).all.flatMap(({ panelType, rwd }) => (panelType === 1 ? [rwd] : [])),
  86: [
    prayedFor(),
    soldIn(ShopID.COLLECTION),
    yieldOf((type) => type === SummonType.COLLECTION_NORMAL || type === SummonType.COLLECTION_ADV),
  ],
  90: table(SignTpl).all.map(({ rwd }) => rwd),
  93: table(Fashiontpl_shop).all.map(({ rmb }) => packs.row(rmb).rwd[0]!),
  91: [table(DailyTaskTpl).all.map(({ rwd }) => rwd), table(TaskRwdTpl).all.map(({ rwd }) => rwd)],
};

/** The things to which no way leads, and why. Their tips point to events and mail. */
export const WAYLESS: readonly number[] = [
  ...[701105], // a new player has it
  ...[320140, 320141, 320142, 320143, 320144, 320145, 320146, 320147], // the tickets of events, from their tasks and packs
  ...[350004], // for a gift code
  ...[130001, 130002, 130003, 130004, 130005, 130006, 130007], // a hero has his treasure by himself
  ...[701077, 701078], // a guild's supplies and writs, which no player holds
  ...[180008], // the highest class of a godhood, which only one of the class below becomes
  ...[320017, 320150, 701057, 701058, 701060, 701076, 701112], // what the board, the bosses and the factions give
  ...[350003], // the first prize of contests
  ...[360001, 360002, 360003, 360004, 360005, 360006, 701095, 701096], // what festivals give for signing in, on their tracks and in their packs
  ...[701061, 701062, 701091, 701092, 701093, 701094], // points of tracks, whose windows lead to where they are earned
  ...[701069], // the points of the optional track, from its tasks
];

/** The ways that an item's row names. */
export const waysOf = (id: number): number[] => items.row(id).getWay.split('_').map(Number).filter(Boolean);

/** A hero's card of five stars stands for his kind, so whatever gives him at any star leads to it. */
function withKind(id: number): number[] {
  const { type, cardID } = items.row(id);
  return type === ItemType.CARD && cardID ? [id, getCardItem(cardID)] : [id];
}

const given = Object.entries(SOURCES).map(
  ([way, goods]) => [Number(way), new Set(asItems(goods).flatMap(({ itemid }) => withKind(itemid)))] as const,
);

/** The ways that it should name: all that give it, in the order of its row as far as that has them. */
export function trueWaysOf(id: number): number[] {
  const giving = given.flatMap(([way, ids]) => (ids.has(id) ? way : []));
  return [...new Set([...waysOf(id).filter((way) => giving.includes(way)), ...giving])];
}
