import { existsSync, mkdirSync, readdirSync, readFileSync, renameSync, rmSync, writeFileSync } from 'node:fs';
import { basename, join, resolve } from 'node:path';
import type { Layout } from '../../src/engine/view/layout.ts';
import { picturesOf, shelves } from '../../world/art/pictures.mjs';
import { type Compiled, Compiler } from './layouts/Compiler.ts';
import { Reader } from './layouts/Reader.ts';
import { type ClassInfo, Sources } from './layouts/sources.ts';
import { viewClass } from './layouts/viewClass.ts';
import type { PackStep } from './step.ts';

const ROOT = resolve(import.meta.dirname, '../..');
const LAYOUTS = 'src/gamePlay/ui';
/** These don't travel with the game. */
const GALLERY = /\/(gallery|samples)\//;

/** The file in "uiCfg" that holds a layout. */
function bookOf({ file }: Compiled): string {
  return GALLERY.test(file) ? 'gallery.json' : 'ui.json';
}

/**
 * Turns all layouts into `uiCfg/ui.json`, those of the gallery into `uiCfg/gallery.json`, and writes a class with typed
 * fields for every scene.
 */
export const step: PackStep = {
  name: 'layouts',
  inputs: [LAYOUTS, 'src/engine', 'src/game', 'src/gamePlay', 'tools/pack/layouts', 'world/art/folders'],

  async run(pack) {
    const compiler = openCompiler(pack.root, await recipes());
    const views: Record<string, Layout> = Object.fromEntries(compiler.theme);
    const books: Record<string, Record<string, Layout>> = { 'ui.json': { ...views }, 'gallery.json': {} };
    const problems: string[] = [];
    const scenes: Compiled[] = [];
    for (const name of compiler.names) {
      try {
        const compiled = compiler.compile(name);
        views[name] = compiled.layout;
        books[bookOf(compiled)]![name] = compiled.layout;
        if (isScene(compiled)) scenes.push(compiled);
      } catch (error) {
        problems.push((error as Error).message);
      }
    }
    mkdirSync(join(pack.res, 'uiCfg'), { recursive: true });
    for (const [name, book] of Object.entries(books)) writeWhole(join(pack.res, 'uiCfg', name), book);
    writeClasses(pack.root, scenes, views);
    pack.log(`layouts: ${compiler.names.length}, ${scenes.length} of them scenes`);
    // the others are written all the same: one broken screen must not stop whoever works on another
    if (problems.length) throw new Error([...new Set(problems)].join('\n'));
  },
};

/** Writes a file in one go: somebody may be reading it. */
function writeWhole(file: string, content: object): void {
  writeFileSync(`${file}.part`, JSON.stringify(content));
  renameSync(`${file}.part`, file);
}

/** What has to be defined anew after a file was saved: its own layout, or with the theme all. Its class is written as well. */
export async function compileLayout(file: string): Promise<Record<string, Layout>> {
  const compiler = await openNow();
  const name = basename(file, '.xml');
  if (name === 'theme') {
    // its colours stand in all layouts
    const layouts = compiler.names.map((one) => [one, compiler.compile(one).layout] as const);
    return Object.fromEntries([...compiler.theme, ...layouts]);
  }
  const compiled = compiler.compile(name);
  if (isScene(compiled)) writeClass(ROOT, compiled, viewsOf(compiler, compiled));
  return { [name]: compiled.layout };
}

/** What a picture of one thing needs: the layouts that it is made from, and the game's classes in them. */
export interface Exhibit {
  views: Record<string, Layout>;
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
  if (isScene(compiled)) writeClass(ROOT, compiled, views);
  // tests read what is packed, and whoever has just looked at a layout is about to run them
  const book = join(ROOT, 'out/res/uiCfg', bookOf(compiled));
  if (existsSync(book)) writeWhole(book, { ...JSON.parse(readFileSync(book, 'utf8')), [name]: compiled.layout });
  return { views, classes: [...compiled.runtimes] };
}

/** A layout with all that it is made from. */
function viewsOf(compiler: Compiler, { name, layout, uses }: Compiled): Record<string, Layout> {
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

function isScene({ type }: Compiled): boolean {
  return type.name === 'View';
}

function writeClasses(root: string, scenes: readonly Compiled[], views: Record<string, Layout>): void {
  const folder = join(root, LAYOUTS, 'generated');
  mkdirSync(folder, { recursive: true });
  const wanted = new Set(scenes.map(({ name }) => `${name}UI.ts`));
  for (const file of readdirSync(folder)) if (!wanted.has(file)) rmSync(join(folder, file));
  for (const scene of scenes) writeClass(root, scene, views);
}

/** Leaves a class alone that stays the same, so that nobody reloads it. */
function writeClass(root: string, scene: Compiled, views: Record<string, Layout>): void {
  const file = join(root, LAYOUTS, 'generated', `${scene.name}UI.ts`);
  const text = viewClass(scene, scene.inline ? needed(scene.name, views) : undefined);
  if (!existsSync(file) || readFileSync(file, 'utf8') !== text) writeFileSync(file, text);
}

/** A layout with all that it is made from. */
function needed(
  name: string,
  views: Record<string, Layout>,
  found: Record<string, Layout> = {},
): Record<string, Layout> {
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
