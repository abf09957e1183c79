// What the screens of the division matches say of a player's standing.
import type { pbDuanCompetitionSync, stDuanCompetitionPlayerInfo } from '#game/kyr/netconnection/command';
import type { DuanCompetitionTpl } from './tpl/DuanCompetitionTpl.ts';

type Divisions = readonly Pick<DuanCompetitionTpl, 'name' | 'totalPoint' | 'point' | 'upDuanSession'>[];
type Standing = Pick<
  stDuanCompetitionPlayerInfo,
  'division' | 'divisionScore' | 'ispromotion' | 'promotionresult' | 'floorcount'
>;

export const isRunning = ({ isopen, competitioninfo: season }: pbDuanCompetitionSync): boolean =>
  isopen && Boolean(season?.starttime || season?.isclose);

/** Rewards are claimed one division after another. What was once reached stays due after a fall, or a new season. */
export const hasReward = (
  { rewarddivision, historymaxdivision, playerinfo }: pbDuanCompetitionSync,
  divisions: Divisions,
): boolean =>
  rewarddivision < divisions.length && rewarddivision < Math.max(playerinfo?.division ?? 0, historymaxdivision);

/** How far somebody is through his division. The highest has no end. */
export function progressOf(
  { division, divisionScore }: Standing,
  divisions: Divisions,
): { value: number; of: number } | undefined {
  const row = division < divisions.length ? divisions[division - 1] : undefined;
  return row && { value: Math.max(0, divisionScore - row.totalPoint), of: row.point };
}

/** What is at stake in the next fights, if anything. Below `firstToLose` a loss costs no points. */
export function hintFor(standing: Standing, divisions: Divisions, firstToLose: number): string {
  const { division, divisionScore, ispromotion, promotionresult, floorcount } = standing;
  const row = divisions[division - 1];
  if (!row || division >= divisions.length) return '';
  if (ispromotion)
    return `当前为升段赛，还需${row.upDuanSession[0]! - promotionresult.filter(Boolean).length}胜场可升段`;
  if (division < firstToLose) return `${divisions[firstToLose - 1]?.name ?? ''}以下失败不失去积分`;
  return divisionScore === row.totalPoint ? `失败${floorcount}场后将会掉段` : '';
}

/** The camps that the player's group bans, in their order. */
export const bannedCamps = ({ competitioninfo, playerinfo }: pbDuanCompetitionSync): number[] | undefined =>
  competitioninfo?.groupinfo
    .find(({ groupid }) => groupid === playerinfo?.groupid)
    ?.limitcamp.toSorted((a, b) => a - b);
