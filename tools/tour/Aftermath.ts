import { lotsOf } from '../../world/server/game/kit/index.ts';
import type { Loss } from './Findings.ts';
import { Income, nameOf, show, without } from './Income.ts';
import type { Request, Twin } from './Twin.ts';

/** What was paid for by the day has come after so many nights. */
const MONTH = 31;

/** Whether a letter of this title brings what he could have claimed. */
export const isLeftover = (title: string): boolean => title.endsWith('补发');

/** What comes after a turn of fate to who has claimed his due before it, and to his twin, who hasn't. */
export class Aftermath {
  private readonly usual: Income;
  private readonly mine: Income;

  constructor(
    private readonly early: Twin,
    private readonly late: Twin,
    private readonly requests: readonly Request[],
  ) {
    this.usual = new Income([['by itself', lotsOf(early.news.gains)]]);
    // the points of a season that is over are nobody's
    this.mine = new Income([
      ['by itself', lotsOf(late.news.gains)],
      ['its end', lotsOf(early.news.costs)],
    ]);
  }

  /** Both claim what there is, and on the next morning read all letters `since` then: a day leaves some behind. */
  begin(since: number): void {
    this.passDay(this.requests);
    this.mine.open(this.late.letters.filter(({ sent }) => sent >= since));
    this.usual.open(this.early.letters.filter(({ sent }) => sent >= since));
  }

  /** What of this hasn't come to him who claims it later, neither by the same request nor otherwise. */
  lossesOf(due: Income, nights = MONTH): Loss[] {
    const own = this.mine.beyond(this.usual);
    let spare = lotsOf([...own].flatMap(([source, lots]) => (due.has(source) ? [] : lots)));
    const losses = [...due].flatMap(([about, lots]) => {
      const missing = without(lots, own.get(about));
      const lost = without(missing, spare);
      spare = without(spare, missing);
      return lost.length ? [{ about, says: `${show(lost)} of ${show(lots)}` }] : [];
    });
    if (!losses.length || !nights) return losses;
    // what was paid for by the day may come on another
    const isOwed = (source: string) => without(due.get(source), own.get(source)).length > 0;
    const left = this.requests.filter((one) => isOwed(nameOf(one)) && this.late.sound(one)?.gains.length);
    if (!left.length) return losses;
    this.passDay(left);
    return this.lossesOf(due, nights - 1);
  }

  private passDay(requests: readonly Request[]): void {
    this.usual.claim(this.early, requests);
    this.mine.claim(this.late, requests);
    for (const twin of [this.early, this.late]) twin.skipNights(1);
  }
}
