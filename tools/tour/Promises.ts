import type { Sprite } from '#engine';
import { isWithin, type Sight } from './Sight.ts';
import type { Step } from './steps.ts';

/** What stands beside a tick that spares the player a question from then on. */
const PROMISE = /不再/;
/** The same, but only up to the price that he has just agreed to. */
const UP_TO_PRICE = /不高于此价/;
const YES = /confirm|sure/i;

/** A question with such a tick. */
interface Question {
  words: string;
  isTicked: boolean;
  /** The steps that tick it, and that say yes. */
  tick?: Step;
  yes?: Step;
}

/** Holds the game to what it promises beside a tick: a question that was silenced may not come back. */
export class Promises {
  private asked?: Question;
  /** What has raised the question, and where. */
  private cause?: { place: string; step: Step };
  private readonly silenced = new Set<string>();
  /** Nothing has shown yet whether the latest is kept. */
  private isOpen = false;
  private latest?: Step;

  /** They hold until the next login or the next day. */
  forget(): void {
    this.silenced.clear();
    this.asked = undefined;
    this.isOpen = false;
  }

  /** After each step; `answered` if anything has come of it. Gives the words of a question that shouldn't be there. */
  hear(place: string, step: Step, now: Sight, answered: boolean): string | undefined {
    const before = this.asked;
    this.latest = step;
    this.asked = questionIn(now);
    if (place === this.cause?.place && step === this.cause.step) this.isOpen = false;
    if (before?.isTicked && step === before.yes && answered) {
      this.isOpen = !this.silenced.has(before.words);
      this.silenced.add(before.words);
    }
    if (!this.asked || before) return undefined;
    this.cause = { place, step };
    return this.silenced.has(this.asked.words) ? this.asked.words : undefined;
  }

  /** What he does next to find out. */
  errandAt(place: string): Step | undefined {
    const { asked, cause } = this;
    let next = asked?.isTicked ? asked.yes : asked?.tick;
    if (asked && this.silenced.has(asked.words)) next = undefined;
    if (!asked && this.isOpen && cause?.place === place) next = cause.step;
    // what didn't help won't help again
    return next === this.latest ? undefined : next;
  }
}

function questionIn(sight: Sight): Question | undefined {
  const { CheckBox } = sight.client.engine;
  const front = sight.panels.at(-1)?.node;
  const isInside = ({ node }: { node: Sprite }) => front !== undefined && isWithin(node, front);
  const box = sight.all.find((one) => one.node instanceof CheckBox && isInside(one))?.node;
  if (!(box instanceof CheckBox)) return undefined;
  const text = sight.all
    .filter(isInside)
    .map(({ node }) => sight.textOf(node))
    .join('');
  // it may ask for another price the next time, which is another question only where the promise says so
  const words = UP_TO_PRICE.test(text) ? text : text.replace(/\d+/g, '');
  if (!PROMISE.test(words)) return undefined;
  const tapOn = (isIt: (node: Sprite) => boolean) => {
    const target = sight.targets.find((one) => isInside(one) && isIt(one.node));
    return target && `tap ${target.name}`;
  };
  return {
    words,
    isTicked: box.selected,
    tick: tapOn((node) => node === box),
    yes: tapOn(({ name }) => YES.test(name)),
  };
}
