// The marks on the cells of heroes.
import type { Shelf } from '../drawing.ts';
import { plated } from './parts.ts';

export default {
  'ui/baseUI': { img_zhan1: () => plated('战', { w: 30, h: 30, size: 19, fill: '#ffe7a8' }) },
} satisfies Shelf;
