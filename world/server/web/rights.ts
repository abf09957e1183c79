import type { Services } from './Call.ts';

/** Who publishes the game, as the loading and login screens have to say. */
export const rights: Services = {
  '/api/v1/cp/Qualification/check/qualification': () => ({
    code: 200,
    data: {
      qualification: { publish_unit: '栖鸦城', operation_unit: '点灯司' },
      service_url: 'service',
      privary_url: 'privacy',
    },
  }),
};
