import { ExtensionType, extensions, type GLTextureUploader, Rectangle, Texture, TextureSource } from 'pixi.js';
import type { TextStyle } from './layout.ts';
import { type Painting, paint, paintingOf } from './paint.ts';
import { type Place, Shelves } from './Shelves.ts';

const WIDTH = 1024;
const HEIGHT = 1024;
/** Keeps neighbours out of the edges when a picture is shown smaller or larger than it was painted. */
const MARGIN = 1;

/** A text as the graphics card knows it, shared by all who show the same text in the same style. */
export interface TextPicture extends Painting {
  key: string;
  users: number;
  page: Page;
  place: Place;
  texture: Texture;
}

/** A texture on which texts are painted one by one: a new text sends its own pixels alone. */
class Page extends TextureSource {
  override uploadMethodId = 'text';
  readonly shelves = new Shelves(WIDTH, HEIGHT);
  readonly pictures = new Set<TextPicture>();
  /** Those that the graphics card doesn't have yet. */
  readonly fresh: TextPicture[] = [];

  constructor() {
    super({ width: WIDTH, height: HEIGHT, label: 'texts' });
  }
}

/** Also called with an empty texture after a lost context, or when the texture was dropped for want of use. */
const uploader: GLTextureUploader = {
  id: 'text',
  upload(source, target, gl) {
    const page = source as Page;
    const empty = target.width !== WIDTH;
    if (empty) {
      gl.texImage2D(target.target, 0, target.internalFormat, WIDTH, HEIGHT, 0, target.format, target.type, null);
      target.width = WIDTH;
      target.height = HEIGHT;
    }
    for (const picture of empty ? page.pictures : page.fresh) {
      const { x, y } = picture.place;
      gl.texSubImage2D(target.target, 0, x, y, target.format, target.type, paint(picture, MARGIN));
    }
    page.fresh.length = 0;
  },
};

extensions.add({ type: ExtensionType.TextureUploaderWebGL, name: uploader.id, ref: uploader });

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
  for (const page of pages) {
    page.fresh.splice(0, page.fresh.length, ...page.pictures);
    page.update();
  }
}

function place(key: string, painting: Painting): TextPicture {
  const { width, height } = painting;
  const { page, place } = roomFor(width + 2 * MARGIN, height + 2 * MARGIN);
  const frame = new Rectangle(place.x + MARGIN, place.y + MARGIN, width, height);
  const picture = { ...painting, key, users: 0, page, place, texture: new Texture({ source: page, frame }) };
  page.pictures.add(picture);
  page.fresh.push(picture);
  page.update();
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
    picture.page.pictures.delete(picture);
    picture.page.shelves.free(picture.place);
    picture.texture.destroy();
  }
  for (const page of pages.splice(0)) {
    if (page.shelves.empty) page.destroy();
    else pages.push(page);
  }
}
