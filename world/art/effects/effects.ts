// Effects of battles and screens, as jointed animation: a few pieces that move over time.
//
//   const slash = effect('slash', { colour: '#f2683f' })
//
// For a skeleton: a texture for each piece, a bone for each part, sampled with `pose`. For frames: `moment(slash, t)` is the
// whole picture at a time from 0 to 1.
//
// A new effect is an entry in battle.ts, casting.ts, screen.ts, moments.ts (short scenes), lasting.ts (loops), city.ts or
// states.ts (what somebody suffers from), a new piece one in art.ts (light) or things.ts. A drawing of any other kind can be a
// piece too.
import type { Box } from '../figures/figure.ts';
import { piece } from './art.ts';
import { battle } from './battle.ts';
import { casting } from './casting.ts';
import { city } from './city.ts';
import type { Effect, EffectPart, EffectPose, EffectRecipe, Key, Movement, Options, Piece } from './effect.ts';
import { faces } from './faces.ts';
import { lasting } from './lasting.ts';
import { moments } from './moments.ts';
import { grades, screen } from './screen.ts';
import { states } from './states.ts';

const list: Record<string, EffectRecipe> = {
  ...battle,
  ...casting,
  ...screen,
  ...lasting,
  ...states,
  ...moments,
  ...faces,
};

function find(name: string): EffectRecipe {
  const found = list[name] ?? city[name];
  if (!found) throw new Error(`there is no effect "${name}" in world/art/effects`);
  return found;
}

/** An effect by name, in its own colour or another; `rank` 0 to 4 is the grade of a summoning. */
export function effect(name: string, { colour, rank, word }: Options & { colour?: string } = {}): Effect {
  const { parts: make, colour: usual, ...rest } = find(name);
  const main = colour ?? (name === 'summon' ? grades[rank ?? 0] : (usual ?? '#ffffff'));
  const art: Record<string, Piece> = {};
  const parts = make({ rank, word }).map(({ art: drawn, colour: own = main, ...movement }) => {
    const it = typeof drawn === 'string' ? piece(drawn, own) : drawn;
    art[it.id] = it;
    return { ...movement, art: it.id };
  });
  const [x, y, width, height] = rest.clip ?? reach(parts, art);
  return { name, loop: false, box: [x, y, width, height], ...rest, parts, art };
}

/** The space that all parts together pass through. */
function reach(parts: EffectPart[], art: Record<string, Piece>): Box {
  const box: Box = [0, 0, 0, 0];
  for (const part of parts) {
    const [x, y, w, h] = art[part.art].box;
    for (let t = 0; t <= 1; t += 0.04) {
      const p = pose(part, t);
      if (!p || p.alpha < 0.05) continue;
      const a = (p.turn * Math.PI) / 180;
      for (const [cx, cy] of [
        [x, y],
        [x + w, y],
        [x, y + h],
        [x + w, y + h],
      ]) {
        const px = p.x + cx * p.across * Math.cos(a) - cy * p.upright * Math.sin(a);
        const py = p.y + cx * p.across * Math.sin(a) + cy * p.upright * Math.cos(a);
        box[0] = Math.min(box[0], px);
        box[1] = Math.min(box[1], py);
        box[2] = Math.max(box[2], px);
        box[3] = Math.max(box[3], py);
      }
    }
  }
  const [l, t] = [Math.floor(box[0]), Math.floor(box[1])];
  return [l, t, Math.ceil(box[2]) - l, Math.ceil(box[3]) - t];
}

/** Where a part is at a time from 0 to 1, if it is there at all. */
export function pose({ keys, smooth = true, wrap }: Movement, moment: number): EffectPose | undefined {
  const t = wrap && moment < keys[0][0] ? moment + 1 : moment;
  const i = keys.findIndex((k) => k[0] > t);
  const last = keys.at(-1)!;
  if (t < keys[0][0] || (i < 0 && t > last[0])) return undefined;
  const b = i < 0 ? last : keys[i];
  const a = keys[Math.max(0, (i < 0 ? keys.length : i) - 1)];
  let u = b === a ? 0 : (t - a[0]) / (b[0] - a[0]);
  if (smooth === 'both') u = u * u * (3 - 2 * u);
  else if (smooth) u = u * (2 - u); // quick first, then slower: hits land, sparks drift
  const at = (x: number, y: number) => x + (y - x) * u;
  const size = (k: Key) => (Array.isArray(k[3]) ? k[3] : [k[3], k[3]]);
  return {
    x: at(a[1], b[1]),
    y: at(a[2], b[2]),
    across: at(size(a)[0], size(b)[0]),
    upright: at(size(a)[1], size(b)[1]),
    turn: at(a[4], b[4]),
    alpha: at(a[5], b[5]),
  };
}

const f = (n: number) => +n.toFixed(3);

/** The whole picture of an effect at a time from 0 to 1, as SVG content around its anchor. */
export function moment(fx: Effect, t: number): string {
  const used = new Set<string>();
  const body = fx.parts
    .map((part) => {
      const p = pose(part, t);
      if (!p || p.alpha < 0.02) return '';
      used.add(part.art);
      const place = `translate(${f(p.x)} ${f(p.y)}) rotate(${f(p.turn)}) scale(${f(p.across)} ${f(p.upright)})`;
      const light = part.add ? ' style="mix-blend-mode:screen"' : '';
      return `<use href="#${part.art}" transform="${place}" opacity="${f(p.alpha)}"${light}/>`;
    })
    .join('');
  const defs = [...used].map((id) => `<g id="${id}">${fx.art[id].svg}</g>`).join('');
  if (!fx.clip) return `<defs>${defs}</defs>${body}`;
  const [x, y, w, h, r] = fx.clip;
  const id = `fx-clip-${fx.name}`;
  const clip = `<clipPath id="${id}"><rect x="${x}" y="${y}" width="${w}" height="${h}" rx="${r}"/></clipPath>`;
  return `<defs>${defs}${clip}</defs><g clip-path="url(#${id})">${body}</g>`;
}
