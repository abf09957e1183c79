import { request } from '#engine';

/** After so long without an answer a web service counts as silent, in ms. */
const PATIENCE = 15_000;

interface Question {
  /** Makes it a POST. */
  body?: string;
  timeout?: number;
}

/** The text that a web service answers. Fails, with words for the player, when it refuses or says nothing. */
export function ask(url: string, { body, timeout = PATIENCE }: Question = {}): Promise<string> {
  return new Promise((answer, fail) => {
    request({ url, method: body === undefined ? 'GET' : 'POST', body, timeout }, ({ ok, status, text }) => {
      if (ok) answer(text);
      else fail(new Error(status ? `服务器拒绝了请求（${status}）` : '服务器没有应答'));
    });
  });
}

/** The same for a service that answers with a record. */
export async function askRecord<Kind extends object>(url: string, question?: Question): Promise<Partial<Kind>> {
  const text = await ask(url, question);
  const record = parseRecord<Kind>(text);
  if (!record) throw new Error('服务器的回复无法识别');
  return record;
}

/** The record that a text holds as JSON, if it does. */
export function parseRecord<Kind extends object>(text: string): Partial<Kind> | undefined {
  try {
    const value = JSON.parse(text);
    return typeof value === 'object' && value && !Array.isArray(value) ? value : undefined;
  } catch {
    return undefined;
  }
}
