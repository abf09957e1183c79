import { createHmac, randomBytes, timingSafeEqual } from 'node:crypto';
import type { Store } from './Store.ts';

/** They may change the world while it runs. */
export const isDeveloper = (account: string) => account === 'gm' || account === 'veteran';

/** Some platforms put the kind of device before the account, as in "1_anna". */
export const withoutDevice = (account: string) => account.replace(/^\d_/, '');

const secretOf = (store: Store) => store.get('secret', () => randomBytes(16).toString('hex'));

/** The sign by which a player's launch address proves that the platform has let this account in. */
export const signOf = (store: Store, account: string) =>
  createHmac('md5', secretOf(store)).update(account).digest('hex');

export const isSigned = (store: Store, account: string, sign: string) => same(signOf(store, account), sign);

/** What stands in the addresses of an account's web services, and tells them who asks. It opens no game. */
export function passOf(store: Store, account: string): string {
  const sign = createHmac('sha256', secretOf(store)).update(account).digest().subarray(0, 16);
  return `${Buffer.from(account).toString('base64url')}.${sign.toString('base64url')}`;
}

/** Whose pass this is, unless it is forged. */
export function holderOf(store: Store, pass: string): string | undefined {
  const account = Buffer.from(pass.split('.')[0]!, 'base64url').toString();
  return same(passOf(store, account), pass) ? account : undefined;
}

function same(ours: string, theirs: string): boolean {
  const [a, b] = [Buffer.from(ours), Buffer.from(theirs)];
  return a.length === b.length && timingSafeEqual(a, b);
}
