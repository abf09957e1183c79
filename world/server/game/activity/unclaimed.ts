import type { Player } from '../kit/index.ts';
import { sendMail } from '../mail/index.ts';
import { controls, runOf } from './calendar.ts';
import { allOf } from './saved.ts';

/** Mails a player what he had reached in an event and not claimed, once its run is gone. */
export function mailUnclaimed(player: Player, id: number): void {
  const progress = allOf(player)[id];
  const goods = progress?.due ?? [];
  if (!progress || !goods.length || runOf(player.zone, id)?.start === progress.start) return;
  delete progress.due;
  const { name } = controls.row(id);
  const text = `「${name}」结束了，你还有奖励没领。点灯司替你收着，随信奉上。`;
  sendMail(player, { title: `${name}奖励补发`, text, goods });
}
