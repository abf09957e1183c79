import { clock, type Expected, loader, offerFont } from '#engine';
import { fetchRes } from './fetchRes.ts';
import { getFullResUrl } from './ResType.ts';

const urlOf = (font: string) => getFullResUrl('font', `${font}.woff2`);
/** What the game's own texts have beyond the first signs. */
const TEXT = urlOf('text');
/** When the line is broken it is asked for again after so many ms. */
const PATIENCE = 5000;

/** The signs that are read on the way to the login. */
export const firstFonts = () => ['titleFirst', 'textFirst'].map(urlOf);

/** Without these the device's own font stands in. */
export function loadFirstFonts(progress: (share: number) => void): Promise<unknown> {
  return Promise.allSettled(firstFonts().map((url) => fetchRes(url, 'font', progress)));
}

/** A font that follows later, however often the line breaks: texts are painted anew. */
export function fontToCome(url: string): Expected {
  const kind = 'font';
  const done: Expected['done'] = (family) => {
    if (family === null) clock.once(PATIENCE, file, () => loader.load(url, { kind, priority: 5, done }));
    // and, once somebody writes one, the signs that they don't have
    else if (url === TEXT) offerFont('textWhole', loader.addressOf(urlOf('textWhole')));
  };
  const file = { url, kind, done } as const;
  return file;
}
