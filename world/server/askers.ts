import type { IncomingMessage } from 'node:http';
import { isIP } from 'node:net';

const hostOf = (address: string) => (URL.canParse(address) ? new URL(address) : undefined);

/** Whether a browser asks for a page that isn't ours. */
export function isForeign({ headers }: IncomingMessage): boolean {
  if (headers.origin === undefined) return /^(cross|same)-site$/.test(String(headers['sec-fetch-site']));
  const host = hostOf(headers.origin)?.host;
  return !host || (host !== headers.host && host !== headers['x-forwarded-host']);
}

/**
 * Whether who asks sits at the machine that the world runs on. A proxy's guests don't, and neither does a page that has
 * made its own name point here.
 */
export function isLocal({ headers, socket }: IncomingMessage): boolean {
  const { remoteAddress = '', localAddress } = socket;
  const near = remoteAddress === localAddress || /^(::ffff:)?127\./.test(remoteAddress);
  const name = hostOf(`http://${headers.host}`)?.hostname.replace(/^\[|\]$/g, '') ?? '';
  return near && (name === 'localhost' || isIP(name) > 0) && !headers['x-forwarded-for'] && !headers.forwarded;
}
