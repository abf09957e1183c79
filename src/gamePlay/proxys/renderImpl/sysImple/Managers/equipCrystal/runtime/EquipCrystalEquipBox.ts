import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { getFullResUrl } from '#game/resource/loader/ResType';
import type { Item } from '#gamePlay/proxys/logicImpl/Item';
import { EquipCrystalEquipBoxUI } from '#ui/cells/EquipCrystalEquipBoxUI';
import { type FateEntry, FateText, frameOf } from '../../fate/FateEntry.ts';

interface Place {
  item?: Item;
  fate?: FateEntry;
  /** The picture that says what belongs here. */
  mark?: string;
  /** Without it there is nothing to choose. */
  tap?(): void;
}

/** A place of a plan, for any kind of thing. */
export class EquipCrystalEquipBox extends EquipCrystalEquipBoxUI<Place> {
  override onAwake(): void {
    this.on('tap', this, () => this.dataSource?.tap?.());
  }

  protected override showData({ item, fate, mark, tap }: Place): void {
    this.boxItem.dataSource = item;
    this.imgFrame.skin = fate ? frameOf(fate.item.quality) : '';
    this.boxFate.dataSource = fate ?? null;
    this.labLev.text = fate ? `${fate.data.level}${StrTools.toStr(FateText.LEVEL)}` : '';
    this.listStar.dataSource = { Star: fate?.data.starlv ?? 0 };
    this.imgType.skin = mark && !item ? getFullResUrl('uiACBase', mark) : '';
    this.imgAdd.visible = tap !== undefined && !item && !fate;
  }
}
