/*
 * Draws one thing of a box with its plus and minus and turns touches into a new count. The cell
 * keeps no count: it reads it from the `Chooser` in its data and writes it back through `choose`,
 * after which the chooser is expected to call `refreshBtn`. Holding the plus repeats the step on a
 * timer, and holding the icon opens the item's tip. `letGo` ends both timers.
 */
import { clock, stage, type Touch } from '#engine';
import { ItemKind } from '#game/resource/pattern/ItemKind';
import type { Item } from '#gamePlay/proxys/logicImpl/Item';
import { SelectNumGridUI } from '#ui/cells/SelectNumGridUI';
import { SItemTips } from './SItemTips.ts';

/** Keeps the one choice and its count, so that no cell can show another than is sent. */
export interface Chooser {
  readonly Used: number;
  /**
   * How many more can be added, beyond those in `Used`.
   */
  readonly Max: number;
  isChosen(index: number): boolean;
  choose(index: number, count: number): void;
}

interface Choice {
  item: Item;
  index: number;
  chooser: Chooser;
}

/** In ms. A plus that is held begins to count after a while, ever faster; let go within `tap`, it counts once. */
const HOLD = { tap: 1000, wait: 350, interval: 350, faster: 0.9, fastest: 0.2 };
/**
 * In ms, how long the icon is held before its tip opens.
 */
const LOOK = 300;

/** A thing to choose from a box, with how often it is chosen. */
export class SelectNumGrid extends SelectNumGridUI<Choice> {
  private pressedAt = 0;

  override onAwake(): void {
    this.on('tap', this, this.tapped);
    this.red.on('tap', this, () => this.change(-1));
    this.add.on('press', this, this.pressPlus).on('out', this, this.letGo).on('tap', this, this.tapPlus);
    this.item.on('press', this, this.pressIcon).on('out', this, this.letGo);
    // A cell that leaves the screen mid-press would otherwise go on counting.
    this.on('undisplay', this, this.letGo);
  }

  protected override showData({ item }: Choice): void {
    // The list may give the cell other data while a timer runs; that would then count for the
    // wrong thing.
    this.letGo();
    this.item.dataSource = item;
    this.item.icon!.canOperate = ItemKind.isSelectItem(item);
    this.labName.text = item.baseInfo!.name;
    this.refreshBtn();
  }

  refreshBtn(): void {
    // The chooser refreshes every cell of its list, including any that have no data.
    if (!this.dataSource) return;
    const { chooser, index } = this.dataSource;
    const isChosen = chooser.isChosen(index);
    this.imgSelect.visible = isChosen;
    this.num.text = this.count;
    this.red.disabled = this.count === 0;
    // With no box left only the chosen cell loses its plus. Another one may still take the choice
    // over, as its count starts anew.
    this.add.disabled = isChosen && chooser.Max === 0;
  }

  private get count(): number {
    const { chooser, index } = this.dataSource!;
    return chooser.isChosen(index) ? chooser.Used : 0;
  }

  /**
   * On a cell that isn't chosen the count is 0, so a plus moves the choice here with 1, even if
   * the other thing had 5.
   */
  private change(by: number): void {
    const { chooser, index } = this.dataSource!;
    chooser.choose(index, this.count + by);
  }

  private tapped({ target }: Touch): void {
    // Taps on the two buttons arrive here as well and have handlers of their own; without this
    // test they would count twice. A cell that already has a count ignores the tap.
    if (target !== this.add && target !== this.red && this.count === 0) this.change(1);
  }

  private pressPlus({ late }: Touch): void {
    this.pressedAt = clock.now + late;
    clock.once(HOLD.wait + HOLD.interval + late, this, this.repeat, 1);
    // Listens on the stage, because the finger may be lifted away from the button.
    stage.once('release', this, this.letGo);
  }

  private tapPlus(): void {
    if (clock.now - this.pressedAt < HOLD.tap) this.change(1);
  }

  private repeat(times: number): void {
    this.change(1);
    // Relies on `change` having refreshed this cell before it returns; otherwise the repeating
    // wouldn't stop at the last box.
    if (this.add.disabled) return;
    // The pauses shrink by a tenth each time, 315 ms after the first repeat and 283.5 after the
    // second, until from the 16th on they stay at 70.
    clock.once(HOLD.interval * Math.max(HOLD.fastest, HOLD.faster ** times), this, this.repeat, times + 1);
  }

  private pressIcon({ late }: Touch): void {
    clock.once(LOOK + late, this, this.look);
    stage.once('release', this, this.letGo);
  }

  private look(): void {
    SItemTips.showTips(this.dataSource!.item);
  }

  private letGo(): void {
    clock.cancel(this, this.repeat);
    clock.cancel(this, this.look);
  }
}
