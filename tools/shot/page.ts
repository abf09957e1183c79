import { clock, createView, defineViews, type Layout, loader, stage, startEngine } from '#engine';
import { TplParser } from '#game/resource/pattern/TplParser';

/** What is to be seen: a layout by name, and the record that fills it. */
export interface Scene {
  name: string;
  sample: unknown;
  atlases: string[];
}

const load = (url: string, kind: 'atlas' | 'json' | 'font' | 'bytes') =>
  new Promise((done) => loader.load(url, { kind, done: done as (content: unknown) => void }));

/** Answers when everything that the view shows has arrived and come to rest. */
async function show({ name, sample, atlases }: Scene): Promise<void> {
  loader.base = '/res/';
  await startEngine({ canvas: document.querySelector('canvas')! });
  const [views, tables] = await Promise.all([
    load('uiCfg/ui.json', 'json') as Promise<Record<string, Layout>>,
    load('template/templates', 'bytes') as Promise<Uint8Array>,
    ...['text', 'title'].map((face) => load(`font/${face}.woff2`, 'font')),
    ...atlases.map((atlas) => load(`res/atlas/ui/${atlas}.json`, 'atlas')),
  ]);
  defineViews(views);
  TplParser.getIns().parse(tables);
  const view = createView(name);
  stage.addChild(view);
  if (view.width < stage.width) view.centerX = 0;
  if (view.height < stage.height) view.centerY = 0;
  if (sample) view.dataSource = sample;
  let still = 0;
  await new Promise<void>((done) => {
    clock.frameLoop(1, stage, () => {
      still = loader.pending ? 0 : still + 1;
      if (still > 8) done();
    });
  });
}

Object.assign(globalThis, { show });
