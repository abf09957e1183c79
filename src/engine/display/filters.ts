/** Four rows of five: the factors for red, green, blue and alpha, and what is added, of 255. */
export type ColorMatrix = readonly number[];

const IDENTITY: ColorMatrix = Object.freeze([1, 0, 0, 0, 0, 0, 1, 0, 0, 0, 0, 0, 1, 0, 0, 0, 0, 0, 1, 0]);

/** How bright the eye sees red, green and blue. */
const WEIGHTS = [0.3, 0.59, 0.11];

/**
 * A change of colours, laid over a node and all that is in it. Many nodes may share one, and see each change of it.
 *
 *     icon.filters = [new Filter().saturation(-100).brightness(-35)];
 */
export class Filter {
  matrix: ColorMatrix;

  constructor(matrix: ColorMatrix = IDENTITY) {
    this.matrix = matrix;
  }

  /** From -100, without any colour, over 0, as it is, to 100, with twice as much. */
  saturation(amount: number): this {
    const kept = 1 + amount / 100;
    const rows = [0, 1, 2].flatMap((row) => [
      ...WEIGHTS.map((weight, color) => weight * (1 - kept) + (row === color ? kept : 0)),
      0,
      0,
    ]);
    this.matrix = chain(this.matrix, [...rows, ...IDENTITY.slice(15)]);
    return this;
  }

  /** Adds so much to red, green and blue, of 255, or to all three alike; below 0 it gets darker. */
  brightness(red: number, green = red, blue = red): this {
    const added = [red, green, blue, 0];
    this.matrix = this.matrix.map((value, i) => (i % 5 === 4 ? value + added[(i - 4) / 5]! : value));
    return this;
  }
}

/** One matrix that does what the two do one after the other. */
export function chain(first: ColorMatrix, second: ColorMatrix): ColorMatrix {
  return second.map((value, i) => {
    const column = i % 5;
    const row = i - column;
    const sum = [0, 1, 2, 3].reduce((total, k) => total + second[row + k]! * first[k * 5 + column]!, 0);
    return column === 4 ? sum + value : sum;
  });
}
