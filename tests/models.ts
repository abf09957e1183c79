import { loader } from '#engine';
import { encodeSkeleton } from '../src/engine/skeleton/format.ts';

const PICTURE = 'iVBORw0KGgoAAAANSUhEUgAAAAQAAAACCAYAAAB/qH1jAAAAEklEQVR42mP43+DwHxkzoAsAAHYhFfGNk3Y3AAAAAElFTkSuQmCC';
export const PNG = Uint8Array.from(Buffer.from(PICTURE, 'base64'));

/** A square with these motions, by how long each takes as drawn. */
function square(motions: Record<string, number>): Uint8Array<ArrayBuffer> {
  return encodeSkeleton({
    bones: [{ name: 'body', parent: -1, x: 0, y: 0 }],
    pictures: [{ x: 0, y: 0, width: 4, height: 2, left: -2, top: -2, scale: 1 }],
    slots: [{ name: 'body', bone: 0, picture: 0 }],
    motions: Object.entries(motions).map(([name, time]) => ({ names: [name], time, tracks: [], changes: [] })),
  });
}

const FIGURE = square({ idle: 2000, run: 600, attack: 500, beaten: 400, die: 1000, bored: 3000 });
const EFFECT = square({ texiao: 500, texiao2: 500, show: 300, loop: 1000 });

/** The net as figures and effects see it: each looks alike, and can be missing or late. */
export class Wardrobe {
  /** What was asked for, in order. */
  readonly asked: string[] = [];
  readonly missing = new Set<string>();
  /** Keeps an address waiting until the promise is kept. */
  readonly late = new Map<string, Promise<unknown>>();

  constructor() {
    loader.transport = async (address) => {
      this.asked.push(address);
      await this.late.get(address);
      if (this.missing.has(address)) throw new Error('404');
      if (!address.endsWith('.sk')) return PNG;
      return address.startsWith('effect/') ? EFFECT : FIGURE;
    };
  }
}
