import { ask, parseRecord } from '#game/kyr/bootstrap/web';
import { LoginInfo } from '#game/kyr/login/LoginInfo';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { Framework } from '#vesk/framework/Framework';
import { ANSWER, type Outcome, type Questions } from './commentRules.ts';

/** Asks the service of the comments. Gives nothing if that is silent or talks nonsense, which only developers are told. */
export async function askComments<Cmd extends keyof Questions>(
  cmd: Cmd,
  body: Questions[Cmd],
): Promise<Outcome<Cmd> | undefined> {
  const text = await ask(LoginInfo.commentURL, { body: JSON.stringify({ cmd, body }) }).catch(
    ({ message }: Error) => message,
  );
  const answer = parseRecord<{ cmd: string; body: Outcome<Cmd> }>(text);
  if (!answer && Framework.getInstance().isDebug) SendMsgTools.message(text);
  return answer?.cmd === ANSWER ? answer.body : undefined;
}
