import { type ColorMatrix, IDENTITY } from '#engine';

/** How bright the eye sees each colour. */
const WEIGHTS = [0.3, 0.59, 0.11];

/** Adds so much to red, green and blue, of 255. */
export function offset(red: number, green = red, blue = red, matrix = IDENTITY): ColorMatrix {
  const added = [red, green, blue, 0];
  return matrix.map((value, i) => (i % 5 === 4 ? value + added[(i - 4) / 5]! : value));
}

/** From -100, without any colour, over 0, as it is, to 100, with twice as much. */
export function saturation(amount: number, matrix = IDENTITY): ColorMatrix {
  const kept = 1 + amount / 100;
  return matrix.map((_, i) => {
    const row = Math.floor(i / 5);
    if (row === 3) return matrix[i]!;
    const gray = WEIGHTS.reduce((sum, weight, color) => sum + weight * matrix[color * 5 + (i % 5)]!, 0);
    return matrix[i]! * kept + gray * (1 - kept);
  });
}
