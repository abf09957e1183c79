import { readdirSync, readFileSync } from 'node:fs';
import { join, resolve } from 'node:path';
import type { Type } from 'protobufjs';
import type { AnswerId, Partly, RequestId } from '#game/kyr/netconnection/command';
import { HEAD, makeMessage } from '#game/kyr/netconnection/frame';
import { decode, encode, misfit, Schemas } from '#game/kyr/netconnection/Schemas';

const FOLDER = resolve(import.meta.dirname, '../../proto');

export const schemaTexts = Object.fromEntries(
  readdirSync(FOLDER)
    .filter((name) => name.endsWith('.proto'))
    .map((name) => [name, readFileSync(join(FOLDER, name), 'utf8')]),
);
export const schemas = new Schemas(schemaTexts);

/** The messages of what the client sends and of what it receives, by command id. "-" is nothing but its id. */
const requests = new Map<string, string>();
const answers = new Map<string, string>();
for (const line of readFileSync(join(FOLDER, 'commands.tsv'), 'utf8').trimEnd().split('\n')) {
  const [cmd = '', direction, message = ''] = line.split('\t');
  if (direction !== 'in') requests.set(cmd, message);
  if (direction !== 'out') answers.set(cmd, message);
}

const typeOf = (message = '-') => (message === '-' ? undefined : schemas.find(`netData.${message}`));

/** The type of what the client receives; undefined for a command that is nothing but its id. */
export const answerType = (cmd: AnswerId): Type | undefined => typeOf(answers.get(cmd));

/** The same for what it sends. */
export const requestType = (cmd: RequestId): Type | undefined => typeOf(requests.get(cmd));

/** What a client asks for. Throws when no client may say this. */
export function readRequest(message: Uint8Array): { cmd: RequestId; body: unknown } {
  const cmd = `${message[2]}.${message[3]}` as RequestId;
  if (!requests.has(cmd)) throw new Error(`no client sends "${cmd}"`);
  const type = requestType(cmd);
  return { cmd, body: type ? decode(type, message.subarray(HEAD)) : null };
}

export function writeAnswer(cmd: AnswerId, body: Partly<object> = {}): Uint8Array {
  const type = answerType(cmd);
  const problem = type && misfit(type, body);
  if (problem) throw new Error(`"${cmd}" can't be sent: ${problem}`);
  const [main, sub] = cmd.split('.').map(Number);
  return makeMessage(main!, sub!, type ? encode(type, body) : new Uint8Array(0));
}
