import type { RequestWorker } from '#engine';
import type { SchemaTree } from '#game/kyr/netconnection/Schemas';
import type { ClubData } from '../PfApi.ts';
import type { SdkAnswer, WebLogin } from '../WebSdk.ts';

// What the mini-game hosts offer, as far as the game uses it. What only some of them have is optional.

/** Every call that takes time says how it went by one of these. */
export interface Calls<Result = unknown> {
  success?(result: Result): void;
  fail?(error: Failure): void;
}

export interface Failure {
  code?: number;
  errMsg?: string;
}

export interface PackageTask {
  onProgressUpdate(told: (progress: { totalBytesWritten: number; totalBytesExpectedToWrite: number }) => void): void;
}

interface UpdateManager {
  onCheckForUpdate(told: (result: { hasUpdate: boolean }) => void): void;
  onUpdateReady(told: () => void): void;
  onUpdateFailed(told: () => void): void;
  applyUpdate(): void;
}

export interface VideoAd {
  onClose(told: (result: { isEnded: boolean }) => void): void;
  show(): void;
}

/** A button that the host draws over the game. */
export interface ClubButton {
  style: { left: number; top: number; width: number; height: number };
  show(): void;
  hide(): void;
}

export interface Settings {
  authSetting?: Record<string, boolean>;
  subscriptionsSetting?: { itemSettings?: Record<string, string> };
}

/** The host itself. */
export interface MiniRuntime {
  getSystemInfoSync(): {
    safeArea?: { top: number };
    statusBarHeight?: number;
    windowWidth: number;
    windowHeight: number;
  };
  getLaunchOptionsSync(): { scene: number };
  getAccountInfoSync?(): { miniProgram: { envVersion: string } };
  onShow(told: (launch: { scene: number }) => void): void;
  onError(told: (error: { message: string; stack: string }) => void): void;
  onMemoryWarning(told: () => void): void;
  showToast(toast: { title: string; message?: string; icon: 'none'; duration?: number; mask?: boolean }): void;
  hideToast(): void;
  showModal(modal: { title: string; content: string; showCancel: boolean } & Calls<{ confirm: boolean }>): void;
  getUpdateManager?(): UpdateManager;
  loadSubpackage(wish: { name: string } & Calls): PackageTask;
  loadSubPackage?(wish: { name: string } & Calls): PackageTask;
  createWorker?(script: string): RequestWorker | undefined;
  createRewardedVideoAd?(ad: { adUnitId: string }): VideoAd;
  createGameClubButton?(button: { type: string; icon?: string; style: ClubButton['style'] }): ClubButton;
  getSetting?(wish: { withSubscriptions?: boolean } & Calls<Settings>): void;
  requestSubscribeMessage?(wish: { tmplIds: string[] } & Calls<Record<string, string>>): void;
  setClipboardData(text: { data: string; text?: string }): void;
  setUserCloudStorage?(entries: { KVDataList: Record<string, string>[] }): void;
  checkShortcut?(calls: Calls<{ installed: boolean }>): void;
  addShortcut?(calls: Calls): void;
  checkCommonUse?(calls: Calls<{ isCommonUse: boolean }>): void;
  addCommonUse?(calls: Calls): void;
  hasShortcutInstalled?(calls: Calls<boolean>): void;
  installShortcut?(calls: Calls): void;
  sensitiveWordCheck?(text: { content: string } & Calls): void;
  exitMiniProgram(): void;
  exitApplication?(): void;
  /** Where the host carries the publisher's SDK itself. */
  sdk?: MiniSdk;
}

interface Invitation {
  title: string;
  icon: string;
  query: string;
}

/** The publisher's SDK for a host. */
export interface MiniSdk {
  init(wish: Calls<SdkAnswer>): void;
  login(calls: Calls<Partial<SdkAnswer<WebLogin>>>): void;
  isSupport(wish: { apiName?: string; name?: string } & Calls): void;
  purchase(order: { data?: object } & Calls): void;
  pay?(order: object): void;
  save(report: object): void;
  setShare(invitation: Invitation & Calls): void;
  share(invitation: Invitation & Calls): void;
  check?(role: Calls): void;
  initRewardVideo?(video: {
    appid: string;
    onError(error: Failure): void;
    onClose(result: { isEnded: boolean }): void;
  }): void;
  showRewardVideoWithPositionID?(position: number): void;
  msgCheck?(text: { content: string } & Calls<number>): void;
  jumpService?(card: { title: string; path: string; img: string }): void;
  reportEvent?(event: { eventName: string }): void;
  getGameClubData?(wish: { type?: string; dataTypeList: number[] } & Calls<ClubData>): void;
  addDesktopIcon?(calls: Calls): void;
  kssubsidy?(wish: { data: object } & Calls): void;
}

/** What a mini-game host puts on the page. */
export interface MiniGlobals {
  runtime?: MiniRuntime;
  /** The publisher's SDK, or on two hosts the class of it. */
  miniSDK?: MiniSdk;
  QuickSDK?: new (game: { GameID: number; Platform: string }) => MiniSdk;
  BiliSDK?: new () => MiniSdk;
  /** Which quick-game host it is. */
  qgPF?: string;
  /** The package "protos" leaves the schemas here. */
  pbRoot?: SchemaTree;
}
