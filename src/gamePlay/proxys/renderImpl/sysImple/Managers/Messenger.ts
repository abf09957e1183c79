import { LogicCmd } from '#game/kyr/logic/LogicCmd';
import type {
  AnswerId,
  CommandId,
  CustomAnswers,
  CustomRequests,
  RequestBody,
  RequestId,
} from '#game/kyr/netconnection/command';
import { type AnswerCustomizer, RpcDecoderFac } from '#game/kyr/netconnection/RpcDecoderFac';
import { type RequestCustomizer, RpcEncoderFac } from '#game/kyr/netconnection/RpcEncoderFac';
import { weightOf } from '#game/kyr/netconnection/weightOf';
import type { INoticeFollower } from '#game/kyr/render/ILeaderProxy';
import { KYRRender } from '#game/kyr/render/KYRRender';
import type { OperResult } from '#game/kyr/render/sysTools/OperResult';
import { TplParser } from '#game/resource/pattern/TplParser';
import type { TotemNotice } from '#vesk/framework/TotemNotice';
import { holdUntilHeard } from '../HeldButtons.ts';
import { isMeant } from '../isMeant.ts';
import type { CallBody, Calls, Heard } from '../notices.ts';
import { RenderProxy } from '../RenderProxy.ts';
import { SysRef } from '../SysRef.ts';
import { isWhereAsked, watchPlace } from '../whereabouts.ts';

/** What a feature hears from the server and from other features, what it tells them, and what it reads in the tables. */
export abstract class Messenger {
  /** The answer that shows what the player has asked for last, or several of which one comes, as long as he stays. */
  #wanted: readonly AnswerId[] = [];
  #isWhereWanted = () => true;

  /**
   * Hears a command of the server, a notice or a call, or several of them, after the managers that come before it in
   * `features`. Gives a function that ends this.
   */
  listen<Name extends keyof Heard>(
    names: Name | readonly Name[],
    handler: (this: this, body: Heard[Name]) => unknown,
  ): () => void {
    const all: readonly string[] = typeof names === 'string' ? [names] : names;
    return RenderProxy.getInstance().listen(all, new Listener(this, handler));
  }

  /** Hears the results of a command that have one of these codes. Their texts float by themselves. */
  onResult(
    cmd: CommandId,
    codes: number | readonly number[] | 'any',
    handler: (this: this, result: OperResult) => unknown,
  ): () => void {
    return this.listen(LogicCmd.TIP_OPER_RET, (result) => {
      if (result.szCmdID === cmd && (codes === 'any' || [codes].flat().includes(result.dwRet)))
        handler.call(this, result);
    });
  }

  /**
   * Sends what the player has asked for, unless the very same is still on its way; gives whether it did. It may be sent again
   * after a result or a message under its own id or one of `answers`, or after a lost line; until then the button that he has
   * tapped stays down. `done` is called in each of these cases, with the id of the answer. What isn't light isn't sent at all
   * when he can't have meant it.
   */
  request<Cmd extends RequestId>(
    cmd: Cmd,
    body?: RequestBody<Cmd>,
    answers: CommandId | readonly CommandId[] = [],
    done?: (this: this, answer?: CommandId) => void,
  ): boolean {
    if (!isMeant(weightOf(cmd, body))) {
      done?.call(this as this);
      return false;
    }
    const proxy = RenderProxy.getInstance();
    const ids = [cmd, answers].flat() as CommandId[];
    if (!proxy.requests.begin(cmd, body, ids, done?.bind(this))) return false;
    for (const id of ids) proxy.subscribe(id);
    SysRef.sendRpcNotice(cmd, body);
    return true;
  }

  /**
   * Whether a `request` of this command is on its way, with these details, or the window that its answer opens. For what another
   * one of its kind has to wait, as it would be paid for unread, or take the place of a result: what the player taps for it
   * stays down until he may.
   */
  isOnItsWay<Cmd extends RequestId>(cmd: Cmd, details: Partial<RequestBody<Cmd>> = {}): boolean {
    return RenderProxy.getInstance().requests.has(cmd, details);
  }

  /**
   * Sends a command without any guard: for questions, which do no harm when asked twice. What the server never answers goes by
   * `SysRef` itself, or the button would wait for that.
   */
  sendRpcNotice<Cmd extends RequestId>(cmd: Cmd, body?: RequestBody<Cmd>): void {
    holdUntilHeard();
    SysRef.sendRpcNotice(cmd, body);
  }

  /**
   * An answer opens its window only for who is still where he last sent this command: over anything else it would come by
   * itself.
   */
  protected isWhereAsked(cmd: RequestId): boolean {
    return isWhereAsked(cmd);
  }

  /** The player asks for something whose answer opens a window. Needed where the same message also comes as news. */
  protected want(...answers: AnswerId[]): void {
    this.#wanted = answers;
    this.#isWhereWanted = watchPlace();
  }

  /** Whether he waits for this message where he has asked for it, and gets it now: the next one is news again. */
  protected takeWanted(answer: AnswerId): boolean {
    const isWanted = this.#wanted.includes(answer);
    if (isWanted) this.forgetWanted();
    return isWanted && this.#isWhereWanted();
  }

  /** He has left: whatever still comes is news. */
  protected forgetWanted(): void {
    this.#wanted = [];
  }

  /** Tells the managers something; all have heard it when this returns. */
  sendCall<Name extends keyof Calls>(name: Name, ...[body]: CallBody<Name>): void {
    KYRRender._this.logicCommandHandler(name, body);
  }

  /** Tells the bundles something. */
  sendNotice(name: string, body?: unknown): void {
    SysRef.sendNotice(name, body);
  }

  /** The table of commands says which message a command has; only a customizer has to be registered. */
  registerRpcEncoder<Cmd extends keyof CustomRequests>(cmd: Cmd, customizer: RequestCustomizer<Cmd>): void {
    RpcEncoderFac.getIns().customize(cmd, customizer);
  }

  registerRpcDecoder<Cmd extends keyof CustomAnswers>(cmd: Cmd, customizer: AnswerCustomizer<Cmd>): void {
    RpcDecoderFac.getIns().customize(cmd, customizer);
  }

  /** A global parameter as a number, and as a text. */
  getGpV(id: number): number {
    return TplParser.getIns().getGpV(id);
  }
  getGpS(id: number): string {
    return TplParser.getIns().getGpS(id);
  }
}

/** A handler with its manager. */
class Listener<Owner> implements INoticeFollower {
  private readonly owner: Owner;
  private readonly handler: (this: Owner, body: never) => unknown;

  constructor(owner: Owner, handler: (this: Owner, body: never) => unknown) {
    this.owner = owner;
    this.handler = handler;
  }

  exeNotice({ body }: TotemNotice): void {
    this.handler.call(this.owner, body as never);
  }
}
