import { existsSync, readdirSync } from 'node:fs';
import { join, resolve } from 'node:path';
import { pathToFileURL } from 'node:url';
import type { Player } from '../../world/server/game/Player.ts';
import type { Book } from './books.ts';
import type { Step } from './steps.ts';

/** The screen from which all ways begin. */
export const CITY = 'zhujiemian3';
export const CHAT = 'talk';
export const VETERAN = 'veteran';
/** He has never played, and is asked everything. */
export const NEWCOMER = 'newcomer';
/** He comes by the bare address, follows the tutorial, reads slowly, and reloads at any moment. */
export const PUPIL = 'pupil';
/** He rises from the first level to the last. */
export const CLIMBER = 'climber';

/** What a feature tells the tour, as the default export of `tests/features/NAME.tour.ts`. */
export interface Hint {
  /** Gives the veteran, who has just entered, what only the tour and the pictures need. */
  prepare?(player: Player): void;
  /** Steps from the city to screens that blind taps won't reach, by the names of their layouts. */
  ways?: Record<string, Step[]>;
  /** Controls that he leaves alone because they would end or spoil his game, by the names of their layouts. */
  avoid?: Record<string, string[]>;
  /** What the player owns here, to be held against the server and against a fresh login. */
  books?: Record<string, Book>;
}

const FEATURES = resolve(import.meta.dirname, '../../tests/features');

/** What all features have told. */
export class Hints {
  private readonly all: Hint[];

  constructor(all: Hint[] = []) {
    this.all = all;
  }

  static async load(): Promise<Hints> {
    const files = existsSync(FEATURES) ? readdirSync(FEATURES).filter((file) => file.endsWith('.tour.ts')) : [];
    const modules = await Promise.all(files.sort().map((file) => import(pathToFileURL(join(FEATURES, file)).href)));
    return new Hints(modules.map((module) => module.default));
  }

  get ways(): Record<string, Step[]> {
    return Object.assign({}, ...this.all.map(({ ways }) => ways));
  }

  get books(): Record<string, Book> {
    return Object.assign({}, ...this.all.map(({ books }) => books));
  }

  avoids(screen: string, control: string): boolean {
    return this.all.some(({ avoid }) => avoid?.[screen]?.includes(control));
  }

  /** Tells whether anything was done. */
  prepare(player: Player, username: string): boolean {
    const eager = username === VETERAN ? this.all.filter(({ prepare }) => prepare) : [];
    for (const hint of eager) hint.prepare!(player);
    return eager.length > 0;
  }
}

/** All but the newcomer come straight to the city. */
export function launchArgumentsOf(username: string): Record<string, string> {
  if (username === PUPIL) return { guide: 'true' };
  return username === NEWCOMER
    ? { noAutoEnter: 'true', showAgree: 'true', guide: '' }
    : { skipIS: 'true', autoCreate: 'true', hideNotice: 'true', guide: '' };
}
