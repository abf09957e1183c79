import { Emitter } from '../base/Emitter.ts';
import { clock } from '../time/clocks.ts';
import { traffic } from './traffic.ts';

type WebSocketClass = new (url: string) => WebSocket;

let Line: WebSocketClass | undefined = globalThis.WebSocket;

/** Brings a WebSocket to where there is none of its own, such as Node 20. */
export function useWebSocket(implementation: unknown): void {
  Line = implementation as WebSocketClass;
}

/**
 * A line that carries raw bytes: "open", "bytes" (Uint8Array), "close" and "error". One of the last two ends it, once.
 *
 *     socket.on('bytes', this, this.read);
 *     socket.connect('wss://game.example:7001');
 */
export class Socket extends Emitter {
  private line?: WebSocket;

  get connected(): boolean {
    return this.line?.readyState === 1;
  }

  /** Leaves the old line, if there is one, and opens a new one. */
  connect(url: string): void {
    this.close();
    if (!Line) throw new Error('no WebSocket here: useWebSocket() brings one');
    let line: WebSocket;
    try {
      line = new Line(url);
    } catch (error) {
      clock.once(0, this, this.emitError, error);
      return;
    }
    this.line = line;
    line.binaryType = 'arraybuffer';
    line.onopen = () => this.emit('open');
    line.onmessage = ({ data }) => {
      const bytes = typeof data === 'string' ? new TextEncoder().encode(data) : new Uint8Array(data);
      traffic.received += bytes.length;
      this.emit('bytes', bytes);
    };
    line.onerror = (event) => this.end('error', event);
    line.onclose = (event) => this.end('close', event);
  }

  /** Every call leaves as one message. Without a connection the bytes are lost. */
  send(bytes: Uint8Array<ArrayBuffer>): void {
    if (this.connected) this.line!.send(bytes);
  }

  /** Leaves the line for good: nothing is heard of it any more, not even "close". */
  close(): void {
    clock.cancel(this, this.emitError);
    const line = this.line;
    if (!line) return;
    this.line = undefined;
    line.onopen = line.onmessage = line.onclose = null;
    // a line that is closed while it opens ends with an error, which would be thrown if nobody listened
    line.onerror = () => {};
    line.close();
  }

  private end(type: 'close' | 'error', event: unknown): void {
    this.close();
    this.emit(type, event);
  }

  private emitError(error: unknown): void {
    this.emit('error', error);
  }
}
