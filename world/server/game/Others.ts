/*
 * Looks up a person by the id that a client sends and answers with his looks, platform and zone; a
 * refusal goes back in the same answer, carrying only its code.
 */
import { PlayerInterCmd } from '#features/chat/ChatCmd';
import { displayOf, type Feature, need } from './kit/index.ts';

const NO_SUCH_PLAYER = 1;

/** What players see of each other. */
export const Others: Feature = {
  requests: {
    [PlayerInterCmd.EQUIP_INOF](player, { dwOnlyId }) {
      const person = need(player.game.personOf(dwOnlyId), NO_SUCH_PLAYER);
      player.send(PlayerInterCmd.INOF_BACK, {
        displayInfo: displayOf(person),
        platid: player.game.platform,
        zoneid: person.zone.id,
      });
    },
  },
  refused: (player, errorcode) => player.send(PlayerInterCmd.INOF_BACK, { errorcode }),
};
