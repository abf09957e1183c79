import { Rectangle, Texture } from 'pixi.js';
import { type Part, PartsSource, type Patch } from '../display/PartsSource.ts';
import type { TextStyle } from './layout.ts';
import { clean, type Painting, paint, paintingOf } from './paint.ts';
import { type Place, Shelves } from './Shelves.ts';

const SIDE = 1024;
/** Keeps neighbours out of the edges when a picture is shown smaller or larger than it was painted. */
const MARGIN = 1;

/** A text as the graphics card knows it, shared by all who show the same text in the same style. */
export interface TextPicture extends Painting, Part {
  key: string;
  users: number;
  page: Page;
  place: Place;
  texture: Texture;
}

/** A texture on which texts are painted. */
class Page extends PartsSource<TextPicture> {
  readonly shelves = new Shelves(SIDE, SIDE);

  constructor() {
    super(SIDE, 'texts');
  }

  /** Texts that came together mostly stand side by side. */
  protected override patch(parts: readonly TextPicture[]): Patch[] {
    const rows: TextPicture[][] = [];
    for (const part of [...parts].sort(({ place: a }, { place: b }) => a.y - b.y || a.x - b.x)) {
      const row = rows.at(-1);
      const before = row?.at(-1)?.place;
      if (before?.y === part.place.y && before.x + before.width === part.place.x) row!.push(part);
      else rows.push([part]);
    }
    return rows.map(patchOf);
  }
}

function patchOf(row: readonly TextPicture[]): Patch {
  const { x, y } = row[0]!.place;
  const width = row.reduce((sum, { place }) => sum + place.width, 0);
  const height = Math.max(...row.map(({ place }) => place.height));
  const pixels = (exact: boolean) => {
    const canvas = clean(width, height, exact);
    for (const one of row) paint(one, one.place.x - x, MARGIN);
    return canvas;
  };
  return { place: { x, y, width, height }, pixels };
}

const pages: Page[] = [];
const pictures = new Map<string, TextPicture>();

/** The picture of a text, painted if nobody shows it yet. Whoever takes one gives it back with `release`. */
export function acquire(text: string, style: TextStyle, width: number, scale: number): TextPicture {
  const { face, size, color, stroke, strokeColor, spacing } = style;
  const key = `${face} ${size} ${color} ${stroke} ${strokeColor} ${spacing} ${scale} ${text}`;
  let picture = pictures.get(key);
  if (!picture) {
    picture = place(key, paintingOf(text, style, width, scale));
    pictures.set(key, picture);
  }
  picture.users++;
  return picture;
}

/** Its pixels stay until their place is needed: the same text often comes back. */
export function release(picture: TextPicture): void {
  picture.users--;
}

/** Paints everything anew, as after the arrival of a font. */
export function repaint(): void {
  for (const page of pages) page.renew();
}

function place(key: string, painting: Painting): TextPicture {
  const { width, height } = painting;
  const { page, place } = roomFor(width + 2 * MARGIN, height + 2 * MARGIN);
  const frame = new Rectangle(place.x + MARGIN, place.y + MARGIN, width, height);
  const texture = new Texture({ source: page, frame });
  // a page keeps its size; of a thousand texts that listen for another, each that goes would be looked for among all
  page.removeAllListeners('resize');
  const picture = { ...painting, key, users: 0, page, place, texture };
  page.add(picture);
  return picture;
}

function roomFor(width: number, height: number): { page: Page; place: Place } {
  const search = () => {
    for (const page of pages) {
      const place = page.shelves.take(width, height);
      if (place) return { page, place };
    }
    return undefined;
  };
  let found = search();
  if (!found) {
    sweep();
    found = search();
  }
  if (!found) {
    pages.push(new Page());
    found = search()!;
  }
  return found;
}

/** Takes back the places of all texts that nobody shows any more. */
function sweep(): void {
  for (const picture of pictures.values()) {
    if (picture.users) continue;
    pictures.delete(picture.key);
    picture.page.parts.delete(picture);
    picture.page.shelves.free(picture.place);
    picture.texture.destroy();
  }
  for (const page of pages.splice(0)) {
    if (page.shelves.empty) page.destroy();
    else pages.push(page);
  }
}
