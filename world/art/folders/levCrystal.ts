// The crystal between its heroes, and the lamp of the blessing.
import type { Shelf } from '../drawing.ts';
import { put, whole } from '../interface/compose.ts';
import { flat, form, line, oval, poly, round } from '../interface/paint.ts';
import { skin } from '../interface/skin.ts';
import { building } from '../places/places.ts';

/** A paper lantern that stands on its foot, lit. */
function lamp() {
  // The handle, the cap and the foot share this one colour, so the three metal parts change
  // together.
  const brass = '#e0b45c';
  const solid = { depth: 6, line: 3 };
  // A rib starts and ends at `x`, while its two control points lie half as far again from the
  // middle at 150. For 114 they stand at 96, for 186 at 204, so the outer ribs bulge with the
  // paper; the one at 150 stays straight.
  const rib = (x: number) => `M${x} 146C${150 + (x - 150) * 1.5} 192 ${150 + (x - 150) * 1.5} 238 ${x} 284`;
  return skin(
    300,
    330,
    null,
    flat(oval(150, 200, 148, 128), round(0.5, 0.5, 0.5, [0, '#ffd27a', 0.85], [1, '#ffd27a', 0])),
    form('M102 112C102 60 198 60 198 112L185 112C185 78 115 78 115 112Z', brass, solid),
    form(poly('90 108, 210 108, 228 142, 72 142', 8), brass, solid),
    form('M82 142C52 182 56 246 92 284L208 284C244 246 248 182 218 142Z', '#f2923a', { depth: 14, line: 3.4 }),
    flat(
      oval(150, 216, 76, 66),
      round(0.5, 0.55, 0.5, [0, '#fffbe6', 0.95], [0.45, '#ffe7a0', 0.7], [1, '#ffc65a', 0]),
    ),
    [114, 150, 186].map((x) => line(rib(x), '#a4501e', 3, 0.5)),
    flat('M150 168C168 194 178 208 173 230C169 246 131 246 127 230C122 210 136 196 150 168Z', '#fffdf2', 0.95),
    form(poly('80 280, 220 280, 208 312, 92 312', 8), brass, solid),
  );
}

/**
 * `lamp` needs no arguments and is itself the recipe; the crystal needs the arrow to bring its
 * building into 368 by 457.
 */
export default {
  'ui/levCrystal': { crystal: () => skin(368, 457, null, put(whole(building('crystal')), { w: 368, h: 457 })) },
  'ui/blessing': { lamp },
} satisfies Shelf;
