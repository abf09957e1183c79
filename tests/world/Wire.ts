/*
 * Speaks the game's binary protocol over a bare WebSocket. What is said goes through `frameOf` to
 * the socket; what arrives is cut into messages by a FrameReader and queued until `hears` asks for
 * its command. An answer may therefore come before anyone waits for it. `enter` chains the login,
 * the role and the tokens in the order in which each step's data becomes known.
 */
import { once } from 'node:events';
import { WebSocket } from 'ws';
import { CLIENT_PROOF } from '#game/kyr/login/PreLoginCus';
import type {
  AnswerId,
  Answers,
  Partly,
  RequestId,
  Requests,
  stPhoneLogin,
  stUserLoginRet,
} from '#game/kyr/netconnection/command';
import { FrameReader } from '#game/kyr/netconnection/FrameReader';
import { HEAD, makeFrame, makeMessage } from '#game/kyr/netconnection/frame';
import { decode, encode } from '#game/kyr/netconnection/Schemas';
import { answerType, requestType } from '../../world/server/game/protocol.ts';

/**
 * The command "1.14" gives main 1 and sub 14. A command without a request type gets an empty
 * payload, and a body passed for it is ignored.
 */
export function frameOf<Cmd extends RequestId>(cmd: Cmd, body?: Partly<Requests[Cmd]>, compressed = false): Uint8Array {
  const [main, sub] = cmd.split('.').map(Number);
  const type = requestType(cmd);
  return makeFrame(makeMessage(main!, sub!, type ? encode(type, body ?? {}) : new Uint8Array(0)), compressed);
}

/** A line to the game server with no client behind it: it can say what ours never would. */
export class Wire {
  readonly socket: WebSocket;
  readonly closed: Promise<unknown>;
  /** Called the moment that something arrives. */
  onHeard?: (cmd: string) => void;
  private readonly heard: [cmd: string, payload: Uint8Array][] = [];

  private constructor(url: string) {
    this.socket = new WebSocket(url.replace('http', 'ws'));
    // An 'error' event without a listener would throw. The empty one leaves it to 'close' to
    // settle the promise.
    this.closed = new Promise((done) => this.socket.on('close', done).on('error', () => {}));
    const reader = new FrameReader(
      (message) => {
        const cmd = `${message[2]}.${message[3]}`;
        this.heard.push([cmd, message.subarray(HEAD)]);
        this.onHeard?.(cmd);
      },
      (error) => console.error(error),
    );
    this.socket.on('message', (frame: Buffer) => reader.push(frame));
  }

  static async open(url: string): Promise<Wire> {
    const wire = new Wire(url);
    await once(wire.socket, 'open');
    return wire;
  }

  say<Cmd extends RequestId>(cmd: Cmd, body?: Partly<Requests[Cmd]>): void {
    this.socket.send(frameOf(cmd, body));
  }

  /** The oldest of this command that hasn't been looked at yet. */
  async hears<Cmd extends AnswerId>(cmd: Cmd): Promise<Answers[Cmd]> {
    for (;;) {
      const at = this.heard.findIndex(([one]) => one === cmd);
      // Taking the message out of the queue makes the next call for the same command find the next
      // one.
      if (at >= 0) return decode(answerType(cmd)!, this.heard.splice(at, 1)[0]![1]) as Answers[Cmd];
      // Checked only after the queue, so what came before the line ended can still be heard.
      if (this.socket.readyState === WebSocket.CLOSED) throw new Error(`the line ended before "${cmd}"`);
      await Promise.race([once(this.socket, 'message'), this.closed]);
    }
  }

  /** Shows the sign of these launch arguments. */
  logIn({ urlVal }: Record<string, string>, more: Partly<stPhoneLogin> = {}): Promise<stUserLoginRet> {
    const query = new URL(urlVal!).searchParams;
    this.say('1.1', { dwCheckCode: CLIENT_PROOF, fclientver: CLIENT_PROOF });
    // `more` is spread last, so a test can replace any of these fields.
    this.say('1.14', { szAccount: query.get('username')!, szPassMd5Str: query.get('sign')!, zoneidphp: 24, ...more });
    return this.hears('1.3');
  }

  /** All the way in, with the account's role or a new one. */
  async enter(args: Record<string, string>): Promise<void> {
    const [role] = (await this.logIn(args)).players;
    if (!role) this.say('1.9', { name: '守夜人', sex: 1 });
    // Only a new role is answered by 1.10; waiting for it with an existing role could hang.
    const id = role?.dwUserOnlyId ?? (await this.hears('1.10')).dwOnlyId;
    const { tokencheck, logintoken } = await this.hears('1.8');
    this.say('1.6', { onlyId: id });
    this.say('1.4', { tokencheck, token: logintoken!, dwUserOnlyId: id });
    await this.hears('1.5');
    this.say('2.5');
  }
}
