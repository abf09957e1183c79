import { addressOf } from '#game/kyr/bootstrap/addressOf';
import { Global } from '#game/kyr/bootstrap/Global';
import { ask, askRecord } from '#game/kyr/bootstrap/web';
import { LoginInfo, type SrvCfg } from './LoginInfo.ts';

/** An answer of the server lists. */
export interface ServerList {
  data: SrvCfg[];
  /** How many servers make a section, and how many there are. */
  pagenum: number;
  total: number;
}

/** The account's own servers, the recommended ones, those for tests, or one section of all. */
export type ServerListType = 'current' | 'rec' | 'test' | number;

export async function querySrvList(type: ServerListType): Promise<ServerList> {
  const { qidWithOS: account, mpf, appID: gameid, cp_pfAPIHost } = LoginInfo;
  const url = addressOf(`${cp_pfAPIHost}/serverlist.php`, { account, mpf, type, gameid, cver: Global.CVER });
  return { data: [], pagenum: 0, total: 0, ...(await askRecord<ServerList>(url)) };
}

/** Tells the publisher on which server the account plays, so that it is among the account's own from now on. */
export function postLoggedSrv(): void {
  const { qidWithOS: account, mpf, appID: appid, srvCfg, cp_pfAPIHost } = LoginInfo;
  const url = addressOf(`${cp_pfAPIHost}/SendAccountLogin.php`, { account, mpf, serverid: srvCfg?.id, appid });
  ask(url).catch(() => {});
}
