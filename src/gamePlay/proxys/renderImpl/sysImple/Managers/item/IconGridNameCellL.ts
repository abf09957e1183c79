import { Box, Label } from '#engine';
import { FontColor } from '#game/kyr/render/sysTools/comp/script/FontColor';
import { UITools } from '#game/kyr/render/sysTools/UITools';
import type { Item } from '#gamePlay/proxys/logicImpl/Item';
import type { IconGrid } from './IconGrid.ts';

/** An item of a list, and how it is to be shown there. */
export interface NamedItem extends Item {
  /** How many there are and are needed. */
  count?: number;
  needCnt?: number;
  got?: boolean;
  setGray?: boolean;
  /** What a tap on the icon does. */
  cb?: (item: Item) => void;
  /** The cell takes the taps. */
  canOperate?: boolean;
  /** Nobody takes them. */
  clan?: boolean;
}

/** An item with its name, in a list: "ctn", "name", "count" and "got". */
export class IconGridNameCellL extends Box<NamedItem | null> {
  protected get scaleIndex(): number {
    return 0;
  }
  private grid?: IconGrid;

  protected override showData(item: NamedItem | null): void {
    this.clear();
    if (!item?.dwBaseId) return;
    const grid = UITools.refreshIcon(this.getChild('ctn')!, this.grid, item, false, this.scaleIndex) as IconGrid;
    this.grid = grid;
    grid.visible = true;
    grid.clickFunc = item.cb ?? null;
    grid.mouseEnabled = item.clan ? false : undefined;
    grid.canOperate = !item.canOperate;
    this.write('name', item.baseInfo!.name);
    this.showCount(item);
    const got = this.getChild('got');
    if (!got) return;
    got.visible = Boolean(item.got);
    this.gray = Boolean(item.setGray);
  }

  private showCount({ count = 0, needCnt = 0 }: NamedItem): void {
    const label = this.write('count', `${count}/${needCnt}`);
    if (label) FontColor.of(label).colorState = count < needCnt ? 0 : 1;
  }

  /** Nothing of the former item may stay, also when there is something wrong with the new one. */
  private clear(): void {
    if (this.grid) this.grid.visible = false;
    this.write('name', '');
    this.write('count', '');
    const got = this.getChild('got');
    if (got) got.visible = false;
  }

  private write(name: string, text: string): Label | undefined {
    const label = this.getChild(name);
    // where the cell has no "count", that of its icon is found
    if (!(label instanceof Label)) return undefined;
    label.text = text;
    return label;
  }
}
