import { ColorMatrixFilter } from 'pixi.js';

/** Four rows of five: the factors for red, green, blue and alpha, and what is added, of 255. */
export type ColorMatrix = readonly number[];

/** A change of colours, laid over a node and all that is in it. */
export class Filter {
  /** @internal */
  readonly shader = new ColorMatrixFilter();
  private _matrix: ColorMatrix = [];

  constructor(matrix: ColorMatrix = IDENTITY) {
    this.matrix = matrix;
  }

  get matrix(): ColorMatrix {
    return this._matrix;
  }
  set matrix(matrix: ColorMatrix) {
    this._matrix = matrix;
    this.shader.matrix = matrix.map((value, i) => (i % 5 === 4 ? value / 255 : value)) as ColorMatrixFilter['matrix'];
  }
}

export const IDENTITY: ColorMatrix = Object.freeze([1, 0, 0, 0, 0, 0, 1, 0, 0, 0, 0, 0, 1, 0, 0, 0, 0, 0, 1, 0]);
