import type { Hint } from '../../tools/tour/hints.ts';

/** To the map of the guild war. */
export const WAR = ['btnCross', '为公会打下一座城', 'wait 500'];

/** The ring of the first city in the list at the side: in the morning one to bid on, later the one that his guild attacks. */
const ringAt = (hour: number) => [`hour ${hour}`, ...WAR, 'listState.state', 'btnHide', 'wait 700', 'boxMap'];

export default {
  ways: {
    guildPK: WAR,
    guildPK8: [...ringAt(21), 'opt1', 'listRecord.btnVideo'],
    guildPK11: [...ringAt(13), 'opt3'],
    guildPK12: [...ringAt(13), 'opt2'],
    guildPK15: [...ringAt(21), 'opt1'],
    guildPK16: [...ringAt(13), 'opt0'],
    guildPK18: [...ringAt(9), 'opt3'],
    guildPK21: [...ringAt(13), 'opt4'],
    guildPK25: [...WAR, 'labFightStage'],
  },
} satisfies Hint;
