import type { Answers } from '#game/kyr/netconnection/command';
import type { Feature } from './Feature.ts';
import type { Player } from './Player.ts';

const savedOf = (player: Player) => player.state('saved', (): Answers['2.7'] => ({ datas: [] }));

/** Keeps what the client wants to find again, without looking into it. */
export const savedData: Feature = {
  enter: (player) => player.send('2.7', savedOf(player)),
  requests: {
    '2.7'(player, { datas }) {
      savedOf(player).datas = datas;
    },
  },
};
