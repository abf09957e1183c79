import { Script } from '#engine';
import { UITools } from '#game/kyr/render/sysTools/UITools';
import type { RawItem } from '#game/resource/pattern/readItemTemplate';
import type { GridBase } from '../GridBase.ts';

/** How an icon may be asked for: see `IconGrid`, which is what draws it. */
type GridClass = new (
  item: RawItem | null,
  width: number,
  height: number,
  scale: number,
  blockQBg: boolean,
  blockQEff: boolean,
  speCnt: boolean,
  showGemLev: boolean,
) => GridBase;

const SIZE = 124;
const SCALES = [1, 0.89, 0.78, 0.69];

/** Shows the icon of an item in a cell or box: the item that it gets, or one of the fields of what it gets. */
export class IconComp extends Script {
  /** What draws items. It comes with the game-play code, which knows all kinds of them. */
  static Grid: GridClass;

  itemKey = '';
  /** The child that holds the icon. */
  ctnName = 'ctn';
  /** How large it is: from 0, as it was drawn, to 3. */
  scaleIndex = 0;
  private grid?: GridBase;

  static genByObj(
    item: RawItem | null,
    scaleIndex = 1,
    blockQualityBg = false,
    blockQualityEff = false,
    specialCount = false,
    showGemLev = true,
  ): GridBase {
    const scale = SCALES[scaleIndex]!;
    return new IconComp.Grid(item, SIZE, SIZE, scale, blockQualityBg, blockQualityEff, specialCount, showGemLev);
  }

  static genById(
    dwBaseId: number,
    dwCount = 1,
    ...options: Parameters<typeof IconComp.genByObj> extends [unknown, ...infer Rest] ? Rest : never
  ): GridBase {
    return IconComp.genByObj({ dwBaseId, dwCount } as RawItem, ...options);
  }

  get icon(): GridBase | undefined {
    return this.grid;
  }

  override onDataSource(data: unknown): void {
    const item = (this.itemKey ? (data as Record<string, unknown> | null)?.[this.itemKey] : data) as RawItem | null;
    if (!item) {
      if (this.grid) this.grid.visible = false;
      return;
    }
    if (this.grid) UITools.showItem(this.grid, item);
    else {
      this.grid = IconComp.genByObj(item, this.scaleIndex, false, false, false, false);
      UITools.addIcon(this.owner.getChild(this.ctnName) ?? this.owner, this.grid);
    }
    this.grid.visible = true;
  }
}
