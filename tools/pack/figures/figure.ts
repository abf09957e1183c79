import { type Bone, type Channel, type Motion, samplesOf, type Track } from '../../../src/engine/skeleton/format.ts';
import type { Figure, Mood, MotionTable, Part } from '../../../world/art/figures/figure.ts';
import { hero, motionOf, sprite } from '../../../world/art/figures/hero.ts';
import { track } from '../../../world/art/figures/joints.ts';
import { monster } from '../../../world/art/figures/monster.ts';
import { relic } from '../../../world/art/figures/relic.ts';
import type { Drawing } from './drawing.ts';

const DRAWERS = { hero, monster, relic };

/** What a model is drawn from, see `tables/figures.ts`. */
export interface Model {
  draw: keyof typeof DRAWERS;
  options: Record<string, string | number | boolean>;
  size: number;
}

/** The motions as drawn, each with all names by which the game asks for it. */
const MOTIONS = {
  idle: ['idle'],
  run: ['run'],
  attack: ['attack', 'attack1_1', 'attack1_2', 'attack1_3', 'attack2'],
  cast: ['skill', 'cast1', 'cast2', 'cast3', 'cast4'],
  beaten: ['beaten', 'hit'],
  die: ['die'],
  bored: ['bored'],
  show: ['show'],
};

/** Pixels for a unit of the drawing: a hero stands 300 units tall, and as many pixels on the own page of a sharp phone. */
const DETAIL = 1.3;
/** Faces are looked at, light is soft anyway. */
const DETAILS: Record<string, number> = { face: 1.5, aura: 0.8, trail: 0.6, light: 0.9, cape: 1.1 };
/** Lords are larger, but seen from further away. */
const LARGEST = 1.4;

const CHANNELS: Record<string, Channel> = { r: 'turn', x: 'x', y: 'y', sx: 'scaleX', sy: 'scaleY', o: 'alpha' };

export function drawFigure({ draw, options, size }: Model): Drawing {
  const figure = DRAWERS[draw](options);
  const parts = figure.parts.filter(({ box }) => box[2] > 0 && box[3] > 0);
  const names = Object.keys(figure.bones);
  const bones = Object.entries(figure.bones).map(([name, { parent, x, y, r = 0, o = 1 }]): Bone => {
    const rest = { ...(r && { turn: r }), ...(o !== 1 && { alpha: o }) };
    return { name, parent: names.indexOf(parent), x: x * size, y: y * size, rest };
  });

  const sprites: Drawing['sprites'] = [];
  const moods = new Map<Part, Map<Mood, number>>();
  const paint = (part: Part, mood?: Mood) => {
    const scale = (DETAILS[part.name] ?? DETAIL) * Math.min(size, LARGEST);
    const [left, top] = part.box;
    return (
      sprites.push({ svg: sprite(part, { scale, mood }), left: left * size, top: top * size, scale: size / scale }) - 1
    );
  };
  const slots = parts.map((part) => {
    const picture = paint(part);
    const others = (Object.keys(part.moods ?? {}) as Mood[]).map((mood) => [mood, paint(part, mood)] as const);
    moods.set(part, new Map([['calm', picture], ...others]));
    return { name: part.name, bone: names.indexOf(part.bone), picture };
  });

  const motions = Object.entries(MOTIONS).flatMap(([name, aliases]): Motion[] => {
    if (figure.moves && !figure.moves[name]) return [];
    const table = motionOf(figure, name);
    const time = Math.round(table.time * 1000);
    const changes = parts.flatMap((part, slot) => (part.moods ? changesOf(table, slot, moods.get(part)!, time) : []));
    return [{ names: aliases, time, tracks: tracksOf(figure, table, size, time), changes }];
  });
  return { bones, sprites, slots, motions };
}

/** The motion's keys at every sample. Turns and opacities are told on top of the rest, the engine wants them whole. */
function tracksOf(figure: Figure, { bones }: MotionTable, size: number, time: number): Track[] {
  const names = Object.keys(figure.bones);
  const count = samplesOf(time);
  return Object.entries(bones).flatMap(([bone, channels]) =>
    Object.entries(channels).map(([letter, keys]): Track => {
      const channel = CHANNELS[letter]!;
      const rest = channel === 'turn' ? (figure.bones[bone]!.r ?? 0) : 0;
      const factor = channel === 'x' || channel === 'y' ? size : 1;
      const values = Array.from({ length: count }, (_, i) => track(keys, i / (count - 1)) * factor + rest);
      return { bone: names.indexOf(bone), channel, values };
    }),
  );
}

function changesOf({ face }: MotionTable, slot: number, pictures: Map<Mood, number>, time: number): Motion['changes'] {
  const changes: Motion['changes'] = [];
  for (let i = 0; i < face.length; i += 2) {
    const sample = Math.ceil((face[i] as number) * (samplesOf(time) - 1));
    changes.push([slot, sample, pictures.get(face[i + 1] as Mood)!]);
  }
  return changes;
}
