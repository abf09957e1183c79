/*
 * Sells packs that have a daily limit. A purchase passes check first, then deliver counts it,
 * hands out the contents and sends the new counts, which also go out on entering and on a new day.
 */
import { ActivityCmd } from '#features/activity/ActivityCmd';
import { BuyCode } from '#features/recharge/RechargeCmd';
import {
  Counter,
  DAILY,
  type Feature,
  FunID,
  give,
  needOpen,
  type Player,
  parameterText,
  reward,
  times,
} from '../kit/index.ts';
import { needWithinLimit, packs } from '../recharge/selling.ts';

/**
 * The text lists pack numbers between bars: "11|12" would give 11 and 12.
 */
const PACKS = parameterText(1001).split('|').map(Number);
const TICKET = 300022;

const bought = new Counter('tacticalHunt.packs', DAILY);

function tell(player: Player): void {
  player.send(ActivityCmd.PACKS_BOUGHT, {
    info: PACKS.map((tier) => ({ giftPackIndex: tier, giftPackCount: bought.of(player, tier) })),
  });
}

/** The packs beside the draw of tactics, some a day. The draw itself is one of the summon hall's. */
export const tacticalHunt: Feature = {
  enter: tell,
  newDay: tell,
  seller: {
    sells: (tier) => PACKS.includes(tier),
    check(player, tier, count) {
      needOpen(player, FunID.TACTICAL_HUNT, BuyCode.NOT_ON_SALE);
      // Earlier purchases count too: 2 bought and 3 wanted are measured as 5.
      needWithinLimit(tier, bought.of(player, tier) + count);
    },
    deliver(player, tier, count) {
      // Counted before tell, which reads the counter.
      bought.add(player, count, tier);
      reward(player, times(packs.row(tier).rwd, count));
      tell(player);
    },
  },
  veteran: (player) => void give(player, [TICKET, 36]),
};
