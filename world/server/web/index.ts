import type { IncomingMessage, ServerResponse } from 'node:http';
import { holderOf } from '../accounts.ts';
import type { World } from '../index.ts';
import { account } from './account.ts';
import { BadRequest, NotHere, type Services } from './Call.ts';
import { comments } from './comments.ts';
import { login } from './login.ts';
import { notices } from './notices.ts';
import { orders } from './orders.ts';
import { reports } from './reports.ts';
import { rights } from './rights.ts';
import { storage } from './storage.ts';
import { testPay } from './testPay.ts';
import { texts } from './texts.ts';

const SERVICES: Services = {
  ...account,
  ...comments,
  ...login,
  ...notices,
  ...orders,
  ...reports,
  ...rights,
  ...storage,
  ...testPay,
  ...texts,
};
/** No honest client sends more. */
const LONGEST_BODY = 100_000;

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

/** What an address asks for. */
export interface Asked {
  path: string;
  query: URLSearchParams;
  pass?: string;
}

/** The addresses that an account is given begin with its pass: `/for/<pass>/storage`. */
export function readAddress(url: string): Asked {
  const [, pass, path = '', query] = /^(?:\/for\/([^/?]+))?([^?]*)\??(.*)/s.exec(url)!;
  return { path, query: new URLSearchParams(query), pass };
}

/** Answers if one of the web services is meant, else gives false. */
export async function serveWeb(
  world: World,
  { path, query, pass }: Asked,
  request: IncomingMessage,
  response: ServerResponse,
): Promise<boolean> {
  const service = Object.hasOwn(SERVICES, path) ? SERVICES[path]! : undefined;
  if (!service) return false;
  // any page may ask: what concerns an account takes its pass, and no foreign page is given one by name
  const headers = { 'access-control-allow-origin': '*', 'cache-control': 'no-store' };
  try {
    const { origin = world.url, host, 'x-forwarded-proto': scheme = 'http' } = request.headers;
    const local = world.sideDoor?.knows(request) ?? false;
    const address = local ? new URL('/', origin).href : (world.address ?? `${scheme}://${host}/`);
    if (!URL.canParse(address)) throw new BadRequest('there is no such host');
    const holder = pass && holderOf(world.store, pass);
    const may = world.visitors.admit(request);
    const answer = service({ world, address, holder, local, query, body: await bodyOf(request), may });
    const isSaved = await world.store.saved().then(
      () => true,
      () => false,
    );
    // the store has told why
    if (!isSaved) {
      response.writeHead(500, headers).end();
      return true;
    }
    const isText = typeof answer === 'string';
    const type = isText ? 'text/plain; charset=utf-8' : 'application/json';
    response.writeHead(200, { ...headers, 'content-type': type }).end(isText ? answer : JSON.stringify(answer));
  } catch (error) {
    // whoever closes his page in the middle of a question has found no fault of ours
    if (error === request.errored) return true;
    if (!(error instanceof BadRequest)) throw error;
    const location = error instanceof NotHere ? world.sideDoor?.wayFor(request) : undefined;
    if (location) response.writeHead(307, { ...headers, location }).end();
    else response.writeHead(error.status, headers).end(error.message);
  }
  return true;
}
