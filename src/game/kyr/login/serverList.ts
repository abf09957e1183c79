import { addressOf } from '#game/kyr/bootstrap/addressOf';
import { Global } from '#game/kyr/bootstrap/Global';
import { LaunchConfig } from '#game/kyr/bootstrap/LaunchConfig';
import { ask, askRecord } from '#game/kyr/bootstrap/web';
import type { Id } from '#game/kyr/netconnection/Id';
import { LoginInfo, type SrvCfg } from './LoginInfo.ts';

/** An answer of the server lists. */
export interface ServerList {
  type: ServerListType;
  data: SrvCfg[];
  /** How many servers make a section, and how many there are. */
  pagenum: number;
  total: number;
}

/** The account's own servers, the recommended ones, those for tests, or one section of all. */
export type ServerListType = 'current' | 'rec' | 'test' | number;

/** What came while the game was loaded, until the login asks for it. */
const early = new Map<ServerListType, ServerList>();

/** Asks ahead for what the login begins with: the account's own servers, and for a new one those that are recommended. */
export async function askEarly(): Promise<void> {
  for (const type of ['current', 'rec'] as const) {
    const list = await querySrvList(type);
    early.set(type, list);
    if (list.data.length) return;
  }
}

/** Whether the account has played before, as far as that is known by now. */
export const hasPlayed = (): boolean => Boolean(early.get('current')?.data.length);

export async function querySrvList(type: ServerListType): Promise<ServerList> {
  const known = early.get(type);
  if (early.delete(type)) return known!;
  const { qidWithOS: account, mpf, appID: gameid, cp_pfAPIHost } = LoginInfo;
  const url = addressOf(`${cp_pfAPIHost}/serverlist.php`, { account, mpf, type, gameid, cver: Global.CVER });
  const { data, pagenum, total } = await askRecord<ServerList>(url);
  if (!Array.isArray(data)) throw new Error('服务器列表的格式不对');
  // a server without an address would only disappoint
  const servers = data.filter((one) => one?.id && one.server && one.loginPort);
  return { type, data: servers, pagenum: Number(pagenum) || 0, total: Number(total) || 0 };
}

/** What the check of a server answers. */
export const FULL = 0;
export const MAY_ENTER = 1;

/** Whether a server has room. Who already lives there always gets in, and so does everybody when nobody answers. */
export async function queryServerCanLogin({ id, rolename }: SrvCfg): Promise<number> {
  if (rolename) return MAY_ENTER;
  const body = JSON.stringify({ serverid: id, cver: Global.CVER });
  return ask(`${LoginInfo.cp_pfAPIHost}/verification/is_checkstate.php`, { body }).then(
    (answer) => Number.parseInt(answer, 10),
    () => MAY_ENTER,
  );
}

/** Tells the publisher on which server the account plays, so that it is among the account's own from now on. */
export function postLoggedSrv(): void {
  const { qidWithOS: account, mpf, appID: appid, srvCfg, cp_pfAPIHost } = LoginInfo;
  const url = addressOf(`${cp_pfAPIHost}/SendAccountLogin.php`, { account, mpf, serverid: srvCfg?.id, appid });
  ask(url).catch(() => {});
}

/** From this level on every one is reported, before only each tenth. */
const ALL_FROM = 40;

/** Tells the publisher how far the role is, for the lists of the account's servers. */
export function postLevInfo({ level, head, id }: { level: number; head: string; id: Id }, force = false): void {
  if (LaunchConfig.isSet('noPostSrvList') || !(force || level >= ALL_FROM || level % 10 === 0)) return;
  const { qidWithOS: account, sid: serverid, loginRole: rolename, appID: gameid, cp_pfAPIHost } = LoginInfo;
  const body = JSON.stringify({ account, serverid, rolename, roleid: id, gameid, level, head });
  ask(`${cp_pfAPIHost}/getInfo/upRoleNameLevel.php`, { body }).catch(() => {});
}

/** A text that players agree to, by its address. */
export function queryTerms(url: string): Promise<string> {
  return ask(`${LoginInfo.cp_pfAPIHost}/getInfo/getGlasa.php`, { body: new URLSearchParams({ url }).toString() });
}
