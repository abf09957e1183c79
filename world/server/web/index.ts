import type { IncomingMessage, ServerResponse } from 'node:http';
import type { World } from '../index.ts';
import { account } from './account.ts';
import { BadRequest, type Services } from './Call.ts';
import { login } from './login.ts';
import { notices } from './notices.ts';
import { reports } from './reports.ts';
import { rights } from './rights.ts';
import { storage } from './storage.ts';
import { testPay } from './testPay.ts';
import { texts } from './texts.ts';

const SERVICES: Services = {
  ...account,
  ...login,
  ...notices,
  ...reports,
  ...rights,
  ...storage,
  ...testPay,
  ...texts,
};
/** No honest client sends more. */
const LONGEST_BODY = 1_000_000;

async function bodyOf(request: IncomingMessage): Promise<string> {
  const parts: Buffer[] = [];
  let length = 0;
  for await (const part of request) {
    length += part.length;
    if (length > LONGEST_BODY) throw new BadRequest('the body is too long');
    parts.push(part);
  }
  return Buffer.concat(parts).toString();
}

/** Answers if one of the web services is meant, else gives false. */
export async function serveWeb(
  world: World,
  path: string,
  query: URLSearchParams,
  request: IncomingMessage,
  response: ServerResponse,
): Promise<boolean> {
  const service = Object.hasOwn(SERVICES, path) ? SERVICES[path]! : undefined;
  if (!service) return false;
  const headers = { 'access-control-allow-origin': '*', 'cache-control': 'no-store' };
  try {
    const scheme = request.headers['x-forwarded-proto'] ?? 'http';
    const address = `${scheme}://${request.headers.host}/`;
    const answer = service({ world, address, query, body: await bodyOf(request) });
    // what was promised must survive a crash
    world.store.save();
    const isText = typeof answer === 'string';
    const type = isText ? 'text/plain; charset=utf-8' : 'application/json';
    response.writeHead(200, { ...headers, 'content-type': type }).end(isText ? answer : JSON.stringify(answer));
  } catch (error) {
    if (!(error instanceof BadRequest)) throw error;
    response.writeHead(400, headers).end(error.message);
  }
  return true;
}
