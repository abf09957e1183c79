// What the skins have in common. A skin is { svg, width, height, slice }: `slice` holds the margins top, right, bottom and
// left that keep their size when the picture is stretched (nine-slice scaling); a picture that is only ever shown in its
// own size has none.
import type { Drawing, Slice } from '../drawing.ts';
import { across, down, flat, line, num, place, plate, svg } from './paint.ts';

/** SVG markup, one above the other; what is false isn't there. */
export type Layer = string | false | readonly Layer[];

function markupOf(layer: Layer): string {
  if (typeof layer === 'string') return layer;
  return layer ? layer.map(markupOf).join('') : '';
}

export const skin = (width: number, height: number, slice: Drawing['slice'], ...layers: Layer[]): Drawing => ({
  svg: svg(width, height, markupOf(layers)),
  width,
  height,
  slice,
});

export const margins = (top: number, side = top, foot = top): Slice => [top, side, foot, side];

export const night = '#0d1022';
export const gold = '#f3c14f';
export const brass = () => down('#f4dfa6', [0.35, '#d2a862'], '#80582c');
export const hollow = () => down('#171b36', '#252b4d');

/** Rounded layers, one inside the other: each call paints what is left `inset` pixels from the edge, less a `lip` below. */
export const nest =
  (w: number, h: number, r: number) =>
  (inset: number, fill: string, lip = 0) =>
    flat(plate(inset, inset, w - inset * 2, h - inset * 2 - lip, r - inset), fill);

/** Light that catches the upper (or lower) edge of a rounded surface and dies away round its corners. */
export function glint(
  w: number,
  h: number,
  r: number,
  inset: number,
  strength: number,
  { lip = 0, foot = false, colour = '#dfe6ff' } = {},
) {
  const tall = h - inset * 2 - lip;
  const fade = foot
    ? down([1 - r / h, colour, 0], [1, colour, strength])
    : down([0, colour, strength], [r / h, colour, 0]);
  return line(plate(inset, inset, w - inset * 2, tall, r - inset), fade, 1.4);
}

/** A band that fades to both sides. */
export const band = (w: number, y: number, h: number, colour: string, strength: number, from = 0.3) =>
  flat(
    plate(0, y, w, h),
    across([0, colour, 0], [from, colour, strength], [1 - from, colour, strength], [1, colour, 0]),
  );

/** The four corners of a w×h picture from the drawing of its upper left one. */
export function corners(w: number, h: number, draw: (placed: (d: string) => string) => Layer): Layer[] {
  const x = w - 100;
  const y = h - 100;
  return [{}, { flip: true, x }, { turn: 180, x, y }, { flip: true, turn: 180, y }].map((where) =>
    draw((d) => place(d, where)),
  );
}

/** Draws something at equal angles round a circle; `polar` is a point on it. */
export const around = <T>(count: number, draw: (angle: number, i: number) => T) =>
  Array.from({ length: count }, (_, i) => draw((i * 2 * Math.PI) / count, i));
export const polar = (x: number, y: number, reach: number, angle: number) =>
  `${num(x + Math.sin(angle) * reach)} ${num(y - Math.cos(angle) * reach)}`;

// the light on small and on thin things
export const small = { depth: 3, line: 2.4 };
export const thin = { depth: 2.2, line: 1.8 };

// ---- tables of skins: a state is the end of a name, -down pressed, -off disabled, -on selected or switched on

/** Skins by name. */
type Skins = Record<string, () => Drawing>;

export const each = <Key extends string | number>(
  prefix: string,
  keys: readonly Key[],
  make: (key: Key) => Drawing,
): Skins => Object.fromEntries(keys.map((key) => [`${prefix}-${key}`, () => make(key)]));

export const group = <Key extends string>(
  prefix: string,
  table: Record<Key, unknown>,
  make: (key: Key) => Drawing,
): Skins => each(prefix, Object.keys(table) as Key[], make);

export type State = 'normal' | 'pressed' | 'disabled';

export const withStates = (name: string, make: (state: State) => Drawing): Skins => ({
  [name]: () => make('normal'),
  [`${name}-down`]: () => make('pressed'),
  [`${name}-off`]: () => make('disabled'),
});
