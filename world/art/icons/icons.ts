// Pictures of items and skills, made from table rows.
//
//   import set from '@iconify-json/game-icons/icons.json' with { type: 'json' }
//   const art = icons(set)
//   art.item({ word: 'sword', quality: 4, camp: 'fire', seed: 1203 })     108 × 108
//   art.item({ kind: 'book', word: 'wolf', quality: 3 })                  a book with a wolf on it
//   art.skill({ word: '烈焰斩', camp: 'fire', seed: 77 })                  a name will do as well
//   art.frame(4)                                                          124 × 124, lies behind an item
//
// Everything is a whole <svg> that can stand alone or inside another one. The same row
// always gives the same picture.
//
// New words go into words.ts, new drawings into drawings.ts or gear.ts; a
// drawing is a kind and a word at once. The flat shapes are those of game-icons.net (CC BY 3.0).
import { type Camp, camps, qualities } from '../colours.ts';
import type { Point } from '../figures/figure.ts';
import { type Alloy, cast, emblem } from './cast.ts';
import { drawings } from './drawings.ts';
import { gear } from './gear.ts';
import type { Note, Painting } from './icon.ts';
import {
  at,
  chance,
  circle,
  easel,
  glint,
  mix,
  nameOf,
  page,
  poly,
  rect,
  type Stop,
  type Tones,
  tint,
  tonesOf,
} from './paint.ts';
import { find } from './words.ts';

// What skills glow in and what they glow on: white heat, light, ground, deep ground, night.
const grounds: Record<Camp, Tones> = {
  water: ['#ffffff', '#9feaff', '#2a8cf0', '#1650b0', '#0b1f5c'],
  fire: ['#fffbd8', '#ffcb4a', '#ee5426', '#a51c28', '#430a20'],
  wind: ['#fdffe8', '#c8f78e', '#25a86c', '#0f6a58', '#07353a'],
  thunder: ['#ffffff', '#ffe24a', '#9450f0', '#5526b4', '#220e5c'],
  light: ['#ffffff', '#ffef9c', '#ef9f22', '#b45512', '#51200a'],
  dark: ['#ffffff', '#c2ece9', '#5a50c4', '#2f2a80', '#12103c'],
  chaos: ['#fff4fa', '#ffa8d2', '#d83886', '#821862', '#350838'],
};

const own: Record<string, Painting | undefined> = { ...drawings, ...gear };
const jewels = ['#43b8ff', '#ff5058', '#46cf86', '#ffc02e', '#b168ff', '#ff74bd', '#35d6d0', '#ff8a34'];
const lost = [[], [2, 6], [0], [4], [7, 3], [1, 7], [5, 4]]; // jewels that would vanish in front of a quality
/** What has a colour of its own, unless the row says another. */
const natural: Record<string, string | undefined> = {
  heart: '#f0567c',
  star: '#ffc93c',
  bolt: '#ffc93c',
  lantern: '#ffb84a',
  hourglass: '#ffc766',
  diamond: '#43b8ff',
};

/** What has no place for a colour is made of the one that its row says. */
function dyed(alloy: Alloy, colour?: string): Alloy {
  const { material, inlay, second } = alloy;
  const hasPlace = [material, inlay, second?.split(':')[0]].includes('*');
  return colour && !hasPlace ? { ...alloy, material: colour } : alloy;
}

/** What a kind of item looks like when its row names no shape of its own. */
const kinds: Record<string, string[] | undefined> = {
  equip: ['sword', 'axe', 'staff', 'shield', 'helm', 'armour', 'boots'],
  jewellery: ['ring', 'necklace', 'bracelet'],
  thing: ['orb', 'bag', 'crystal', 'scroll', 'badge'],
  food: ['apple', 'meat', 'bread', 'honey'],
  material: ['ore', 'wood', 'cloth', 'crystal', 'leather'],
  pet: ['paw'],
  event: ['gift', 'star', 'lantern'],
};

/** The set of flat shapes. */
export interface Shapes {
  icons: Record<string, { body: string }>;
}

