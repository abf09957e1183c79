/*
 * Turns the files of a resource into what the game uses, with one reader for each kind. A reader
 * gets the address and a `fetch`, through which it also asks for the pictures that belong to an
 * atlas, a skeleton or a bitmap font. Nothing is caught here, so a file that fails to arrive or to
 * decode rejects the whole resource.
 */
import { Texture } from 'pixi.js';
import { decodeSkeleton } from '../skeleton/format.ts';
import { SkeletonTemplate } from '../skeleton/SkeletonTemplate.ts';
import { type Clip, decodeSound } from '../sound/clip.ts';
import { BitmapFont, type BitmapFontData } from '../text/BitmapFont.ts';
import { type AtlasData, offeredAtlas } from './atlas.ts';
import { LoadedAtlas } from './LoadedAtlas.ts';
import { decodePicture } from './pixels.ts';

/** What the loader hands out, by kind of resource. */
export interface Contents {
  image: Texture;
  atlas: LoadedAtlas;
  json: unknown;
  text: string;
  bytes: Uint8Array<ArrayBuffer>;
  skeleton: SkeletonTemplate;
  sound: Clip;
  bitmapFont: BitmapFont;
  /** The family by which texts name the font: the file's name without its ending. */
  font: string;
}

export type Kind = keyof Contents;

/** Fetches a file that belongs to the resource: in its turn, and counted into its progress. */
type Fetch = (url: string) => Promise<Uint8Array<ArrayBuffer>>;

const textOf = (bytes: Uint8Array) => new TextDecoder().decode(bytes);

export const readers: { [K in Kind]: (url: string, fetch: Fetch) => Promise<Contents[K]> } = {
  bytes: (url, fetch) => fetch(url),
  text: async (url, fetch) => textOf(await fetch(url)),
  json: async (url, fetch) => JSON.parse(textOf(await fetch(url))),
  image: async (url, fetch) => new Texture({ source: await decodePicture(await fetch(url)) }),

  async atlas(url, fetch) {
    const data: AtlasData = offeredAtlas(url) ?? JSON.parse(textOf(await fetch(url)));
    // The slash stays: "ui/main.json" gives "ui/", and an address without a slash gives an empty
    // folder.
    const folder = url.slice(0, url.lastIndexOf('/') + 1);
    const pages = data.pages.map(async (page) => decodePicture(await fetch(folder + page)));
    // The pages arrive in any order, but `Promise.all` keeps that of `data.pages`, by which the
    // frames number them.
    return new LoadedAtlas(data, await Promise.all(pages));
  },

  async skeleton(url, fetch) {
    const page = url.replace(/\.sk$/, '.webp');
    // The picture's address follows from the skeleton's, so both are fetched at once; a bitmap
    // font must be read first to learn its page.
    const [bytes, picture] = await Promise.all([fetch(url), fetch(page)]);
    return new SkeletonTemplate(decodeSkeleton(bytes), page, await decodePicture(picture));
  },

  async bitmapFont(url, fetch) {
    const data: BitmapFontData = JSON.parse(textOf(await fetch(url)));
    return new BitmapFont(data, await decodePicture(await fetch(url.replace(/[^/]*$/, data.page))));
  },

  sound: async (url, fetch) => decodeSound(await fetch(url)),

  async font(url, fetch) {
    // "fonts/Title.ttf" becomes "Title": the flag `g` lets one pattern cut both the folder and the
    // last ending.
    const family = url.replace(/^.*\/|\.\w+$/g, '');
    const bytes = await fetch(url);
    if (typeof document !== 'undefined') document.fonts.add(await new FontFace(family, bytes).load());
    return family;
  },
};
