// The titles of a battle's result.
import { golden, steely } from '../interface/lettering.mjs';

export default {
  'ui/baseUI': { tx_shengli: () => golden('胜利', 72), tx_shibai: () => steely('失败', 72), tx_zidong: () => golden('自动战斗', 72) },
};
