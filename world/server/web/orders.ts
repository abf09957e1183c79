import { randomUUID } from 'node:crypto';
import { RechargeCmd } from '#features/recharge/RechargeCmd';
import type { Id } from '#game/kyr/netconnection/Id';
import type { Order } from '../../page/Sdk.ts';
import { passOf } from '../accounts.ts';
import { tiers } from '../game/recharge/index.ts';
import { isOfBrowser } from './account.ts';
import { BadRequest, type Call, ownAccount, recordOf, type Services } from './Call.ts';
import { buyerOf, payFor, purseOf, reasonOf } from './till.ts';

const OK = 200;
const REFUSED = 409;
/** Older orders of an account are forgotten, and can't be paid any more. */
const KEPT = 20;

/** The app's first order, "role|level|1|…", is answered with the channels by which it can be paid. */
const ASKS_FOR_CHANNELS = /^\d+\|\d+\|1\|/;
const CHANNELS = [115, 103];

interface Accepted {
  orderid: string;
  role: Id;
  tier: number;
  paid: boolean;
}

const ordersOf = ({ world, holder }: Call) => world.store.find<Accepted[]>(`orders.${holder}`) ?? [];

/** A purchase for money: the game orders, the page's SDK has the order paid, and the game server delivers. */
export const orders: Services = {
  '/api/rechargeapi/is_recharge1.php'(call): Order | object {
    const { world } = call;
    const {
      accountid,
      zoneid,
      goodsid = 0,
      exts,
    } = recordOf<{ accountid: string; zoneid: number; goodsid: number; exts: string }>(call.body);
    const account = ownAccount(call, accountid);
    const player = buyerOf(call, zoneid);
    const tier = tiers.get(goodsid);
    if (!player || !tier) throw new BadRequest('there is no such role, or there are no such goods');
    // the page of an account that goes by name has no SDK that could ask, so its orders are paid at once
    if (!isOfBrowser(account)) {
      const code = payFor(world, account, player, tier.id);
      if (code) player.result(RechargeCmd.BUY_PACK, code);
      return {};
    }
    if (ASKS_FOR_CHANNELS.test(String(exts))) return { code: OK, data: CHANNELS };
    const orderid = randomUUID();
    const open = [...ordersOf(call), { orderid, role: player.id, tier: tier.id, paid: false }];
    world.store.set(`orders.${call.holder}`, open.slice(-KEPT));
    const payUrl = `${call.address}for/${passOf(world.store, call.holder!)}/sdk/pay`;
    return { orderid, payUrl, name: tier.name, price: tier.needMoney, balance: purseOf(world, account).balance };
  },

  /** It may be asked again when its answer was lost: an order is paid once. */
  '/sdk/pay'(call) {
    const account = ownAccount(call, call.holder);
    const { orderid } = recordOf<Order>(call.body);
    const order = ordersOf(call).find((one) => one.orderid === orderid);
    if (!order) return { status: REFUSED, statusText: '订单已失效' };
    const code = order.paid ? 0 : payFor(call.world, account, call.world.game.playerOf(order.role)!, order.tier);
    order.paid = !code;
    return code ? { status: REFUSED, statusText: reasonOf(code) } : { status: OK };
  },
};
