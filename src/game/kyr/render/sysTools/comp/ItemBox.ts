import { Box } from '#engine';
import { UITools } from '#game/kyr/render/sysTools/UITools';
import type { RawItem } from '#game/resource/pattern/readItemTemplate';
import type { GridBase } from './GridBase.ts';
import { IconComp } from './script/IconComp.ts';

/** A place for the icon of an item, empty without one. */
export class ItemBox extends Box {
  private grid?: GridBase;

  override set dataSource(item: RawItem | null) {
    this.grid?.removeSelf();
    if (!item) return;
    if (this.grid) UITools.showItem(this.grid, item);
    else this.grid = IconComp.genByObj(item);
    UITools.addIcon(this, this.grid);
  }
}
