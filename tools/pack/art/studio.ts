import { createHash } from 'node:crypto';
import { mkdirSync } from 'node:fs';
import { join } from 'node:path';
import type { Letter, Slice } from '../../../world/art/drawing.ts';
import { hire } from '../../../world/art/hands.ts';
import { picturesOf, shelves } from '../../../world/art/pictures.ts';
import { Notes } from '../Notes.ts';
import { PackError } from '../step.ts';
import { type Figure, readFigures } from '../tables/figures.ts';
import { type Icon, readIcons } from '../tables/icons.ts';
import { stateOf } from './sources.ts';

/**
 * A drawn picture. In the cache lie its pixels, if it belongs on an atlas or into a font, and its finished file, if it is
 * also asked for alone.
 */
export interface Picture {
  address: string;
  width: number;
  height: number;
  slice?: Slice;
  /** For a sign of a bitmap font. */
  letter?: Pick<Letter, 'sign' | 'glyph' | 'font'>;
  pixels?: string;
  file?: string;
}

/** A picture to be drawn: by a recipe of its own, or from what a table says of an icon. */
export interface Order {
  address: string;
  /** Changes with whatever the picture is made from. */
  state: string;
  shelf?: string;
  icon?: Icon & { figure?: Figure };
}

/** Items, skills, heads and whatever else the tables name by a number. */
function iconOrders(root: string, way: string): Order[] {
  const figures = new Map(readFigures(root).map((figure) => [figure.id, figure]));
  const recipes = way + stateOf(join(root, 'world/art/icons/portraits.ts'));
  // who has no portrait yet: a woman, a man
  const strangers = ['head_mzj', 'head_nzj'].map((name, i): Icon => {
    return { name: `${name}.png`, draw: 'head', options: { model: 1001 + i } };
  });
  return [...readIcons(root), ...strangers].map((row) => {
    const figure = figures.get(Number(row.options.model ?? row.options.hero));
    // the number decides what the words leave open, such as the colour of a ribbon
    const options = { seed: Number.parseInt(row.name, 10), ...row.options };
    const icon = { ...row, options, figure };
    const state = createHash('sha1').update(recipes).update(JSON.stringify(icon)).digest('hex');
    return { address: `icon/${row.name}`, state, icon };
  });
}

/** Of two recipes for one address, either might be the one that players see. */
function refuseDoubles(orders: readonly Order[]): void {
  const shelfOf = new Map<string, string | undefined>();
  for (const { address, shelf } of orders) {
    const other = shelfOf.get(address);
    const rival = shelf ? `${shelf}.ts` : "a table's note";
    if (other) throw new PackError(`world/art/folders/${other}.ts`, 1, `${address} is also drawn by ${rival}`);
    shelfOf.set(address, shelf);
  }
}

/** All pictures by their addresses, each on its way; only those whose sources are new are looked at. */
export async function drawAll(root: string, cache: string): Promise<Map<string, Promise<Picture>>> {
  mkdirSync(cache, { recursive: true });
  const lists = new Notes<string[]>(cache);
  const orders: Order[] = [];
  const way = stateOf(join(import.meta.dirname, 'draw.ts'));
  for (const shelf of shelves) {
    const state = way + stateOf(join(root, 'world/art/folders', `${shelf}.ts`));
    const addresses = lists.read(state) ?? lists.write(state, Object.keys(await picturesOf(shelf)));
    orders.push(...addresses.map((address) => ({ address, state, shelf })));
  }
  orders.push(...iconOrders(root, way));
  refuseDoubles(orders);

  const notes = new Notes<Picture>(cache);
  const draw = hire<Order, Picture>(new URL('./draw.ts', import.meta.url), { cache });
  const pictureOf = async (order: Order) => {
    const sources = [order.state, order.address];
    const known = notes.read(sources);
    return known && notes.holds(known.pixels, known.file) ? known : notes.write(sources, await draw(order));
  };
  return new Map(orders.map((order) => [order.address, pictureOf(order)]));
}
