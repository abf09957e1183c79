// How a growth pack stands. The world asks the same.
import type { stHeroGrowGiftInfo } from '#game/kyr/netconnection/command';
import { BitTools } from '#game/kyr/render/sysTools/BitTools';
import type { CusGrowthGiftTpl } from './GrowthGiftTpl.ts';

export type Step = CusGrowthGiftTpl;

/**
 * Having exactly the stars asked for is enough.
 */
export const isReached = (pack: stHeroGrowGiftInfo, { star }: Step): boolean => pack.starLv >= star;
/**
 * Free claims and purchases have separate records, and the subIdx of the step picks the bit in
 * either.
 */
export const isTaken = (pack: stHeroGrowGiftInfo, { subIdx }: Step) => BitTools.getBit(pack.freeReward, subIdx) === 1;
export const isBought = (pack: stHeroGrowGiftInfo, { subIdx }: Step) => BitTools.getBit(pack.buyReward, subIdx) === 1;

/** Its free reward waits. */
export const isDue = (pack: stHeroGrowGiftInfo, step: Step): boolean => isReached(pack, step) && !isTaken(pack, step);

/**
 * All three must hold: a step that is claimed but not bought still keeps its pack on offer.
 */
export const isDone = (pack: stHeroGrowGiftInfo, step: Step): boolean =>
  isReached(pack, step) && isTaken(pack, step) && isBought(pack, step);
