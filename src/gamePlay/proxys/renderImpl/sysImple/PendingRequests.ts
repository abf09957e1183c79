import { clock, pointer, report, type Sprite } from '#engine';
import { LogicCmd } from '#game/kyr/logic/LogicCmd';
import type { CommandId } from '#game/kyr/netconnection/command';
import { KYRRender } from '#game/kyr/render/KYRRender';
import type { OperResult } from '#game/kyr/render/sysTools/OperResult';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { HeldButtons, tappedPath } from './HeldButtons.ts';
import { Session } from './notices.ts';

/** The line is lost, or a new session begins: what was asked before won't be answered. */
const BREAKS: string[] = [Session.OFF_LINE, Session.ENTERED];
/** So long a player waits for an answer before he is told that none comes, in ms. */
export const PATIENCE = 10_000;
export const tellSilence = () => SendMsgTools.message('服务器没有应答，请检查网络');

/** So long after an answer more may come of it, in ms. */
const SEQUEL = 1000;

/** Hears which of its answers has ended a request; none if the line is lost. */
type Done = (answer?: CommandId) => void;

interface Pending {
  /** What it is the very same by. */
  key: string;
  cmd: CommandId;
  body: Readonly<Record<string, unknown>>;
  answers: readonly CommandId[];
  /** The one that has ended it. */
  answer?: CommandId;
  done?: Done;
  since: number;
  /** How often the server had said something by then. */
  heard: number;
  /** It has been waiting for longer than an answer should take. */
  isLate: boolean;
  /** What was tapped for it, and what to get there. */
  path: readonly Sprite[];
  /** That have asked for it. */
  buttons: HeldButtons;
}

/**
 * The requests of which the player hasn't seen yet what has come, so that a second tap doesn't ask, and pay, twice. However long
 * an answer takes: until it is there, with the window that it opens, or the line breaks, the request isn't sent again, and its
 * button stays down.
 */
export class PendingRequests {
  /** The notices that it has to hear, beside the answers. */
  static readonly NOTICES = [LogicCmd.TIP_OPER_RET, ...BREAKS];

  /** When that was asked which managers are hearing the answer to just now. */
  askedAt = 0;
  /** The oldest first. */
  private readonly pending: Pending[] = [];
  private answeredAt = Number.NEGATIVE_INFINITY;
  /** Those whose answers managers are hearing just now, or of which the player has yet to see what has come. */
  private readonly answered = new Set<Pending>();

  /** Notes a request, unless the very same is on its way. It ends with a message or a result under one of `answers`. */
  begin(cmd: CommandId, body: unknown, answers: readonly CommandId[], done?: Done): boolean {
    const key = `${cmd} ${JSON.stringify(body ?? {})}`;
    const earlier = this.awaited.find((one) => one.key === key);
    const request: Pending = earlier ?? {
      key,
      cmd,
      body: { ...(body as object) },
      answers,
      done,
      since: clock.now,
      heard: KYRRender.net.heard,
      isLate: false,
      path: tappedPath(),
      // until all of it has been told, a page may show a hero's new star beside the copies that it has cost
      buttons: new HeldButtons(() => KYRRender.net.heard !== request.heard),
    };
    request.buttons.add();
    // the end of that one has been told already
    if (this.answered.has(request)) done?.(request.answer);
    if (earlier) return false;
    this.pending.push(request);
    clock.once(PATIENCE, request, () => this.wonder(request));
    return true;
  }

  /** Whether a request of this command is on its way, with these details. What is being tapped then waits for it. */
  has(cmd: CommandId, details: object): boolean {
    const all = Object.entries(details);
    const found = this.awaited.find((one) => one.cmd === cmd && all.every(([name, value]) => one.body[name] === value));
    found?.buttons.add();
    return found !== undefined;
  }

  /** Whether something that the player has asked for in this window is on its way. What is being tapped then waits for it. */
  isAskedIn(window: Sprite): boolean {
    const found = this.awaited.find(({ path }) => path.some((tapped) => isWithin(tapped, window)));
    found?.buttons.add();
    return found !== undefined;
  }

  /** Whoever hears an answer may ask again at once. Who taps has to see it first, with the window that it opens. */
  private get awaited(): readonly Pending[] {
    return pointer.tapped ? [...this.answered, ...this.pending] : this.pending;
  }

  /** The player has asked for something that hasn't been answered yet. */
  get isWaiting(): boolean {
    return this.pending.length > 0;
  }

  /** Nothing that he has asked for is on its way, not even what follows an answer, as a battle does. */
  get rests(): boolean {
    return !this.isWaiting && clock.now - this.answeredAt >= SEQUEL;
  }

  /** What still waits for its answer, for whoever looks for requests that never get one. */
  get waiting(): string[] {
    return this.pending.map(({ key }) => key);
  }

  /** When nothing at all has come since, the player's net is to blame. */
  private wonder(request: Pending): void {
    request.isLate = true;
    if (KYRRender.net.heard === request.heard) tellSilence();
  }

  /**
   * The server answers in the order in which it was asked, so each answer ends the oldest request that waits for it. What was
   * asked before that one and still hasn't been answered never will be.
   */
  hear(name: string, body: unknown): void {
    this.askedAt = clock.now;
    if (!this.pending.length) return;
    const id = (name === LogicCmd.TIP_OPER_RET ? (body as OperResult).szCmdID : name) as CommandId;
    const all = [...this.pending];
    const answered = all.findIndex(({ answers }) => answers.includes(id));
    if (answered >= 0) {
      this.askedAt = all[answered]!.since;
      all[answered]!.answer = id;
    }
    const ended = BREAKS.includes(name)
      ? all
      : all.filter(({ isLate }, place) => place === answered || (isLate && place < answered));
    for (const request of ended) this.end(request);
  }

  /** All managers have heard it, too. On a weak phone that takes some frames. */
  told(): void {
    for (const request of this.answered) request.buttons.letUpSoon(() => this.answered.delete(request));
  }

  private end(request: Pending): void {
    this.pending.splice(this.pending.indexOf(request), 1);
    this.answeredAt = clock.now;
    clock.cancelAll(request);
    this.answered.add(request);
    try {
      request.done?.(request.answer);
    } catch (error) {
      report(error, `the end of the request ${request.key}`);
    }
  }
}

const isWithin = (node: Sprite, window: Sprite): boolean =>
  node === window || (node.parent !== null && isWithin(node.parent, window));
