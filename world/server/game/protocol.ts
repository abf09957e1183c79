import { readdirSync, readFileSync } from 'node:fs';
import { join, resolve } from 'node:path';
import type { Type } from 'protobufjs';
import type { AnswerId, Partly, RequestId } from '#game/kyr/netconnection/command';
import { HEAD, makeMessage } from '#game/kyr/netconnection/frame';
import { decode, encode, misfit, Schemas } from '#game/kyr/netconnection/Schemas';

const FOLDER = resolve(import.meta.dirname, '../../proto');

export const schemaTexts = readdirSync(FOLDER)
  .filter((name) => name.endsWith('.proto'))
  .map((name) => readFileSync(join(FOLDER, name), 'utf8'));
export const schemas = new Schemas(schemaTexts);

/** What the client sends and what it receives, by command id; undefined for a command that is nothing but its id. */
export const requestTypes = new Map<string, Type | undefined>();
export const answerTypes = new Map<string, Type | undefined>();
for (const line of readFileSync(join(FOLDER, 'commands.tsv'), 'utf8').trimEnd().split('\n')) {
  const [cmd = '', direction, message] = line.split('\t');
  const type = message === '-' ? undefined : schemas.find(`netData.${message}`);
  if (direction !== 'in') requestTypes.set(cmd, type);
  if (direction !== 'out') answerTypes.set(cmd, type);
}

/** What a client asks for. Throws when no client may say this. */
export function readRequest(message: Uint8Array): { cmd: RequestId; body: unknown } {
  const cmd = `${message[2]}.${message[3]}` as RequestId;
  if (!requestTypes.has(cmd)) throw new Error(`no client sends "${cmd}"`);
  const type = requestTypes.get(cmd);
  return { cmd, body: type ? decode(type, message.subarray(HEAD)) : null };
}

export function writeAnswer(cmd: AnswerId, body: Partly<object> = {}): Uint8Array {
  const type = answerTypes.get(cmd);
  const problem = type && misfit(type, body);
  if (problem) throw new Error(`"${cmd}" can't be sent: ${problem}`);
  const [main, sub] = cmd.split('.').map(Number);
  return makeMessage(main!, sub!, type ? encode(type, body) : new Uint8Array(0));
}