export function icons(set: Shapes) {
  const names = Object.keys(set.icons);
  const outline = (name: string) => set.icons[name].body.match(/ d="([^"]+)"/)![1];

  /**
   * Where a row leads: to an own drawing (`draw`), or to a shape of the set alone, with the `entry` that says what it is made
   * of. A drawing that is asked for by its kind carries the shape as its mark, if the word says more than the kind.
   */
  function look({ kind = '', word = '', seed = 0 }: Note) {
    const n = chance(`look${seed}`);
    const oneOf = <T>(list: readonly T[]) => list[Math.floor(n() * list.length)];
    const said = find(word, names);
    const entry = said ?? find(oneOf(kinds[kind] ?? [kind]), names) ?? find(oneOf(kinds.thing!))!;
    const shape = oneOf(entry.shapes);
    if (own[kind]) return { draw: kind, shape, marked: said !== undefined && said.draw !== kind, entry, oneOf };
    return { draw: own[word] ? word : entry.draw, shape, marked: false, entry, oneOf };
  }

  function item(row: Note): string {
    const { quality = 1, seed = 0 } = row;
    const to = look(row);
    const painting = to.draw && own[to.draw];
    const colour =
      row.colour ??
      (row.camp && camps[row.camp]) ??
      (to.draw && natural[to.draw]) ??
      to.oneOf(jewels.filter((_, i) => !lost[quality].includes(i)));
    const p = easel(nameOf(row), row.camp ? mix(camps[row.camp], '#ffffff', 0.35) : '#a9dcff');
    let body: string;
    if (painting) {
      const sign = (x: number, y: number, size: number) => emblem(outline(to.shape), x, y, size);
      body = painting(p, { cut: 'round', grade: 0, ...row, quality, seed, colour, sign: to.marked ? sign : undefined });
    } else {
      body = cast(p, outline(to.shape), { ...dyed(to.entry, row.colour), own: colour });
      if (quality > 3) body += p.flat('#fff', glint(30, 26, 10) + (quality > 4 ? glint(84, 78, 7) : ''));
    }
    // A little smaller than the picture, over its own shadow.
    const shadow = p.ref(
      'drop',
      (name) =>
        `<filter id="${name}" x="-.1" y="-.1" width="1.2" height="1.25">` +
        '<feDropShadow dx="0" dy="3" stdDeviation="2" flood-color="#0a0c20" flood-opacity=".55"/></filter>',
    );
    return page(
      108,
      108,
      p.finish(`<g filter="${shadow}"><g transform="translate(4.3 3.3) scale(.92)">${body}</g></g>`),
    );
  }

  /**
   * A skill: softly square, or round for a passive one, on a ground in the colour of its
   * camp. `rank` 0 to 2 gives it a plain, a silver or a golden rim.
   */
  function skill(row: Note): string {
    const { camp = 'light', seed = 0, passive = false, rank = 1 } = row;
    const to = look(row);
    const [hot, warm, c, deep, night] = grounds[camp];
    const p = easel(nameOf(['skill', row]), warm);
    const n = chance(`ground${seed}`);
    const turn = Math.floor(n() * 360);
    const shape = (inset: number) =>
      passive ? circle(54, 54, 51 - inset) : rect(4 + inset, 4 + inset, 100 - 2 * inset, 100 - 2 * inset, 24 - inset);
    const motif = [
      () =>
        p.flat(
          warm,
          Array.from({ length: 10 }, (_, i) =>
            poly([[54, 56], at(54, 56, 90, turn + i * 36 - 6), at(54, 56, 90, turn + i * 36 + 6)]),
          ).join(''),
          0.13,
        ),
      () =>
        p.flat(
          warm,
          Array.from({ length: 9 }, (_, i) => {
            const y = Math.round(i * 17 + 30 + n() * 9);
            return `M-20 ${y}L128 ${y - 84}v${Math.round(2 + n() * 7)}Z`;
          }).join(''),
          0.17,
        ),
      () =>
        [26, 35, 45, 56]
          .map(
            (r, i) =>
              `<circle cx="54" cy="56" r="${r}" fill="none" stroke="${warm}" stroke-width="${5 - i}" ` +
              `stroke-dasharray="${r * 1.5} ${r * 0.6}" transform="rotate(${turn + i * 70} 54 56)" opacity=".17"/>`,
          )
          .join(''),
    ][Math.floor(n() * 3)]();
    const d = outline(to.shape);
    const lit: Tones = [hot, hot, warm, mix(warm, c, 0.6), night];
    const sign =
      p.glow(warm, emblem(d, 54, 55, 72), 5, 0.55) +
      cast(p, d, {
        material: lit,
        fill: p.blend('slant', hot, hot, warm, mix(warm, c, 0.35)),
        gap: deep,
        size: 72,
        depth: 2.4,
      });
    const ground = shape(4.6);
    return page(
      108,
      108,
      p.finish(
        p.metal(rank > 1 ? 'gold' : rank ? 'silver' : mix(c, '#2a2f4a', 0.4), shape(0), { depth: 2, line: 1.8 }) +
          p.flat(night, shape(3.4)) +
          p.flat(
            p.ball([0.5, 0.56, 0.68], [0, c], [0.4, mix(c, deep, 0.45)], [0.75, deep], [1, mix(deep, night, 0.7)]),
            ground,
          ) +
          p.clip(
            'ground',
            ground,
            motif +
              p.flat(p.blend('down', [0, '#ffffff', 0.3], [1, '#ffffff', 0.02]), 'M0 0H108V30Q54 48 0 32Z') +
              sign,
          ),
      ),
    );
  }

  return {
    item,
    skill,
    look,
    frame,
    cell: (row: Note) => page(124, 124, `${frame(row.quality ?? 1)}<g transform="translate(8 8)">${item(row)}</g>`),
  };
}

type Place = [x: number, y: number, deg: number];

/**
 * The frame of a quality, 0 to 6: a dark, quiet well with a rim in the colour of the quality.
 * Ornament and glow rise with it but stay at the edge; the middle belongs to the item.
 */
