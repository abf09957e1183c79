/*
 * Builds the globals that a mini-game finds on its host, all backed by one StandIn. Operations
 * with a mood go through `host.by`, mostly by way of `answer`, so the mood decides which callback
 * runs, and a silent one runs none. The runtime and the SDK share what the closure keeps:
 * `addDesktopIcon` calls the listeners given to `onShow`, and `showRewardVideoWithPositionID`
 * tells those given to `initRewardVideo`, which therefore has to come first.
 */
import type { Calls, ClubButton, MiniGlobals, MiniRuntime, MiniSdk, PackageTask } from '#pf/mini/MiniRuntime';
import { type Port, type RequestWorker, serveRequests } from '../../../src/engine/load/worker.ts';
import type { Moods, StandIn } from './StandIn.ts';

const OK = 200;
const REFUSED = 403;
const FROM_DESKTOP = 1023;
/** What a player has done in the club today: likes, comments and posts. */
const IN_THE_CLUB = [4, 5, 6].map((type) => ({ dataType: { type }, value: 5 }));

/**
 * Two ports with their targets swapped make a channel: each posts to the target on which the other
 * listens. Nothing is queued for later, so a message that arrives before there is a listener is
 * lost.
 */
function portOf<Said, Heard>(own: EventTarget, other: EventTarget): Port<Said, Heard> {
  return {
    // The microtask lets postMessage return before the other side hears, as between threads.
    // Unlike there, the data isn't cloned: both sides hold the same object.
    postMessage: (data) => queueMicrotask(() => other.dispatchEvent(new MessageEvent('message', { data }))),
    onMessage: (told) => own.addEventListener('message', (event) => told((event as MessageEvent<Heard>).data)),
  };
}

