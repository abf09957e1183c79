import { Box } from '#engine';
import { UITools } from '#game/kyr/render/sysTools/UITools';
import type { RawItem } from '#game/resource/pattern/readItemTemplate';
import type { GridBase } from './GridBase.ts';
import { IconComp } from './script/IconComp.ts';

type Shown = (RawItem & { dwCount?: number }) | null | undefined;

/** How large an icon is in lists, unless a layout says otherwise. */
const USUAL_SIZE = 124 * 0.89;

/**
 * A place for the icon of an item, empty without one. The icon is as large as the box, and its count stays readable.
 *
 *     <List var="listRwd" horizontal="true" gap="8"><ItemBox width="64" height="64"/></List>
 */
export class ItemBox extends Box<Shown> {
  private grid?: GridBase;

  constructor() {
    super();
    this.size(USUAL_SIZE, USUAL_SIZE);
    this.on('resize', this, this.fit);
    this.on('destroy', this, () => this.grid?.destroy());
  }

  /** The icon, while it shows an item. */
  get icon(): GridBase | undefined {
    return this.dataSource ? this.grid : undefined;
  }

  protected override showData(item: Shown): void {
    if (item) this.fit();
    else this.grid?.removeSelf();
  }

  private fit(): void {
    const item = this.dataSource;
    if (!item) return;
    this.grid ??= IconComp.genByObj(null);
    const { grid } = this;
    grid.scale = Math.min(this.width, this.height) / grid.width;
    grid.visible = true;
    UITools.showItem(grid, item);
    // beneath the marks that a layout puts on it
    this.addChildAt(grid, 0);
    grid.pos((this.width - grid.shownWidth) / 2, (this.height - grid.shownHeight) / 2);
  }
}
