// The banners of events, 708 × 290: 9500001.jpg and on, by the column 资源图片.
import type { Shelf } from '../drawing.ts';
import { thing } from '../icons/things.ts';
import { put } from '../interface/compose.ts';
import { skin } from '../interface/skin.ts';
import { painted } from '../places/painted.ts';
import type { Hour, RegionName } from '../places/place.ts';
import { battlefield } from '../places/places.ts';

const [WIDTH, HEIGHT] = [708, 290];
const SHADE = `<linearGradient id="dusk"><stop offset=".3" stop-color="#0c0e1d" stop-opacity=".72"/><stop offset=".75" stop-color="#0c0e1d" stop-opacity="0"/></linearGradient><rect width="${WIDTH}" height="${HEIGHT}" fill="url(#dusk)"/>`;

/** A strip of a place. It is cut from the finished picture: the renderer can't blur what lies beside its canvas. */
const strip = (svg: string, top = 250) => painted(svg, WIDTH, () => -top);

/** A place, dark at the left for the words, with a thing beside them. The right edge is left to buttons. */
export const banner =
  (region: RegionName, time?: Hour, word?: string, height = HEIGHT) =>
  () =>
    skin(
      WIDTH,
      height,
      null,
      strip(battlefield({ region, time, seed: 2 })),
      SHADE,
      put('spark', { x: 358, y: height / 2 - 155, w: 310, h: 310, opacity: 0.7 }),
      word ? put(thing(word), { x: 415, y: Math.min(30, height / 2 - 98), w: 196 }) : '',
    );

/** A place alone, for a page that puts its own figures on it. */
export const scene = (region: RegionName, time: Hour | undefined, height: number) => () =>
  skin(WIDTH, height, null, strip(battlefield({ region, time, seed: 2 }), 200));

const POSTER = 1040;
const NIGHTFALL = `<linearGradient id="dusk" x2="0" y2="1"><stop stop-color="#0c0e1d" stop-opacity=".75"/><stop offset=".35" stop-color="#0c0e1d" stop-opacity=".1"/><stop offset=".55" stop-color="#0c0e1d" stop-opacity=".1"/><stop offset=".85" stop-color="#0c0e1d" stop-opacity=".8"/></linearGradient><rect width="${WIDTH}" height="${POSTER}" fill="url(#dusk)"/>`;

/** A place that fills a page, dark above and below for the words, with a thing in its middle. */
export const poster = (region: RegionName, time: Hour | undefined, word: string) => () =>
  skin(
    WIDTH,
    POSTER,
    null,
    strip(battlefield({ region, time, seed: 2 }), 60),
    NIGHTFALL,
    put('spark', { x: 94, y: 190, w: 520, h: 520, opacity: 0.8 }),
    put(thing(word), { x: 194, y: 290, w: 320 }),
  );

export default {
  icon: {
    '9500001.jpg': banner('city', 'night', 'lantern'),
    '9500002.jpg': banner('sky', 'dusk', 'chest'),
    '9500003.jpg': banner('meadow', 'day', 'letter'),
  },
} satisfies Shelf;
