// The marks on the cells of heroes.
import { plated } from './parts.mjs';

export default {
  'ui/baseUI': { img_zhan1: () => plated('战', { w: 30, h: 30, size: 19, fill: '#ffe7a8' }) },
};
