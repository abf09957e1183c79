import type { World } from '../index.ts';
import { numberOf } from '../tables.ts';
import { recordOf, type Services } from './Call.ts';

interface Payment {
  openid: string;
  goodsid: number;
}

/** What a tester has to begin with, in yuan. */
const GIFT = 1000;

const purseOf = (world: World, account = '') => world.store.get(`testMoney.${account}`, () => ({ balance: GIFT }));

/** The test money with which the edition for testers pays. */
export const testPay: Services = {
  '/testpay/getBalance.php': ({ world, body }) => ({ cmd: 1, ...purseOf(world, recordOf<Payment>(body).openid) }),

  '/testpay/PayCallback.php'({ world, body }) {
    const { openid, goodsid = 0 } = recordOf<Payment>(body);
    const purse = purseOf(world, openid);
    const price = numberOf('mydb_recharge_tbl', goodsid, '需要金额');
    if (!price) return { body: '没有这个商品' };
    if (price > purse.balance) return { body: '测试储备金不足' };
    purse.balance -= price;
    world.store.changed();
    return { body: `已支付${price}元测试金` };
  },
};
