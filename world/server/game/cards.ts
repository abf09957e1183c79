/*
 * Answers a request for another player's card: finds the role by id in the store and sends its
 * details, or an error code if there is none.
 */
import type { Feature } from './Feature.ts';
import { growthOf } from './role.ts';
import { roleOf } from './roles.ts';

const NO_SUCH_PLAYER = 1;

/** What players see of each other. */
export const cards: Feature = {
  requests: {
    '2.16'(player, { dwOnlyId }) {
      const { store } = player.game.world;
      const role = roleOf(store, dwOnlyId);
      if (!role) {
        player.send('2.17', { errorcode: NO_SUCH_PLAYER });
        return;
      }
      const { level, vip } = growthOf(store, role.id);
      // The platform is that of the asker's game, the zone that of the role itself.
      const { platform: platid } = player.game;
      const who = { myname: role.name, sex: role.sex, onlyId: role.id, lev: level, viplev: vip };
      player.send('2.17', {
        displayInfo: { simpleinfo: { ...who, platid, zoneid: role.zone }, playerlv: level },
        platid,
        zoneid: role.zone,
      });
    },
  },
};
