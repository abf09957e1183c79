/*
 * Sends a player's text, with facts about the player, to the publisher's web service and turns the
 * reply into one call of `done`. Its arguments say whether the text is bad, which text to show,
 * whether only the sender may see it, and whether the check failed. Failures end in that callback
 * too, so callers needn't catch a failed request.
 */
import { deviceDate } from '#engine';
import { device } from '#game/kyr/bootstrap/device';
import { askRecord } from '#game/kyr/bootstrap/web';
import { LoginInfo } from '#game/kyr/login/LoginInfo';
import { KYRRender } from '#game/kyr/render/KYRRender';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import type { TextAnswer, TextUse } from './PfApi.ts';
import { paidSoFar } from './paidSoFar.ts';

const USES: Record<TextUse, number> = { general: 0, chat: 1, names: 2, guildNew: 3, guildNotice: 4 };
/** Chat channels, as the service numbers them. */
const CHANNELS: Record<number, number> = { 1: 1, 3: 4, 2: 6 };
const OTHERS = 9;

const BAD = 0;
const SELF_ONLY = 2;

interface Verdict {
  code: number;
  data: { status: number; content: string };
}

export function leaveUnchecked(text: string, done: TextAnswer): void {
  SendMsgTools.message('文字检查没有应答，请稍后再试');
  done(true, text, false, true);
}

/** Has the publisher look at a player's text. When nobody answers, the player is told so, and the text isn't used. */
export async function checkTextSensi(
  text: string,
  done: TextAnswer,
  use: TextUse = 'general',
  about?: { msgtype?: number },
): Promise<void> {
  const { mainRole } = KYRRender.logicData ?? {};
  const { srvCfg } = LoginInfo;
  // Before a server is chosen srvCfg may be missing; JSON then leaves out its undefined fields.
  // The spread comes last and replaces msgtype by the service's number: 3 becomes 4, while 5 or a
  // missing one becomes 9.
  const question = {
    gameid: LoginInfo.appID,
    channelid: LoginInfo.channel,
    content: text,
    type: USES[use],
    openid: LoginInfo.qid,
    userip: LoginInfo.clientIP,
    ports: srvCfg?.gamePort2,
    roleid: LoginInfo.loginOnlyID,
    rolename: LoginInfo.loginRole,
    serverid: LoginInfo.sid,
    servername: srvCfg?.name,
    rolelevel: mainRole?.level ?? 0,
    roleviplevel: mainRole?.feature.btVipLev ?? 0,
    channel: 0,
    fightvalue: mainRole?.cp ?? 0,
    ostype: device.ios ? 'IOS' : device.android ? 'ANDROID' : 'PC',
    rechargeamount: paidSoFar(),
    ts: deviceDate(),
    ...(about && { ...about, msgtype: CHANNELS[about.msgtype ?? 0] ?? OTHERS }),
  };
  const url = `${LoginInfo.cp_pfAPIHost}/getInfo/getSpeech.php`;
  const verdict = await askRecord<Verdict>(url, { body: JSON.stringify(question) }).catch(() => undefined);
  const { code, data } = verdict ?? {};
  // A reply with another code than 200, or without data, lets the text pass unchanged. With 200,
  // status 0 means bad and 2 gives done(false, content, true).
  if (!verdict || code === undefined) leaveUnchecked(text, done);
  else if (code !== 200 || !data) done(false, text);
  else done(data.status === BAD, data.content ?? text, data.status === SELF_ONLY);
}
