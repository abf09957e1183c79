import type { Player } from '../kit/index.ts';
import { sendMail } from '../mail/index.ts';
import { controls, details, runOf } from './calendar.ts';
import { allOf } from './saved.ts';

/** Mails a player the goals that he had reached and not claimed, once their run is gone. */
export function mailUnclaimed(player: Player, id: number): void {
  const progress = allOf(player)[id];
  const { round, goals = [] } = progress?.due ?? {};
  if (!progress || !goals.length || runOf(player.zone, id)?.start === progress.start) return;
  delete progress.due;
  const left = details.rows(id).filter((row) => row.round === round && goals.includes(row.subID));
  const { name } = controls.row(id);
  sendMail(player, {
    title: `${name}奖励补发`,
    text: `「${name}」结束了，你还有奖励没领。点灯司替你收着，随信奉上。`,
    goods: left.map(({ rwd }) => rwd),
  });
}
