import type { Id } from '#game/kyr/netconnection/Id';
import { withoutDevice } from '../accounts.ts';
import { BadRequest, type Call, recordOf, type Services, TooOften } from './Call.ts';

/** Anybody may report, so only the latest are kept, and of a long error its beginning. */
const KEPT = 1000;
const LONGEST_ERROR = 4000;
const SERVED_FROM_VIP = 8;
/** What one player may say of another. */
const REASONS = ['advertising', 'insults', 'his name', 'cheating'];
const LONGEST_DETAIL = 100;

function keep<Report>(all: Report[], report: Report): void {
  if (all.push(report) > KEPT) all.shift();
}

function needPatience({ may }: Call): void {
  if (!may('report')) throw new TooOften('there are too many reports from your address');
}

/** Milestones and errors that clients report. They are kept for whoever watches the world, the latest last. */
export const reports: Services = {
  '/statistics'({ world, query }) {
    keep(world.statistics, Object.fromEntries(query));
    return '';
  },

  '/errorlog'(call) {
    const { world, query, body } = call;
    needPatience(call);
    const told = query.get('errorInfo') ?? new URLSearchParams(body).get('errorInfo') ?? '';
    const text = told.slice(0, LONGEST_ERROR);
    keep(world.errors, text);
    world.log(`client error: ${text}`);
    return '';
  },

  /** A role's report comes back with whatever the page's SDK wants of it: here nothing more. */
  '/api/verification/is_check_1.php': ({ body }) => recordOf(body),
  '/api/getInfo/getVipService.php'({ body }) {
    const { vip = 0 } = recordOf<{ vip: number }>(body);
    return { code: 200, data: { isOpen: Number(vip >= SERVED_FROM_VIP), notice: 'ui/pfAct/kefu.jpg' } };
  },
  '/api/getInfo/getAdvert.php': () => ({ code: 200 }),
  /** One player complains of another. Residents don't mind. */
  '/api/getInfo/getInform.php'(call) {
    const { world, holder, body } = call;
    needPatience(call);
    const { guid, type = 0, content = '' } = recordOf<{ guid: Id; type: number; content: string }>(body);
    if (typeof type !== 'number' || typeof content !== 'string')
      throw new BadRequest('a reason and a text are expected');
    const reported = world.game.roles.find(({ id }) => id === guid);
    const by = world.game.roles.find(({ account }) => withoutDevice(account) === holder);
    if (reported && by) {
      const words = content.slice(0, LONGEST_DETAIL);
      // what begins alike is left out when it becomes too much, so his name comes first
      world.log(`${by.name} reports ${reported.name} for ${REASONS[type] ?? 'no reason'}: "${words}"`);
    }
    return { code: 200 };
  },
  '/api/SendSource.php': () => '',
};
