import { type Goods, kept, type Player } from '../kit/index.ts';
import { sendMail } from '../mail/index.ts';
import { type Run, runOf } from './calendar.ts';

interface Source {
  event: number;
  /** Under which it is saved. */
  key: string;
  /** As its mail calls it. */
  name: string;
  /** The numbers of what the player would have, had he claimed all by the end of the run. */
  owedIn(player: Player, run: Run): number[];
  goodsOf(ids: readonly number[]): Goods[];
}

/**
 * What was paid for and earned isn't lost with the run of its event: it comes by mail. The feature calls it at the entry, each
 * day, and whenever something was bought or claimed.
 */
export function leftovers({ event, key, name, owedIn, goodsOf }: Source): (player: Player) => void {
  /** The first day of the run, and what is owed of it. */
  const owedOf = kept(key, () => ({ start: 0, days: [] as number[] }));

  return (player) => {
    const owed = owedOf(player);
    const run = runOf(player.zone, event);
    if (owed.days.length && owed.start !== run?.start) {
      const text = `本期${name}已经到期，还没有领取的奖励随信奉上。`;
      sendMail(player, { title: `${name}奖励补发`, text, goods: goodsOf(owed.days) });
    }
    owed.start = run?.start ?? 0;
    owed.days = run ? owedIn(player, run) : [];
  };
}
