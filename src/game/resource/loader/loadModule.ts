import { LaunchConfig } from '#game/kyr/bootstrap/LaunchConfig';
import { fetchRes } from './fetchRes.ts';
import { getFullResUrl } from './ResType.ts';

/**
 * Fetches a part of the program that is shipped by itself, and gives what runs it. Its content has to be the one that the launch
 * argument `digest` announces (SHA-256 in hexadecimal digits): whoever can change a file on the way must not change the game.
 */
export async function fetchModule<Exports>(
  name: string,
  digest: string,
  progress: (share: number) => void,
): Promise<() => Promise<Exports>> {
  const url = getFullResUrl('js', name);
  const code = await fetchRes(url, 'bytes', progress);
  const hash = new Uint8Array(await crypto.subtle.digest('SHA-256', code));
  const found = Array.from(hash, (byte) => byte.toString(16).padStart(2, '0')).join('');
  if (found !== LaunchConfig.text(digest)) throw new Error(`${url} 校验失败`);
  // without a name, every line of a stack trace would hold the whole module
  const text = `${new TextDecoder().decode(code)}\n//# sourceURL=${url}`;
  return () => import(/* @vite-ignore */ `data:text/javascript,${encodeURIComponent(text)}`);
}

/** Fetches such a part, and runs it. */
export async function loadModule<Exports>(...wish: Parameters<typeof fetchModule>): Promise<Exports> {
  return (await fetchModule<Exports>(...wish))();
}
