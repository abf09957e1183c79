/*
 * Lists tap routes into the line-up screens and reads the line-ups twice, from the client and from
 * the server. Both readings go through `byType`, so they have the same keys and the same shape:
 * the ids of the heroes and the power.
 */
import type { Hint } from '../../tools/tour/hints.ts';
import { FmtType, teamsOf } from '../../world/server/game/format/index.ts';

const OVERVIEW = ['btnCard', 'btnFormat'];
const EDITOR = [...OVERVIEW, '进攻阵容', 'listFmt.btnFmt'];
const TYPES = [...FmtType.HUNT_NORMAL, FmtType.HUNT_DEF];

const byType = <Entry>(entry: (type: number) => Entry) => Object.fromEntries(TYPES.map((type) => [type, entry(type)]));

export default {
  ways: {
    biandui: OVERVIEW,
    biandui1: [...OVERVIEW, '预设阵容', 'listFmt.changeName'],
    yingxiongbuzhen: EDITOR,
    yingxiongbuzhen1: [...EDITOR, 'btnRestraint'],
    zhenfa: [...EDITOR, 'btnTactical'],
    zhenfa4: [...EDITOR, 'btnTactical', '战术', 'listTactical#2'],
  },
  books: {
    lineUps: {
      client: ({ managers: { cardFormatManager } }) =>
        byType((type) => ({
          heroes: cardFormatManager.getCardsByFmt(type).map(({ OnlyID }) => OnlyID),
          power: cardFormatManager.getCP(type),
        })),
      server(player) {
        const teams = teamsOf(player, TYPES);
        return byType((type) => {
          // A type that `teamsOf` left out would throw here, so its result has to cover TYPES.
          const { members, power } = teams.get(type)!;
          return { heroes: members.map(({ held }) => held.cardonlyid), power };
        });
      },
    },
  },
} satisfies Hint;
