import { type AtlasData, type Expected, type Kind, loader, offerAtlases } from '#engine';
import { fontToCome } from './fonts.ts';
import { filesFrom, filesOf, type Place } from './journey.ts';

const KINDS: Record<string, Kind> = { json: 'atlas', sk: 'skeleton', fnt: 'bitmapFont' };
const kindOf = (url: string): Kind => KINDS[url.replace(/.*\./, '')] ?? 'image';

const fileAt = (url: string): Expected => (url.startsWith('font/') ? fontToCome(url) : { url, kind: kindOf(url) });

/** What the line brings while nobody waits for it, for a player who is about to come to this place. */
export const expectedFrom = (place: Place): Expected[] => Array.from(filesFrom(place), fileAt);

/** Where each picture lies on all atlases. A build has this in one file: each window then waits for one answer less. */
export const atlasLists: Expected = {
  url: 'res/atlas/lists.json',
  kind: 'json',
  done: (lists) => lists && offerAtlases(lists as Record<string, AtlasData>),
};

/** A player is on his way there. What he would have seen before isn't needed any more. */
export function reach(place: Place): void {
  loader.expect(expectedFrom(place));
}

/** He waits for it: it comes before all else. */
export function hasten(place: Place): void {
  for (const url of filesOf(place)) if (!loader.get(url)) loader.load(url, { ...fileAt(url), priority: 0 });
}

/** Whether something of it has yet to come. */
export const isComing = (place: Place): boolean => filesOf(place).some((url) => loader.isBringing(url));
