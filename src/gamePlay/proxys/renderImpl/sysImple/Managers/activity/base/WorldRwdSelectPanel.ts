/*
 * Offers a list of prizes and hands the id of the confirmed one to the caller of `showMe`. That
 * call stores the items, the present choice and the callback before it opens the panel. Taps
 * change only the panel's own choice; the caller hears of it from the button alone.
 */
import type { Sprite } from '#engine';
import { shijiebosszixuanjiangliUI } from '#ui/shijiebosszixuanjiangliUI';
import { ManagerBase } from '../../ManagerBase.ts';
import type { Drawn } from '../../summon/drawing.ts';
import { explainsOnceChosen } from './explainsOnceChosen.ts';

/** Lets the player choose the prize that his draws are made towards. */
export class WorldRwdSelectPanel extends ManagerBase<shijiebosszixuanjiangliUI> {
  /**
   * 0 while nothing is chosen, which keeps the button disabled.
   */
  private chosen = 0;
  private items: readonly Drawn[] = [];
  private onChosen?: (itemId: number) => void;

  constructor() {
    super(shijiebosszixuanjiangliUI, { free: true, forToday: true });
  }

  showMe(selectedId: number, items: readonly Drawn[], onChosen: (itemId: number) => void): void {
    this.chosen = selectedId;
    this.items = items;
    this.onChosen = onChosen;
    this.openMe();
  }

  override beforeOpen(): boolean {
    // Refuses to open before `showMe` has given a callback, which the button calls without a
    // check.
    return this.onChosen !== undefined;
  }

  override initPanel(): void {
    const { listGems, btnSure } = this.view;
    listGems.renderHandler = (cell: Sprite, index) =>
      explainsOnceChosen(cell, this.items[index]?.dwBaseId === this.chosen);
    listGems.selectHandler = (index) => {
      // An index without an item, such as the -1 that `afterClose` sets, leaves the choice as it
      // was.
      this.chosen = this.items[index]?.dwBaseId ?? this.chosen;
      this.redraw();
    };
    btnSure.on('tap', this, () => {
      this.onChosen!(this.chosen);
      this.closeMe();
    });
  }

  override draw(): void {
    this.view.btnSure.disabled = !this.chosen;
    this.view.listGems.array = this.items.map((item) => ({
      ctn: item,
      select: { visible: item.dwBaseId === this.chosen },
    }));
  }

  override afterClose(): void {
    this.view.listGems.selectedIndex = -1;
  }
}
