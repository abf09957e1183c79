import { BitTools } from '#game/kyr/render/sysTools/BitTools';
import { VIPTpl } from '#game/resource/pattern/VIPTpl';

/** All levels: a row's position is its level. */
export const vipRows = (): readonly VIPTpl[] => VIPTpl.all;

/** How far the next level is, if there is one. */
export function vipProgress(level: number, exp: number): { next?: VIPTpl; share: number; lacking: number } {
  const next = vipRows()[level + 1];
  if (!next) return { share: 1, lacking: 0 };
  return { next, share: next.recharge && Math.min(1, exp / next.recharge), lacking: Math.max(0, next.recharge - exp) };
}

/** The gift of a level, as it stands for somebody. */
export interface VipGift {
  tpl: VIPTpl;
  /** It is his to buy, and he has the diamonds. */
  canGet: boolean;
  hasGet: boolean;
}

export function giftOf(tpl: VIPTpl, level: number, diamonds: number, log: number): VipGift {
  const hasGet = BitTools.getBit(log, tpl.level) === 1;
  return { tpl, hasGet, canGet: !hasGet && level >= tpl.level && diamonds >= tpl.money };
}
