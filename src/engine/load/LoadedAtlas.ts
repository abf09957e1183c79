import { Rectangle, Texture, type TextureBorders, type TextureSource } from 'pixi.js';
import type { AtlasData } from './atlas.ts';

/** The pictures of an atlas by address, in the order of its file. `loader.get(address)` finds each of them as well. */
export class LoadedAtlas {
  readonly frames: ReadonlyMap<string, Texture>;
  /** @internal */
  readonly slices: AtlasData['slices'];
  private readonly pages: readonly TextureSource[];

  constructor({ frames, slices }: AtlasData, pages: readonly TextureSource[]) {
    this.pages = pages;
    this.slices = slices;
    this.frames = new Map(
      Object.entries(frames).map(([address, [page, x, y, width, height]]) => [
        address,
        new Texture({
          source: pages[page]!,
          frame: new Rectangle(x, y, width, height),
          defaultBorders: slices[address] && bordersOf(slices[address]),
        }),
      ]),
    );
  }

  /** Gives back the memory of the drawing device. Who still shows a picture brings its page back. */
  unload(): void {
    for (const page of this.pages) page.unload();
  }
}

export function bordersOf([top, right, bottom, left]: AtlasData['slices'][string]): TextureBorders {
  return { top, right, bottom, left };
}
