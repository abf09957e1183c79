import type { Answers, Requests } from './generated/messages.ts';

export type * from './generated/messages.ts';

/** A record of which any part may be left out: what isn't sent arrives as 0, "", false, an empty list or null. */
export type Partly<T> = T extends readonly (infer Entry)[]
  ? readonly Partly<Entry>[]
  : T extends object
    ? { readonly [Key in keyof T]?: Partly<T[Key]> }
    : T;

export type RequestId = keyof Requests;
export type AnswerId = keyof Answers;

/** A command in either direction, or a number under which the server only tells results. */
export type CommandId = `${number}.${number}`;

/**
 * Requests that are asked for in other words than their message has, and answers that are heard in other words. Each has a
 * customizer that translates, and is entered beside it:
 *
 *     declare module '#game/kyr/netconnection/command' {
 *       interface CustomAnswers { [MailCmd.RET_MAIL_LIST]: Mailbox }
 *     }
 */
// biome-ignore lint/suspicious/noEmptyInterface: the customizers fill it
export interface CustomRequests {}
// biome-ignore lint/suspicious/noEmptyInterface: the customizers fill it
export interface CustomAnswers {}

/** What is asked for with a command. */
export type RequestBody<Cmd extends RequestId> = Cmd extends keyof CustomRequests
  ? CustomRequests[Cmd]
  : Partly<Requests[Cmd]>;

/** What the listeners of a command get. */
export type AnswerBody<Cmd extends AnswerId> = Cmd extends keyof CustomAnswers ? CustomAnswers[Cmd] : Answers[Cmd];

/** The two numbers of a command id. Ids that no command has, such as "6.14x", leave as the digits that they begin with. */
export function numbersOf(cmd: string): [main: number, sub: number] {
  const [main = '', sub = ''] = cmd.split('.');
  return [Number.parseInt(main, 10), Number.parseInt(sub, 10)];
}
