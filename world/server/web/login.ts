import { Global } from '#game/kyr/bootstrap/Global';
import type { World } from '../index.ts';
import { recordOf, type Services } from './Call.ts';

/** What the login screen shows of a player's role on a server. */
interface RoleOnServer {
  rolename: string;
  level: number;
  head: string;
}

interface RoleReport extends RoleOnServer {
  account: string;
  serverid: number;
}

const SERVER_ID = 1;
const rolesOf = (world: World, account: string) => world.store.get(`roles.${account}`, (): RoleOnServer[] => []);

/** The game server is where the web services are, so it goes by the name by which the client knows those. */
function serverOf(address: string, role?: RoleOnServer) {
  const { protocol, hostname, port } = new URL(address);
  const server = {
    id: SERVER_ID,
    name: '灯市初上',
    mpf: 1,
    state: 1,
    server: hostname,
    loginPort: Number(port) || (protocol === 'https:' ? 443 : 80),
  };
  return { ...server, startdate: '2026-01-01', ...role };
}

/** What the login screen asks for. */
export const login: Services = {
  '/api/getVer.php': () => String(Global.clientVer),

  '/api/serverlist.php'({ world, address, query }) {
    const roles = rolesOf(world, query.get('account') ?? '');
    const data = query.get('type') === 'current' ? roles.map((role) => serverOf(address, role)) : [serverOf(address)];
    return { data, pagenum: 100, total: 1 };
  },

  '/api/verification/is_checkstate.php': () => '1',
  '/api/SendAccountLogin.php': () => '',

  '/api/getInfo/upRoleNameLevel.php'({ world, body }) {
    const { account = '', rolename = '', level = 1, head = '' } = recordOf<RoleReport>(body);
    world.store.set(`roles.${account}`, [{ rolename, level, head }]);
    return '';
  },

  '/api/getInfo/getGlasa.php': () => '本世界仅供游玩与测试。\n您的进度只保存在运行它的这台机器上。',
};
