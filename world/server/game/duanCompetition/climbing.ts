// How fights move somebody through the divisions.
import { DuanGp, Special } from '#features/duanCompetition/DuanCompetitionCmd';
import { DuanCompetitionTpl } from '#features/duanCompetition/tpl/DuanCompetitionTpl';
import { parameter, table } from '../kit/index.ts';

export const Score = { WON: 25, LOST: 15 };

export const divisions = table(DuanCompetitionTpl);

/** Where somebody stands, in the words of the messages. */
export interface Footing {
  division: number;
  divisionScore: number;
  ispromotion: boolean;
  promotionresult: boolean[];
  /** The losses at the foot of the division that it still takes to drop out of it. */
  floorcount: number;
}

/** Of somebody who has just come into a division. */
export function footingIn(division: number, divisionScore = divisions.row(division).totalPoint): Footing {
  const floorcount = divisions.row(division).session;
  return { division, divisionScore, ispromotion: false, promotionresult: [], floorcount };
}

export const footingAt = (score: number): Footing =>
  footingIn(divisions.all.findLast(({ totalPoint }) => totalPoint <= score)!.id, score);

const losesPoints = (division: number) => division >= parameter(DuanGp.FIRST_TO_LOSE);

/** The score rests until a promotion series is decided. */
function inSeries(before: Footing, won: boolean): [Footing, number] {
  const { division, divisionScore } = before;
  const {
    upDuanSession: [needed = 1, fights = 1],
    upDuanFail,
  } = divisions.row(division);
  const promotionresult = [...before.promotionresult, won];
  const wins = promotionresult.filter(Boolean).length;
  if (wins >= needed) return [footingIn(division + 1, divisionScore + Score.WON), Special.PROMOTED];
  if (promotionresult.length - wins <= fights - needed) return [{ ...before, promotionresult }, Special.NONE];
  return [footingIn(division, divisionScore - (losesPoints(division) ? upDuanFail : 0)), Special.SERIES_LOST];
}

function afterWin(before: Footing): [Footing, number] {
  const full = divisions.get(before.division + 1)?.totalPoint ?? Number.POSITIVE_INFINITY;
  const divisionScore = Math.min(full, before.divisionScore + Score.WON);
  const ispromotion = divisionScore === full;
  return [{ ...before, divisionScore, ispromotion }, ispromotion ? Special.SERIES_OPENED : Special.NONE];
}

function afterLoss(before: Footing): [Footing, number] {
  const { division, divisionScore, floorcount } = before;
  const { totalPoint } = divisions.row(division);
  if (!losesPoints(division)) return [before, Special.NONE];
  if (divisionScore > totalPoint) {
    return [{ ...before, divisionScore: Math.max(totalPoint, divisionScore - Score.LOST) }, Special.NONE];
  }
  if (floorcount > 1) return [{ ...before, floorcount: floorcount - 1 }, Special.NONE];
  return [footingIn(division - 1, totalPoint - Score.LOST), Special.DEMOTED];
}

/** Where he stands after a fight, and its `Special`. */
export function afterFight(before: Footing, won: boolean): [Footing, number] {
  if (before.ispromotion) return inSeries(before, won);
  return won ? afterWin(before) : afterLoss(before);
}
