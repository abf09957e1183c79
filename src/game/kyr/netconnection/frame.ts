import { unzlibSync, zlibSync } from 'fflate';

/**
 * A frame is what carries one inner message over the line, in both directions:
 *
 *     4 bytes  length of the body
 *     1 byte   unused
 *     1 byte   0, or 1 for a compressed body
 *     4 bytes  only when compressed: the length of the body once it is inflated
 *              the body, and zeros up to a multiple of 8 bytes
 *
 * and the inner message:
 *
 *     2 bytes  254, 0; or 255, 254 for a probe, which ends here
 *     2 bytes  the main and the sub number of the command
 *     4 bytes  length of the payload
 *              the payload
 *
 * Numbers are little-endian.
 */
export const HEAD = 8;

/** Nothing that the game sends comes near this. A length beyond it is a lie. */
export const MAX_BODY = 4 << 20;

const PLAIN = 6;
const COMPRESSED = 10;
const PROBE_LENGTH = 2;

/** What a probe says, and its answer. */
export const PROBE = Uint8Array.of(255, 254);

/** Says what is wrong with what came over the line. */
export class FrameError extends Error {}

export function isProbe(message: Uint8Array, at = 0): boolean {
  return message[at] === PROBE[0] && message[at + 1] === PROBE[1];
}

/** The inner message of one command. */
export function makeMessage(main: number, sub: number, payload: Uint8Array): Uint8Array {
  const message = new Uint8Array(HEAD + payload.length);
  message.set([254, 0, main, sub]);
  new DataView(message.buffer).setInt32(4, payload.length, true);
  message.set(payload, HEAD);
  return message;
}

export function makeFrame(message: Uint8Array, compressed = false): Uint8Array<ArrayBuffer> {
  const body = compressed ? zlibSync(message) : message;
  const start = compressed ? COMPRESSED : PLAIN;
  const frame = new Uint8Array(padded(start + body.length));
  const view = new DataView(frame.buffer);
  view.setUint32(0, body.length, true);
  if (compressed) {
    frame[5] = 1;
    view.setUint32(6, message.length, true);
  }
  frame.set(body, start);
  return frame;
}

/** The frame that begins at `at`, as far as its first bytes tell. */
export interface FrameHead {
  compressed: boolean;
  /** Where its body begins and ends, and where the next frame follows. */
  start: number;
  bodyEnd: number;
  end: number;
}

/** Reads the head of a frame; undefined while too little of it is there. Throws when it can't be one. */
export function readHead(bytes: Uint8Array, at: number): FrameHead | undefined {
  const there = bytes.length - at;
  if (there < PLAIN) return undefined;
  const length = uint32(bytes, at);
  if (length > MAX_BODY || length < PROBE_LENGTH) throw new FrameError(`a body of ${length} bytes`);
  const compressed = bytes[at + 5] !== 0;
  const start = at + (compressed ? COMPRESSED : PLAIN);
  if (compressed) {
    if (there >= COMPRESSED + 2) checkCompressed(bytes, start, length);
  } else if (there >= PLAIN + Math.min(length, HEAD)) {
    checkMessage(bytes, start, length);
  }
  const bodyEnd = start + length;
  return { compressed, start, bodyEnd, end: at + padded(bodyEnd - at) };
}

/** The inner message of a frame that is there as a whole. */
export function readBody(bytes: Uint8Array, head: FrameHead): Uint8Array {
  const body = bytes.subarray(head.start, head.bodyEnd);
  const message = head.compressed ? inflate(body, uint32(bytes, head.start - 4)) : body;
  checkMessage(message, 0, message.length);
  return message;
}

/** The lengths of frame and payload must agree: this is how a damaged frame shows before it swallows the next ones. */
function checkMessage(bytes: Uint8Array, at: number, length: number): void {
  if (isProbe(bytes, at)) return;
  const payload = length < HEAD ? -1 : uint32(bytes, at + 4);
  if (payload !== length - HEAD) throw new FrameError(`a payload of ${payload} bytes in a body of ${length}`);
}

/** Compression hardly ever makes a body longer, never a thousand times shorter, and begins with a mark of its own. */
function checkCompressed(bytes: Uint8Array, at: number, length: number): void {
  const inflated = uint32(bytes, at - 4);
  const possible = inflated <= MAX_BODY && length <= inflated * 1.01 + 64 && inflated <= length * 1100;
  if (!possible) throw new FrameError(`${length} bytes that are to inflate to ${inflated}`);
  if ((bytes[at] & 15) !== 8 || ((bytes[at] << 8) | bytes[at + 1]) % 31) throw new FrameError('not a compressed body');
}

function inflate(body: Uint8Array, length: number): Uint8Array {
  // one byte of room to spare shows a body that goes on; it is never inflated further
  const out = unzlibSync(body, { out: new Uint8Array(length + 1) });
  if (out.length !== length) throw new FrameError('cmd package contente uncompress error!');
  return out;
}

function padded(length: number): number {
  return (length + 7) & ~7;
}

function uint32(bytes: Uint8Array, at: number): number {
  return (bytes[at] | (bytes[at + 1] << 8) | (bytes[at + 2] << 16) | (bytes[at + 3] << 24)) >>> 0;
}
