/*
 * Logs and alerts a report in debug mode, and in either mode posts it with the player's server, id
 * and role name.
 */
import { request } from '#engine';
import { LaunchConfig } from '#game/kyr/bootstrap/LaunchConfig';
import { LoginInfo } from '#game/kyr/login/LoginInfo';
import { Framework } from '#vesk/framework/Framework';
import { Logger } from '#vesk/tools/log/Logger';

export class NetUtils {
  /** Reports data that can't be right, such as a hero without an id. */
  static submitErrorInfo(text: string): void {
    if (Framework.getInstance().isDebug) {
      Logger.getMe().warn(`submitErrorInfo: ${text}`);
      globalThis.alert?.(text);
    }
    const { srvCfg, loginOnlyID, loginRole } = LoginInfo;
    const about = `[区服名字：${srvCfg?.name}，角色id：${loginOnlyID}，角色名字：${loginRole}] ---> ${text}`;
    const url = LaunchConfig.errorLogURL;
    // Without an address nothing is sent. The text is encoded, as a raw `&` would end the form
    // field early.
    if (url) request({ url, method: 'POST', isForm: true, body: `errorInfo=${encodeURIComponent(about)}` }, () => {});
  }
}
