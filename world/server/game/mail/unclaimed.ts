import { type Goods, kept, type Lot, lotsOf, type Period, type Player } from '../kit/index.ts';
import { sendMail } from './index.ts';
import type { Letter } from './letters.ts';

/**
 * Remembers what a player could claim when a feature last looked, and mails it once its period is over:
 *
 *     const remember = unclaimed('firstCharge', DAILY, { title: '每日首充奖励补发', text: '…' });
 *     remember(player, due); // in `enter` and `newDay`, and whenever that has changed
 */
export function unclaimed(name: string, period: Period, letter: Letter) {
  const leftOf = kept(`${name}.unclaimed`, () => ({ period: 0 as number | string, goods: [] as Lot[] }));
  return (player: Player, goods: Goods): void => {
    const left = leftOf(player);
    const now = period(player.zone);
    if (left.period !== now && left.goods.length) sendMail(player, { ...letter, goods: left.goods });
    Object.assign(left, { period: now, goods: lotsOf(goods) });
  };
}
