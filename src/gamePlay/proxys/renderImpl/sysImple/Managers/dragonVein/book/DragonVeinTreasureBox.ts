import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { DragonVeinTreasureBoxUI } from '#ui/cells/DragonVeinTreasureBoxUI';
import { MineParam } from '../DragonVeinCmd.ts';
import { param } from '../mineView.ts';

const AT_MOST_TEXT = 1803;

/** What the points beyond the war book's last level have become. */
export class DragonVeinTreasureBox extends DragonVeinTreasureBoxUI<number> {
  protected override showData(overflow: number): void {
    this.val.text = String(overflow);
    this.limitVal.text = `${param(MineParam.OVERFLOW_CAP)}${StrTools.toStr(AT_MOST_TEXT)}`;
  }
}
