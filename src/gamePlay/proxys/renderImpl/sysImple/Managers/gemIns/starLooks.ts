import type { Stage } from './Progress.ts';

/** How a condition looks when its star is won, and when not. The pictures lie with the interface. */
export const starLook = (won: boolean | undefined) =>
  won
    ? { bg: 'img_di16.png', color: '#f4f4f4', pic: 'img_star3.png' }
    : { bg: 'img_di15.png', color: '#bebebe', pic: 'img_star4.png' };

export const conditionRows = ({ tpl, stars }: Stage) =>
  ['战斗胜利', tpl.showCon1, tpl.showCon2].map((desc, i) => ({ desc, ...starLook(stars[i]) }));
