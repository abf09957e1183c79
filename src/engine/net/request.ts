import { report } from '../base/report.ts';
import { clock } from '../time/clocks.ts';

export interface Request {
  url: string;
  method?: 'GET' | 'POST';
  body?: string;
  /** The body holds fields, as "a=1&b=2". A web server reads them only when it is told so. */
  isForm?: boolean;
  /** How long to wait for the whole answer, in ms; 10 s unless told otherwise. */
  timeout?: number;
}

export interface Reply {
  ok: boolean;
  /** The HTTP status, or 0 when no answer came. */
  status: number;
  text: string;
}

/** Asks a web server. `done` is called once, whatever happens: a request that failed or took too long isn't `ok`. */
export function request(wish: Request, done: (reply: Reply) => void): void {
  const { url, method = 'GET', body, isForm, timeout = 10_000 } = wish;
  const headers = isForm ? { 'content-type': 'application/x-www-form-urlencoded' } : undefined;
  const stop = new AbortController();
  clock.once(timeout, stop, stop.abort);
  ask(url, { method, headers, body, signal: stop.signal })
    .catch((): Reply => ({ ok: false, status: 0, text: '' }))
    .then((reply) => {
      clock.cancelAll(stop);
      done(reply);
    })
    .catch((error) => report(error, `the answer of ${url.split('?')[0]}`));
}

async function ask(url: string, options: RequestInit): Promise<Reply> {
  const response = await fetch(url, options);
  return { ok: response.ok, status: response.status, text: await response.text() };
}
