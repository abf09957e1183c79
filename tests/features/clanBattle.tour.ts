import type { Hint } from '../../tools/tour/hints.ts';

/** To the map of the guild war. */
export const WAR = ['btnCross', 'listRifts.imgBgLeft#2', 'wait 500'];

const ring = [...WAR, 'boxClick'];

export default {
  ways: {
    guildPK: WAR,
    guildPK15: [...ring, 'opt1'],
    guildPK16: [...ring, 'opt0'],
    guildPK25: [...WAR, 'labFightStage'],
  },
} satisfies Hint;
