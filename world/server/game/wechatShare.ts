/*
 * Counts a player's shares of the day and gives each prize once its number of shares is reached.
 * Both the count and the claimed ids live in one daily state, which requests change and `tell`
 * sends to the client. Prizes that are due but not collected are offered through `unclaimed`.
 */
import { ShareCode, ShareOper, WechatShareCmd } from '#features/wechatShare/WechatShareCmd';
import { WechatShareTpl } from '#features/wechatShare/WechatShareTpl';
import { DAILY, type Feature, kept, need, type Player, reward, table } from './kit/index.ts';

const sharePrizes = table(WechatShareTpl);
const todayOf = kept('wechatShare', () => ({ shares: 0, claimed: [] as number[] }), DAILY);

function tell(player: Player): void {
  const { shares, claimed } = todayOf(player);
  const prize = sharePrizes.all.map(({ id }) => ({ index: id, getprize: claimed.includes(id) }));
  player.send(WechatShareCmd.INFO, { daynum: shares, prize });
}

/** The rewards for the shares of a day, which the client reports. */
export const wechatShare: Feature = {
  enter: tell,
  newDay: tell,
  unclaimed: [
    {
      name: '分享奖励',
      period: DAILY,
      goods(player) {
        const { shares, claimed } = todayOf(player);
        // With three shares and the prize for one already claimed, a row that needs three is due,
        // but one that needs five is not.
        const due = sharePrizes.all.filter(({ id, shareNum }) => shares >= shareNum && !claimed.includes(id));
        return due.map(({ items }) => items);
      },
    },
  ],
  refused: (player, errcode) => player.send(WechatShareCmd.OPER, { errcode }),
  requests: {
    [WechatShareCmd.OPER](player, { operate, index, type }) {
      const today = todayOf(player);
      // Any operation other than claiming a prize counts as one more share.
      if (operate === ShareOper.OP_GETPRIZE) {
        const { shareNum, items } = need(sharePrizes.get(index), ShareCode.NO_SUCH_ROW);
        need(!today.claimed.includes(index), ShareCode.CLAIMED_ALREADY);
        need(today.shares >= shareNum, ShareCode.TOO_FEW);
        today.claimed.push(index);
        reward(player, items);
      } else today.shares++;
      tell(player);
      player.send(WechatShareCmd.OPER, { operate, index, type, errcode: ShareCode.SILENT });
    },
  },
};
