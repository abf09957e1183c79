import { type ColorMatrix, Filter, type Sprite } from '#engine';

const ALPHA = [0, 0, 0, 1, 0];
const GREY = [0.3086, 0.6094, 0.082, 0, 0];

const tint = (...rows: number[][]): ColorMatrix => [...rows.flat(), ...ALPHA];

/** What statuses make of a body, by the number that their table gives. */
const TINTS: Record<number, ColorMatrix> = {
  // the dead
  [-1]: tint(GREY, GREY, GREY),
  1: tint([0.8, 0, 0, 0, 0], [0, 1.5, 0, 0, 20], [0, 0, 0.8, 0, 0]),
  2: tint([0.9, 0, 0, 0, 0], [0, 1.5, 0, 0, 0], [0, 0, 1.5, 0, 100]),
  3: tint([1.5, 0, 0, 0, 50], [0, 0.9, 0, 0, 0], [0, 0, 0.9, 0, 0]),
  4: tint(GREY, GREY, GREY),
  // the plague
  5: tint([1.3, 0, 0, 0, 0], [0, 0, 0, 0, 0], [1.2, 0, 0, 0, 0]),
};

const filters = new Map<number, Filter>();

export const DyeTools = {
  /** Tints a node; 0 gives it its own colours back. */
  dye(sprite: Sprite, type = 0): void {
    const filter = DyeTools.getColorFilter(type);
    sprite.filters = filter ? [filter] : [];
  },

  /** Shared by all who have the tint. */
  getColorFilter(type: number): Filter | undefined {
    const matrix = TINTS[type];
    if (matrix && !filters.has(type)) filters.set(type, new Filter(matrix));
    return filters.get(type);
  },
};
