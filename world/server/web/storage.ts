import { BadRequest, isRecord, ownAccount, recordOf, type Services } from './Call.ts';
import { keep, keptFor } from './keeping.ts';

interface StorageRequest {
  type: 'get' | 'set';
  appid: string;
  qid: string;
  data: object;
}

/** The number by which the publisher knows this game. */
export const GAME_ID = 1;
const KIND = `storage.${GAME_ID}`;

/** What clients keep for an account: one record, read and written as a whole. */
export const storage: Services = {
  '/storage'(call) {
    const { world, query, body } = call;
    const { type, appid, qid, data } = recordOf<StorageRequest>(body || query.get('data'));
    const account = ownAccount(call, qid);
    if (appid !== String(GAME_ID)) throw new BadRequest('there is no such game');
    if (type === 'get') return keptFor(world, KIND, account) ?? {};
    if (type !== 'set' || !isRecord(data)) throw new BadRequest('type has to be "get" or "set" with data');
    keep(world, KIND, account, data);
    return '';
  },
};
