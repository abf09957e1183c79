/*
 * Answers the login screen: the client's version, the list of servers, where an account has
 * played, and the terms. The list of played servers is read through playedOn and written by
 * played, which go through keeping.ts under the kind "played". A login moves its server to the
 * front of that list, and a later report of name, level and portrait fills the entry in. The
 * server list joins these entries with the world's servers, and recordFor shapes each pair for the
 * client.
 */
import { Global } from '#game/kyr/bootstrap/Global';
import { SrvState } from '#game/kyr/login/SrvState';
import { SexType } from '#gamePlay/proxys/logicImpl/SexType';
import { VETERAN, VETERAN_LEVEL, VETERAN_ROLE } from '../game/veteran.ts';
import type { World } from '../index.ts';
import { type GameServerInfo, serversOf } from '../servers.ts';
import { BadRequest, isOwn, ownAccount, recordOf, type Services } from './Call.ts';
import { keep, keptFor } from './keeping.ts';
import { termsOf } from './terms.ts';

/** What the login screen shows of a player's role on a server. */
interface RoleOnServer {
  serverid: number;
  rolename: string;
  level: number;
  head: string;
}

const PAGE = 10;
/**
 * Stands in only while nothing is kept for the veteran's account. played starts from the same
 * list, so his first login on another server saves this entry along with the new one.
 */
const VETERANS_SERVER = {
  serverid: VETERAN_ROLE.zone,
  rolename: VETERAN_ROLE.name,
  level: VETERAN_LEVEL,
  head: SexType.toPortrait(VETERAN_ROLE.sex),
};
/** Of a role's name and of the address of its picture. */
const LONGEST_TEXT = 200;

const isText = (value: unknown) => typeof value === 'string' && value.length <= LONGEST_TEXT;

/** Where an account has played, the latest first. */
const playedOn = (world: World, account: string) =>
  keptFor<RoleOnServer[]>(world, 'played', account) ?? (account === VETERAN ? [VETERANS_SERVER] : []);

/**
 * Puts the server first in the account's list without listing it twice. Fields missing from role
 * keep their earlier values, so a plain login doesn't wipe a known name or level. A server that
 * isn't in the list yet starts at level 1 with an empty name.
 */
function played(world: World, account: string, serverid: number, role: Partial<RoleOnServer> = {}): void {
  if (!serversOf(world.game).some(({ id }) => id === serverid)) throw new BadRequest('there is no such server');
  const all = playedOn(world, account);
  const before = all.find((one) => one.serverid === serverid) ?? { serverid, rolename: '', level: 1, head: '' };
  const others = all.filter((one) => one.serverid !== serverid);
  keep(world, 'played', account, [{ ...before, ...role }, ...others]);
}

/** Game servers are where the web services are, so they go by the name by which the client knows those. */
function recordFor(address: string, { full: _, ...server }: GameServerInfo, role?: RoleOnServer) {
  const { protocol, hostname, port } = new URL(address);
  const loginPort = Number(port) || (protocol === 'https:' ? 443 : 80);
  const { rolename, level, head } = role ?? {};
  return { ...server, mpf: 0, server: hostname, loginPort, rolename, level, head };
}

function serversFor(world: World, type: string, roles: RoleOnServer[]): [GameServerInfo, RoleOnServer?][] {
  const all = serversOf(world.game);
  switch (type) {
    case 'current':
      // A role whose server is no longer listed is left out; the others stay in order, the latest
      // first.
      return roles.flatMap((role) => {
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
      // Any other type is a page number, counted from 1: "2" gives the ids 11 to 20. A word
      // becomes NaN, which equals no page, so the list is empty.
      return all.filter(({ id }) => Math.ceil(id / PAGE) === Number(type)).map((server) => [server]);
  }
}

/** What the login screen asks for. */
export const login: Services = {
  '/api/getVer.php': () => String(Global.clientVer),

  '/api/serverlist.php'(call) {
    const { world, address, query } = call;
    const account = query.get('account');
    // the servers are there for everybody to see, an account's roles are not
    const roles = isOwn(call, account) ? playedOn(world, account) : [];
    const found = serversFor(world, query.get('type') ?? '', roles);
    const data = found.map(([server, role]) => recordFor(address, server, role));
    return { data, pagenum: PAGE, total: serversOf(world.game).length };
  },

  '/api/verification/is_checkstate.php'({ world, body }) {
    const { serverid } = recordOf<{ serverid: number }>(body);
    // Only a listed server that is full gives '0'; an unknown id gives '1' too.
    return serversOf(world.game).some(({ id, full }) => id === serverid && full) ? '0' : '1';
  },

  '/api/SendAccountLogin.php'(call) {
    played(call.world, ownAccount(call, call.query.get('account')), Number(call.query.get('serverid')));
    return '';
  },

  '/api/getInfo/upRoleNameLevel.php'(call) {
    const { account, serverid = 0, rolename, level, head } = recordOf<RoleOnServer & { account: string }>(call.body);
    const own = ownAccount(call, account);
    if (!isText(rolename) || !isText(head) || !Number.isInteger(level)) throw new BadRequest('this is no role');
    played(call.world, own, serverid, { rolename, level, head });
    return '';
  },

  '/api/getInfo/getGlasa.php': ({ body }) => termsOf(new URLSearchParams(body).get('url') ?? ''),
};
