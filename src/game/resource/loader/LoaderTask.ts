import { type Contents, clock, type Kind, loader, type Texture } from '#engine';
import { AlertBox } from '#game/kyr/bootstrap/AlertBox';
import { Framework } from '#vesk/framework/Framework';
import { Logger } from '#vesk/tools/log/Logger';
import { shareIcon } from './iconSheets.ts';
import { RefCounter } from './RefCounter.ts';
import { getFullResUrl, hasUrl, type ResType, RULES } from './ResType.ts';

/** The other types have no task: they are loaded by those who use them. */
type TaskType = Exclude<ResType, 'bitmapFont' | 'util' | 'prefab'>;

/** What was loaded: by id and clip, or by its address alone. */
interface LoaderArgs {
  resType: ResType;
  url: string;
  resID?: string | number;
  resClip?: string | number;
}

interface TaskOptions<Owner> {
  /** The `this` of the calls below. Of shared resources it becomes a user, until it clears its reference. */
  owner: Owner;
  clip?: string | number;
  /** Gets the content, or `null` when it couldn't be loaded. */
  done?(this: Owner, content: Contents[Kind] | null, args: LoaderArgs): void;
  progress?(this: Owner, share: number): void;
  /** `false` loads without becoming a user. */
  addRef?: boolean;
  /** What couldn't be loaded is asked for again, less and less often, as long as the owner uses it: the net may be back. */
  insist?: boolean;
}

/** How long a shared resource stays after its last user has left, in ms. */
const RELEASE_DELAY = 60_000;
/** After so many failures in a row an address is left alone for a while. */
const FAILURES = 3;
const PAUSE = 10_000;
/** Who insists waits so long at first, and at most, in ms. */
const INSISTENCE = 5_000;
const LONGEST_WAIT = 30_000;

const references = new RefCounter(RELEASE_DELAY, (url) => loader.release(url));
const failures = new Map<string, { count: number; last: number }>();

/**
 * Loads the resources of one type, and keeps the shared ones as long as somebody uses them.
 *
 *     LoaderTask.getTask('icon').run('img_finger.png', { owner: this, done: this.showIcon });
 *     LoaderTask.getTask('icon').clearRefOnce(this, 'img_finger.png');
 */
export class LoaderTask {
  private static readonly tasks = new Map<ResType, LoaderTask>();

  readonly resType: ResType;
  private readonly loadType: Kind;
  /** How urgent its loads are; 0 is the most urgent. */
  prio: 0 | 1 | 2 | 3 | 4 | 5 | 6;

  /** A task that isn't `shared` is the caller's alone, and so is its `prio`. */
  static getTask(type: TaskType, shared?: boolean): LoaderTask;
  static getTask(type: ResType, shared?: boolean): LoaderTask | undefined;
  static getTask(type: ResType, shared = true): LoaderTask | undefined {
    const { kind } = RULES[type];
    if (!kind) return undefined;
    if (!shared) return new LoaderTask(type, kind);
    const task = LoaderTask.tasks.get(type) ?? new LoaderTask(type, kind);
    LoaderTask.tasks.set(type, task);
    return task;
  }

  /** Forgets the shared task of a type. What it has loaded stays as long as it is used. */
  static clearTask(type: ResType): void {
    LoaderTask.tasks.delete(type);
  }

  /** Frees what nobody has used for a while, or whatever nobody uses now. */
  static checkClearNonRefRes(force = false): void {
    references.sweep(force ? 0 : undefined);
  }

  private constructor(type: ResType, kind: Kind) {
    this.resType = type;
    this.loadType = kind;
    this.prio = RULES[type].priority ?? 4;
  }

  run<Owner extends object>(id: string | number, options: TaskOptions<Owner>): void {
    const { clip, owner, progress } = options;
    if (!hasUrl(this.resType)) return;
    progress?.call(owner, 0);
    this.load(getFullResUrl(this.resType, id, clip), options, { resID: id, resClip: clip });
  }

  runByUrl<Owner extends object>(url: string, options: TaskOptions<Owner>): void {
    this.load(url, options);
  }

  addRefOnce(user: object, id: string | number, clip?: string | number): void {
    this.addRefOnceByUrl(user, getFullResUrl(this.resType, id, clip));
  }

  clearRefOnce(user: object, id: string | number, clip?: string | number): void {
    this.clearRefOnceByUrl(user, getFullResUrl(this.resType, id, clip));
  }

  addRefOnceByUrl(user: object, url: string): void {
    if (this.counts) references.add(url, user);
  }

  /** The last one to leave also ends a load that is still on its way. */
  clearRefOnceByUrl(user: object, url: string, immediate = false): void {
    if (!references.remove(url, user)) return;
    loader.cancel(url, user);
    if (immediate) references.drop(url);
  }

  private get counts(): boolean {
    const { shared, forGood } = RULES[this.resType];
    return Boolean(shared && !forGood);
  }

  private load<Owner extends object>(
    url: string,
    options: TaskOptions<Owner>,
    about?: Partial<LoaderArgs>,
    wait = INSISTENCE,
  ): void {
    const { owner, done, progress, addRef = true, insist } = options;
    const { resType, loadType: kind } = this;
    const { shared = false } = RULES[resType];
    if (kind === 'image' && Framework.getInstance().isDebug && !/\.(?:jpg|png)/.test(url)) {
      AlertBox.show('提示', `资源格式错误-->${url}`);
    }
    if (addRef) this.addRefOnceByUrl(owner, url);
    const isUsed = () => !this.counts || references.has(url, owner);
    const answer = (content: Contents[Kind] | null) => {
      if ((owner as { destroyed?: boolean }).destroyed) return;
      done?.call(owner, content, { resType, url, ...about });
      // by now he may insist on something else
      if (content === null && insist && isUsed()) clock.once(wait, owner as object, call, again);
    };
    const again = () => {
      if (isUsed()) this.load(url, options, about, Math.min(2 * wait, LONGEST_WAIT));
    };
    if (isPaused(url)) {
      clock.alsoOnce(0, owner, answer, null);
      return;
    }
    Logger.getMe().debug(`加载资源：${url}`);
    const failedBefore = failures.get(url)?.count ?? 0;
    loader.load(url, {
      kind,
      priority: this.prio,
      cache: shared,
      owner,
      progress,
      done(content) {
        // all who wait for one load come to the same count
        if (content === null) failures.set(url, { count: failedBefore + 1, last: clock.now });
        else failures.delete(url);
        Logger.getMe().debug(`资源加载完成：${url}`);
        const shown = content && resType === 'icon' ? shareIcon(url, content as Texture) : content;
        // one with others now, it must not be given back
        if (shown !== content) references.add(url, references);
        answer(shown as Contents[Kind] | null);
      },
    });
  }
}

/** One function for all, so that each owner insists but once. */
function call(again: () => void): void {
  again();
}

function isPaused(url: string): boolean {
  const failed = failures.get(url);
  return failed !== undefined && failed.count >= FAILURES && clock.now - failed.last < PAUSE;
}
