import { readdirSync, readFileSync } from 'node:fs';
import { join, resolve } from 'node:path';
import type { Type } from 'protobufjs';
import type { AnswerId, Partly, RequestId } from '#game/kyr/netconnection/command';
import { HEAD, makeMessage } from '#game/kyr/netconnection/frame';
import { decode, encode, misfit, Schemas } from '#game/kyr/netconnection/Schemas';

const FOLDER = resolve(import.meta.dirname, '../../proto');

const files = readdirSync(FOLDER).filter((name) => name.endsWith('.proto'));
export const schemas = new Schemas(files.map((name) => readFileSync(join(FOLDER, name), 'utf8')));

/** The messages by command id, seen from the client: what it sends, and what it receives. */
const messages = { out: new Map<string, Type | undefined>(), in: new Map<string, Type | undefined>() };
for (const line of readFileSync(join(FOLDER, 'commands.tsv'), 'utf8').trimEnd().split('\n')) {
  const [cmd = '', direction, message] = line.split('\t');
  const type = message === '-' ? undefined : schemas.find(`netData.${message}`);
  if (direction !== 'in') messages.out.set(cmd, type);
  if (direction !== 'out') messages.in.set(cmd, type);
}

/** What a client asks for. Throws when no client may say this. */
export function readRequest(message: Uint8Array): { cmd: RequestId; body: unknown } {
  const cmd = `${message[2]}.${message[3]}` as RequestId;
  if (!messages.out.has(cmd)) throw new Error(`no client sends "${cmd}"`);
  const type = messages.out.get(cmd);
  return { cmd, body: type ? decode(type, message.subarray(HEAD)) : null };
}

export function writeAnswer(cmd: AnswerId, body: Partly<object> = {}): Uint8Array {
  const type = messages.in.get(cmd);
  const problem = type && misfit(type, body);
  if (problem) throw new Error(`"${cmd}" can't be sent: ${problem}`);
  const [main, sub] = cmd.split('.').map(Number);
  return makeMessage(main!, sub!, type ? encode(type, body) : new Uint8Array(0));
}
