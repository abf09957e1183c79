/*
 * Holds the record of VIP gifts bought and of card prizes taken today, and sends both to the
 * client with the level and experience.
 */
import { LARGE_CARD } from '#features/monCard/MonCardCmd';
import { LogicCmd } from '#game/kyr/logic/LogicCmd';
import { Coin, Counter, countOf, DAILY, kept, type Player } from '../kit/index.ts';
import { hasDailyExtra, hasMonthCard } from '../monCard.ts';

/** A bit for each level whose gift was bought. */
export const vipGiftsOf = kept('vip', () => ({ log: 0 }));
export const cardPrizes = new Counter('vip.cardPrizes', DAILY);

/**
 * The card prize also shows as taken while an owner of the large card has no daily extra.
 */
export function tellVip(player: Player, viplevel: number): void {
  player.send(LogicCmd.UPDATE_VIP, {
    viplevel,
    vipexp: countOf(player, Coin.VIP_EXP),
    nVIPGiftLog: vipGiftsOf(player).log,
    gotmonthcardprize: cardPrizes.of(player) > 0 || (hasMonthCard(player, LARGE_CARD) && !hasDailyExtra(player)),
  });
}
