import type { Hint } from '../../tools/tour/hints.ts';

/** To the map of the guild war. */
export const WAR = ['btnCross', '为公会打下一座城', 'wait 500'];

/** In the stage of declarations, with the ring open on a neighbour of his guild. */
const ring = ['hour 10', ...WAR, 'btnHide', 'wait 700', 'city10'];
const declared = [...ring, 'opt3', 'btnContract'];
const fought = [...declared, 'hour 23', 'wait 2000', 'opt1'];

export default {
  ways: {
    guildPK: WAR,
    guildPK8: [...fought, 'listRecord.btnVideo'],
    guildPK11: [...declared, 'opt3'],
    guildPK12: [...ring, 'opt2'],
    guildPK15: fought,
    guildPK16: [...ring, 'opt0'],
    guildPK18: [...ring, 'opt3'],
    guildPK21: [...declared, 'opt4'],
    guildPK25: [...WAR, 'labFightStage'],
  },
} satisfies Hint;
