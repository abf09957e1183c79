// Runs in the page together with the game's own classes that a layout names.
import { type Control, createView, DESIGN, defineViews, type Layout, loader, stage } from '#engine';
import { TplParser } from '#game/resource/pattern/TplParser';
import { settle } from './settle.ts';

/** What is to be seen: a layout by name, and the record that fills it. */
export interface Scene {
  name: string;
  sample: unknown;
  views: Record<string, Layout>;
  atlases: string[];
}

/** What the game's code puts into a layout, where a record isn't enough: the module NAME.sample.ts beside it. */
declare global {
  var fill: ((view: Control) => void) | undefined;
}

/** Entrances are over by then. */
const REST = 1000;

/** Answers when everything that the view shows has arrived and come to rest. */
async function show({ name, sample, views, atlases }: Scene): Promise<void> {
  stage.removeChildren();
  // a window that has just got another size tells it with its next frame
  await new Promise((next) => requestAnimationFrame(() => setTimeout(next)));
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
  globalThis.fill?.(view);
  if (sample) view.dataSource = sample;
  view.centerX = 0;
  // as in the game, a screen grows with the stage and is as wide as designed
  if (view.height < DESIGN.height) view.centerY = 0;
  else {
    Object.assign(view, { top: 0, bottom: 0 });
    view.clip = { x: 0, y: 0, width: view.width, height: view.height };
  }
  await settle(REST);
}

Object.assign(globalThis, { show });
