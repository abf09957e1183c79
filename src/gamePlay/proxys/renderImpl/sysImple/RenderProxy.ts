import { clock, report, stopwatch } from '#engine';
import type { ILeaderProxy, INoticeFollower } from '#game/kyr/render/ILeaderProxy';
import { KYRRender } from '#game/kyr/render/KYRRender';
import { QuickListener } from '#game/kyr/render/sysTools/QuickListener';
import { UINotice } from '#game/kyr/render/sysTools/UINotice';
import { LoaderNotice } from '#game/resource/loader/LoaderNotice';
import { AT_ONCE, TotemNotice } from '#vesk/framework/TotemNotice';
import { PendingRequests } from './PendingRequests.ts';
import { createManagers, type ManagerClass } from './SysRef.ts';

/** How long managers may work on notices in one frame, in ms. Whoever crosses the line still gets to its end. */
const SLICE = 33;
const TOTEM = 'Render';

/** One registration. */
interface Entry {
  follower: INoticeFollower;
  gone: boolean;
}
/** A list is replaced, never changed: who registers while a notice is delivered hears the next one. */
type Listeners = Map<string, readonly Entry[]>;

/**
 * Hands notices and calls to the managers that listen for them, in the order in which they registered. Calls are heard at
 * once. Notices take turns: when the managers need too long for one, the rest of them get it in the next frames, and the
 * notices after it wait.
 */
export class RenderProxy implements ILeaderProxy {
  private static me?: RenderProxy;

  readonly requests = new PendingRequests();
  private readonly _noticeListener: Listeners = new Map();
  private readonly _callListener: Listeners = new Map();
  private readonly waiting: TotemNotice[] = [];
  /** Who has still to hear the first notice that waits. */
  private rest?: Iterator<Entry>;
  private working = false;

  static getInstance(): RenderProxy {
    return RenderProxy.me!;
  }

  constructor(features: Record<string, ManagerClass>) {
    RenderProxy.me = this;
    createManagers(features);
    for (const name of [LoaderNotice.BASE_LOADING_OK, UINotice.LOGIN_OK, ...PendingRequests.NOTICES])
      this.subscribe(name);
  }

  /** Lets the notices of a name come here. */
  subscribe(name: string): void {
    KYRRender.myContext.registerNotice(name, TOTEM);
  }

  /** Lets a follower hear notices and calls of these names, or one of the two. Gives a function that ends this. */
  listen(names: readonly string[], follower: INoticeFollower, isCall?: boolean): () => void {
    const entry = { follower, gone: false };
    for (const name of names) {
      if (isCall !== false) add(this._callListener, name, entry);
      if (isCall) continue;
      add(this._noticeListener, name, entry);
      this.subscribe(name);
    }
    return () => this.drop(names, (one) => one === entry);
  }

  /** Who registers twice hears everything twice. */
  registerNotice(name: string, follower: INoticeFollower, isCall: boolean): void {
    this.listen([name], follower, isCall);
  }

  unregisterNotice(name: string, follower: INoticeFollower, isCall: boolean): void {
    this.drop([name], (one) => one.follower === follower, [isCall ? this._callListener : this._noticeListener]);
  }

  private drop(
    names: readonly string[],
    leaves: (entry: Entry) => boolean,
    from = [this._callListener, this._noticeListener],
  ): void {
    for (const all of from) {
      for (const name of names) {
        const entries = all.get(name) ?? [];
        for (const entry of entries) entry.gone ||= leaves(entry);
        all.set(
          name,
          entries.filter(({ gone }) => !gone),
        );
      }
    }
  }

  /** How many registrations there are, for whoever looks for what was left behind. */
  get listening(): number {
    const entries = [...this._noticeListener.values(), ...this._callListener.values()];
    return entries.flat().length + QuickListener.getMe().listening;
  }

  execute(notice: TotemNotice): void {
    if (notice.name === LoaderNotice.BASE_LOADING_OK) {
      this.tellAll(notice);
      return;
    }
    this.waiting.push(notice);
    if (!this.working) this.slowExe();
  }

  commandHandler(name: string, body?: unknown, type = ''): void {
    QuickListener.getMe().exeNotice(name, body, true);
    const entries = this._callListener.get(name);
    if (!entries) return;
    const call = new TotemNotice(name, body, type, TOTEM, AT_ONCE);
    for (const entry of entries) tell(entry, call);
  }

  /** The start-up goes on only when everybody has what it needs from the tables, and ends if somebody fails at it. */
  private tellAll(notice: TotemNotice): void {
    QuickListener.getMe().exeNotice(notice.name, notice.body, false);
    KYRRender.baseLoadingOk = true;
    const errors: unknown[] = [];
    for (const entry of this._noticeListener.get(notice.name) ?? []) {
      tell(entry, notice, (error) => errors.push(error));
    }
    if (errors.length) throw errors[0];
  }

  /** Works on what waits, for as long as a frame allows. */
  private slowExe(): void {
    this.working = true;
    const start = stopwatch();
    for (let notice = this.waiting[0]; notice; notice = this.waiting[0]) {
      this.rest ??= this.begin(notice);
      for (let next = this.rest.next(); !next.done; next = this.rest.next()) {
        tell(next.value, notice);
        if (stopwatch() - start > SLICE) {
          clock.frameOnce(1, this, this.slowExe);
          return;
        }
      }
      this.rest = undefined;
      this.waiting.shift();
      this.requests.told();
    }
    this.working = false;
  }

  private begin({ name, body }: TotemNotice): Iterator<Entry> {
    // first, so that whoever hears an answer may ask again
    this.requests.hear(name, body);
    QuickListener.getMe().exeNotice(name, body, false);
    const entries = name === UINotice.LOGIN_OK ? undefined : this._noticeListener.get(name);
    return (entries ?? []).values();
  }
}

function add(all: Listeners, name: string, entry: Entry): void {
  all.set(name, [...(all.get(name) ?? []), entry]);
}

function tell({ follower, gone }: Entry, notice: TotemNotice, failed?: (error: unknown) => void): void {
  if (gone) return;
  try {
    follower.exeNotice(notice);
  } catch (error) {
    if (failed) failed(error);
    else report(error, `"${notice.name}" at a manager`);
  }
}
