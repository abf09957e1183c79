import { Emitter, report, Socket, stage } from '#engine';
import { Logger } from '#vesk/tools/log/Logger';
import { FrameReader } from './FrameReader.ts';
import { makeFrame } from './frame.ts';
import { Pulse } from './Pulse.ts';

/** The events of a `BytesSocket`. The first one brings an inner message, the last two what the line said at its end. */
export const SocketEvent = {
  SOCKET_BYTES_UPDATE: 'socket_bytes_update',
  SOCKET_CONNECT: 'socket_bytes_connect',
  SOCKET_CLOSE: 'socket_bytes_close',
  SOCKET_IO_ERROR: 'socket_io_error',
} as const;

/** How many messages wait for a line; more are dropped. */
const WAITING = 100;

/** The line to the game server: whole inner messages go in and come out. */
export class BytesSocket extends Emitter {
  host = '';
  port = 0;
  secure = false;
  readonly pulse = new Pulse(() => this.giveUp('服务器没有应答，断开连接'));
  private readonly line = new Socket();
  private reader?: FrameReader;
  private waiting: Uint8Array[] = [];

  constructor() {
    super();
    this.line.on('open', this, this.opened);
    this.line.on('bytes', this, this.received);
    this.line.on('close', this, this.closed);
    this.line.on('error', this, this.failed);
    // every time in the game is late by then: a new login brings the server's
    stage.on('wake', this, () => this.connected && this.giveUp('设备休眠过，重新连接'));
  }

  get connected(): boolean {
    return this.line.connected;
  }

  connect(): void {
    if (this.connected) return;
    const address = `${this.host}:${this.port}`;
    const logger = Logger.getMe();
    if (this.secure) logger.info(`连接url wss://${address}`);
    else logger.info(`连接ip ${address}`);
    this.line.connect(`${this.secure ? 'wss' : 'ws'}://${address}`);
  }

  /** Leaves the line, and forgets what waited to be sent. */
  reset(): void {
    this.pulse.end();
    this.line.close();
    this.reader = undefined;
    this.waiting = [];
  }

  /** Sends a message, or keeps it for the next connection. */
  writeInSocket(message: Uint8Array): void {
    if (this.connected) this.line.send(makeFrame(message));
    else if (this.waiting.length < WAITING) this.waiting.push(message);
  }

  private opened(): void {
    const reader = new FrameReader(
      // a message may have led to another connection; what came behind it belongs to the old one
      (message) => this.reader === reader && this.emit(SocketEvent.SOCKET_BYTES_UPDATE, message),
      (error) => report(error, 'reading from the game server'),
    );
    this.reader = reader;
    this.pulse.begin();
    if (this.waiting.length) this.line.send(joined(this.waiting.map((message) => makeFrame(message))));
    this.waiting = [];
    this.emit(SocketEvent.SOCKET_CONNECT);
  }

  private received(bytes: Uint8Array): void {
    this.pulse.hear();
    this.reader?.push(bytes);
  }

  /** The line is still open, but of no use any more. */
  private giveUp(reason: string): void {
    Logger.getMe().info(reason);
    this.line.close();
    this.closed(undefined);
  }

  private closed(event: unknown): void {
    this.pulse.end();
    this.reader = undefined;
    this.emit(SocketEvent.SOCKET_CLOSE, event);
  }

  private failed(event: unknown): void {
    this.pulse.end();
    this.reader = undefined;
    this.emit(SocketEvent.SOCKET_IO_ERROR, event);
  }
}

function joined(parts: Uint8Array[]): Uint8Array<ArrayBuffer> {
  const all = new Uint8Array(parts.reduce((length, part) => length + part.length, 0));
  let at = 0;
  for (const part of parts) {
    all.set(part, at);
    at += part.length;
  }
  return all;
}
