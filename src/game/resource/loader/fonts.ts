import { loader, offerFont } from '#engine';
import { fetchRes } from './fetchRes.ts';
import { LoaderTask } from './LoaderTask.ts';
import { getFullResUrl } from './ResType.ts';

const urlOf = (font: string) => getFullResUrl('font', `${font}.woff2`);

const sent = new Set<string>();

/** The signs that are read on the way to the login. */
export const firstFonts = () => ['titleFirst', 'textFirst'].map(urlOf);

/** Without these the device's own font stands in. */
export function loadFirstFonts(progress: (share: number) => void): Promise<unknown> {
  return Promise.allSettled(firstFonts().map((url) => fetchRes(url, 'font', progress)));
}

/** Brings a font while the line is idle, also when that is broken just now: texts are painted anew. */
function follow(font: string, there?: () => void): void {
  if (sent.has(font)) return;
  sent.add(font);
  const task = LoaderTask.getTask('font', false);
  task.prio = 6;
  task.run(`${font}.woff2`, { owner: {}, insist: true, done: (family) => family && there?.() });
}

/** All signs that the game's own texts have, and, once somebody writes one, those that it doesn't use. */
export function loadText(): void {
  follow('text', () => offerFont('textWhole', loader.addressOf(urlOf('textWhole'))));
}

export function loadTitles(): void {
  follow('title');
}
