// Bets on the featured match of a round.

import { WinSide } from '#features/chapionship/ChapionShipCmd';
import { payoutOf } from '#features/chapionship/chapionRules';
import type { Id } from '#game/kyr/netconnection/Id';
import { countOf, give, type Player, pay, type Zone } from '../kit/index.ts';
import type { Match } from './Tournament.ts';

/** Both championships bet with the same. */
export const BETTING_COIN = 320019;

export interface Bet {
  id: Id;
  side: number;
  stake: number;
}

export const betOf = (match: Match | undefined, { id }: Player): Bet | undefined =>
  match?.bets?.find((one) => one.id === id);

/** What is staked on each side. */
export function popularityOf({ backing = [], bets = [] }: Match): { leftval: number; rightval: number } {
  const on = (side: number) => bets.reduce((sum, bet) => sum + (bet.side === side ? bet.stake : 0), backing[side] ?? 0);
  return { leftval: on(WinSide.LEFT), rightval: on(WinSide.RIGHT) };
}

/** The stake was paid with the bet. In all a player gains or loses just what his records will show, as far as he has it. */
export function settleBets({ game }: Zone, { bets = [], winside }: Match, ratio: number): void {
  for (const { id, side, stake } of bets) {
    const player = game.playerOf(id)!;
    const payout = payoutOf(stake, ratio);
    const change = side === winside ? stake + payout : Math.max(stake - payout, -countOf(player, BETTING_COIN));
    if (change > 0) give(player, [BETTING_COIN, change]);
    else if (change < 0) pay(player, [BETTING_COIN, -change]);
  }
}
