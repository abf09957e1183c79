import type { Answers, Requests } from './generated/messages.ts';
import type { Id } from './Id.ts';

export type * from './generated/messages.ts';

/** A record of which any part may be left out: what isn't sent arrives as 0, "", false, an empty list or null. */
export type Partly<T> = T extends readonly (infer Entry)[]
  ? readonly Partly<Entry>[]
  : T extends object
    ? { readonly [Key in keyof T]?: Partly<T[Key]> }
    : T;

export type RequestId = keyof Requests;
export type AnswerId = keyof Answers;

/** Requests that are asked for in other words than their message has; a customizer translates. */
interface Reshaped {
  '1.1': null;
  '3.26': { i64ID: Id; nCnt: number };
}

/** What is asked for with a command. */
export type RequestBody<Cmd extends RequestId> = Cmd extends keyof Reshaped ? Reshaped[Cmd] : Partly<Requests[Cmd]>;

/** The two numbers of a command id. Ids that no command has, such as "6.14x", leave as the digits that they begin with. */
export function numbersOf(cmd: string): [main: number, sub: number] {
  const [main = '', sub = ''] = cmd.split('.');
  return [Number.parseInt(main, 10), Number.parseInt(sub, 10)];
}
