import { Global } from '#game/kyr/bootstrap/Global';
import { SrvState } from '#game/kyr/login/SrvState';
import type { World } from '../index.ts';
import { type GameServerInfo, serversOf } from '../servers.ts';
import { recordOf, type Services } from './Call.ts';
import { termsOf } from './terms.ts';

/** What the login screen shows of a player's role on a server. */
interface RoleOnServer {
  serverid: number;
  rolename: string;
  level: number;
  head: string;
}

const PAGE = 10;

/** Where an account has played, the latest first. */
const playedOn = (world: World, account: string) => world.store.get(`played.${account}`, (): RoleOnServer[] => []);

function played(world: World, account: string, serverid: number, role: Partial<RoleOnServer> = {}): void {
  const all = playedOn(world, account);
  const before = all.find((one) => one.serverid === serverid) ?? { serverid, rolename: '', level: 1, head: '' };
  const others = all.filter((one) => one.serverid !== serverid);
  world.store.set(`played.${account}`, [{ ...before, ...role }, ...others]);
}

/** Game servers are where the web services are, so they go by the name by which the client knows those. */
function recordFor(address: string, { full: _, ...server }: GameServerInfo, role?: RoleOnServer) {
  const { protocol, hostname, port } = new URL(address);
  const loginPort = Number(port) || (protocol === 'https:' ? 443 : 80);
  const { rolename, level, head } = role ?? {};
  return { ...server, mpf: 0, server: hostname, loginPort, rolename, level, head };
}

function serversFor(world: World, type: string, account: string): [GameServerInfo, RoleOnServer?][] {
  const all = serversOf(world.store);
  switch (type) {
    case 'current':
      return playedOn(world, account).flatMap((role) => {
        const server = all.find(({ id }) => id === role.serverid);
        return server ? [[server, role]] : [];
      });
    case 'rec':
      return all
        .filter(({ state }) => state & SrvState.REC)
        .map((server): [GameServerInfo] => [server])
        .reverse();
    case 'test':
      return all.slice(0, 1).map((server) => [server]);
    default:
      return all.filter(({ id }) => Math.ceil(id / PAGE) === Number(type)).map((server) => [server]);
  }
}

/** What the login screen asks for. */
export const login: Services = {
  '/api/getVer.php': () => String(Global.clientVer),

  '/api/serverlist.php'({ world, address, query }) {
    const found = serversFor(world, query.get('type') ?? '', query.get('account') ?? '');
    const data = found.map(([server, role]) => recordFor(address, server, role));
    return { data, pagenum: PAGE, total: serversOf(world.store).length };
  },

  '/api/verification/is_checkstate.php'({ world, body }) {
    const { serverid } = recordOf<{ serverid: number }>(body);
    return serversOf(world.store).some(({ id, full }) => id === serverid && full) ? '0' : '1';
  },

  '/api/SendAccountLogin.php'({ world, query }) {
    played(world, query.get('account') ?? '', Number(query.get('serverid')));
    return '';
  },

  '/api/getInfo/upRoleNameLevel.php'({ world, body }) {
    const { account = '', serverid = 0, rolename, level, head } = recordOf<RoleOnServer & { account: string }>(body);
    played(world, account, serverid, { rolename, level, head });
    return '';
  },

  '/api/getInfo/getGlasa.php': ({ body }) => termsOf(new URLSearchParams(body).get('url') ?? ''),
};
