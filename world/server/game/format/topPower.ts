import { kept } from '../kit/index.ts';
import type { Player } from '../Player.ts';

const topOf = kept('format.top', () => ({ power: 0 }));

/** The most power that a player's main team has ever had. */
export const topPowerOf = (player: Player): number => topOf(player).power;

export function noteTopPower(player: Player, power: number): void {
  if (power > topPowerOf(player)) topOf(player).power = power;
}
