// The crystal between its heroes, and the lamp of the blessing.
import { solid } from '../icons/things.mjs';
import { put, whole } from '../interface/compose.mjs';
import { skin } from '../interface/skin.mjs';
import { building } from '../places/places.mjs';

export default {
  'ui/levCrystal': { crystal: () => skin(368, 457, null, put(whole(building('crystal')), { w: 368, h: 457 })) },
  'ui/blessing': { lamp: () => skin(320, 320, null, solid('asian-lantern', '#ffb347', { x: 160, y: 160, size: 300, depth: 8, line: 4 })) },
};
