import { withoutDevice } from '../accounts.ts';
import type { World } from '../index.ts';
import type { May } from '../Visitors.ts';

/** One question to a web service. */
export interface Call {
  world: World;
  /** The world's address as the asker knows it. */
  address: string;
  /** The account whose pass stands in the address. */
  holder?: string;
  /** It comes from somebody at the machine that the world runs on, and from no foreign page. */
  local: boolean;
  query: URLSearchParams;
  body: string;
  may: May;
}

/** Answers with a text as it is, with anything else as JSON, and with nothing by an empty text. */
type Service = (call: Call) => unknown;

/** The services of one feature by their paths. */
export type Services = Record<string, Service>;

/** A fault of the asker. */
export class BadRequest extends Error {
  readonly status: number = 400;
}

export class Forbidden extends BadRequest {
  override readonly status = 403;
}

/** Nobody honest asks so often. */
export class TooOften extends BadRequest {
  override readonly status = 429;
}

/** This is only for who sits at the machine that the world runs on. */
export class NotHere extends Forbidden {}

export function isOwn({ holder }: Call, named: unknown): named is string {
  return Boolean(holder) && typeof named === 'string' && (named === holder || withoutDevice(named) === holder);
}

/** The account that a question names, which has to be the asker's own. */
export function ownAccount(call: Call, named: unknown): string {
  if (isOwn(call, named)) return named;
  throw new Forbidden('this is not your account');
}

/** No client nests deeper. What does can be read, but never be written again. */
const DEEPEST = 16;

function isDeeper(value: unknown, levels: number): boolean {
  if (typeof value !== 'object' || !value) return false;
  return levels === 0 || Object.values(value).some((part) => isDeeper(part, levels - 1));
}

export const isRecord = (value: unknown): value is object =>
  typeof value === 'object' && value !== null && !Array.isArray(value);

/** The record that a body, or a field of the query, holds as JSON. */
export function recordOf<Kind extends object>(text: string | null): Partial<Kind> {
  try {
    const record: unknown = JSON.parse(text ?? '');
    if (isRecord(record) && !isDeeper(record, DEEPEST)) return record;
  } catch {}
  throw new BadRequest('a JSON record was expected');
}
