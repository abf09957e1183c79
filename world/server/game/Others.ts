import { displayOf, type Feature, need } from './kit/index.ts';

const NO_SUCH_PLAYER = 1;

/** What players see of each other. */
export const Others: Feature = {
  requests: {
    '2.16'(player, { dwOnlyId }) {
      const person = need(player.game.personOf(dwOnlyId), NO_SUCH_PLAYER);
      player.send('2.17', { displayInfo: displayOf(person), platid: player.game.platform, zoneid: person.zone.id });
    },
  },
  refused: (player, errorcode) => player.send('2.17', { errorcode }),
};
