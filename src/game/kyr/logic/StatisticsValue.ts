/*
 * Describes one milestone and builds the address that reports it. An instance holds only the
 * event's number and an optional extra; the account, role, level and device are read from shared
 * state when `getResult` is called, so the same instance can give different addresses before and
 * after a login.
 */
import { addressOf } from '#game/kyr/bootstrap/addressOf';
import { device } from '#game/kyr/bootstrap/device';
import { Global } from '#game/kyr/bootstrap/Global';
import { LoginInfo } from '#game/kyr/login/LoginInfo';
import { KYRRender } from '#game/kyr/render/KYRRender';

/** A milestone of the client, as the statistics count it. */
export class StatisticsValue {
  /**
   * These numbers go out as they are in the field "event", so changing one changes what the
   * receiving service counts.
   */
  static readonly EVENT_PROGRAM_LOADED = 2;
  static readonly EVENT_LOGIN_GATE = 3;
  static readonly EVENT_GATE_LOGGED = 4;
  static readonly EVENT_REQ_LOGIN = 5;
  static readonly EVENT_LOGIN_SUC = 6;
  static readonly EVENT_ROLE_LIST_GOT = 7;
  static readonly EVENT_PRELOAD_OK = 8;
  static readonly EVENT_START_CREATE_ROLE = 9;
  static readonly EVENT_SEND_CREATE_ROLE = 10;
  static readonly EVENT_ROLE_CREATE_SUC = 11;
  static readonly EVENT_LOGIN_GAME_SRV = 12;
  static readonly EVENT_SECOND_LOAD_START = 13;
  static readonly EVENT_SECOND_LOAD_END = 14;
  static readonly EVENT_GAME_ENTERED = 15;
  static readonly EVENT_PING = 16;
  static readonly EVENT_DELETE_ROLE = 17;
  static readonly EVENT_LEVEL_UP = 18;
  static readonly EVENT_DISCONNECTED = 19;
  static readonly EVENT_ROLE_CREATE_FAIL = 20;
  static readonly EVENT_SHOW_INTRO_STORY = 21;
  static readonly EVENT_SHOW_REC_FMT = 22;
  static readonly EVENT_BASE_LOAD_FAIL = 23;
  static readonly EVENT_PRELOAD_START = 24;
  static readonly EVENT_LOW_MEM_WARN = 25;
  static readonly EVENT_REQUEST_FAIL = 26;

  /** Whether the player has been through the intro. */
  static seeintro = 0;

  readonly event: number;
  readonly ext: string | number;

  /**
   * An extra passed as undefined becomes empty text too, so the address then ends in "ext=".
   */
  constructor(event: number = StatisticsValue.EVENT_PING, ext: string | number = '') {
    this.event = event;
    this.ext = ext;
  }

  /** The address whose call reports it. */
  getResult(endpoint: string): string {
    // The level is 0 until the game server has let the role in, and also while no role data is
    // there. For "os", a PC gives 0, iOS 1, Android 2 and another mobile device 3. An endpoint
    // that already has a "?" gets the fields after "&".
    return addressOf(endpoint, {
      gameid: LoginInfo.appID,
      sid: LoginInfo.sid,
      qid: LoginInfo.qidWithOS,
      role: LoginInfo.loginRole,
      event: this.event,
      lv: LoginInfo.loginOk ? (KYRRender.logicData?.mainRole?.level ?? 0) : 0,
      inviter: LoginInfo.inviter,
      os: device.pc ? 0 : device.ios ? 1 : device.android ? 2 : 3,
      clientVer: Global.clientVer,
      clientIP: LoginInfo.clientIP,
      seeintro: StatisticsValue.seeintro,
      ext: this.ext,
    });
  }
}
