import { filesFrom, filesOf, type Place } from '#game/resource/loader/journey';

const nameOf = (path: string) => path.replace(/^\/res\/|(\.\w+)+$/g, '');

/** Tells the files that a new player doesn't need before he comes to this place, and that may have come ahead all the same. */
export function aheadOf(place: Place): (path: string) => boolean {
  const names = new Set(Array.from(filesFrom(place, true), nameOf));
  // the login needs it as well
  for (const file of filesOf('login')) names.delete(nameOf(file));
  return (path) => names.has(nameOf(path));
}
