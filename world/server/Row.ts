import { crc32, deflateRawSync, inflateRawSync } from 'node:zlib';

/** `owner` comes first, since who plays changes many records of his at once. `sum` tells whether the disk has kept the others. */
export const TABLE = `CREATE TABLE records (
  owner TEXT NOT NULL, kind TEXT NOT NULL, record BLOB NOT NULL, sum INTEGER NOT NULL, PRIMARY KEY (owner, kind)
) WITHOUT ROWID`;
export const PUT = 'INSERT OR REPLACE INTO records (owner, kind, record, sum) VALUES (?, ?, ?, ?)';

export interface Row {
  owner: string;
  kind: string;
  record: Uint8Array;
  sum: number;
}

/** The key "card.17" has the kind "card." and the owner "17". */
export function partsOf(key: string): [owner: string, kind: string] {
  const start = key.lastIndexOf('.') + 1;
  return [key.slice(start), key.slice(0, start)];
}

const sumOf = (owner: string, kind: string, record: Uint8Array) => crc32(record, crc32(`${kind}${owner}`));

/** A record is its JSON; a longer one is packed, behind a sign that no JSON begins with: so all is read in a fifth of the time. */
const [LONG_TEXT, PACKED] = [2000, 0];

function pack(text: string): Uint8Array {
  const plain = Buffer.from(text);
  return plain.length < LONG_TEXT ? plain : Buffer.concat([Buffer.of(PACKED), deflateRawSync(plain, { level: 1 })]);
}

export function textOf(row: Row): string {
  const { buffer, byteOffset, length } = needWhole(row).record;
  const record = Buffer.from(buffer, byteOffset, length);
  return (record[0] === PACKED ? inflateRawSync(record.subarray(1)) : record).toString();
}

export function rowOf(key: string, text: string): [string, string, Uint8Array, number] {
  const [[owner, kind], record] = [partsOf(key), pack(text)];
  return [owner, kind, record, sumOf(owner, kind, record)];
}

/** Fails if the disk hasn't kept it. Where a file has been cut off, SQLite gives no record at all. */
export function needWhole(row: Row): Row {
  const { owner, kind, record, sum } = row;
  if (record && sumOf(owner, kind, record) === sum) return row;
  throw new Error(`the record "${kind}${owner}" is malformed`);
}
