import type { HostPage } from '#game/kyr/bootstrap/LaunchConfig';
import { browserKey } from './browserKey.ts';
import { Sdk } from './Sdk.ts';

const page = window as unknown as HostPage;

// Each browser has an account of its own. A name in the address (?username=anna) plays as somebody else.
if (new URLSearchParams(location.search).has('username')) page.gameArgsUrl = `args.json${location.search}`;
else {
  page.gameArgsUrl = `args.json?key=${browserKey.get()}`;
  page.pfSDK = new Sdk();
}
