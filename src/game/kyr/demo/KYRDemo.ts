/*
 * Runs the start in a fixed order: the platform's login, then storage and rights, then the notice
 * that begins the preloading. The login to a server comes separately, when "startLogin" is heard,
 * and uses the `checkParam` that the platform's login left behind.
 */
import { BootNotice } from '#game/kyr/bootstrap/BootNotice';
import { Global } from '#game/kyr/bootstrap/Global';
import { takeStep } from '#game/kyr/bootstrap/step';
import { StatisticsValue } from '#game/kyr/logic/StatisticsValue';
import { LoginInfo } from '#game/kyr/login/LoginInfo';
import { LoginNotice } from '#game/kyr/login/LoginNotice';
import { askEarly } from '#game/kyr/login/serverList';
import { PfApi } from '#pf/PfApi';
import { Leader } from '#vesk/framework/Leader';
import { AT_ONCE } from '#vesk/framework/TotemNotice';

/** Begins the game once everybody is there: the platform's login, then the loading, and then the login to a server. */
export class KYRDemo extends Leader {
  /** What the game server checks the account by. */
  private checkParam = '';

  override getLeaderNoticeList(): string[] {
    return ['startLogin'];
  }

  override initializeLeader(): void {
    this.begin();
  }

  override execute(): void {
    // The internal edition sends no account along; every other edition sends the one built below.
    const account = Global.CVER === Global.CVER_INTERNAL ? undefined : this.account();
    this.send(LoginNotice.RESETLOGIN, account, '', AT_ONCE);
  }

  private async begin(): Promise<void> {
    this.send('throwStatistics', { event: StatisticsValue.EVENT_PROGRAM_LOADED });
    const platform = PfApi.getMe();
    // Returns only after a success, since a failure asks the player to try again. What follows can
    // therefore count on `checkParam` having been set.
    await takeStep({
      title: '平台账号',
      run: async () => {
        const { appID, client, verify, time, qid, ext } = LoginInfo;
        // The platform's own answer wins; the joined fields serve only when it gives null or
        // undefined.
        this.checkParam =
          (await platform.initSdkNLogin(Global.URL_VAL)) ?? [appID, client, verify, time, qid, ext].join('');
      },
    });
    // Not awaited, so the loading doesn't wait for it, and a failure is dropped here instead of
    // becoming an unhandled rejection.
    askEarly().catch(() => {});
    // neither keeps the player from entering, whatever it answers
    await Promise.all([LoginInfo.storage.initStorage(), platform.checkGetRights()]);
    this.send('throwStatistics', { event: StatisticsValue.EVENT_PRELOAD_START });
    this.send(BootNotice.PRE_LOADING);
  }

  /**
   * Read anew at each "startLogin", so it carries what LoginInfo holds at that moment.
   */
  private account() {
    return {
      szAccount: LoginInfo.qidWithOS,
      checkParam: this.checkParam,
      szPassMd5Str: LoginInfo.sign,
      szChannelid: LoginInfo.appID,
      username: LoginInfo.qidWithOS,
      zoneidphp: LoginInfo.sid,
      szSubChannelid: LoginInfo.sub_channel,
      szidfa: 'null',
      szTimeStamp: LoginInfo.time,
      pf: LoginInfo.platform,
      client: LoginInfo.client,
      clientip: LoginInfo.clientIP,
      imei: LoginInfo.imei,
    };
  }
}
