/*
 * Gives for each named view the steps that lead to it, as words for hours, waits, typing and taps.
 * Longer ways spread shorter ones and add their own steps, so a change to a shared beginning moves
 * all that build on it.
 */
import type { Hint } from '../../tools/tour/hints.ts';
import { WAR } from './clanBattle.tour.ts';

/**
 * The hour comes first, before the way to the map.
 */
const tab = (index: number, hour = 10) => [`hour ${hour}`, ...WAR, 'wait 1000', `item${index}`];
const convoys = ['hour 13', ...WAR, 'wait 1000', 'imgTransport'];

const founding = [...tab(1), 'imgBuild'];
const titles = [...founding, 'type inputWords 添灯国', 'listCity', 'btnBuild', 'wait 1000', '官职'];
const members = [...titles, 'heads.add'];

export default {
  ways: {
    guildPK23: tab(0),
    guildPK1: tab(1),
    guildPK2: [...tab(1), '队伍'],
    guildPK3: [...tab(1), '城池'],
    guildPK4: titles,
    guildPK19: members,
    guildPK17: [...members, '任 命'],
    guildPK13: [...tab(1), '队伍', '派遣英雄', 'btnDispatch'],
    guildPK20: [...tab(1), 'btnIntro'],
    guildPK22: founding,
    guildPK10: tab(2),
    guildpk27: tab(3),
    guildPK5: convoys,
    guildPK6: [...convoys, '掠夺', 'listPlunder.plunder'],
    guildPK7: [...convoys, '掠夺'],
    guildPK9: [...convoys, '掠夺', 'btnRecord'],
  },
} satisfies Hint;
