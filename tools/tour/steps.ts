// What a player can do with his hands, said in words that can be kept, printed and done again.
import type { Point } from '#engine';
import { type Client, Sight, type Target } from './Sight.ts';

/**
 * "tap btnBuy" or just "btnBuy", "twice btnBuy", "hold listBag#3", "drag listBag 0,-400", "drag imgHero onto boxCell#2",
 * "type inputName 半盏", "key Escape", "wait 3000". A control goes by its name or by its text.
 */
export type Step = string;

/** A game with the means to let its time pass. */
export interface Playing extends Client {
  /** Time stands while something is on its way. */
  pass(ms: number): Promise<void>;
}

const VERBS = /^(tap|twice|hold|drag|type|key|wait) (\S+) ?(.*)$/s;
const HOLD = 700;
/** How long a finger stays when it taps. What slips away beneath it meanwhile isn't tapped. */
const TAP = 60;
/** In how many moves a finger goes its way. */
const MOVES = 4;

export function parse(step: Step): { verb: string; name: string; rest: string } {
  const [, verb = 'tap', name = step, rest = ''] = step.match(VERBS) ?? [];
  return { verb, name, rest };
}

/**
 * How many hours a step lets pass: "skip 5", "day 6" until it is that day of the week, from 1 for Monday, "hour 10" until it is
 * that hour of a day, and "hour 10:30" until just then. Nothing for any other step.
 */
export function hoursOf(step: Step, now = 0): number | undefined {
  const [, unit, wanted, minute] = step.match(/^(skip|day|hour) (\d+)(?::(\d+))?$/) ?? [];
  if (unit === 'skip') return Number(wanted);
  const date = new Date(now * 1000);
  if (unit === 'day') return 24 * ((Number(wanted) - date.getDay() + 7) % 7);
  const minutes = minute === undefined ? 0 : Number(minute) - date.getMinutes();
  return unit ? (Number(wanted) - date.getHours() + minutes / 60 + 24) % 24 : undefined;
}

export function canPerform(sight: Sight, step: Step): boolean {
  const { verb, name, rest } = parse(step);
  if (verb === 'key' || verb === 'wait') return true;
  const target = sight.find(name);
  if (verb === 'type') return target?.node instanceof sight.client.engine.TextInput;
  return target !== undefined && (verb !== 'drag' || endOf(target, rest, sight) !== undefined);
}

/** Gives false when what it takes is out of reach. What comes of it needs time, which is the caller's to give. */
export async function perform(game: Playing, step: Step, sight = new Sight(game)): Promise<boolean> {
  const { pointer, stage, TextInput } = game.engine;
  const { verb, name, rest } = parse(step);
  if (!canPerform(sight, step)) return false;
  if (verb === 'key') stage.emit('keydown', { key: name });
  else if (verb === 'wait') await game.pass(Number(name));
  else {
    const target = sight.find(name)!;
    const end = verb === 'drag' ? endOf(target, rest, sight)! : target.at;
    const { node, at } = target;
    // he has looked at the screen: who taps before is another one
    pointer.rest();
    pointer.press(at.x, at.y);
    if (verb !== 'drag') await game.pass(verb === 'hold' ? HOLD : TAP);
    for (let i = 1; verb === 'drag' && i <= MOVES; i++) {
      pointer.move(at.x + ((end.x - at.x) * i) / MOVES, at.y + ((end.y - at.y) * i) / MOVES);
      await game.pass(100);
    }
    pointer.release(end.x, end.y);
    if (verb === 'twice') {
      pointer.press(at.x, at.y);
      pointer.release(at.x, at.y);
    }
    pointer.leave();
    if (verb === 'type' && node instanceof TextInput && node.focused) {
      node.take('');
      node.type(rest);
      node.blur();
    }
  }
  return true;
}

function endOf({ at }: Target, way: string, sight: Sight): Point | undefined {
  if (way.startsWith('onto ')) return sight.find(way.slice('onto '.length))?.at;
  const [across = 0, down = 0] = way.split(',').map(Number);
  const { width, height } = sight.client.engine.stage;
  const within = (value: number, most: number) => Math.max(1, Math.min(most - 1, value));
  return { x: within(at.x + across, width), y: within(at.y + down, height) };
}

/** A step, with those that it may need before it: a tab, a tick, a drag of the map. */
export interface Leg {
  via: Step[];
  step: Step;
}

/** A map may have to be dragged further than it had to be the last time. */
const TRIES = 3;

/** Somebody who takes steps, with all that comes of them. */
export interface Walker {
  /** The screen in front. */
  readonly place: string;
  /** False when the step is out of reach. */
  take(step: Step): Promise<boolean>;
}

/** Tells whether the step was taken; one that is to lead away hasn't been while he is still there. */
export async function walk(walker: Walker, { via, step }: Leg, leadsAway = false): Promise<boolean> {
  const from = walker.place;
  const attempt = async () => (await walker.take(step)) && (!leadsAway || walker.place !== from);
  if (await attempt()) return true;
  for (let left = via.some((one) => parse(one).verb === 'drag') ? TRIES : 1; left > 0; left--) {
    for (const one of via) if (walker.place === from && (await walker.take(one)) && (await attempt())) return true;
  }
  return false;
}
