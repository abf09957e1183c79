/*
 * Hands out packs whose purchases are counted against a limit, among them a bundle whose days can
 * be paid for in advance. Free packs and prepaid days are claimed by request, while purchases with
 * a recharge tier come through `seller`. There `deliver` tests nothing itself and relies on
 * `sells` and `check` having passed. Both ways end in `hand`, save that the tier `tenRechargeID`
 * only adds days, and the client is then told the new state.
 */
import { LimitShopCmd, LimitShopCode } from '#features/limitShop/LimitShopCmd';
import { LimitShopTpl } from '#features/limitShop/LimitShopTpl';
import { isBundle, isFree, isShutOut, type Pack } from '#features/limitShop/limitShopRules';
import { BuyCode } from '#features/recharge/RechargeCmd';
import { type Feature, FunID, isOpen, kept, need, type Player, reward, table, times } from './kit/index.ts';
import { vipOf } from './role.ts';
import { LimitCounter } from './shop/LimitCounter.ts';

export const limitedPacks = table(LimitShopTpl);
const PREPAID_DAYS = 10;

const bought = new LimitCounter('limitShop');
/** The days of the bundle that are paid for, and the day on which the last was claimed. A day that is missed isn't lost. */
const prepaidOf = kept('limitShop.prepaid', () => ({ days: 0, claimedOn: 0 }));

const packsOf = (player: Player): Pack[] => limitedPacks.all.map((tpl) => ({ tpl, buyTime: bought.of(player, tpl) }));
const packOfTier = (tier: number) =>
  limitedPacks.all.find(({ rechargeID, tenRechargeID }) => [rechargeID, tenRechargeID].includes(tier));

/**
 * The count asked for is added before comparing: with a limit of 3 and 2 bought, one more gives 3
 * and passes, two more give 4 and fail.
 */
const hasLeft = (player: Player, tpl: LimitShopTpl, count = 1) =>
  bought.of(player, tpl) + count <= tpl.limitCnt && !isShutOut(tpl, packsOf(player));
const isVipEnough = (player: Player, tpl: LimitShopTpl) => vipOf(player) >= Math.max(tpl.vipBuylev, tpl.vipShowlev);

function tell(player: Player): void {
  const { days, claimedOn } = prepaidOf(player);
  // A claim takes one from `days` and sets `claimedOn`, so the second number stays the same until
  // the day changes: 10 before the claim, 9 + 1 after it, and 9 + 0 on the next day.
  player.send(LimitShopCmd.RET_LIMITSHOP_SYNC, {
    dailyprepayTime: days,
    dailybuyMultiLeftTime: days + Number(claimedOn === player.zone.day),
    giftinfo: packsOf(player).map(({ tpl, buyTime }) => ({ giftid: tpl.id, giftType: tpl.type, buyTime })),
  });
}

function hand(player: Player, tpl: LimitShopTpl, count: number): void {
  bought.add(player, tpl, count);
  reward(player, times(tpl.rwd, count));
}

/** Packs of which so many can be had a day, a week or a month. */
export const limitShop: Feature = {
  funcId: FunID.LIMIT_SHOP,
  enter: tell,
  newDay: tell,
  requests: {
    [LimitShopCmd.REQ_LIMITSHOP_BUY](player, { giftid }) {
      const tpl = need(limitedPacks.get(giftid), LimitShopCode.NO_SUCH_PACK);
      const prepaid = prepaidOf(player);
      // Each `need` stands before the first change, so a refused claim costs no prepaid day.
      need(isVipEnough(player, tpl), LimitShopCode.VIP_TOO_LOW);
      need(hasLeft(player, tpl), LimitShopCode.LIMIT_REACHED);
      if (!isFree(tpl)) {
        need(isBundle(tpl) && prepaid.days > 0, LimitShopCode.NOT_PAID);
        prepaid.days--;
        prepaid.claimedOn = player.zone.day;
      }
      hand(player, tpl, 1);
      tell(player);
      player.result(LimitShopCmd.REQ_LIMITSHOP_BUY, LimitShopCode.CLAIMED);
    },
  },
  seller: {
    sells: (tier) => tier > 0 && packOfTier(tier) !== undefined,
    check(player, tier, count) {
      const tpl = packOfTier(tier)!;
      need(isOpen(player, FunID.LIMIT_SHOP) && isVipEnough(player, tpl), BuyCode.NOT_ON_SALE);
      // While prepaid days are left the bundle can't be bought by either of its tiers; they have
      // to be claimed first.
      need(hasLeft(player, tpl, count) && !(isBundle(tpl) && prepaidOf(player).days), BuyCode.LIMIT_REACHED);
    },
    deliver(player, tier, count) {
      const tpl = packOfTier(tier)!;
      // Paying in advance gives no goods and isn't counted as bought. Each day is handed out and
      // counted when it is claimed by request.
      if (tier === tpl.tenRechargeID) prepaidOf(player).days += PREPAID_DAYS;
      else hand(player, tpl, count);
      tell(player);
    },
  },
  veteran(player) {
    prepaidOf(player).days = 4;
  },
};
