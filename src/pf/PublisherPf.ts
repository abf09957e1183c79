import { clock } from '#engine';
import { ask, askRecord } from '#game/kyr/bootstrap/web';
import type { UserData } from '#game/kyr/login/LoginInfo';
import { LoginInfo } from '#game/kyr/login/LoginInfo';
import type { Id } from '#game/kyr/netconnection/Id';
import { KYRRender } from '#game/kyr/render/KYRRender';
import { checkTextSensi } from './checkTextSensi.ts';
import type { Goods } from './PfApi.ts';
import { PfApi } from './PfApi.ts';

/** What the publisher hears of a role, by number. */
export const Report = { SERVER: 1, CREATED: 2, ENTERED: 3, LEVEL: 4, LOGOUT: 5 } as const;
export const OK = 200;
/** A host that says nothing for so long has failed, in ms. */
const PATIENCE = 15_000;

/** The role that a report is about, where that isn't the one that is logged in. */
export interface Reported {
  name: string;
  id: Id;
  created?: number;
}

/** Before a server is chosen. */
const NO_ROLE: Reported = { name: 'none', id: 'none' };

/** What a host answers, or nothing if it stays silent. */
export function answerOf<Answer>(
  ask: (done: (answer: Answer) => void) => void,
  patience = PATIENCE,
): Promise<Answer | undefined> {
  return new Promise((done) => {
    const waiting = {};
    clock.once(patience, waiting, () => done(undefined));
    ask((answer) => {
      clock.cancelAll(waiting);
      done(answer);
    });
  });
}

/** What reports tell of a role. Each host wants it in words of its own. */
export function roleFacts(role?: Reported) {
  const { mainRole } = KYRRender.logicData ?? {};
  return {
    openid: LoginInfo.qid,
    serverid: LoginInfo.sid,
    servername: LoginInfo.srvCfg?.name,
    roleid: role?.id ?? LoginInfo.loginOnlyID,
    rolename: role?.name ?? LoginInfo.loginRole,
    rolelevel: mainRole?.level ?? 0,
    fightvalue: mainRole?.cp ?? 0,
    vip: mainRole?.feature.btVipLev ?? 0,
    rolecreatetime: String(role?.created ?? LoginInfo.loginRoleCT),
  };
}

/** A host that carries the publisher's SDK, in whatever form: it knows who plays, takes payments and wants reports. */
export abstract class PublisherPf extends PfApi {
  protected abstract report(type: number, role?: Reported): void;

  /** Takes a login over, and has the publisher confirm its sign. */
  protected async believe(
    login: UserData & { openid: string; sign: string; channelid: string },
    timeStamp: unknown,
    by = LoginInfo.appID,
  ): Promise<void> {
    const { openid, sign, channelid } = login;
    Object.assign(LoginInfo, { userData: login, qid: openid, channel: channelid, pfSign: sign });
    const body = JSON.stringify({ openid, timeStamp, sign });
    const valid = await ask(`${LoginInfo.cp_pfAPIHost}/verification/is_${by}.php`, { body });
    if (valid.trim() !== '1') throw new Error('签名验证失败');
  }

  override checkRecharge(goods: Goods, exts = ''): Promise<void> {
    return super.checkRecharge(goods, [LoginInfo.loginOnlyID, roleFacts().rolelevel, exts].join('|'));
  }

  override checkContentSensitive(...question: Parameters<PfApi['checkContentSensitive']>): void {
    checkTextSensi(...question);
  }

  /** A report as the publisher has signed it. */
  protected signed(report: object): Promise<object | undefined> {
    const url = `${LoginInfo.cp_pfAPIHost}/verification/is_check_${LoginInfo.appID}.php`;
    return askRecord(url, { body: JSON.stringify(report) }).catch(() => undefined);
  }

  /** Tells from where a new player came. */
  protected sendSource(rolename: string): void {
    const { appID: gameid, sid: serverid, qid: openid, cp_pfAPIHost } = LoginInfo;
    const body = JSON.stringify({ gameid, serverid, openid, rolename, sourceid: this.scene });
    ask(`${cp_pfAPIHost}/SendSource.php`, { body }).catch(() => {});
  }

  override sendSelectSvr(): void {
    this.report(Report.SERVER, NO_ROLE);
  }
  override sendCreateRole(name: string, id: Id, created: number): void {
    this.report(Report.CREATED, { name, id, created });
  }
  override sendRoleInfo(): void {
    this.report(Report.ENTERED);
  }
  override sendLevelChange(): void {
    this.report(Report.LEVEL);
  }
  override sendLogout(): void {
    this.report(Report.LOGOUT);
  }
}
