// The titles of a battle's result.
import type { Shelf } from '../drawing.ts';
import { golden, steely } from '../interface/lettering.ts';

/**
 * Letters each title only when its entry is called, steely for 失败 and golden for the others.
 */
export default {
  'ui/baseUI': {
    tx_shengli: () => golden('胜利', 72),
    tx_jieshu: () => golden('挑战结束', 64),
    tx_shibai: () => steely('失败', 72),
    tx_zidong: () => golden('自动战斗', 72),
  },
} satisfies Shelf;
