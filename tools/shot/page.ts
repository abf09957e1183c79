// Runs in the page together with the game's own classes that a layout names.
import { createView, defineViews, type Layout, loader, stage } from '#engine';
import { TplParser } from '#game/resource/pattern/TplParser';
import { settle } from './settle.ts';

/** What is to be seen: a layout by name, and the record that fills it. */
export interface Scene {
  name: string;
  sample: unknown;
  views: Record<string, Layout>;
  atlases: string[];
}

/** Entrances are over by then. */
const REST = 1000;

/** Answers when everything that the view shows has arrived and come to rest. */
async function show({ name, sample, views, atlases }: Scene): Promise<void> {
  stage.removeChildren();
  defineViews(views);
  for (const atlas of atlases) loader.load(`res/atlas/ui/${atlas}.json`, { kind: 'atlas' });
  loader.load('template/templates', {
    kind: 'bytes',
    done: (tables) => tables && TplParser.getIns().parse(tables),
  });
  // pictures that lie on an atlas would be asked for alone before it is there
  await settle();
  const view = createView(name);
  stage.addChild(view);
  if (view.width < stage.width) view.centerX = 0;
  if (view.height < stage.height) view.centerY = 0;
  if (sample) view.dataSource = sample;
  await settle(REST);
}

Object.assign(globalThis, { show });
