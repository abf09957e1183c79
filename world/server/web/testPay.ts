/*
 * Shows an account's test money and spends it on goods by way of till.ts. Both services read the
 * account from openid in the body and pass it through ownAccount before the purse is touched.
 */
import { type Call, ownAccount, recordOf, type Services } from './Call.ts';
import { buyerOf, payFor, purseOf, reasonOf } from './till.ts';

interface Payment {
  openid: string;
  serverid: number;
  goodsid: number;
}

const accountOf = (call: Call) => ownAccount(call, recordOf<Payment>(call.body).openid);

/** The edition for testers pays in a window of the game's own. */
export const testPay: Services = {
  '/testpay/getBalance.php': (call) => ({ cmd: 1, balance: purseOf(call.world, accountOf(call)).balance }),

  '/testpay/PayCallback.php'(call) {
    const { goodsid = 0, serverid } = recordOf<Payment>(call.body);
    const account = accountOf(call);
    const buyer = buyerOf(call, serverid);
    if (!buyer) return { body: '没有这个角色' };
    const code = payFor(call.world, account, buyer, goodsid);
    // Code 0 means paid; others are put into words.
    return { body: code ? reasonOf(code) : '已用测试金支付' };
  },
};
