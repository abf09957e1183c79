import type { Services } from './Call.ts';

/** Where the launch arguments come from. A name in the page's address (?username=anna) plays as somebody else. */
export const launch: Services = {
  '/args.json': ({ world, address, query }) => world.launchArguments(query.get('username') || 'player', address),
};
