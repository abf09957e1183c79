// What pictures of several folders have in common.
import type { Recipe } from '../drawing.ts';
import { solid } from '../icons/things.ts';
import { put } from '../interface/compose.ts';
import { night, words } from '../interface/lettering.ts';
import { flat, form, line, place, plate } from '../interface/paint.ts';
import { skin } from '../interface/skin.ts';
import { entranceWith } from '../interface/ways.ts';

const dark = '#0b0d1c';

/** A round sign on a seal: won, lost, drawn. */
export const verdict = (seal: string, word: string) =>
  skin(64, 64, null, put(seal), words(word, { x: 32, y: 31, size: 28, fill: '#fff6da' }));

/** A word on the seal of what is over or waits to be claimed. */
export const stamped = (word: string, colour = '#6fce6c') =>
  skin(
    112,
    56,
    null,
    `<g transform="rotate(-8 56 28)">`,
    flat(plate(8, 7, 96, 42, 9), dark, 0.55),
    line(plate(8, 7, 96, 42, 9), colour, 3),
    words(word, { x: 56, y: 27, size: 24, fill: colour, edges: [[night, 3]] }),
    '</g>',
  );

/** A button that always says the same. */
export const button = (skinName: string, text: string, w = 160, fill = '#f4f4f4') =>
  skin(w, 68, null, put(skinName, { w, h: 68 }), words(text, { x: w / 2, y: 31, size: 26, fill }));

/** A tab or a mark that always says the same; `on` is golden. */
export const tab = (text: string, { on = false, w = 160, h = 64 } = {}) =>
  skin(
    w,
    h,
    null,
    put(on ? 'tab-on' : 'tab', { w, h }),
    words(text, { x: w / 2, y: h / 2 - 1, size: 24, fill: on ? '#201a16' : '#bebebe' }),
  );

/** A short text on a dark plate. */
export const plated = (
  text: string,
  { w, h = 36, size = 20, fill = '#f4f4f4' }: { w: number; h?: number; size?: number; fill?: string },
) => skin(w, h, null, put('count-plate', { w, h }), words(text, { x: w / 2, y: h / 2 - 1, size, fill }));

/** A drawing in the round brass lamp of the ways, at any size. */
export const lamp =
  (of: string, size = 124) =>
  () =>
    skin(size, size, null, put(`go-${of}`, { w: size }));

/** A sign in the lamp of the ways. */
export const way =
  (sign: string, colour: string, size = 80) =>
  () =>
    skin(96, 96, null, entranceWith(solid(sign, colour, { x: 50, y: 54, size, depth: 4, line: 3 })));

/** A way with room around it for the light that marks it. */
export const inLight = (draw: Recipe) => () => skin(124, 124, null, put(draw(), { x: 20, y: 20, w: 84, h: 84 }));

/** A small round button with a sign on it. */
export const act =
  (sign: string, colour = '#ffe2a0') =>
  () =>
    skin(72, 72, null, put('round'), solid(sign, colour, { x: 36, y: 34, size: 34, depth: 1.6, line: 1.4 }));

/** A sign alone. */
export const mark =
  (sign: string, colour: string, size = 64) =>
  () =>
    skin(
      size,
      size,
      null,
      solid(sign, colour, { x: size / 2, y: size / 2, size: size * 0.9, depth: size / 26, line: size / 32 }),
    );

/** The head of somebody who isn't there. */
export const nobody = () =>
  skin(124, 124, null, put('card-deep', { w: 124, h: 124 }), solid('person', '#4a5488', { x: 62, y: 62, size: 84 }));

/** What rises or falls. */
export const arrow = (colour: string, turn = 0) =>
  skin(
    28,
    32,
    null,
    form(place('M50 36L63 52L56 52L56 64L44 64L44 52L37 52Z', { x: -36, y: -34, turn }), colour, {
      depth: 2,
      line: 1.6,
    }),
  );
