import { clock, type List, type Sprite, stopTweens, tween } from '#engine';
import type { Item } from '#gamePlay/proxys/logicImpl/Item';
import { type TitledView, VerdictTitle } from './VerdictTitle.ts';

/** In ms: before the panel fades in, how long that takes, and between two rewards. */
const PACE = { wait: 500, fade: 300, item: 100 };

/** How a result between players comes: first its verdict, then the rest, and the rewards one by one. */
export class Unveiling {
  private readonly title: VerdictTitle;

  constructor(private readonly view: TitledView & { boxInfo: Sprite; listRwd: List }) {
    this.title = new VerdictTitle(view);
  }

  start(won: boolean, items: readonly Item[], course: readonly string[]): void {
    const { boxInfo, listRwd } = this.view;
    this.stop();
    this.title.show(won, course);
    boxInfo.alpha = 0;
    listRwd.array = [];
    clock.once(PACE.wait, this, () => {
      tween(boxInfo, { alpha: 1 }, PACE.fade);
      this.bringNext(items);
    });
  }

  stop(): void {
    clock.cancelAll(this);
    stopTweens(this.view.boxInfo);
    this.title.hide();
  }

  private bringNext(items: readonly Item[]): void {
    const { listRwd } = this.view;
    const item = items[listRwd.array.length];
    if (!item) return;
    listRwd.array = [...listRwd.array, Object.assign(item, { aniPlay: true })];
    listRwd.scrollTo(listRwd.array.length - 1);
    clock.once(PACE.item, this, () => this.bringNext(items));
  }
}
