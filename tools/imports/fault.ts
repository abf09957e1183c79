import { posix } from 'node:path';
import { sourceOf } from './sourceOf.ts';

const LEVELS: Record<string, number> = { engine: 0, vesk: 1, game: 2, pf: 2, gamePlay: 3, start: 4 };
/** The player's data lie beneath the features, which hear of each change. */
const DATA = 'src/gamePlay/proxys/logicImpl/';
const FEATURES = 'src/gamePlay/proxys/renderImpl/sysImple/';

/** What is wrong with one import of a file, or nothing. Paths are from the project's root. */
export function fault(file: string, target: string): string | undefined {
  const from = file.split('/')[1]!;
  if (target === 'pixi.js' || target.startsWith('pixi.js/') || target.startsWith('@pixi/')) {
    return from === 'engine' ? undefined : 'only src/engine knows the renderer: use #engine';
  }
  if (!/^[.#]/.test(target)) return undefined;
  const path = target.startsWith('#') ? sourceOf(target) : posix.join(posix.dirname(file), target);
  const [top, to = ''] = path.split('/');
  if (top !== 'src') return 'the game must not need anything outside of src';
  if (to === 'engine' && from !== 'engine' && target !== '#engine')
    return 'features use the engine by its public face, #engine';
  // a view is nothing but its controls: whoever shows it may know it
  if (path.startsWith('src/gamePlay/ui/generated/')) return undefined;
  if (file.startsWith(DATA) && path.startsWith(FEATURES)) return "the player's data must not know the features";
  if (LEVELS[to] === undefined) return undefined;
  return LEVELS[to] > LEVELS[from]! ? `${from} must not know ${to}` : undefined;
}
