import { device } from '#game/kyr/bootstrap/device';
import { LaunchConfig } from '#game/kyr/bootstrap/LaunchConfig';
import type { Id } from '#game/kyr/netconnection/Id';
import { Framework } from '#vesk/framework/Framework';
import { RemoteStorage } from './RemoteStorage.ts';
import { SavedData } from './SavedData.ts';

/** A game server, as the server lists name it. */
export interface SrvCfg {
  id: number;
  name: string;
  server: string;
  loginPort: number;
  gamePort2?: number;
  /** For which devices it is: 1 Android, 2 iOS. */
  mpf?: number | string;
  /** See `SrvState`. */
  state: number;
  startdate?: string;
  /** The account's role there, if it has one. */
  rolename?: string;
  level?: number;
  head?: string;
  /** 1 once the white-list code was accepted. */
  iswhite?: number;
}

/** What the platform's login knows about the account. */
export interface UserData {
  /** Which pictures and notices this channel shows. */
  ver?: string;
  bgWithVer?: boolean;
  /** The agreement was accepted on the platform. */
  isAgree?: boolean;
  openMiniGame?: number;
}

/** Who is logged in, and where. */
export class LoginInfo {
  /** The game, as its publisher numbers it. */
  static appID = 'empty';
  static appKey = '';
  /** The account on the platform. */
  static qid = '';
  static account = '';
  static channel = '';
  static sub_channel = '';
  static time = '';
  static sign = 'empty';
  static pfSign = '';
  static verify = 1;
  static platform = 'empty';
  static ext = 'empty';
  static client = 'empty';
  static clientIP = '';
  static imei = 'unknown';
  static rechargeOSType = 1;
  static giftID = 0;
  static inviter = '';
  static inviterSid = '';
  static gameURL = '';
  static varsiontype?: string = '0';
  /** All that the launch address says, by key. */
  static urlVal: Readonly<Record<string, string>> | null = null;
  static followed = false;
  static showFollow = false;
  static showShare = false;
  static showFavor = false;
  static favorAdded = false;
  static noGuide = false;
  static userData?: UserData;
  /** 1 Android, 2 iOS, 0 others. */
  static readonly mpf = device.android ? 1 : device.ios ? 2 : 0;

  /** The game server is reached over TLS. */
  static isHttps = false;
  /** Asks for the test servers only. */
  static test = false;
  static srvCfg?: SrvCfg;
  /** A zone typed in by a developer; it overrides the chosen server's. */
  static debugSrvID = 0;
  /** The account has no role on the chosen server. */
  static newPlayer = false;
  /** The game server has let the role in. */
  static loginOk = false;
  static loginRole = '玩家未起名';
  static loginOnlyID: Id = 0;
  /** When the role was made, in seconds since 1970. */
  static loginRoleCT = 0;

  /** What the account keeps on the storage server. */
  static readonly storage = new RemoteStorage(() => ({ appid: LoginInfo.appID, qid: LoginInfo.qidWithOS }));
  /** What the game server keeps for the client. */
  static readonly savedData = new SavedData();

  static get sid(): number {
    return LoginInfo.debugSrvID || (LoginInfo.srvCfg?.id ?? 0);
  }

  /** The account as every web service and the login know it. */
  static get qidWithOS(): string {
    const withOS = Framework.getInstance().getProperty('system.uidWithOS') === 'true';
    return withOS ? `${LoginInfo.mpf}_${LoginInfo.qid}` : LoginInfo.qid;
  }

  /** The publisher's web services. Every path is added to it. */
  static get cp_pfAPIHost(): string {
    return LaunchConfig.text('cp_pfAPIHost');
  }

  /** Where players' comments on heroes are kept. */
  static get commentURL(): string {
    return String(Framework.getInstance().getProperty('system.commentURL') ?? '');
  }

  /** Takes over what the address says with which the player came. */
  static parseInfo(url: string): void {
    LoginInfo.isHttps = LaunchConfig.isSet('wss') || globalThis.location?.protocol === 'https:';
    const query = url.split('?')[1];
    if (!query) {
      Framework.getInstance().logger.fatal('LoginInfo::parseInfo() 获取到的url并未携带参数');
      return;
    }
    const keys = new URLSearchParams(query);
    LoginInfo.urlVal = Object.fromEntries(keys);
    const text = (key: string) => keys.get(key) ?? '';
    const number = (key: string) => Number.parseInt(text(key), 10) || 0;
    const isOn = (key: string) => text(key) === '1';
    LoginInfo.appID = text('gameid') || '0';
    LoginInfo.appKey = text('appKey');
    LoginInfo.qid = text('username');
    LoginInfo.account = text('account');
    LoginInfo.channel = text('channel');
    LoginInfo.sub_channel = text('subchannel') || '0';
    LoginInfo.time = text('time');
    LoginInfo.sign = text('sign');
    LoginInfo.pfSign = text('pfSign');
    LoginInfo.verify = number('cm');
    LoginInfo.platform = text('agent');
    LoginInfo.ext = text('ext');
    LoginInfo.client = text('clienttype');
    LoginInfo.clientIP = text('clientIP');
    LoginInfo.rechargeOSType = number('rechargeOSType') || 1;
    LoginInfo.giftID = number('giftID');
    LoginInfo.inviter = text('inviter');
    LoginInfo.inviterSid = text('inviterSid');
    LoginInfo.gameURL = text('gameURL');
    LoginInfo.varsiontype = text('versiontype');
    LoginInfo.test = isOn('test');
    LoginInfo.noGuide = isOn('noGuide');
    LoginInfo.followed = isOn('focus');
    LoginInfo.showFollow = isOn('showFocus');
    LoginInfo.showShare = isOn('showShare');
    LoginInfo.showFavor = isOn('showFavor');
    LoginInfo.favorAdded = isOn('favorAdded');
  }
}
