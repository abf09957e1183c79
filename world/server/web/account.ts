import { createHash } from 'node:crypto';
import { signOf } from '../game/login.ts';
import { BadRequest, recordOf, type Services } from './Call.ts';

/** Only who has a browser's key plays as its account: the account is made from it, and can't be asked for by name. */
const accountOf = (key: string) => `b${createHash('sha256').update(key).digest('hex').slice(0, 15)}`;
const OF_BROWSER = /^b[\da-f]{15}\b/;

interface Login {
  openid: string;
  timeStamp: number;
  sign: string;
}

/** Who somebody is, for the page that hosts the game and for the game itself. */
export const account: Services = {
  /** With what the game starts. A name in the page's address (?username=anna) plays as somebody else. */
  '/args.json'({ world, address, query }) {
    const key = query.get('key');
    if (key) return { ...world.launchArguments(accountOf(key), address), pf: 'QNB_H5' };
    const name = query.get('username') || 'player';
    if (OF_BROWSER.test(name)) throw new BadRequest('this account belongs to a browser');
    return world.launchArguments(name, address);
  },

  '/sdk/login'({ world, body }) {
    const { key } = recordOf<{ key: string }>(body);
    if (!key) throw new BadRequest('a login needs its key');
    const openid = accountOf(key);
    const ts = Math.floor(Date.now() / 1000);
    return { openid, ts, sign: signOf(world.store, `${openid} ${ts}`), channelid: 'web', isanti: false };
  },

  /** The game asks whether the page's login is one of ours. */
  '/api/verification/is_1.php'({ world, body }) {
    const { openid, timeStamp, sign } = recordOf<Login>(body);
    return signOf(world.store, `${openid} ${timeStamp}`) === sign ? '1' : '0';
  },
};
