import { existsSync, readdirSync, readFileSync, rmSync } from 'node:fs';
import { basename, join, relative, resolve } from 'node:path';
import { setImmediate } from 'node:timers/promises';
import type { Layout } from '../../src/engine/view/layout.ts';
import { picturesOf, shelves } from '../../world/art/pictures.ts';
import { GIVEN_UP, oldNameIn, readGivenUp } from './givenUp.ts';
import { type Compiled, Compiler } from './layouts/Compiler.ts';
import { Reader } from './layouts/Reader.ts';
import { type ClassInfo, Sources } from './layouts/sources.ts';
import { findUnheld } from './layouts/unheld.ts';
import { hasClass, isScene, viewClass } from './layouts/viewClass.ts';
import { oddSignIn, SIGNS } from './signs.ts';
import { PackError, type PackStep } from './step.ts';
import { writeWhole } from './writeWhole.ts';

type Views = Record<string, Layout>;

const ROOT = resolve(import.meta.dirname, '../..');
const LAYOUTS = 'src/gamePlay/ui';
/** These don't travel with the game. */
const GALLERY = /\/gallery\//;

/** The file in "uiCfg" that holds a layout. */
function bookOf({ file }: Compiled): string {
  return GALLERY.test(file) ? 'gallery.json' : 'ui.json';
}

/**
 * Turns all layouts into `uiCfg/ui.json`, those of the gallery into `uiCfg/gallery.json`, and writes a class with typed
 * fields for every scene and cell.
 */
export const step: PackStep = {
  name: 'layouts',
  inputs: [
    LAYOUTS,
    'src/engine',
    'src/game',
    'src/gamePlay',
    'tools/pack/layouts',
    'world/art/folders',
    GIVEN_UP,
    SIGNS,
  ],

  async run(pack) {
    const compiler = openCompiler(pack.root, await recipes());
    const views: Views = Object.fromEntries(compiler.theme);
    const books: Record<string, Views> = { 'ui.json': { ...views }, 'gallery.json': {} };
    const problems: string[] = [];
    const broken: string[] = [];
    const classes: Compiled[] = [];
    for (const name of compiler.names) {
      // whoever draws meanwhile wants to be given the next job
      await setImmediate();
      try {
        const compiled = compiler.compile(name);
        views[name] = compiled.layout;
        books[bookOf(compiled)]![name] = compiled.layout;
        if (hasClass(compiled)) classes.push(compiled);
      } catch (error) {
        problems.push((error as Error).message);
        broken.push(name);
      }
    }
    for (const [name, book] of Object.entries(books)) {
      const file = join(pack.res, 'uiCfg', name);
      const before = broken.length ? readBook(file) : {};
      for (const one of broken) if (before[one]) book[one] = before[one];
      writeWhole(file, JSON.stringify(book));
    }
    writeClasses(pack.root, classes, broken, views);
    problems.push(...oddWords(pack.root));
    if (!problems.length) problems.push(...findUnheld(pack.root, books['ui.json']!, compiler.classes).map(messageOf));
    pack.log(`layouts: ${compiler.names.length}, ${classes.length} of them with a class`);
    // all is written all the same, a broken layout as it last was: a typo must not stop whoever works on another screen
    if (problems.length) throw new Error([...new Set(problems)].join('\n'));
  },
};

const messageOf = ({ message }: PackError) => message;

/** Where layouts call something by a name that was given up, or write signs as nothing else does. */
function oddWords(root: string): string[] {
  const givenUp = readGivenUp(root);
  return layoutFiles(root).flatMap((file) =>
    readFileSync(file, 'utf8')
      .split('\n')
      .flatMap((text, i) => {
        const problem = oldNameIn(text, givenUp) ?? oddSignIn(text);
        return problem ? messageOf(new PackError(relative(root, file), i + 1, problem)) : [];
      }),
  );
}

/** What has to be defined anew after a file was saved: its own layout, or with the theme all. Its class is written as well. */
export async function compileLayout(file: string): Promise<Views> {
  const compiler = await openNow();
  const name = basename(file, '.xml');
  if (name === 'theme') {
    // its colours stand in all layouts
    const layouts = compiler.names.map((one) => [one, compiler.compile(one).layout] as const);
    return Object.fromEntries([...compiler.theme, ...layouts]);
  }
  const compiled = compiler.compile(name);
  if (hasClass(compiled)) writeClass(ROOT, compiled, viewsOf(compiler, compiled));
  return { [name]: compiled.layout };
}

/** What a picture of one thing needs: the layouts that it is made from, and the game's classes in them. */
export interface Exhibit {
  views: Views;
  classes: ClassInfo[];
}

