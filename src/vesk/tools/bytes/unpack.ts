import { unzlibSync } from 'fflate';

/** How many bytes can be added up before the sums have to be cut: they stay whole numbers. */
const STRETCH = 3800;

/** The content of a packed file. Whatever has changed on the way is noticed. */
export function unpack(file: Uint8Array): Uint8Array {
  const bytes = unzlibSync(file);
  if (!isIntact(file, bytes)) throw new Error('校验和不符');
  return bytes;
}

/** Whether what was inflated is what had been packed: the library skips the checksum. */
export function isIntact(packed: Uint8Array, inflated: Uint8Array): boolean {
  return checksum(inflated) === new DataView(packed.buffer, packed.byteOffset).getUint32(packed.length - 4);
}

/** Adler-32, as the format has it at its end. */
function checksum(bytes: Uint8Array): number {
  let a = 1;
  let b = 0;
  for (let at = 0; at < bytes.length; ) {
    for (const end = Math.min(bytes.length, at + STRETCH); at < end; at++) {
      a += bytes[at]!;
      b += a;
    }
    a %= 65521;
    b %= 65521;
  }
  return b * 65536 + a;
}
