import type { World } from '../index.ts';

/** One question to a web service. */
export interface Call {
  world: World;
  /** The world's address as the asker knows it. */
  address: string;
  query: URLSearchParams;
  body: string;
}

/** Answers with a text as it is, with anything else as JSON, and with nothing by an empty text. */
export type Service = (call: Call) => unknown;

/** The services of one feature by their paths. */
export type Services = Record<string, Service>;

/** A fault of the asker, told with status 400. */
export class BadRequest extends Error {}

/** The record that a body, or a field of the query, holds as JSON. */
export function recordOf<Kind extends object>(text: string | null): Partial<Kind> {
  try {
    const record = JSON.parse(text ?? '');
    if (typeof record === 'object' && record && !Array.isArray(record)) return record;
  } catch {}
  throw new BadRequest('a JSON record was expected');
}
