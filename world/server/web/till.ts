// Where test money is taken. No other money is.
import { BuyCode } from '#features/recharge/RechargeCmd';
import { withoutDevice } from '../accounts.ts';
import type { Player } from '../game/Player.ts';
import { deliverPaid, obstacleTo, tiers } from '../game/recharge/index.ts';
import type { World } from '../index.ts';
import type { Call } from './Call.ts';

/** What an account can spend a day, in hundredths of a yuan. */
const ALLOWANCE = 100_000;

const REASONS: Record<number, string> = {
  [BuyCode.NO_SUCH_PACK]: '没有这个商品',
  [BuyCode.LIMIT_REACHED]: '已达到购买上限',
  [BuyCode.NO_TEST_MONEY]: '测试储备金不足',
};

export const reasonOf = (code: number): string => REASONS[code] ?? '该商品现在无法购买';

export function purseOf({ store, game }: World, account: string) {
  const { today: day } = game.clock;
  const key = `testMoney.${withoutDevice(account)}`;
  const purse = store.find<{ day: number; spent: number }>(key);
  const spent = purse?.day === day ? purse.spent : 0;
  return {
    balance: (ALLOWANCE - spent) / 100,
    spend: (yuan: number) => void store.set(key, { day, spent: spent + Math.round(yuan * 100) }),
  };
}

/** The asker's role on a zone, if he has one. */
export function buyerOf({ world: { game }, holder }: Call, zone: unknown): Player | undefined {
  const role = game.roles.find(
    (one) => one.zone === Number(zone) && [one.account, withoutDevice(one.account)].includes(holder ?? ''),
  );
  return role && game.playerOf(role.id);
}

/** Takes the money and delivers, in one step, which is saved as one. Gives 0, or the `BuyCode` for which it has done neither. */
export function payFor(world: World, account: string, player: Player, tier: number): number {
  const purse = purseOf(world, account);
  const obstacle = obstacleTo(player, tier);
  if (obstacle) return obstacle;
  const { needMoney } = tiers.row(tier);
  if (needMoney > purse.balance) return BuyCode.NO_TEST_MONEY;
  purse.spend(needMoney);
  deliverPaid(player, tier);
  return 0;
}
