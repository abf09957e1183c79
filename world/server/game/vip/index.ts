/*
 * Derives a player's VIP level from the VIP experience he holds, and hands out what the level
 * brings: a gift to buy once per level, and a daily extra for the month card. Gaining experience
 * may raise the level through `gained`, while the requests read that level to decide what may be
 * bought or claimed. What was already taken is recorded in the state of `record.ts`, which is also
 * what the client is told.
 */
import { VipGiftCmd, VipGiftCode } from '#features/vip/VipGiftCmd';
import { VIPTpl } from '#game/resource/pattern/VIPTpl';
import {
  Coin,
  countOf,
  DAILY,
  type Feature,
  type Goods,
  give,
  need,
  needRoom,
  type Player,
  pay,
  reward,
  table,
} from '../kit/index.ts';
import { hasDailyExtra, noteDailyExtra } from '../monCard.ts';
import { setVip, vipOf } from '../role.ts';
import { mallValueOf } from '../spMall.ts';
import { cardPrizes, tellVip, vipGiftsOf } from './record.ts';

export { SPType } from '#features/spMall/SPType';
export { VipPrivilegeType } from '#features/vip/VipPrivilegeType';

const levels = table(VIPTpl);

/** The player's VIP level, with its bonuses. */
export const vipRowOf = (player: Player): VIPTpl => levels.row(vipOf(player));

/** How far a privilege goes for a player: a `VipPrivilegeType` by his level, an `SPType` by what he has of the mall. */
export const privilegeOf = (player: Player, type: number): number =>
  (vipRowOf(player).privDic[type] ?? 0) + mallValueOf(player, type);

const tell = (player: Player) => tellVip(player, vipOf(player));

const hasCardPrize = (player: Player) => hasDailyExtra(player) && !cardPrizes.of(player);

/**
 * Marks the prize as taken and returns its goods without giving them. Callers must ask
 * `hasCardPrize` first, since nothing is checked here.
 */
function takeCardPrize(player: Player): Goods {
  cardPrizes.add(player);
  noteDailyExtra(player);
  return vipRowOf(player).monthCard;
}

/** VIP levels follow from what was paid. Each has a gift, and adds to the large month card. */
export const vip: Feature = {
  newDay: tell,
  unclaimed: [
    {
      name: '大月卡每日加赠',
      period: DAILY,
      goods: (player) => (hasCardPrize(player) ? takeCardPrize(player) : []),
    },
  ],
  deeds: {
    gained(player, { of }) {
      if (of !== Coin.VIP_EXP) return;
      // Takes the last row whose threshold is reached, so rows must be in rising order, and the
      // first must be within reach of any total. One large gain can skip several levels.
      const { level } = levels.all.findLast(({ recharge }) => recharge <= countOf(player, Coin.VIP_EXP))!;
      if (level > vipOf(player)) setVip(player, level);
    },
  },
  requests: {
    [VipGiftCmd.BUY_GIFT](player, { index }) {
      const row = need(levels.get(index), VipGiftCode.NO_SUCH_GIFT);
      const gifts = vipGiftsOf(player);
      need(index <= vipOf(player), VipGiftCode.LEVEL);
      // Each gift has the bit of its index: gift 3 is 1 << 3 = 8, so a log of 10 means that gifts
      // 1 and 3 were bought.
      need(!(gifts.log & (1 << index)), VipGiftCode.FAILED);
      needRoom(player, row.reward, VipGiftCode.BAG_FULL);
      pay(player, [Coin.YB, row.money], VipGiftCode.DIAMONDS);
      gifts.log |= 1 << index;
      reward(player, row.reward);
      player.result(VipGiftCmd.BUY_GIFT, VipGiftCode.BOUGHT, { parm1: gifts.log });
    },
    [VipGiftCmd.CLAIM_CARD_PRIZE](player) {
      need(hasCardPrize(player));
      reward(player, takeCardPrize(player));
      tell(player);
    },
  },
  veteran(player) {
    vipGiftsOf(player).log = 0b11111111;
    give(player, [Coin.VIP_EXP, 26_800]);
  },
};
