/*
 * Fills one row of the hub's list with a mode's picture, texts, prizes and red dot, and grays it
 * while its function is locked. The name is only shown until the picture has loaded.
 */
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { getFullResUrl } from '#game/resource/loader/ResType';
import { TrainingCellUI } from '#ui/cells/TrainingCellUI';
import { SysRef } from '../../SysRef.ts';
import { RDBinder } from '../redDot/RDBinder.ts';
import type { TrainingTpl } from './TrainingTpl.ts';

const picture = (name: string) => getFullResUrl('uiAtlasClip', 'fuben', name);

/** A mode in the hub. */
export class TrainingCell extends TrainingCellUI<TrainingTpl> {
  override onAwake(): void {
    this.imgBg.on('loaded', this, this.showName);
  }

  /** It lies in the picture, which may take a while to come. */
  private showName(): void {
    this.labName.visible = !this.imgBg.texture;
  }

  protected override showData({ funID, sysName, bgRes, rwdList, desc, descBg }: TrainingTpl): void {
    const functions = SysRef.funcopenManager;
    const dot = SysRef.trainingManager.getRDType(funID);
    // A cell may have shown another mode before, so its old dot is released first. A mode that
    // hasn't registered has no dot, and the image stays hidden.
    RDBinder.checkRelease(this.imgTip);
    this.imgTip.visible = false;
    if (dot) RDBinder.bindRD(this.imgTip, dot);

    // `||` also replaces an empty name.
    this.imgBg.skin = picture(bgRes || 'bg_tujian.png');
    this.labName.text = sysName;
    // Run at once for the new picture, and again on `loaded`.
    this.showName();
    this.listRwd.array = rwdList;
    this.labDesc.text = StrTools.toStr(desc);
    this.imgTipBg.skin = picture(descBg);
    this.openDesc.text = functions.panelOpenDesc(funID);
    this.imgBg.gray = this.listRwd.gray = this.imgMask.visible = !functions.sysAvailable(funID);
  }
}
