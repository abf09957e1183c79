import type { Hint } from '../../tools/tour/hints.ts';
import { EPIC } from './ladder.tour.ts';

const map = [...EPIC, 'drag listEpic 0,-600', 'wait 1000', '为公会打下一座城', 'wait 1000'];
const affairs = [...map, 'tabClanBattle.item1'];

export default {
  ways: {
    guildPK1: affairs,
    guildPK2: [...affairs, '队伍'],
    guildPK3: [...affairs, '城池'],
    guildPK20: [...affairs, 'btnIntro'],
    guildPK23: [...map, 'tabClanBattle.item0'],
    guildPK10: [...map, 'tabClanBattle.item2'],
    guildpk27: [...map, 'tabClanBattle.item3'],
  },
} satisfies Hint;
