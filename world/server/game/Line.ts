import type { RawData, WebSocket } from 'ws';
import { LogicCmd } from '#game/kyr/logic/LogicCmd';
import type { AnswerId, Answers, Partly } from '#game/kyr/netconnection/command';
import { FrameReader } from '#game/kyr/netconnection/FrameReader';
import { isProbe, makeFrame, PROBE } from '#game/kyr/netconnection/frame';
import type { Cancel } from '../Time.ts';
import type { May } from '../Visitors.ts';
import type { GameServer } from './index.ts';
import type { Login } from './login.ts';
import type { Player } from './Player.ts';
import { writeAnswer } from './protocol.ts';

/** From here on it pays to compress. */
const LONG = 1000;
/** How often a client has to give a sign of life. */
const BEAT = 20_000;
/** No client says more at once, in bytes. */
export const LONGEST = 64_000;
/** How much a client may say before it is logged in. A login takes a few hundred bytes. */
const CREDIT = 32_000;
/** How much of what it has said may wait to be served, in bytes, of which each message counts for a few at least. */
const MOST_WAITING = 256_000;
const LEAST = 256;
/** How much of what it was told may wait to be sent. All that a login brings is a tenth of it. */
const MOST_UNREAD = 16_000_000;

/** One client's connection. Nothing leaves by it before all that has been changed is on the disk. */
export class Line {
  readonly game: GameServer;
  /** How far its login has come. */
  login: Login = {};
  /** Who plays over it, once the login is through. */
  player?: Player;
  private readonly socket: WebSocket;
  private readonly stopBeat: Cancel;
  private silentBeats = 0;
  /** What waits for the signs of life that the client was asked for, in their order. */
  private readonly awaited: (() => void)[] = [];
  private credit = CREDIT;
  /** What it has said and hasn't been served yet, and how much that is. */
  private requests: Uint8Array[] = [];
  private waiting = 0;
  private served?: Uint8Array;
  /** When the last that was said gets there, by the time that has passed. */
  arrival = 0;
  /** It has been hung up, though its last words may still wait for the disk. */
  private ended = false;

  /** What its machine may do is `may`'s to say. */
  constructor(
    game: GameServer,
    socket: WebSocket,
    readonly may: May = () => true,
    private readonly seat?: string,
  ) {
    this.game = game;
    this.socket = socket;
    const reader = new FrameReader(
      (message) => this.open && this.take(message),
      (error) => game.complain(error),
    );
    reader.inflates = false;
    socket.binaryType = 'arraybuffer';
    socket.on('message', (data: RawData, binary) => {
      this.silentBeats = 0;
      const bytes = new Uint8Array(data as ArrayBuffer);
      if (this.admits(bytes) && binary) reader.push(bytes);
    });
    socket.on('error', (error) => game.complain(error));
    socket.on('close', () => this.closed());
    this.stopBeat = game.time.every(BEAT, () => this.keepAlive());
  }

  get open(): boolean {
    return !this.ended && this.socket.readyState === this.socket.OPEN;
  }

  send<Cmd extends AnswerId>(cmd: Cmd, body?: Partly<Answers[Cmd]>): void {
    if (this.breaks()) this.cut();
    this.write(writeAnswer(cmd, body as object));
    if (cmd === this.game.faults.cutAfter || this.breaks()) this.close();
  }

  /** Asks a client in the game for a sign of life. It comes behind whatever has been said before, so that has been heard. */
  probe(heard: () => void): void {
    this.awaited.push(heard);
    this.send(LogicCmd.PING);
  }

  /** The client has given one. */
  isAlive(): void {
    this.awaited.shift()?.();
  }

  /** Says a last word, if there is one, and hangs up when that has arrived. */
  close(last?: AnswerId): void {
    if (last) this.send(last);
    const { time } = this.game;
    this.end(() => {
      const late = last ? this.arrival - time.passed() : 0;
      if (late > 0) time.after(late, () => this.socket.close());
      else this.socket.close();
    });
  }

  /** Breaks off in the middle of whatever is said. */
  cut(): void {
    this.end(() => this.socket.terminate());
  }

  private end(how: () => void): void {
    this.ended = true;
    this.onceSaved(how);
  }

  /** Things happen in the order in which they were handed in. What can't be saved is never confirmed. */
  private onceSaved(act: () => void): void {
    this.game.world.store.saved().then(act, () => this.socket.terminate());
  }

  /** Hangs up on a stranger who talks too much: reading it would keep everybody else waiting. */
  private admits(bytes: Uint8Array): boolean {
    if (!this.player) this.credit -= bytes.length;
    if (this.credit < 0) this.cut();
    return this.open;
  }

  /** Who says more than can be served, by far, is no client of ours. */
  private take(message: Uint8Array): void {
    if (isProbe(message)) return;
    this.waiting += Math.max(message.length, LEAST);
    this.requests.push(message);
    if (message.length > LONGEST || this.waiting > MOST_WAITING) this.cut();
    else this.game.turns.ask(this);
  }

  /** All who are on their way into the game share a turn, and in it, or among the players, those who have the same seat. */
  get shares(): string[] {
    return [this.player ? [] : 'door', this.seat ?? []].flat();
  }

  /** Nothing more is done for a line that has gone. */
  get waits(): boolean {
    return this.open && this.requests.length > 0;
  }

  serve(): void {
    if (!this.waits) return;
    const message = this.requests.shift()!;
    this.served = message;
    this.waiting -= Math.max(message.length, LEAST);
    if (this.breaks()) this.cut();
    else this.game.receive(this, message);
    if (this.breaks()) this.cut();
  }

  /** Too much has to be done before what is being served can be answered: it has another turn when others have had theirs. */
  again(): void {
    this.waiting += Math.max(this.served!.length, LEAST);
    this.requests.unshift(this.served!);
  }

  /** Whether this is the moment at which the line is to break. */
  private breaks(): boolean {
    return this.open && this.game.faults.cutIn-- === 0;
  }

  private write(message: Uint8Array): void {
    const { delay, silent } = this.game.faults;
    if (silent || !this.open) return;
    const frame = makeFrame(message, message.length > LONG);
    this.onceSaved(() => {
      const { time } = this.game;
      const now = time.passed();
      // a line keeps its order, also when it gets quicker
      this.arrival = Math.max(this.arrival, now + delay);
      if (this.arrival > now) time.after(this.arrival - now, () => this.transmit(frame));
      else this.transmit(frame);
    });
  }

  private transmit(frame: Uint8Array): void {
    if (this.socket.readyState !== this.socket.OPEN) return;
    // whoever asks and doesn't listen would fill the memory
    if (this.socket.bufferedAmount > MOST_UNREAD) this.socket.terminate();
    const { split, rubbish } = this.game.faults;
    if (rubbish) this.socket.send(rubbish);
    const step = split || frame.length;
    for (let at = 0; at < frame.length; at += step) this.socket.send(frame.subarray(at, at + step));
  }

  private keepAlive(): void {
    if (this.silentBeats++ > 2) this.cut();
    else if (this.player?.entered) this.probe(() => this.game.linger(this.player!));
    else this.write(PROBE);
  }

  private closed(): void {
    this.stopBeat();
    this.game.left(this);
  }
}
