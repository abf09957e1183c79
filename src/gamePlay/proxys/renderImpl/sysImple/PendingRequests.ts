import { clock, report } from '#engine';
import { LogicCmd } from '#game/kyr/logic/LogicCmd';
import type { CommandId } from '#game/kyr/netconnection/command';
import { KYRRender } from '#game/kyr/render/KYRRender';
import type { OperResult } from '#game/kyr/render/sysTools/OperResult';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { Session } from './notices.ts';

/** The line is lost, or a new session begins: what was asked before won't be answered. */
const BREAKS: string[] = [Session.OFF_LINE, Session.ENTERED];
/** A server that says nothing for so long won't any more, in ms. */
const PATIENCE = 10_000;

interface Pending {
  answers: readonly CommandId[];
  done?: () => void;
  /** How often the server had said something by then. */
  heard: number;
}

/** The requests that the server hasn't answered yet, so that a second tap doesn't ask, and pay, twice. */
export class PendingRequests {
  /** The notices that it has to hear, beside the answers. */
  static readonly NOTICES = [LogicCmd.TIP_OPER_RET, ...BREAKS];

  /** By command and body, the oldest first. */
  private readonly pending = new Map<string, Pending>();

  /** Notes a request, unless the very same is on its way. It ends with a message or a result under one of `answers`. */
  begin(cmd: CommandId, body: unknown, answers: readonly CommandId[], done?: () => void): boolean {
    const key = `${cmd} ${JSON.stringify(body ?? {})}`;
    if (this.pending.has(key)) return false;
    const request = { answers, done, heard: KYRRender.net.heard };
    this.pending.set(key, request);
    clock.once(PATIENCE, request, () => this.giveUp(key));
    return true;
  }

  /** Some requests need no answer; but when nothing at all has come since, the player's net is to blame. */
  private giveUp(key: string): void {
    if (KYRRender.net.heard === this.pending.get(key)!.heard) SendMsgTools.message('服务器没有应答，请检查网络');
    this.end(key);
  }

  /** The server answers in the order in which it was asked, so each answer ends the oldest request that waits for it. */
  hear(name: string, body: unknown): void {
    if (!this.pending.size) return;
    const id = (name === LogicCmd.TIP_OPER_RET ? (body as OperResult).szCmdID : name) as CommandId;
    const all = [...this.pending];
    const ended = BREAKS.includes(name) ? all : all.filter(([, { answers }]) => answers.includes(id)).slice(0, 1);
    for (const [key] of ended) this.end(key);
  }

  private end(key: string): void {
    const request = this.pending.get(key)!;
    this.pending.delete(key);
    clock.cancelAll(request);
    try {
      request.done?.();
    } catch (error) {
      report(error, `the end of the request ${key}`);
    }
  }
}
