// The popup of what was just obtained.
import { golden } from '../interface/lettering.mjs';

export default {
  'ui/baseUI': { tx_gongxihuode: () => golden('恭喜获得', 72) },
};
