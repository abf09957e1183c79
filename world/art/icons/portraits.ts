// The pictures in icon/, each from what its table row says.
//
//   icon({ draw: 'item', options: { word: 'sword', quality: 4 } })
//   icon({ draw: 'head', figure: { draw: 'hero', options } })

import { camps } from '../colours.ts';
import type { Drawing } from '../drawing.ts';
import { bust, head, hero } from '../figures/hero.ts';
import { monster } from '../figures/monster.ts';
import { opened, part, put, whole } from '../interface/compose.ts';
import { bright, gilt, golden, lettering, night, words } from '../interface/lettering.ts';
import { clip, down, dusk, flat, form, line, lit, num, oval, plate, poly, round } from '../interface/paint.ts';
import { type Layer, skin } from '../interface/skin.ts';
import type { Icon, Note, Sitter } from './icon.ts';
import { art, solid } from './things.ts';

const SIZE = 124; // as large as the frames behind them

/** A portrait shows a part of a figure, which reaches this far beyond its edges. */
const ROOM = 80;
const portrait = (width: number, height: number, ...layers: Layer[]) => {
  const whole = skin(
    width + ROOM * 2,
    height + ROOM * 2,
    null,
    `<g transform="translate(${ROOM} ${ROOM})">`,
    layers,
    '</g>',
  );
  return part(width, height, { x: ROOM, y: ROOM }, whole);
};

function figureOf(sitter: Sitter | undefined) {
  if (!sitter) throw new Error('a portrait needs a model that the tables have');
  return sitter.draw === 'hero' ? hero(sitter.options) : monster(sitter.options);
}

/** The content of a portrait, `width` wide, with its corner at (x, y). */
function placed(svg: string, { x = 0, y = 0, width }: { x?: number; y?: number; width: number }) {
  const { view, inside } = opened(svg);
  return `<g transform="translate(${x} ${y}) scale(${num(width / Number(view.split(' ')[2]))})">${inside}</g>`;
}

/** Something cut out along a path, with a rim in the colour of its camp. */
const cut = (d: string, colour: string, ...inside: Layer[]) => [
  flat(d, night),
  `<g clip-path="${clip(d)}">`,
  inside,
  '</g>',
  line(d, dusk(colour, 0.5), 6),
  line(d, down(lit(colour, 0.6), colour), 3),
];

/** A hero as a thing that can be owned: whole on a card, or a splinter that shows part of the face. */
function owned({ kind, camp = 'light' }: Note, figure: Sitter) {
  const colour = camps[camp];
  const edge = kind === 'shard' ? poly('62 9, 106 34, 98 88, 62 115, 24 92, 18 36', 8) : plate(18, 10, 88, 104, 12);
  return portrait(SIZE, SIZE, cut(edge, colour, placed(head(figureOf(figure)), { x: 10, y: 10, width: 104 })));
}

/** What somebody carries in a fight, on a small dark disc; attributes are golden. */
function status({ word, colour = '#ffd985' }: Note) {
  const { shape } = art.look({ word });
  return skin(
    64,
    64,
    null,
    flat(oval(32, 32, 31), night),
    flat(oval(32, 32, 29), down(lit(colour, 0.4), dusk(colour, 0.2))),
    flat(oval(32, 32, 26), round(0.5, 0.4, 0.7, dusk(colour, 0.55), dusk(colour, 0.85))),
    solid(shape, lit(colour, 0.35), { x: 32, y: 31, size: 38, depth: 1.6, line: 1.6 }),
  );
}

/** A title is worn over the head: its sign, then its words. */
function title({ word, name = '' }: Note) {
  const w = 84 + name.length * 24;
  return skin(
    w,
    56,
    null,
    form(poly(`30 8, ${w - 14} 8, ${w - 2} 28, ${w - 14} 48, 30 48`, 5), '#3c5aa2', { depth: 3, line: 2 }),
    line(`M40 13L${w - 18} 13M40 43L${w - 18} 43`, '#dec580', 1.3, 0.7),
    put(status({ word }), { w: 56 }),
    words(name, { x: (w + 44) / 2, y: 27, size: 22, fill: gilt(), edges: [[night, 4]] }),
  );
}

const rings: Record<string, string | undefined> = {
  wood: 'head-plain',
  lantern: 'head-brass',
  crow: 'head-lantern',
  firework: 'head-royal',
};

/** A name in a battle: in a bubble, across the screen, or over somebody's head. */
const letterings: Record<NonNullable<Note['look']>, (row: Note) => Drawing> = {
  shout: ({ text = '' }) => lettering(text, { size: Math.min(54, 250 / text.length), fill: '#8e2f1c' }),
  banner: ({ text = '' }) => golden(text, Math.min(84, 400 / text.length)),
  status: ({ text = '', colour = '#ffd985' }) => bright(text, 24, lit(colour, 0.35)),
};

const pictures: Record<Icon['draw'], (row: Note, figure?: Sitter) => Drawing> = {
  words: ({ look = 'status', ...row }) => letterings[look](row),
  item: ({ hero: owner, ...row }, figure) =>
    owner && figure ? owned(row, figure) : skin(SIZE, SIZE, null, put(whole(art.item(row)), { x: 8, y: 8 })),
  skill: (row) => skin(SIZE, SIZE, null, put(whole(art.skill(row)), { w: SIZE })),
  status,
  title,
  frame: ({ word }) => skin(128, 128, null, put((word && rings[word]) ?? 'head-brass')),
  head: (_, figure) =>
    portrait(
      SIZE,
      SIZE,
      `<g clip-path="${clip(plate(2, 2, 120, 120, 16))}">`,
      placed(head(figureOf(figure)), { width: SIZE }),
      '</g>',
    ),
  bust: (_, figure) => portrait(240, 320, placed(bust(figureOf(figure)), { width: 240 })),
  // wider than the bust: what he holds would end in the middle of the screen
  cast: (_, figure) => portrait(500, 480, placed(bust(figureOf(figure), { plain: true }), { width: 360 })),
};

export const icon = ({ draw, options, figure }: Icon): Drawing => pictures[draw](options, figure);
