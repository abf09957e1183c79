/** How an operation went: with status 200 it worked. */
export interface SdkAnswer<Data = unknown> {
  status: number;
  statusText?: string;
  data?: Data;
}

type Done<Data = unknown> = (answer: SdkAnswer<Data>) => void;

/** Who plays, as the host page knows it. */
export interface WebLogin {
  openid: string;
  /** When it was signed, and the sign that proves it. */
  ts: number;
  sign: string;
  channelid: string;
  /** From where the player came. */
  runtimePlatCode?: number;
  seperationVersion?: string;
  /** Whether the player's age limits the time of play. */
  isanti?: boolean;
  is_adult?: boolean;
  age?: number;
  isAgree?: boolean;
  openMiniGame?: number;
}

interface Shared {
  title: string;
  content: string;
  imgurl: string;
  extstr: string;
}

/** What the host page does for the game. Whether it can do what isn't needed, `isSupport` tells. */
export interface WebSdk {
  getExtra?(done: (info: { safeAreaTop: number; pixelRatio: number }) => void): void;
  isSupport(name: string, done: Done<{ icon?: string }>): void;
  login(done: Done<WebLogin>): void;
  logout(): void;
  switchAccount(): void;
  setShareInfo(info: Shared, done: Done): void;
  share(info: Shared, done: Done): void;
  dialog(done: Done): void;
  isSubscribe(done: Done): void;
  rewardVideo(info: { UnID: string; AdposID: string }, done: Done): void;
  pay(order: object, done: Done): void;
  /** Takes a report about the player's role. */
  save(report: object): void;
  openUrl(target: { url: string }): void;
  svip(): void;
}
