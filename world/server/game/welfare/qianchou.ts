/*
 * Runs a row of daily rewards that unlock one by one, counted from the day on which `tell` first
 * finds the player at level 10 or above. Entering, a new day and reaching a level lead to `tell`,
 * which starts the count and sends the state. A claim may take any unlocked day in any order,
 * once.
 */
import { QianChou, QianChouCode, WelfareCmd } from '#features/welfare/WelfareCmd';
import { type Feature, kept, need, type Player, parameter, reward } from '../kit/index.ts';
import { levelOf } from '../role.ts';

/** That of its tab. */
const FROM_LEVEL = 10;

const drawsOf = kept('qianchou', () => ({ firstDay: 0, claimed: [] as number[] }));

function unlockedOf(player: Player): number {
  const { firstDay } = drawsOf(player);
  // Stays 0 until the count has begun, so that no index can be claimed. Begun on day 5, day 7
  // gives 3.
  return firstDay && Math.min(parameter(QianChou.DAYS), player.zone.day - firstDay + 1);
}

function tell(player: Player): void {
  if (levelOf(player) < FROM_LEVEL) return;
  const draws = drawsOf(player);
  draws.firstDay ||= player.zone.day;
  const gotmaxindex = Math.max(0, ...draws.claimed);
  // With 1, 2 and 4 claimed, `gotmaxindex` is 4 and `missindex` is [3].
  player.send(WelfareCmd.QIANCHOU_INFO, {
    unlockIndex: unlockedOf(player),
    gotmaxindex,
    missindex: Array.from({ length: gotmaxindex }, (_, at) => at + 1).filter((day) => !draws.claimed.includes(day)),
    isallget: draws.claimed.length >= parameter(QianChou.DAYS),
  });
}

/** The thousand draws: each day unlocks its tickets, whether the player comes or not. */
export const qianchou: Feature = {
  enter: tell,
  newDay: tell,
  deeds: { reachedLevel: (player) => drawsOf(player).firstDay || tell(player) },
  requests: {
    [WelfareCmd.QIANCHOU_CLAIM](player, { index }) {
      const { claimed } = drawsOf(player);
      need(index >= 1 && index <= unlockedOf(player), QianChouCode.LOCKED);
      need(!claimed.includes(index), QianChouCode.TAKEN);
      claimed.push(index);
      reward(player, [parameter(QianChou.ITEM), parameter(QianChou.COUNT)]);
      tell(player);
    },
  },
  veteran: (player) =>
    void Object.assign(drawsOf(player), { firstDay: player.zone.day - 9, claimed: [1, 2, 3, 4, 6, 7, 8] }),
};
