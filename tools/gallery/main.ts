/*
 * Starts the engine, loads what the pages need and opens the gallery. The order matters: the base
 * address precedes the first load, and views and tables are in place before the page modules are
 * imported and a page can open.
 */
import { type Contents, defineViews, type Kind, loader, stage, startEngine } from '#engine';
import { UILayer } from '#game/display/master/UILayer';
import { KYRRender } from '#game/kyr/render/KYRRender';
import { TplParser } from '#game/resource/pattern/TplParser';
import '#features/item/IconGrid';
import { Gallery } from './Gallery.ts';
import type { GalleryPage } from './GalleryPage.ts';

const load = <K extends Kind>(url: string, kind: K) =>
  new Promise<Contents[K]>((done, fail) => {
    // Empty content counts as a failure, so a missing file stops the start with its address in the
    // error.
    loader.load(url, { kind, done: (content) => (content ? done(content) : fail(new Error(`${url} is missing`))) });
  });

type Layouts = Parameters<typeof defineViews>[0];

loader.base = '/res/';
await startEngine({ canvas: document.querySelector('canvas')! });
/**
 * The fonts and atlases are waited for as well, though their contents go unused here.
 */
const [views, own, tables] = await Promise.all([
  load('uiCfg/ui.json', 'json'),
  load('uiCfg/gallery.json', 'json'),
  load('template/templates', 'bytes'),
  load('font/text.woff2', 'font'),
  load('font/title.woff2', 'font'),
  ...['baseUI', 'common', 'denglu', 'zhujieperson'].map((atlas) => load(`res/atlas/ui/${atlas}.json`, 'atlas')),
]);
defineViews({ ...(views as Layouts), ...(own as Layouts) });
TplParser.getIns().parse(tables);

// texts that float stand above everything
KYRRender.myAlert = stage.addChild(new UILayer());
KYRRender.myAlert.zOrder = 1;

// one that somebody is at work on must not take the others along
const modules = import.meta.glob<GalleryPage>('./pages/*.ts');
const pages = await Promise.all(
  Object.entries(modules).map(async ([file, open]) => {
    // './pages/cells.ts' becomes 'cells', the name that the hash carries.
    const name = file.replace(/.*\/|\.ts$/g, '');
    return [name, await open().catch((error) => console.error(error))] as const;
  }),
);
// A module that failed to load was logged and left undefined; its entry is dropped here.
new Gallery(new Map(pages.filter((entry): entry is [string, GalleryPage] => entry[1] !== undefined)));
