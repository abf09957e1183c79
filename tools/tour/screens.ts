// Which screens the game has, as its files tell.
import { readdirSync, readFileSync } from 'node:fs';
import { basename, dirname, join, resolve } from 'node:path';

const SRC = resolve(import.meta.dirname, '../../src');
const LAYOUTS = join(SRC, 'gamePlay/ui');

interface Screen {
  /** That of its layout. */
  name: string;
  /** The folder of its feature. */
  feature: string;
  /** The files with the managers that show it. */
  managers: string[];
}

const filesIn = (folder: string, ending: RegExp) =>
  readdirSync(folder, { recursive: true, encoding: 'utf8' })
    .filter((file) => ending.test(file))
    .sort();

/** The layouts that the game's code shows: one that nobody uses yet can't be reached. */
export function findScreens(): Screen[] {
  const layouts = new Map(filesIn(LAYOUTS, /\.xml$/).map((file) => [basename(file, '.xml'), dirname(file)]));
  const screens = new Map<string, Screen>();
  for (const file of filesIn(SRC, /^(?!engine|gamePlay.ui).*(?<!\.test)\.ts$/)) {
    const text = readFileSync(join(SRC, file), 'utf8');
    for (const [, how, name = ''] of text.matchAll(/\b(super\(\s*|new |extends )(\w+)UI\b/g)) {
      const feature = layouts.get(name);
      // cells and pieces have generated classes too, and capitals
      if (feature === undefined || (!how!.startsWith('super') && /^[A-Z]/.test(name))) continue;
      const screen = screens.get(name) ?? { name, feature, managers: [] };
      if (how!.startsWith('super')) screen.managers.push(join(SRC, file));
      screens.set(name, screen);
    }
  }
  return [...screens.values()];
}

/** The files in which the manager that goes by this name may be. */
export function managersOf(name: string, screens: Screen[]): string[] {
  const shown = screens.find((one) => one.name === name)?.managers;
  const own = () => filesIn(join(SRC, 'gamePlay'), /Managers.*\.ts$/).filter((file) => basename(file, '.ts') === name);
  return shown ?? own().map((file) => join(SRC, 'gamePlay', file));
}

export const isLayout = (name: string): boolean =>
  filesIn(LAYOUTS, /\.xml$/).some((file) => basename(file, '.xml') === name);