export function frame(quality = 0): string {
  const p = easel(`q${quality}`);
  const c = qualities[quality];
  const t = tint(c);
  const top = quality === 6;
  const deep = ['#2c3150', '#14503c', '#153f80', '#43207e', '#8a3f12', '#861a30', '#5b2480'][quality];
  const mid = ['#626b90', '#2f9a5c', '#2f86d6', '#8a4fd0', '#e08a2c', '#d8434a', '#c65ad0'][quality];
  const rim = top ? ['#fff3b0', '#ffc24a', '#ff7ac0', '#a98bff', '#5fe0ff'] : [t[0], t[1], c, mix(c, t[3], 0.75), c];
  const well = rect(9, 9, 106, 106, 12);
  const metal = quality > 4 ? 'gold' : c;
  const round = (d: string, places: Place[]) =>
    places.map(([x, y, deg]) => `<path transform="translate(${x} ${y}) rotate(${deg})" d="${d}"/>`).join('');
  const four = (d: string) =>
    round(d, [
      [3, 3, 0],
      [121, 3, 90],
      [121, 121, 180],
      [3, 121, 270],
    ]);
  let s = '';
  if (quality > 3) {
    const halo = `stroke="${top ? '#ff9ad0' : t[1]}" stroke-width="6" opacity="${0.5 + 0.15 * (quality - 4)}"`;
    s += `<path d="${rect(5, 5, 114, 114, 17)}" fill="none" ${halo} filter="${p.soft(2.2)}"/>`;
  }
  const ground: Stop[] = [
    [0, mix(mid, deep, 0.2)],
    [0.5, mix(mid, deep, 0.62)],
    [1, mix(deep, '#12152c', 0.35)],
  ];
  s +=
    p.flat(mix(deep, '#0d0f22', 0.5), rect(4, 4, 116, 116, 17)) +
    p.flat(p.blend('slant', ...rim), rect(5.5, 5.5, 113, 113, 15.5)) +
    p.flat(mix(deep, '#0d0f22', 0.55), rect(8.4, 8.4, 107.2, 107.2, 12.6)) +
    p.flat(p.ball([0.5, 0.45, 0.72], ...ground), well);
  // Light behind the item, and a sheen on the glass above it.
  const ray = (i: number) =>
    [-5, 5].map((d): Point => {
      const a = ((i * 30 + 15 + d) * Math.PI) / 180;
      return [+(62 + 90 * Math.cos(a)).toFixed(1), +(60 + 90 * Math.sin(a)).toFixed(1)];
    });
  const rays = Array.from({ length: 12 }, (_, i) => poly([[62, 60], ...ray(i)])).join('');
  const warm = p.ball([0.5, 0.5, 0.5], [0, top ? '#ffe0a0' : t[1], 0.3], [1, top ? '#8fe8ff' : t[1], 0.04]);
  const aurora = 'M9 84Q40 60 70 82T115 66V115H9Z';
  const fade = (c: string, a: number) => p.blend('down', [0, c, a], [1, c, 0]);
  s +=
    p.clip(
      'well',
      well,
      (quality > 2 ? p.flat(warm, rays) : '') +
        (top ? p.flat(fade('#5fe0ff', 0.5), aurora) : '') +
        p.flat(fade('#ffffff', 0.2), 'M9 9H115V28Q62 42 9 28Z'),
    ) + p.line('#ffffff', 1.1, 'M7 30V20A13 13 0 0 1 20 7H48', 0.75);
  const small = 'M0 27V17A17 17 0 0 1 17 0H27Q22 3 20 8Q10 10 8 20Q3 22 0 27Z';
  const large = 'M0 34V17A17 17 0 0 1 17 0H34Q27 4 24 9Q18 9 15 15Q9 18 9 24Q4 27 0 34Z';
  const g = tonesOf(metal);
  const gilt = p.blend('slant', g[1], mix(g[1], g[2], 0.6), g[2], mix(g[2], g[3], 0.5));
  if (quality > 2) s += p.solid(metal, four(quality > 4 ? large : small), { depth: 1.4, line: 1, fill: gilt });
  const sides: Place[] = [
    [117, 62, 90],
    [7, 62, 270],
  ];
  if (quality > 4)
    s += p.metal(
      metal,
      round('M-18 -3Q-8 -2 0 -5Q8 -2 18 -3Q9 5 0 6Q-9 5 -18 -3Z', [[62, 7, 0], [62, 117, 180], ...(top ? sides : [])]),
      { depth: 1.2, line: 1 },
    );
  if (quality > 3)
    s += p.solid(
      top ? '#5fe0ff' : quality > 4 ? '#ff5a60' : '#ffd65c',
      round(
        'M0 -4.6L4.2 0L0 4.6L-4.2 0Z',
        quality > 4
          ? [
              [62, 7.5, 0],
              [62, 116.5, 0],
            ]
          : [[62, 7, 0]],
      ),
      { depth: 1, line: 1.1 },
    );
  return page(124, 124, p.finish(s));
}
