/*
 * Checks a player's text with isBanned and returns it unchanged, with status 1 if others may read
 * it and 0 if not.
 */
import { isBanned } from '../banned.ts';
import { BadRequest, recordOf, type Services } from './Call.ts';

const BAD = 0;
const GOOD = 1;

/** Whether others may read what a player has written. */
export const texts: Services = {
  '/api/getInfo/getSpeech.php'({ body }) {
    const { content = '' } = recordOf<{ content: unknown }>(body);
    if (typeof content !== 'string') throw new BadRequest('content has to be a text');
    return { code: 200, data: { status: isBanned(content) ? BAD : GOOD, content } };
  },
};
