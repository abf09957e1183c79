import { onError, request } from '#engine';
import { AlertBox } from '#game/kyr/bootstrap/AlertBox';
import { addressOf } from '#game/kyr/bootstrap/addressOf';
import { LaunchConfig } from '#game/kyr/bootstrap/LaunchConfig';
import { LoginInfo } from '#game/kyr/login/LoginInfo';
import { Framework } from '#vesk/framework/Framework';
import { Logger } from '#vesk/tools/log/Logger';
import { maskText } from '#vesk/tools/log/mask';

/** The same fault can come back with every frame: so many reports are enough. */
const MOST = 20;
const reportedFaults = new Set<string>();
/** Counted apart: a minute without a network must not use up the reports of faults. */
const reportedLoads = new Set<string>();

/** Reports errors that nobody handled to the error log, each once. */
export function watchErrors(): void {
  onError(submit);
  // what another site's script throws comes without an error, and tells us nothing
  globalThis.addEventListener?.('error', ({ error, message }) => error && submit(error, message));
  globalThis.addEventListener?.('unhandledrejection', ({ reason }) => submit(reason, 'a promise'));
}

function submit(error: unknown, during: string): void {
  const { message: reason, stack } = error instanceof Error ? error : new Error(String(error));
  Logger.getMe().error(`${during}: ${stack}`);
  const isLoad = during.startsWith('loading ');
  // why a load failed doesn't say of which file
  const message = isLoad ? `${during}: ${reason}` : reason;
  const endpoint = LaunchConfig.errorLogURL;
  const errorInfo = maskText(`${LoginInfo.loginRole}--->${message}\n${stack}`);
  const reported = isLoad ? reportedLoads : reportedFaults;
  if (reported.size >= MOST || reported.has(errorInfo)) return;
  reported.add(errorInfo);
  if (endpoint) request({ url: addressOf(endpoint, { errorInfo }) }, () => {});
  // without a log somebody has to see it
  else if (!isLoad) AlertBox.show('程序错误', message);
  else if (Framework.getInstance().isDebug) AlertBox.show('提示', `加载资源失败--》${message}`);
}
