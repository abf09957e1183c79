import { loader, offerFont } from '#engine';
import { fetchRes } from './fetchRes.ts';
import { getFullResUrl } from './ResType.ts';

const urlOf = (font: string) => getFullResUrl('font', `${font}.woff2`);

let followed = false;

/** The signs that are read on the way into the game. */
export const firstFonts = () => ['titleFirst', 'text'].map(urlOf);

/** Without these the device's own font stands in. */
export function loadFirstFonts(progress: (share: number) => void): Promise<unknown> {
  return Promise.allSettled(firstFonts().map((url) => fetchRes(url, 'font', progress)));
}

/** The game's other titles, and, once somebody writes one, the signs that the game doesn't use. Nobody waits for them: texts are painted anew. */
export function loadOtherFonts(): void {
  if (followed) return;
  followed = true;
  loader.load(urlOf('title'), { kind: 'font', cache: false, priority: 4 });
  offerFont('textWhole', loader.addressOf(urlOf('textWhole')));
}
