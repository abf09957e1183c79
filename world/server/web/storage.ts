import { BadRequest, isRecord, ownAccount, recordOf, type Services } from './Call.ts';

interface StorageRequest {
  type: 'get' | 'set';
  appid: string;
  qid: string;
  data: object;
}

/** The number by which the publisher knows this game. */
export const GAME_ID = 1;
/** How much an account may keep, in bytes. Its settings take a few hundred. */
const ROOM = 32_000;

/** What clients keep for an account: one record, read and written as a whole. */
export const storage: Services = {
  '/storage'(call) {
    const { world, query, body } = call;
    const { type, appid, qid, data } = recordOf<StorageRequest>(body || query.get('data'));
    const key = `storage.${GAME_ID}.${ownAccount(call, qid)}`;
    if (appid !== String(GAME_ID)) throw new BadRequest('there is no such game');
    if (type === 'get') return world.store.find(key) ?? {};
    if (type !== 'set' || !isRecord(data)) throw new BadRequest('type has to be "get" or "set" with data');
    if (Buffer.byteLength(JSON.stringify(data)) > ROOM) throw new BadRequest('there is no room for so much');
    world.store.set(key, data);
    return '';
  },
};
