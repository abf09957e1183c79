import { LogicCmd } from '#game/kyr/logic/LogicCmd';
import type { stCretDefineData } from '#game/kyr/netconnection/command';
import { type Feature, kept } from './kit/index.ts';

/** The slot that says where the tutorial goes on. Without it, it begins. */
const GUIDE = 1;
/** The slots that say on which day the first charge has last shown itself. */
const OFFERED = [27, 34];

export const savedOf = kept('saved', (): stCretDefineData => ({ datas: [] }));

/** Keeps what the client wants to find again, without looking into it. */
export const savedData: Feature = {
  enter: (player) => player.send(LogicCmd.SAVE_DATA, savedOf(player)),
  requests: {
    [LogicCmd.SAVE_DATA](player, { datas }) {
      savedOf(player).datas = datas;
    },
  },
  veteran(player) {
    savedOf(player).datas = [
      { type: GUIDE, data: '0' },
      ...OFFERED.map((type) => ({ type, data: String(player.zone.day) })),
    ];
  },
};
