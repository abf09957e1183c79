import { ByteArray } from '#vesk/tools/bytes/ByteArray';

/** The text of a file that holds one: its name, its length and itself, deflated. */
export function readPackedText(file: Uint8Array): string {
  const bytes = new ByteArray(file);
  bytes.uncompress();
  bytes.readUTF();
  return bytes.readUTFBytes(bytes.readInt());
}
