import { BadRequest, recordOf, type Services } from './Call.ts';

interface StorageRequest {
  type: 'get' | 'set';
  appid: string;
  qid: string;
  data: object;
}

/** What clients keep for an account: one record, read and written as a whole. */
export const storage: Services = {
  '/storage'({ world, query, body }) {
    const { type, appid, qid, data } = recordOf<StorageRequest>(body || query.get('data'));
    const key = `storage.${appid}.${qid}`;
    if (type === 'get') return world.store.get(key, () => ({}));
    if (type !== 'set' || typeof data !== 'object') throw new BadRequest('type has to be "get" or "set" with data');
    world.store.set(key, data);
    return '';
  },
};
