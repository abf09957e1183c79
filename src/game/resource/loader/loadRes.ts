import { type Kind, type LoadOptions, loader } from '#engine';
import { Logger } from '#vesk/tools/log/Logger';
import { getFullResUrl, hasUrl, type ResType } from './ResType.ts';

/** The whole address under which a resource is fetched, with base and version: for whoever hands it to the host. */
export function getAbResUrl(type: ResType, id: string | number, clip?: string | number): string {
  return loader.addressOf(getFullResUrl(type, id, clip));
}

/**
 * Loads a resource as the caller wants it, without the rules of its `LoaderTask`. Gives its path, or nothing for a type
 * that lies nowhere.
 *
 *     loadRes('bitmapFont', 'num_star', { kind: 'bitmapFont', owner: this, done: this.write });
 */
export function loadRes<K extends Kind, Owner = undefined>(
  type: ResType,
  id: string | number,
  { clip, ...options }: LoadOptions<K, Owner> & { clip?: string | number },
): string | undefined {
  if (!hasUrl(type)) {
    Logger.getMe().error(`wrong type, type:${type} id:${id} clip:${clip}`);
    return undefined;
  }
  const url = getFullResUrl(type, id, clip);
  options.progress?.call(options.owner as Owner, 0);
  loader.load(url, options);
  return url;
}

/** Ends a load that is on its way; nobody who waits for it is answered. */
export function cancelLoad(type: ResType, id: string | number, clip?: string | number): void {
  loader.cancel(getFullResUrl(type, id, clip));
}
