/**
 * Brings the bytes of an address, or throws. `arrived` hears the length of every piece that comes in, and that of the whole as
 * the server has stated it: if that presses it for the way, it unpacks to more.
 */
export type Transport = (
  address: string,
  signal: AbortSignal,
  arrived: (length: number, stated: number) => void,
) => Promise<Uint8Array<ArrayBuffer>>;

export const overHttp: Transport = async (address, signal, arrived) => {
  // to begin takes up to a millisecond: a page that is seen does it after the frame that asks, which may want many files,
  // but a hidden one would wait a second for its timer
  if (globalThis.document?.hidden === false) await new Promise((next) => setTimeout(next));
  const response = await fetch(address, { signal });
  if (!response.ok || !response.body) throw new Error(`the server answered ${response.status}`);
  const stated = Number(response.headers.get('content-length')) || Number.POSITIVE_INFINITY;
  const pieces: Uint8Array<ArrayBuffer>[] = [];
  let length = 0;
  const reader = response.body.getReader();
  for (let next = await reader.read(); !next.done; next = await reader.read()) {
    pieces.push(next.value);
    length += next.value.length;
    arrived(next.value.length, stated);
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