/** In the place of any of the mini-game hosts, and of the publisher's SDK there. It can do all that one of them can. */
export function miniGameOf(host: StandIn, page: MiniGlobals): MiniGlobals {
  const shown: ((launch: { scene: number }) => void)[] = [];
  const note = host.noting;

  /** Answers a call by the mood of its operation. */
  function answer<Result>(
    operation: keyof Moods,
    { success, fail }: Calls<Result>,
    result: () => Result | Promise<Result>,
  ) {
    host.by(operation, {
      // Promise.resolve takes plain results and promises alike, so `success` runs only after the
      // call has returned, while refusals and cancellations are told at once. A rejected result,
      // such as a failed fetch, ends in `fail`; an error thrown by `success` itself doesn't, since
      // both handlers hang on the same promise.
      succeeds: () => Promise.resolve(result()).then(success, (error) => fail?.({ errMsg: String(error) })),
      refuses: () => fail?.({ errMsg: 'refused' }),
      cancels: () => fail?.({ errMsg: 'cancel' }),
    });
  }

  function playVideo(closed?: (result: { isEnded: boolean }) => void, failed?: (error: { errMsg: string }) => void) {
    host.by('video', {
      succeeds: () => closed?.({ isEnded: true }),
      // A cancelled video is still closed; only `isEnded` tells it from one that was watched to
      // the end.
      cancels: () => closed?.({ isEnded: false }),
      refuses: () => failed?.({ errMsg: '暂无广告' }),
    });
  }

  /** The game's code is on the page already; only the schemas have to be fetched. */
  function loadSubpackage({ name, ...calls }: { name: string } & Calls): PackageTask {
    host.diary.push(['loadSubpackage', name]);
    // The schemas are on the page before `success` runs, because `answer` waits for this promise.
    // Any other name succeeds without a fetch.
    answer('package', calls, async () => {
      if (name === 'protos') page.pbRoot = await (await host.fetch(`${host.world}res/protobuf/tree.json`)).json();
    });
    // Progress is told once, as soon as a listener is given, and stands at one half; the end is
    // told by `success` alone.
    return { onProgressUpdate: (told) => told({ totalBytesWritten: 1, totalBytesExpectedToWrite: 2 }) };
  }

  /** It does what the worker's script does, on the page's own thread. */
  function createWorker(script: string): RequestWorker {
    host.diary.push(['createWorker', script]);
    const [forGame, forWorker] = [new EventTarget(), new EventTarget()];
    serveRequests(portOf(forWorker, forGame), async (address, signal) => {
      host.errands++;
      const response = await host.fetch(address, { signal });
      // fetch also resolves for a status such as 404, so that has to be thrown to count as a
      // failure.
      if (!response.ok) throw new Error(`the server answered ${response.status}`);
      return new Uint8Array(await response.arrayBuffer());
    });
    return portOf(forGame, forWorker);
  }

  function createGameClubButton({ style }: { style: ClubButton['style'] }): ClubButton {
    // The diary holds this very object, so whoever reads it there sees whether the button is shown
    // now, not when it was made.
    const button = { style, isShown: true, show: () => setShown(true), hide: () => setShown(false) };
    const setShown = (isShown: boolean) => void Object.assign(button, { isShown });
    host.diary.push(['createGameClubButton', button]);
    return button;
  }

  let video: Parameters<NonNullable<MiniSdk['initRewardVideo']>>[0] | undefined;
  const sdk: MiniSdk = {
    init: ({ success }) => success?.({ status: OK }),
    login: (calls) => answer('login', calls, async () => ({ status: OK, data: await host.login() })),
    isSupport: ({ success }) => success?.(true),
    purchase: (order) => answer('pay', order, () => host.pay(order.data ?? order)),
    // No callbacks are passed on, so the game doesn't hear the outcome from this call; the mood
    // only decides whether the world is paid.
    pay: (order) => answer('pay', {}, () => host.pay(order)),
    check: ({ success }) => success?.(true),
    save: note('save'),
    setShare: ({ success }) => success?.(true),
    share: (calls) => answer('share', calls, () => true),
    initRewardVideo(listeners) {
      video = listeners;
    },
    showRewardVideoWithPositionID: () => playVideo(video?.onClose, video?.onError),
    // A refused text is a check that went well with the answer 403; `fail` is kept for a check
    // that was cancelled.
    msgCheck: ({ success, fail }) =>
      host.by('text', {
        succeeds: () => success?.(OK),
        refuses: () => success?.(REFUSED),
        cancels: () => fail?.({ errMsg: 'cancel' }),
      }),
    jumpService: note('jumpService'),
    reportEvent: note('reportEvent'),
    getGameClubData: (calls) =>
      answer('favour', calls, () => ({ isSuccess: true, signInDays: host.clubDays, dataList: IN_THE_CLUB })),
    // as if the player had come back by the new shortcut
    addDesktopIcon: (calls) => answer('favour', calls, () => shown.map((told) => told({ scene: FROM_DESKTOP }))),
    kssubsidy: ({ fail }) => fail?.({}),
  };

  const runtime: MiniRuntime = {
    sdk,
    getSystemInfoSync: () => ({
      windowWidth: globalThis.innerWidth ?? 375,
      windowHeight: globalThis.innerHeight ?? 667,
    }),
    getLaunchOptionsSync: () => ({ scene: 1001 }),
    onShow: (told) => void shown.push(told),
    onError: note('onError'),
    onMemoryWarning: note('onMemoryWarning'),
    showToast({ title }) {
      host.diary.push(['showToast', title]);
      host.show(title);
    },
    hideToast: note('hideToast'),
    showModal({ content, success }) {
      host.show(content);
      success?.({ confirm: true });
    },
    // Each listener is told at once, if at all. With `succeeds` there is an update and it is
    // ready, with `refuses` there is one and it fails, with `cancels` there is none, and with
    // `silent` there is one of which nothing more is heard.
    getUpdateManager: () => ({
      onCheckForUpdate: (told) => told({ hasUpdate: host.moods.update !== 'cancels' }),
      onUpdateReady: (told) => host.by('update', { succeeds: told, refuses() {} }),
      // The empty `cancels` is needed: without it `by` would fall back to `refuses` and report the
      // failure of an update that doesn't exist.
      onUpdateFailed: (told) => host.by('update', { succeeds() {}, refuses: told, cancels() {} }),
      applyUpdate: note('applyUpdate'),
    }),
    loadSubpackage,
    loadSubPackage: loadSubpackage,
    createRewardedVideoAd() {
      let closed: Parameters<typeof playVideo>[0];
      const onClose = (told: typeof closed) => {
        closed = told;
      };
      return { onClose, show: () => playVideo(closed) };
    },
    createWorker,
    createGameClubButton,
    getSetting: ({ success }) => success?.({ authSetting: { 'scope.gameClubData': true } }),
    requestSubscribeMessage: (calls) =>
      answer('favour', calls, () => Object.fromEntries(calls.tmplIds.map((id) => [id, 'accept']))),
    setClipboardData: note('setClipboardData'),
    setUserCloudStorage: note('setUserCloudStorage'),
    checkShortcut: ({ success }) => success?.({ installed: false }),
    addShortcut: (calls) => answer('favour', calls, () => true),
    checkCommonUse: ({ success }) => success?.({ isCommonUse: false }),
    addCommonUse: (calls) => answer('favour', calls, () => true),
    hasShortcutInstalled: ({ success }) => success?.(false),
    installShortcut: (calls) => answer('favour', calls, () => true),
    sensitiveWordCheck: (calls) => answer('text', calls, () => true),
    exitMiniProgram: note('exit'),
    exitApplication: note('exit'),
  };

  // two hosts have the SDK as a class
  const Made = new Proxy(class {}, { construct: () => sdk }) as new () => MiniSdk;
  // A construct trap that returns an object replaces the instance, so `new QuickSDK()` yields the
  // same object as `miniSDK`, with the same video listeners.
  return { runtime, miniSDK: sdk, QuickSDK: Made, BiliSDK: Made };
}
