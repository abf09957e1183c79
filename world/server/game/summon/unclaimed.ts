import { PrizeState } from '#features/summon/SummonCmd';
import { controls } from '../activity/calendar.ts';
import type { Player } from '../kit/index.ts';
import { sendMail } from '../mail/index.ts';
import { summons } from './pools.ts';
import { drawsOf, loops, prizeState, recordOf } from './records.ts';

/** Milestones that were reached and not claimed come by mail once the draws of their event begin to count anew. */
export function mailMilestones(player: Player): void {
  for (const { type, loopRwd } of loops.all) {
    const before = drawsOf(player).records[type];
    if (!before || recordOf(player, type) === before) continue;
    const goods = loopRwd.flatMap(([level = 0, item = 0, count = 0]) =>
      prizeState(before, level) === PrizeState.CAN ? [[item, count] as const] : [],
    );
    if (!goods.length) continue;
    const { name } = controls.row(summons.all.find(({ countType }) => countType === type)!.event);
    const text = `「${name}」的累计次数重新算了，你还有奖励没领。点灯司替你收着，随信奉上。`;
    sendMail(player, { title: `${name}奖励补发`, text, goods });
  }
}
