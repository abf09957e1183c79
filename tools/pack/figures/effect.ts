import { type Channel, type Motion, samplesOf, type Track } from '../../../src/engine/skeleton/format.ts';
import type { Effect, EffectPart, Piece } from '../../../world/art/effects/effect.ts';
import { effect, moment, pose } from '../../../world/art/effects/effects.ts';
import type { Drawing, Sprite } from './drawing.ts';

/** The motions of an effect by name, each with its recipe: "slash", "slash colour:#58cc8c", "summon rank:4". */
export type Recipes = Record<string, string>;

/** Pixels for a unit: what has edges needs them, light doesn't. */
const DETAIL = 1.2;
const DETAILS: Record<string, number> = {
  glow: 0.4,
  haze: 0.4,
  rays: 0.7,
  pillar: 0.5,
  dome: 0.9,
  circle: 0.9,
  flare: 0.8,
  building: 1,
};

/** Frames a second of effects that are painted whole, because they only show within an outline. */
const WHOLE = 15;

export function drawEffect(recipes: Recipes): Drawing {
  const drawing: Drawing = { bones: [], slots: [], sprites: [], motions: [] };
  const named = new Map<string, string[]>();
  for (const [motion, recipe] of Object.entries(recipes)) named.set(recipe, [...(named.get(recipe) ?? []), motion]);
  for (const [recipe, names] of named) {
    const fx = effectOf(recipe);
    drawing.motions.push(fx.clip ? wholeFrames(drawing, fx, names) : movingParts(drawing, fx, names));
  }
  return drawing;
}

function effectOf(recipe: string): Effect {
  const [name, ...words] = recipe.split(' ') as [string, ...string[]];
  const options = Object.fromEntries(words.map((word) => word.split(':')));
  return effect(name, { ...options, ...(options.rank && { rank: Number(options.rank) }) });
}

/** A place for a part, behind all that follow it. Motions share them: only one is seen at a time. */
function slotFor(drawing: Drawing, from: number, add: boolean): number {
  const { slots, bones } = drawing;
  const free = slots.findIndex((slot, i) => i >= from && !!slot.add === add);
  if (free >= 0) return free;
  bones.push({ name: `part${bones.length}`, parent: -1, x: 0, y: 0, rest: { alpha: 0 } });
  return slots.push({ name: `part${slots.length}`, bone: bones.length - 1, picture: -1, ...(add && { add }) }) - 1;
}

function movingParts(drawing: Drawing, { parts, art, time }: Effect, names: string[]): Motion {
  const pictures = new Map<string, number>();
  const motion: Motion = { names, time, tracks: [], changes: [] };
  let slot = -1;
  for (const part of parts) {
    slot = slotFor(drawing, slot + 1, part.add);
    const picture = pictures.get(part.art) ?? paint(drawing, art[part.art]!);
    pictures.set(part.art, picture);
    motion.changes.push([slot, 0, picture]);
    motion.tracks.push(...tracksOf(part, slot, time));
  }
  return motion;
}

function paint({ sprites }: Drawing, { id, box, svg }: Piece): number {
  const scale = DETAILS[id.split('-')[1]!] ?? DETAIL;
  return sprites.push({ svg: picture(box, svg, scale), left: box[0], top: box[1], scale: 1 / scale }) - 1;
}

function picture(box: Piece['box'], content: string, scale: number): string {
  const size = `width="${box[2] * scale}" height="${box[3] * scale}"`;
  return `<svg xmlns="http://www.w3.org/2000/svg" ${size} viewBox="${box.join(' ')}">${content}</svg>`;
}

const CHANNELS = { x: 'x', y: 'y', across: 'scaleX', upright: 'scaleY', turn: 'turn', alpha: 'alpha' } as const;

function tracksOf(part: EffectPart, bone: number, time: number): Track[] {
  const count = samplesOf(time);
  const poses = Array.from({ length: count }, (_, i) => pose(part, i / (count - 1)));
  return Object.entries(CHANNELS).map(([word, channel]): Track => {
    // before it appears and after it is gone it waits where it was: standing still costs nothing
    let last = poses.find((one) => one)?.[word as keyof typeof CHANNELS] ?? 0;
    const values = poses.map((one) => {
      if (one) last = one[word as keyof typeof CHANNELS];
      return one || channel !== 'alpha' ? last : 0;
    });
    return { bone, channel: channel as Channel, values };
  });
}

/** The pictures of an effect that is played frame by frame: half as large as meant, which its row in the table makes up for. */
export function framesOf(recipe: string): Sprite[] {
  return moments(effectOf(recipe), 0.5);
}

/** An effect painted whole, moment by moment. */
function moments(fx: Effect, scale: number): Sprite[] {
  const count = Math.round((fx.time * WHOLE) / 1000);
  const [left, top] = fx.box;
  return Array.from({ length: count }, (_, i) => {
    return { svg: picture(fx.box, moment(fx, i / count), scale), left, top, scale: 1 / scale };
  });
}

function wholeFrames(drawing: Drawing, fx: Effect, names: string[]): Motion {
  const slot = slotFor(drawing, 0, false);
  const count = samplesOf(fx.time);
  const frames = moments(fx, DETAIL);
  const first = drawing.sprites.length;
  drawing.sprites.push(...frames);
  const changes = frames.map((_, i): Motion['changes'][number] => {
    return [slot, Math.round((i * (count - 1)) / frames.length), first + i];
  });
  const alpha: Track = { bone: drawing.slots[slot]!.bone, channel: 'alpha', values: Array(count).fill(1) };
  return { names, time: fx.time, tracks: [alpha], changes };
}
