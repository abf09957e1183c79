/*
 * Shows a function with its picture and description, and either that it is open or the first
 * condition it still waits for, which also turns the picture gray.
 */
import { MyLogicData } from '#gamePlay/proxys/renderImpl/MyLogicData';
import { FuncPreviewCellUI } from '#ui/cells/FuncPreviewCellUI';
import { SysRef } from '../../SysRef.ts';
import type { FuncOpenTpl } from '../funcOpen/tpl/FuncOpenTpl.ts';

/** A function that a new level has to do with. */
export class FuncPreviewCell extends FuncPreviewCellUI<FuncOpenTpl> {
  protected override showData(tpl: FuncOpenTpl): void {
    const lacking = SysRef.funcopenManager.sysAvailable(tpl.funcID) ? '' : whatItWaitsFor(tpl);
    this.imgFun.resID = `${tpl.prevImg}.png`;
    this.imgFun.gray = lacking !== '';
    this.labFun.text = tpl.funcName;
    this.labDesc.text = tpl.funcDesc;
    this.labCon.text = lacking || '（已开启）';
    this.labCon.color = lacking ? '#8a8a8a' : '#bebebe';
  }
}

function whatItWaitsFor({ dwOpenLevel, daysOpen, worldLev }: FuncOpenTpl): string {
  // Until the player's data have come, both count as 0.
  const { openSrvDay = 0, worldLev: reached = 0 } = MyLogicData.data ?? {};
  if (MyLogicData.getLevel() < dwOpenLevel) return `${dwOpenLevel}级开启`;
  // The day itself isn't enough: with `daysOpen` 3 it still waits on day 3 and opens on day 4,
  // which is the day the text names.
  if (daysOpen && openSrvDay <= daysOpen) return `第${daysOpen + 1}天开启`;
  return reached < worldLev ? `世界${worldLev}级开启` : '';
}
