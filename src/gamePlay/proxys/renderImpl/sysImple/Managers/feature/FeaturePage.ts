import type { List, View } from '#engine';
import { TabNav } from '#game/kyr/render/sysTools/comp/TabNav';
import type { ViewClass } from '../../UIApe.ts';
import { ManagerBase } from '../ManagerBase.ts';
import { RDBinder } from '../redDot/RDBinder.ts';
import { RDType } from '../redDot/RDType.ts';
import { FeatureManager } from './FeatureManager.ts';

export const FeatureTab = { HEAD: 0, BORDER: 1, MODEL: 2, BUBBLE: 3, TITLE: 4 } as const;

/** A tab of the appearance window: a list of things to wear, of which one is selected. */
export abstract class FeaturePage<Kind extends View, Entry extends { tpl: { id: number } }> extends ManagerBase<Kind> {
  protected selected?: Entry;

  constructor(
    view: ViewClass<Kind>,
    private readonly tab: number,
    atlas?: string,
  ) {
    super(view, { free: true, atlas, ages: true });
  }

  override initManager(): void {
    const frame = FeatureManager.getMe();
    this.setMasterManager(frame);
    TabNav.addCoInfo('tabFeature', this.tab, this, 'boxContent', () => this.mayOpen(), frame);
  }

  protected abstract get list(): List;
  /** In the order in which they are shown. */
  protected abstract entries(): Entry[];
  /** `tapped`: the player has just chosen it. */
  protected abstract showSelected(entry: Entry | undefined, tapped: boolean): void;

  /** The list holds other things now, and begins at its top. */
  protected showOtherKind(): void {
    this.selected = undefined;
    this.draw();
  }

  override preOpen(): void {
    this.selected = undefined;
  }

  /** What was selected stays so, wherever it has moved, and is followed there. */
  override draw(): void {
    const { list, selected } = this;
    const before = list.selectedIndex;
    const entries = this.entries();
    const index = Math.max(
      0,
      entries.findIndex(({ tpl }) => tpl.id === selected?.tpl.id),
    );
    list.selectHandler = null;
    list.array = entries;
    list.selectedIndex = entries.length ? index : -1;
    list.selectHandler = (tapped) => this.select(entries[tapped], true);
    if (!selected || index !== before) list.scrollTo(index);
    this.select(entries[index], false);
  }

  /** Lights the way to this tab, from the player's head on the main screen. */
  protected showNews(type: number, on: boolean): void {
    for (const dot of [type, RDType.ROLE_FEATURE, RDType.ROLE]) RDBinder.sendTip(this, dot, on);
  }

  private select(entry: Entry | undefined, tapped: boolean): void {
    this.selected = entry;
    this.showSelected(entry, tapped);
  }
}
