import { readFileSync } from 'node:fs';
import { join, resolve } from 'node:path';
import { advance, defineViews, loader, stage, startHeadless, type View } from '#engine';
import type { TplType } from '#game/resource/generated/TplType';
import { TplParser } from '#game/resource/pattern/TplParser';
import { readTable, tableNames } from '../tools/pack/tables/source.ts';
import { writePack } from '../tools/pack/tables/writePack.ts';

const ROOT = resolve(import.meta.dirname, '..');

/** Reads tables of the world, or all of them, for what asks them without the whole game around it. */
export function openTables(...wanted: TplType[]): void {
  const tables = (wanted.length ? wanted : tableNames(ROOT)).map((name) => readTable(ROOT, name));
  TplParser.getIns().open(writePack(tables));
}

let defined = false;

/** Puts a view onto the stage, laid out as players see it, and alone. Its pictures never arrive. */
export function openView<Kind extends View>(type: new () => Kind): Kind {
  startHeadless();
  loader.transport = () => new Promise(() => {});
  for (const book of defined ? [] : ['ui', 'gallery']) {
    defineViews(JSON.parse(readFileSync(join(ROOT, `out/res/uiCfg/${book}.json`), 'utf8')));
  }
  defined = true;
  stage.removeChildren();
  return stage.addChild(new type());
}

/** Lets pictures come from what was packed, those of the interface at once. */
export async function openPictures(): Promise<void> {
  // a whole game asks for them with their versions
  loader.transport = async (address) => new Uint8Array(readFileSync(join(ROOT, 'out/res', address.split('?')[0]!)));
  const atlas = new Promise((done) => loader.load('res/atlas/ui/baseUI.json', { kind: 'atlas', done }));
  const frames = setInterval(advance, 1, 16);
  await atlas;
  clearInterval(frames);
}
