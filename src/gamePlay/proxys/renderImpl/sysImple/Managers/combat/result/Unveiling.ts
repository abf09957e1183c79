import { clock, type List, type Sprite, stopTweens, tween } from '#engine';
import type { Item } from '#gamePlay/proxys/logicImpl/Item';
import { OneByOne } from '../../item/OneByOne.ts';
import { type TitledView, VerdictTitle } from './VerdictTitle.ts';

/** In ms: before the panel fades in, and how long that takes. */
const PACE = { wait: 500, fade: 300 };

/** How a result between players comes: first its verdict, then the rest, and the rewards one by one. */
export class Unveiling {
  private readonly title: VerdictTitle;
  private readonly coming: OneByOne<Item>;
  private items: readonly Item[] = [];

  constructor(private readonly view: TitledView & { boxInfo: Sprite; listRwd: List }) {
    this.title = new VerdictTitle(view);
    this.coming = new OneByOne(view.listRwd);
  }

  start(won: boolean, items: readonly Item[], course: readonly string[]): void {
    const { boxInfo, listRwd } = this.view;
    this.stop();
    this.title.show(won, course);
    // nobody means what he doesn't see yet
    Object.assign(boxInfo, { alpha: 0, mouseEnabled: false });
    listRwd.array = [];
    this.items = items.map((item) => Object.assign(item, { aniPlay: true }));
    clock.once(PACE.wait, this, this.showRest);
  }

  /** For who can't wait: the rest comes at once. Gives false if all was there. */
  hurry(): boolean {
    if (this.view.boxInfo.mouseEnabled !== false) return this.coming.hurry();
    this.showRest();
    return true;
  }

  stop(): void {
    clock.cancelAll(this);
    this.coming.stop();
    stopTweens(this.view.boxInfo);
    this.title.hide();
  }

  private showRest(): void {
    const { boxInfo } = this.view;
    clock.cancelAll(this);
    boxInfo.mouseEnabled = undefined;
    boxInfo.renew();
    tween(boxInfo, { alpha: 1 }, PACE.fade);
    this.coming.begin(this.items);
  }
}
