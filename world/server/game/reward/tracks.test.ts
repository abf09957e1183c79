/*
 * Guards the balance of the tables: the last level of a track must be within reach of someone who
 * pays nothing and misses a tenth of his chances. The points on offer are the season's days
 * without rest days, times the free chances a day, times the points for each.
 */
import { expect, test } from 'vitest';
import { ArenaGp } from '#features/arena/ArenaCmd';
import { CsArenaGp, isRestDay } from '#features/csArena/CsArenaCmd';
import { TaskPeriod } from '#features/dailyTask/DailyTaskCmd';
import { taskRows } from '#features/dailyTask/taskRules';
import { DuanGp } from '#features/duanCompetition/DuanCompetitionCmd';
import { LadderParam } from '#features/ladder/ladderRules';
import { RewardType } from '#features/reward/RewardType';
import { rowsOfTrack } from '#features/reward/trackRules';
import { bareServer } from '../../../../tests/harness/bare.ts';
import { parameter } from '../kit/index.ts';
import { seasonOf } from './seasons.ts';

/** What each victory and each task brings. */
const POINTS = 10;
/** Who misses one in ten still gets to the end. */
const SHARE = 0.9;

// The chances are functions, so that parameters and tasks are read when a case runs.
test.each<[track: string, type: number, chances: () => number, rests?: (weekday: number) => boolean]>([
  ['tasks', RewardType.DAILY_REWARD, () => taskRows(TaskPeriod.DAY).length],
  ['the ladder', RewardType.LADDER_REWARD, () => parameter(LadderParam.FREE)],
  ['the arena', RewardType.ARENA_REWARD, () => parameter(ArenaGp.FREE)],
  ['the arena across the servers', RewardType.CS_ARENA, () => parameter(CsArenaGp.FREE), isRestDay],
  ['division matches', RewardType.DUAN_COMPETITION, () => parameter(DuanGp.MATCHES)],
])('the track of %s can be climbed by what is free in its season', (_, type, chances, rests) => {
  const zone = bareServer().zone(1);
  const { start, end } = seasonOf(zone, type)!;
  // Counts from weekday 1 whatever the real first day is. Over full weeks this makes no
  // difference.
  const weekdays = Array.from({ length: end - start }, (_, i) => (i % 7) + 1);
  const days = weekdays.filter((weekday) => !rests?.(weekday)).length;
  // With 28 days and 5 chances a day, the last level may need at most 28 * 5 * 10 * 0.9 = 1260
  // points.
  expect(rowsOfTrack(type).at(-1)!.con).toBeLessThanOrEqual(days * chances() * POINTS * SHARE);
});
