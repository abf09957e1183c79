// The colours that mean something everywhere: whose light it is, and how good a thing is.

/** The light of each camp, in the order of the game's tables. */
export const camps = {
  water: '#4fb6f0',
  fire: '#f2683f',
  wind: '#58cc8c',
  thunder: '#ab6cff',
  light: '#ffd65c',
  dark: '#655bd0',
  chaos: '#e2548f',
};

export type Camp = keyof typeof camps;

/** What glitters beside that light. Thunder wears yellow and dark wears silver, so that the two violets stay apart. */
export const accents: Record<Camp, string> = { ...camps, thunder: '#ffe24a', dark: '#c2ece9' };

/** Qualities 0 to 6; the last is a rainbow, and this the pink in its middle. */
export const qualities = ['#d9d9d9', '#6fce6c', '#5aa7f0', '#b975ea', '#f4a13e', '#ee5a50', '#ff9fc4'];

// ---- how colours are mixed, the same for everything that is drawn

/** Red, green and blue from 0 to 255. */
export type Rgb = [red: number, green: number, blue: number];

export const rgb = (colour: string): Rgb => [1, 3, 5].map((i) => parseInt(colour.slice(i, i + 2), 16)) as Rgb;
export const hex = (channels: readonly number[]) =>
  `#${channels.map((v) => (Math.round(Math.min(255, Math.max(0, v))) + 256).toString(16).slice(1)).join('')}`;

/** A colour between two: 0 is the first, 1 the second. */
export function mix(from: string, to: string, t: number): string {
  const end = rgb(to);
  return hex(rgb(from).map((v, i) => v + (end[i]! - v) * t));
}
