/**
 * Brings the bytes of an address, or throws. At every piece that comes in, `arrived` hears what share is there, and how long
 * that piece was on the line.
 */
export type Transport = (
  address: string,
  signal: AbortSignal,
  arrived: (share: number, length: number) => void,
) => Promise<Uint8Array<ArrayBuffer>>;

/** Texts and programs unpack to about so many times their length. */
const PRESSED = 4;

export const overHttp: Transport = async (address, signal, arrived) => {
  // to begin takes up to a millisecond: a page that is seen does it after the frame that asks, which may want many files,
  // but a hidden one would wait a second for its timer
  if (globalThis.document?.hidden === false) await new Promise((next) => setTimeout(next));
  const response = await fetch(address, { signal });
  if (!response.ok || !response.body) throw new Error(`the server answered ${response.status}`);
  const stated = Number(response.headers.get('content-length')) || Number.POSITIVE_INFINITY;
  // what is stated is the length before it is unpacked
  const pressed = response.headers.get('content-encoding') ? PRESSED : 1;
  const pieces: Uint8Array<ArrayBuffer>[] = [];
  let length = 0;
  const reader = response.body.getReader();
  for (let next = await reader.read(); !next.done; next = await reader.read()) {
    pieces.push(next.value);
    length += next.value.length;
    arrived(Math.min(0.99, length / pressed / stated), next.value.length / pressed);
  }
  if (pieces.length === 1) return pieces[0]!;
  const bytes = new Uint8Array(length);
  let at = 0;
  for (const piece of pieces) {
    bytes.set(piece, at);
    at += piece.length;
  }
  return bytes;
};
