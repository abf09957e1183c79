import { recordOf, type Services } from './Call.ts';

/** Milestones and errors that clients report. They are kept for whoever watches the world, the latest last. */
export const reports: Services = {
  '/statistics'({ world, query }) {
    world.statistics.push(Object.fromEntries(query));
    return '';
  },

  '/errorlog'({ world, query, body }) {
    const text = query.get('errorInfo') ?? new URLSearchParams(body).get('errorInfo') ?? '';
    world.errors.push(text);
    world.log(`client error: ${text}`);
    return '';
  },

  /** A role's report comes back with whatever the page's SDK wants of it: here nothing more. */
  '/api/verification/is_check_1.php': ({ body }) => recordOf(body),
  '/api/getInfo/getAdvert.php': () => ({ code: 200 }),
  '/api/getInfo/getInform.php': () => ({ code: 200 }),
  '/api/SendSource.php': () => '',
};
