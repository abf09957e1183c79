// The popup of what was just obtained.
import type { Shelf } from '../drawing.ts';
import { golden } from '../interface/lettering.ts';

export default {
  'ui/baseUI': { tx_gongxihuode: () => golden('恭喜获得', 72) },
} satisfies Shelf;
