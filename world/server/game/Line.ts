import type { RawData, WebSocket } from 'ws';
import type { AnswerId, Answers, Partly } from '#game/kyr/netconnection/command';
import { FrameReader } from '#game/kyr/netconnection/FrameReader';
import { isProbe, makeFrame, PROBE } from '#game/kyr/netconnection/frame';
import type { GameServer } from './index.ts';
import type { Login } from './login.ts';
import type { Player } from './Player.ts';
import { writeAnswer } from './protocol.ts';

/** From here on it pays to compress. */
const LONG = 1000;
/** How often a client has to give a sign of life. */
const BEAT = 20_000;

/** One client's connection. */
export class Line {
  readonly game: GameServer;
  /** How far its login has come. */
  login: Login = {};
  /** Who plays over it, once the login is through. */
  player?: Player;
  private readonly socket: WebSocket;
  private readonly beat: NodeJS.Timeout;
  private silentBeats = 0;

  constructor(game: GameServer, socket: WebSocket) {
    this.game = game;
    this.socket = socket;
    const reader = new FrameReader(
      (message) => this.open && this.receive(message),
      (error) => game.complain(error),
    );
    socket.binaryType = 'arraybuffer';
    socket.on('message', (data: RawData, binary) => {
      this.silentBeats = 0;
      if (binary) reader.push(new Uint8Array(data as ArrayBuffer));
    });
    socket.on('error', (error) => game.complain(error));
    socket.on('close', () => this.closed());
    this.beat = setInterval(() => this.keepAlive(), BEAT).unref();
  }

  get open(): boolean {
    return this.socket.readyState === this.socket.OPEN;
  }

  send<Cmd extends AnswerId>(cmd: Cmd, body?: Partly<Answers[Cmd]>): void {
    if (this.breaks()) this.cut();
    this.write(writeAnswer(cmd, body as object));
    if (cmd === this.game.faults.cutAfter || this.breaks()) this.socket.close();
  }

  /** Says a last word, if there is one, and hangs up. */
  close(last?: AnswerId): void {
    if (last) this.send(last);
    this.socket.close();
  }

  /** Breaks off in the middle of whatever is said. */
  cut(): void {
    this.socket.terminate();
  }

  private receive(message: Uint8Array): void {
    if (isProbe(message)) return;
    if (this.breaks()) this.cut();
    else this.game.receive(this, message);
    if (this.breaks()) this.cut();
  }

  /** Whether this is the moment at which the line is to break. */
  private breaks(): boolean {
    return this.open && this.game.faults.cutIn-- === 0;
  }

  private write(message: Uint8Array): void {
    const { delay, silent } = this.game.faults;
    if (silent) return;
    const frame = makeFrame(message, message.length > LONG);
    if (delay) setTimeout(() => this.transmit(frame), delay).unref();
    else this.transmit(frame);
  }

  private transmit(frame: Uint8Array): void {
    if (!this.open) return;
    const { split, rubbish } = this.game.faults;
    if (rubbish) this.socket.send(rubbish);
    const step = split || frame.length;
    for (let at = 0; at < frame.length; at += step) this.socket.send(frame.subarray(at, at + step));
  }

  private keepAlive(): void {
    if (this.silentBeats++ > 2) this.cut();
    else if (this.player?.entered) this.send('2.48');
    else this.write(PROBE);
  }

  private closed(): void {
    clearInterval(this.beat);
    this.game.left(this);
  }
}
