/*
 * One member of a list: its item and its value, with a button that runs the member's own `go`.
 * Without an item the text says that nothing is worn and the level is hidden, while the button
 * still works.
 */
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import type { Item } from '#gamePlay/proxys/logicImpl/Item';
import { GlorySTRMasterCellUI } from '#ui/cells/GlorySTRMasterCellUI';

const LEVEL_TEXT = 1498;

interface MasterMember {
  itemInfo?: Item;
  value: number;
  /** Leads to where it is raised. */
  go(): void;
}

export class GlorySTRMasterCell extends GlorySTRMasterCellUI<MasterMember> {
  override onAwake(): void {
    this.go.on('tap', this, () => this.dataSource!.go());
  }

  protected override showData({ itemInfo, value }: MasterMember): void {
    this.boxItem.dataSource = itemInfo;
    this.labType.text = itemInfo ? `${StrTools.toStr(LEVEL_TEXT)}：` : '未穿戴';
    this.level.visible = itemInfo !== undefined;
    this.level.text = String(value);
  }
}
