import { deviceDate } from '#engine';
import { addressOf } from '#game/kyr/bootstrap/addressOf';
import { LaunchConfig } from '#game/kyr/bootstrap/LaunchConfig';
import { ask } from '#game/kyr/bootstrap/web';
import { Framework } from '#vesk/framework/Framework';
import { LoginInfo } from '../LoginInfo.ts';

export interface Notice {
  /** Its title. */
  type: string;
  content: string;
}

/** There are so many tabs for them. */
const MOST = 3;

/** What the publisher has to announce to who comes by this channel. */
export async function queryNotices(): Promise<Notice[]> {
  const setting = (name: string) => Framework.getInstance().getProperty(`system.${name}`);
  const { appID, channel, userData } = LoginInfo;
  const ver = userData?.ver ? `_${userData.ver}` : '';
  const file = LaunchConfig.text('noticeName') || `${appID}_${channel}${ver}_notice.txt`;
  const url = addressOf(`${setting('noticeHost') || setting('res')}notice/${file}`, { v: deviceDate() });
  const list: unknown = JSON.parse(await ask(url));
  return Array.isArray(list) ? list.filter((one) => one?.type && one.content).slice(0, MOST) : [];
}
