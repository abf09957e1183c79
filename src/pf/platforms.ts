/*
 * Ties platform names to the PfApi classes that serve them. The web class is registered when this
 * module loads; bringPlatform fetches another one and registers it under the name asked for. A
 * name without a loader makes it reject, so isElsewhere has to be asked first.
 */
import { LaunchConfig } from '#game/kyr/bootstrap/LaunchConfig';
import { PfApi } from './PfApi.ts';
import { PfApiWeb } from './PfApiWeb.ts';
import { PlatForm } from './PlatForm.ts';

PfApi.register(PlatForm.QNB_H5, PfApiWeb);

/** The hosts that aren't web pages. The code of each is fetched only where it is needed. */
const ELSEWHERE: Readonly<Record<string, () => Promise<new () => PfApi>>> = {
  [PlatForm.QNB]: async () => (await import('./native/PFApiQNBApp.ts')).PFApiQNBApp,
  [PlatForm.QNB_HW]: async () => (await import('./native/PFApiQNBApp.ts')).PfApiHW,
  [PlatForm.QNB_WX]: async () => (await import('./mini/PfApiWX.ts')).PfApiWX,
  [PlatForm.QNB_QQ]: async () => (await import('./mini/PfApiQQ.ts')).PfApiQQ,
  [PlatForm.QNB_KS]: async () => (await import('./mini/PfApiKS.ts')).PfApiKS,
  [PlatForm.QNB_TB]: async () => (await import('./mini/PfApiTB.ts')).PfApiTB,
  // Two hosts share this name. The page is read when the loader runs, so LaunchConfig.page must be
  // set by then.
  [PlatForm.QNB_OPPO]: async () =>
    LaunchConfig.page.qgPF === 'BILI'
      ? (await import('./mini/PfApiBili.ts')).PfApiBili
      : (await import('./mini/PfApiOppo.ts')).PfApiOppo,
};

export const isElsewhere = (platform: string): boolean => Object.hasOwn(ELSEWHERE, platform);

export async function bringPlatform(platform: string): Promise<void> {
  PfApi.register(platform, await ELSEWHERE[platform]!());
}
