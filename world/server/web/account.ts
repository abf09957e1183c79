import { createHash } from 'node:crypto';
import { HOSTS, type HostName, isHost } from '../../page/hosts/names.ts';
import { isSigned, signOf, withoutDevice } from '../accounts.ts';
import type { Call } from './Call.ts';
import { BadRequest, Forbidden, NotHere, recordOf, type Services } from './Call.ts';

/** Only who has a browser's key plays as its account: the account is made from it, and can't be asked for by name. */
const accountOf = (key: string) => `b${createHash('sha256').update(key).digest('hex').slice(0, 15)}`;
export const isOfBrowser = (account: string) => /^b[\da-f]{15}\b/.test(withoutDevice(account));

interface Login {
  openid: string;
  timeStamp: number;
  sign: string;
}

/** All that a host may offer is switched on where a stand-in plays it. */
const offersOn = (host: HostName) => ({
  showAd: 'true',
  showFollow: '1',
  showClub: String(host === 'wx'),
  clubReqOpenDay: '0',
});

/** The game asks whether the page's login is one of ours. */
function verify({ world, body }: Call): string {
  const { openid, timeStamp, sign } = recordOf<Login>(body);
  const whole = typeof openid === 'string' && typeof timeStamp === 'number' && typeof sign === 'string';
  return whole && isSigned(world.store, `${openid} ${timeStamp}`, sign) ? '1' : '0';
}

/** Who somebody is, for the page that hosts the game and for the game itself. */
export const account: Services = {
  /**
   * With what the game starts. Any page may ask, with the key of its browser; one that has an SDK, as ours, adds `sdk`:
   * without it nobody could pay.
   * A name in the page's address (?username=anna) plays as somebody else; since it proves nothing, that is only for the
   * machine that the world runs on.
   */
  '/args.json'({ world, address, local, query }) {
    const key = query.get('key');
    if (key) {
      const host = query.get('host');
      const page = isHost(host)
        ? { pf: HOSTS[host], ...offersOn(host) }
        : query.has('sdk')
          ? { pf: 'QNB_H5' }
          : { recharge: 'false' };
      return { ...world.launchArguments(accountOf(key), address), ...page };
    }
    if (!local) throw new NotHere('accounts go by name only on the machine that the world runs on');
    const name = query.get('username') || 'player';
    if (isOfBrowser(name)) throw new Forbidden('this account belongs to a browser');
    return world.launchArguments(name, address);
  },

  '/sdk/login'({ world, body }) {
    const { key } = recordOf<{ key: string }>(body);
    if (!key || typeof key !== 'string') throw new BadRequest('a login needs its key');
    const openid = accountOf(key);
    const ts = world.game.clock.seconds;
    return { openid, ts, sign: signOf(world.store, `${openid} ${ts}`), channelid: 'web', isanti: false };
  },

  '/api/verification/is_1.php': verify,
  // the quick-game hosts ask by the edition
  '/api/verification/is_WEB.php': verify,
};
