/*
 * Sells gifts that open groups of privileges for some days or for good. A purchase in coins comes
 * through the `BUY` request and one by recharge tier through `seller`; both pass `mayBuy` and end
 * in `activate`, which records the group, gives the goods and sends the new state. Whether a group
 * runs is worked out from its stored end at each reading, so nothing has to be cleared when it
 * expires.
 */
import { BuyCode } from '#features/recharge/RechargeCmd';
import { FOREVER, GroupOpt, SPMallCmd, SPMallCode } from '#features/spMall/SPMallCmd';
import { SPMallTpl } from '#features/spMall/SPMallTpl';
import { SpTpl } from '#features/spMall/SpTpl';
import { priceOf } from '#features/spMall/spMallRules';
import { VCus } from '#game/resource/pattern/VCus';
import { did, type Feature, kept, need, type Player, pay, reward, table } from './kit/index.ts';
import { levelOf } from './role.ts';

declare module './kit/deeds.ts' {
  interface Deeds {
    gotPrivileges: Plain;
  }
}

const gifts = table(SPMallTpl);
/** A group without days lasts for good. */
const groups = table(SpTpl, { days: ['#天数|s', Number], values: ['#特权|s', VCus.splitAsDic()] });

/** By group: how often it was ever activated, and when it ends. */
const heldOf = kept('spMall', (): Record<number, { count: number; end: number }> => ({}));

/** The seconds that a group still lasts, or `FOREVER`. */
function leftOf(player: Player, spId: number): number {
  // A group never held counts as ended at 0 and so has 0 left, which the callers read as not
  // running. An end of 1000 at the time 400 leaves 600.
  const end = heldOf(player)[spId]?.end ?? 0;
  return end === FOREVER ? FOREVER : Math.max(0, end - player.now);
}

const activeOf = (player: Player) => groups.all.filter(({ spId }) => leftOf(player, spId));

/**
 * Running groups that share a type add up: 10 from one and 5 from another make 15.
 */
export const mallValueOf = (player: Player, type: number): number =>
  activeOf(player).reduce((sum, { values }) => sum + (values[type] ?? 0), 0);

/** A gift can be bought again when its privileges have run out. */
function mayBuy(player: Player, { spId, openLevel }: SPMallTpl): boolean {
  const { actCnt } = groups.row(spId);
  // An `actCnt` of 0 sets no limit. With 1, the first activation uses the group up for good, since
  // the count outlives the privileges.
  const isUsedUp = actCnt > 0 && (heldOf(player)[spId]?.count ?? 0) >= actCnt;
  return levelOf(player) >= openLevel && !leftOf(player, spId) && !isUsedUp;
}

/** Privileges end at midnight, which is when the client is told. */
function activate(player: Player, { id, spId, rwd }: SPMallTpl): void {
  const { days, values } = groups.row(spId);
  const { zone } = player;
  const count = (heldOf(player)[spId]?.count ?? 0) + 1;
  // Whole days are counted from today's start, so one day bought late in the evening still ends at
  // the coming midnight. This must be stored before the messages below, which read the new end and
  // sums back.
  heldOf(player)[spId] = { count, end: days ? zone.startOf(zone.day + days) : FOREVER };
  reward(player, rwd);
  const endtime = leftOf(player, spId);
  player.send(SPMallCmd.GROUP, { id: spId, opt: GroupOpt.ADD, count, endtime });
  player.send(SPMallCmd.GIFT, { id, count: 1 });
  for (const type of Object.keys(values).map(Number)) {
    player.send(SPMallCmd.VALUE, { id: type, addcount: mallValueOf(player, type), endtime });
  }
  did(player, 'gotPrivileges');
}

function tell(player: Player): void {
  const active = activeOf(player).map((group) => ({ ...group, val3: leftOf(player, group.spId) }));
  const privileges = active.map(({ spId, val3 }) => ({ val1: spId, val2: heldOf(player)[spId]!.count, val3 }));
  const rights = active.flatMap(({ values, val3 }) =>
    Object.keys(values).map((type) => ({ val1: Number(type), val2: mallValueOf(player, Number(type)), val3 })),
  );
  const bought = gifts.all.filter(({ spId }) => leftOf(player, spId));
  player.send(SPMallCmd.GROUPS, { privileges });
  player.send(SPMallCmd.VALUES, { rights });
  player.send(SPMallCmd.GIFTS, { gifts: bought.map(({ id }) => ({ itemid: id, itemcount: 1 })) });
}

const giftOfTier = (tier: number) => gifts.all.find(({ rechargeid }) => rechargeid === tier);

/** The privilege mall. Other features ask what it allows by `privilegeOf` of `vip`. */
export const spMall: Feature = {
  enter: tell,
  newDay: tell,
  requests: {
    [SPMallCmd.BUY](player, { giftid }) {
      const gift = need(gifts.get(giftid), SPMallCode.NO_SUCH_GIFT);
      // A gift with a recharge tier is refused here, so it can't be had for coins.
      const { coinType, coinNum } = need(!gift.rechargeid && priceOf(gift), SPMallCode.NO_SUCH_GIFT);
      need(mayBuy(player, gift), SPMallCode.LIMIT_REACHED);
      pay(player, [coinType, coinNum], SPMallCode.NOT_ENOUGH);
      activate(player, gift);
      player.result(SPMallCmd.BUY, SPMallCode.BOUGHT);
    },
  },
  seller: {
    sells: (tier) => giftOfTier(tier) !== undefined,
    // `deliver` activates just once and checks nothing again, so a count above 1 has to be refused
    // here.
    check: (player, tier, count) => need(count === 1 && mayBuy(player, giftOfTier(tier)!), BuyCode.LIMIT_REACHED),
    deliver: (player, tier) => activate(player, giftOfTier(tier)!),
  },
  // Goes past both the price and `mayBuy`.
  veteran: (player) => activate(player, gifts.row(2)),
};
