import { clock, type List, pointer, type Sprite, stopTweens, tween } from '#engine';
import type { Item } from '#gamePlay/proxys/logicImpl/Item';
import type { Obtained } from '../../item/ItemGetBox.ts';
import { OneByOne } from '../../item/OneByOne.ts';

/** In ms: how long the verdict stands alone, and how long the rest fades in. */
const PACE = { wait: 500, fade: 300 };

/** How a result comes: first its verdict, then all the rest in its box, and what the battle has brought one by one. */
export class Unveiling {
  private readonly coming: OneByOne<Obtained>;
  private items: readonly Obtained[] = [];

  /** `onRest`: the rest begins to show. */
  constructor(
    private readonly box: Sprite,
    private readonly list: List,
    private readonly onRest = () => {},
  ) {
    this.coming = new OneByOne(list);
  }

  begin(items: readonly Item[]): void {
    this.stop();
    this.items = items.map((item) => ({ ...item, aniPlay: true }));
    this.list.array = [];
    // nobody means what he doesn't see yet
    Object.assign(this.box, { alpha: 0, mouseEnabled: false });
    clock.once(PACE.wait, this, this.showRest);
  }

  /** The same as that of `OneByOne`, for all of it. */
  hurry(): boolean {
    const { box } = this;
    if (box.alpha === 1) return this.coming.hurry();
    if (box.mouseEnabled === false) this.showRest();
    stopTweens(box);
    box.alpha = 1;
    this.coming.hurry();
    pointer.tapped?.renew();
    return true;
  }

  stop(): void {
    clock.cancelAll(this);
    this.coming.stop();
    stopTweens(this.box);
  }

  private showRest(): void {
    const { box } = this;
    clock.cancelAll(this);
    box.mouseEnabled = undefined;
    box.renew();
    tween(box, { alpha: 1 }, PACE.fade);
    this.coming.begin(this.items);
    this.onRest();
  }
}