/** A layout as its file is now, or a control with its usual look or in a style of the theme, such as "Button.gold". */
export async function layoutAlone(name: string): Promise<Exhibit> {
  const compiler = await openNow();
  if (!compiler.names.includes(name)) {
    const [tag, style] = name.split('.') as [string, string?];
    const reader = new Reader(compiler, name);
    const layout = reader.layout({ tag, attributes: style ? { style } : {}, text: '', children: [], line: 1 });
    return { views: { [name]: layout, ...Object.fromEntries(compiler.theme) }, classes: [...reader.runtimes] };
  }
  const compiled = compiler.compile(name);
  const views = viewsOf(compiler, compiled);
  if (hasClass(compiled)) writeClass(ROOT, compiled, views);
  // tests read what is packed, and whoever has just looked at a layout is about to run them
  const book = join(ROOT, 'out/res/uiCfg', bookOf(compiled));
  if (existsSync(book)) writeWhole(book, JSON.stringify({ ...readBook(book), [name]: compiled.layout }));
  return { views, classes: [...compiled.runtimes] };
}

/** A layout with all that it is made from. */
function viewsOf(compiler: Compiler, { name, layout, uses }: Compiled): Views {
  const pieces = [...uses].map((piece) => [piece, compiler.compile(piece).layout] as const);
  return Object.fromEntries([...compiler.theme, ...pieces, [name, layout]]);
}

/** For those who run for long: they have read the recipes when they started, and pictures may have come since. */
async function openNow(): Promise<Compiler> {
  return openCompiler(ROOT, [...(await recipes()), ...packedPictures(join(ROOT, 'out/res'))]);
}

function openCompiler(root: string, pictures: readonly string[]): Compiler {
  const compiler = new Compiler(root, new Sources(root), pictures);
  compiler.setFiles(layoutFiles(root));
  compiler.readTheme();
  return compiler;
}

/** The addresses of all pictures that we know how to draw. */
async function recipes(): Promise<string[]> {
  return (await Promise.all(shelves.map(picturesOf))).flatMap((shelf) => Object.keys(shelf));
}

function packedPictures(res: string): string[] {
  const below = (folder: string) =>
    existsSync(join(res, folder)) ? readdirSync(join(res, folder), { recursive: true, encoding: 'utf8' }) : [];
  const atlases = below('res/atlas/ui').filter((name) => name.endsWith('.json'));
  return [
    ...atlases.flatMap((name) => Object.keys(JSON.parse(readFileSync(join(res, 'res/atlas/ui', name), 'utf8')).frames)),
    ...['ui', 'map', 'icon'].flatMap((folder) =>
      below(folder).map((name) => `${folder}/${name.replaceAll('\\', '/')}`),
    ),
  ];
}

function layoutFiles(root: string): string[] {
  return readdirSync(join(root, LAYOUTS), { recursive: true, encoding: 'utf8' })
    .filter((name) => name.endsWith('.xml'))
    .sort()
    .map((name) => join(root, LAYOUTS, name));
}

/** Cells have a folder of their own: some are called like a scene but for a capital, which not every disk tells apart. */
function classFile(root: string, compiled: Compiled): string {
  return join(root, LAYOUTS, 'generated', isScene(compiled) ? '' : 'cells', `${compiled.name}UI.ts`);
}

/** Writes the classes, and removes those whose layouts are gone. A broken layout keeps the class that it had. */
function writeClasses(root: string, all: readonly Compiled[], broken: readonly string[], views: Views): void {
  for (const compiled of all) writeClass(root, compiled, views);
  const folder = join(root, LAYOUTS, 'generated');
  const wanted = new Set(all.map((compiled) => classFile(root, compiled)));
  for (const name of readdirSync(folder, { recursive: true, encoding: 'utf8' })) {
    if (!name.endsWith('UI.ts') || wanted.has(join(folder, name))) continue;
    if (!broken.includes(basename(name, 'UI.ts'))) rmSync(join(folder, name), { force: true });
  }
}

/** Leaves a class alone that stays the same, so that nobody reloads it. */
function writeClass(root: string, compiled: Compiled, views: Views): void {
  const file = classFile(root, compiled);
  const text = viewClass(compiled, compiled.inline ? needed(compiled.name, views) : undefined);
  if (!existsSync(file) || readFileSync(file, 'utf8') !== text) writeWhole(file, text);
}

function readBook(file: string): Views {
  return existsSync(file) ? JSON.parse(readFileSync(file, 'utf8')) : {};
}

/** A layout with all that it is made from. */
function needed(name: string, views: Views, found: Views = {}): Views {
  const layout = views[name];
  if (!layout || found[name]) return found;
  found[name] = layout;
  const visit = (one: Layout) => {
    needed(one.is, views, found);
    for (const child of one.children ?? []) visit(child);
  };
  visit(layout);
  return found;
}
