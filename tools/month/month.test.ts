/*
 * Plays three days with one Regular and checks that the first ends beyond stage 30 and level 25,
 * and that each later day ends higher in both than the day before.
 */
import { expect, test } from 'vitest';
import { clearedOf } from '../../world/server/game/campaign.ts';
import { levelOf } from '../../world/server/game/role.ts';
import { Regular } from './Regular.ts';

test('a newcomer who pays nothing gets further on each of his first days', () => {
  const me = new Regular();
  const days = [1, 2, 3].map(() => {
    me.spendDay();
    return { level: levelOf(me.player), stage: clearedOf(me.player) };
  });
  expect(days[0]!.stage).toBeGreaterThan(30);
  for (const [i, { level, stage }] of days.entries()) {
    expect(level).toBeGreaterThan(days[i - 1]?.level ?? 25);
    expect(stage).toBeGreaterThan(days[i - 1]?.stage ?? 0);
  }
});
