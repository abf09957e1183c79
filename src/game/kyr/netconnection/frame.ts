import { unzlibSync, zlibSync } from 'fflate';
import { ByteArray } from '#vesk/tools/bytes/ByteArray';
import { BytesHelper } from '#vesk/tools/bytes/BytesHelper';
import { BytesType, BytesUtil } from '#vesk/tools/bytes/BytesUtil';
import { isIntact } from '#vesk/tools/bytes/unpack';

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
 *              the payload; what follows it means nothing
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
  const message = new ByteArray(new Uint8Array(HEAD + payload.length));
  for (const byte of [254, 0, main, sub]) message.writeByte(byte);
  BytesUtil.write('length', message, BytesType.INT, 4, payload.length);
  BytesUtil.write('payload', message, BytesType.BYTES, payload.length, new ByteArray(payload));
  return message.bytes;
}

export function makeFrame(message: Uint8Array, compressed = false): Uint8Array<ArrayBuffer> {
  const body = compressed ? zlibSync(message) : message;
  const start = compressed ? COMPRESSED : PLAIN;
  const frame = new Uint8Array(padded(start + body.length));
  const out = new ByteArray(frame);
  BytesHelper.writeUInt(body.length, out);
  out.writeByte(0);
  out.writeBoolean(compressed);
  if (compressed) BytesHelper.writeUInt(message.length, out);
  out.writeArrayBuffer(body);
  return frame;
}

/** The frame that begins at `at`, as far as its first bytes tell. */
interface FrameHead {
  compressed: boolean;
  /** Where its body begins and ends, and where the next frame follows. */
  start: number;
  bodyEnd: number;
  end: number;
}

/**
 * Reads the head of a frame: undefined while too little of it is there, or what is wrong with it as a text. An `exact` one
 * has nothing behind its payload, which few bytes say by chance.
 */
export function readHead(bytes: Uint8Array, at: number, exact = false): FrameHead | string | undefined {
  const there = bytes.length - at;
  if (there < PLAIN) return undefined;
  const length = uint32(bytes, at);
  if (length > MAX_BODY || length < PROBE_LENGTH) return `a body of ${length} bytes`;
  const compressed = bytes[at + 5] !== 0;
  const start = at + (compressed ? COMPRESSED : PLAIN);
  let fault: string | undefined;
  if (compressed) {
    if (there >= COMPRESSED + 2) fault = faultOfCompressed(bytes, start, length);
  } else if (there >= PLAIN + Math.min(length, HEAD)) {
    fault = faultOfMessage(bytes, start, length, exact);
    if (!fault && !exact && runsIntoNext(bytes, start, length)) fault = `a body of ${length} bytes with a frame in it`;
  }
  const bodyEnd = start + length;
  return fault ?? { compressed, start, bodyEnd, end: at + padded(bodyEnd - at) };
}

/** The inner message of a frame that is there as a whole, up to the end of its payload. */
export function readBody(bytes: Uint8Array, head: FrameHead): Uint8Array {
  const body = bytes.subarray(head.start, head.bodyEnd);
  const message = head.compressed ? inflate(body, uint32(bytes, head.start - 4)) : body;
  const fault = faultOfMessage(message, 0, message.length, false);
  if (fault) throw new FrameError(fault);
  const end = isProbe(message) ? PROBE_LENGTH : HEAD + payloadLength(message);
  return end < message.length ? message.subarray(0, end) : message;
}

function payloadLength(message: Uint8Array): number {
  const head = new ByteArray(message);
  head.position = 4;
  return BytesUtil.read('length', head, BytesType.INT, 4) ?? 0;
}

/** The payload must fit into the body: this is how a damaged frame shows before it swallows the next ones. */
function faultOfMessage(bytes: Uint8Array, at: number, length: number, exact: boolean): string | undefined {
  if (isProbe(bytes, at)) return undefined;
  if (length < HEAD) return `a body of ${length} bytes`;
  const payload = uint32(bytes, at + 4);
  const fits = exact ? payload === length - HEAD : payload <= length - HEAD;
  return fits ? undefined : `a payload of ${payload} bytes in a body of ${length}`;
}

/** Whether a plain body goes on behind its payload only because its length lies: then the next frame begins there. */
function runsIntoNext(bytes: Uint8Array, start: number, length: number): boolean {
  if (isProbe(bytes, start)) return false;
  const next = start - PLAIN + padded(PLAIN + HEAD + uint32(bytes, start + 4));
  if (next >= start + length || next + PLAIN + HEAD > bytes.length) return false;
  return typeof readHead(bytes, next, true) === 'object';
}

/** Compression hardly ever makes a body longer, never a thousand times shorter, and begins with a mark of its own. */
function faultOfCompressed(bytes: Uint8Array, at: number, length: number): string | undefined {
  const inflated = uint32(bytes, at - 4);
  const possible = inflated <= MAX_BODY && length <= inflated * 1.01 + 64 && inflated <= length * 1100;
  if (!possible) return `${length} bytes that are to inflate to ${inflated}`;
  if ((bytes[at] & 15) !== 8 || ((bytes[at] << 8) | bytes[at + 1]) % 31) return 'not a compressed body';
  return undefined;
}

function inflate(body: Uint8Array, length: number): Uint8Array {
  // one byte of room to spare shows a body that goes on; it is never inflated further
  const out = unzlibSync(body, { out: new Uint8Array(length + 1) });
  if (out.length !== length) throw new FrameError('cmd package contente uncompress error!');
  if (!isIntact(body, out)) throw new FrameError('a compressed body that belies its checksum');
  return out;
}

function padded(length: number): number {
  return (length + 7) & ~7;
}

function uint32(bytes: Uint8Array, at: number): number {
  const field = new ByteArray(bytes);
  field.position = at;
  return BytesHelper.readUInt(field);
}
