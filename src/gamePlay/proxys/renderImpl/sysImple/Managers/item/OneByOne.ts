import { clock, type List, pointer, tween } from '#engine';

/** In ms: from one thing to the next, and until the list goes back to the first. */
const TIME = { step: 100, rest: 600, way: 300 };

/** What the player has won comes into its list one after the other. */
export class OneByOne<Thing> {
  private things: readonly Thing[] = [];

  constructor(private readonly list: List) {}

  begin(things: readonly Thing[]): void {
    this.things = things;
    this.list.array = [];
    this.bringNext();
  }

  /** For who can't wait: the rest comes at once, and what he does next leaves. Gives false if all was there. */
  hurry(): boolean {
    if (this.list.array.length >= this.things.length) return false;
    this.bring(this.things.length);
    // a finger that is on its way wants to see them, too
    pointer.tapped?.renew();
    return true;
  }

  stop(): void {
    clock.cancelAll(this);
    this.things = [];
  }

  private bringNext(): void {
    this.bring(this.list.array.length + 1);
  }

  private bring(count: number): void {
    const { list, things } = this;
    clock.cancelAll(this);
    list.array = things.slice(0, count);
    list.scrollBar.value = list.scrollBar.max;
    if (count < things.length) clock.once(TIME.step, this, this.bringNext);
    // unless a finger holds it
    else tween(list.scrollBar, { value: 0 }, TIME.way, { delay: TIME.rest });
  }
}
