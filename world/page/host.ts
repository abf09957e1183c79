import { addressOf } from '#game/kyr/bootstrap/addressOf';
import { Global } from '#game/kyr/bootstrap/Global';
import type { HostPage } from '#game/kyr/bootstrap/LaunchConfig';
import { browserKey } from './browserKey.ts';
import { furnish } from './hosts/index.ts';
import { type HostName, isHost } from './hosts/names.ts';
import { OPERATIONS, StandIn } from './hosts/StandIn.ts';
import { Sdk } from './Sdk.ts';

/** A page that doesn't come from the world says where that is: `var world = 'https://play.example.com/'`. */
const page = window as unknown as HostPage & { world?: string };
const home = page.world ?? '';
const query = new URLSearchParams(location.search);
const host = query.get('host');

/** As on another host: ?host=wx&video=cancels */
function standIn(name: HostName): void {
  const moods = Object.fromEntries(OPERATIONS.flatMap((one) => (query.has(one) ? [[one, query.get(one)]] : [])));
  const stand = new StandIn(new URL(home || '.', location.href).href, browserKey.get(), moods);
  stand.show = (text) => alert(text);
  page.gameArgsUrl = `${home}args.json?key=${browserKey.get()}&host=${name}`;
  furnish(page, name, stand);
  // mini-game hosts insist on a secure line, which a world on one's own machine doesn't have
  if (location.protocol === 'https:') return;
  window.WebSocket = class extends WebSocket {
    constructor(address: string | URL, protocols?: string | string[]) {
      super(String(address).replace(/^wss:/, 'ws:'), protocols);
    }
  };
}

// Each browser has an account of its own. A name in the address (?username=anna) plays as somebody else.
if (query.has('username')) page.gameArgsUrl = `${home}args.json${location.search}`;
else if (isHost(host)) standIn(host);
else {
  page.gameArgsUrl = `${home}args.json?key=${browserKey.get()}&sdk=ours`;
  page.pfSDK = new Sdk(home);
}

// the answer comes while the program is still on its way; the game asks by the very same address
const href = addressOf(page.gameArgsUrl!, { ver: Global.clientVer });
document.head.append(
  Object.assign(document.createElement('link'), { rel: 'preload', as: 'fetch', crossOrigin: '', href }),
);
