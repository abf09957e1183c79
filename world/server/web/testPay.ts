import { ReChargeTpl } from '#gamePlay/proxys/renderImpl/sysImple/Managers/recharge/tpl/ReChargeTpl';
import { table } from '../game/kit/index.ts';
import { type Call, ownAccount, recordOf, type Services } from './Call.ts';

interface Payment {
  openid: string;
  goodsid: number;
}

/** What a tester has to begin with, in yuan. */
const GIFT = 1000;

const tiers = table('mydb_recharge_tbl', ReChargeTpl);

function purseOf(call: Call) {
  const account = ownAccount(call, recordOf<Payment>(call.body).openid);
  return call.world.store.get(`testMoney.${account}`, () => ({ balance: GIFT }));
}

/** The test money with which the edition for testers pays. */
export const testPay: Services = {
  '/testpay/getBalance.php': (call) => ({ cmd: 1, ...purseOf(call) }),

  '/testpay/PayCallback.php'(call) {
    const { goodsid = 0 } = recordOf<Payment>(call.body);
    const purse = purseOf(call);
    const price = tiers.get(Number.isInteger(goodsid) ? goodsid : 0)?.needMoney;
    if (!price) return { body: '没有这个商品' };
    if (price > purse.balance) return { body: '测试储备金不足' };
    purse.balance -= price;
    return { body: `已支付${price}元测试金` };
  },
};
