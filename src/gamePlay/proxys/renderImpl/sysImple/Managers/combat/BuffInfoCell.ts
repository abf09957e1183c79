import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import type { StatusTpl } from '#game/resource/pattern/StatusTpl';
import type { StatusGroup } from '#gamePlay/proxys/logicImpl/Cret';
import { BuffInfoCellUI } from '#ui/cells/BuffInfoCellUI';

/** A status outside of battles, of a mine or a city: it has a level, and no rounds. */
export interface PlainStatus {
  type: 'longmai';
  tpl: Pick<StatusTpl, 'icon' | 'name' | 'desc'>;
  lev: number;
}

const Text = { ROUNDS_LEFT: 942, LASTING: 943 } as const;
const ABOVE_LINE = 5;

/** A status with its description, and as high as that needs. */
export class BuffInfoCell extends BuffInfoCellUI<StatusGroup | PlainStatus> {
  protected override showData(status: StatusGroup | PlainStatus): void {
    this.labRound.visible = 'arr' in status;
    if (!('arr' in status)) {
      this.describe(status.tpl, status.lev);
      return;
    }
    const { templateInfo, cd } = status.arr.at(-1)!;
    this.labRound.text = cd > 0 ? StrTools.toStr(Text.ROUNDS_LEFT, [cd]) : StrTools.toStr(Text.LASTING);
    this.describe(templateInfo, status.arr.length);
  }

  private describe({ icon, name, desc }: PlainStatus['tpl'], times: number): void {
    const { htmlDesc, imgLine } = this;
    this.icon.resID = String(icon);
    this.labName.text = `【${name}】×${times}`;
    htmlDesc.html = StrTools.formatHTML(desc);
    imgLine.y = htmlDesc.y + htmlDesc.height + ABOVE_LINE;
    this.imgBg.height = imgLine.y;
    this.height = imgLine.y + imgLine.height;
  }
}
