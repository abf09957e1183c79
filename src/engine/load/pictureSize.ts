/** The size of a PNG, WebP, JPEG or GIF, read from its head. */
export function pictureSize(bytes: Uint8Array): { width: number; height: number } {
  const view = new DataView(bytes.buffer, bytes.byteOffset, bytes.byteLength);
  const tag = (at: number, length = 4) => String.fromCharCode(...bytes.subarray(at, at + length));
  if (tag(1, 3) === 'PNG') return { width: view.getUint32(16), height: view.getUint32(20) };
  if (tag(0, 3) === 'GIF') return { width: view.getUint16(6, true), height: view.getUint16(8, true) };
  if (tag(8) === 'WEBP') return webpSize(view, tag(12));
  if (view.getUint16(0) === 0xffd8) return jpegSize(view);
  throw new Error('not a picture');
}

/** A WebP is lossy, lossless or extended, and each says its size in its own way. */
function webpSize(view: DataView, chunk: string): { width: number; height: number } {
  if (chunk === 'VP8 ') return { width: view.getUint16(26, true) & 0x3fff, height: view.getUint16(28, true) & 0x3fff };
  if (chunk === 'VP8L') {
    const bits = view.getUint32(21, true);
    return { width: (bits & 0x3fff) + 1, height: ((bits >>> 14) & 0x3fff) + 1 };
  }
  return {
    width: (view.getUint32(24, true) & 0xffffff) + 1,
    height: (view.getUint16(27, true) | (view.getUint8(29) << 16)) + 1,
  };
}

function jpegSize(view: DataView): { width: number; height: number } {
  for (let at = 2; at < view.byteLength; at += 2 + view.getUint16(at + 2)) {
    const marker = view.getUint8(at + 1);
    // the frame headers C0 to CF, without the three that are tables
    if (marker >= 0xc0 && marker <= 0xcf && marker !== 0xc4 && marker !== 0xc8 && marker !== 0xcc) {
      return { width: view.getUint16(at + 7), height: view.getUint16(at + 5) };
    }
  }
  throw new Error('a JPEG without a size');
}
