/*
 * Sends real requests to a small HTTP server on this machine, which answers with the method and
 * the body it got. The path chooses other behaviour, such as a 404 or no answer, and `asked`
 * counts what has reached the server.
 */
import { createServer, type IncomingMessage } from 'node:http';
import type { AddressInfo } from 'node:net';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { clock } from '../time/clocks.ts';
import { type Reply, type Request, request } from './request.ts';

let url = '';
let asked = 0;

const server = createServer(async (question: IncomingMessage, answer) => {
  asked++;
  if (question.url === '/silence') return;
  let body = '';
  for await (const part of question) body += part;
  if (question.url === '/type') body = question.headers['content-type']!;
  answer.writeHead(question.url === '/missing' ? 404 : 200).end(`${question.method} ${body}`);
});

const ask = (path: string, options: Partial<Request> = {}) =>
  new Promise<Reply>((done) => request({ url: url + path, ...options }, done));

beforeAll(async () => {
  // Port 0 lets the system choose a free one, which is known only once the server listens.
  await new Promise<void>((listening) => server.listen(0, '127.0.0.1', listening));
  url = `http://127.0.0.1:${(server.address() as AddressInfo).port}`;
});
// `close` alone would wait for connections that are still open.
afterAll(() => server.close().closeAllConnections());

test('every request gets one answer, also one that fails', async () => {
  expect(await ask('/here')).toEqual({ ok: true, status: 200, text: 'GET ' });
  expect(await ask('/here', { method: 'POST', body: '{"你":1}' })).toEqual({
    ok: true,
    status: 200,
    text: 'POST {"你":1}',
  });
  expect((await ask('/type', { method: 'POST', body: 'a=1', isForm: true })).text).toContain('form-urlencoded');
  expect(await ask('/missing')).toMatchObject({ ok: false, status: 404 });
  // The options are spread last, so this `url` replaces the server's. Here `fetch` itself rejects,
  // which `request` turns into status 0.
  expect(await ask('', { url: 'http://127.0.0.1:1/' })).toEqual({ ok: false, status: 0, text: '' });
});

test('who waits too long, by the clock of the game, gets nothing', async () => {
  const before = asked;
  const reply = ask('/silence', { timeout: 5000 });
  // Waits in real time until the server has the question, so that the timeout ends a request that
  // is truly under way.
  while (asked === before) await new Promise((next) => setTimeout(next, 1));
  clock.advance(5000);
  expect(await reply).toEqual({ ok: false, status: 0, text: '' });
  // The timer is gone from the clock once the reply is handed over.
  expect(clock.pending).toBe(0);
});
