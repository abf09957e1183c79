import { getFullResUrl } from '#game/resource/loader/ResType';
import { PanshengRwdCellUI } from '#ui/cells/PanshengRwdCellUI';
import type { Goal } from '../activityRules.ts';
import { claimRow } from '../sendActOperate.ts';

/** A chest of a plan, with who shows what is in it. */
interface Chest extends Goal {
  man: { showRwdPrev(cell: PanshengRwdCell): void };
}

/** A chest on the bar of points. A tap claims it, or shows what is in it. */
export class PanshengRwdCell extends PanshengRwdCellUI<Chest> {
  override onAwake(): void {
    this.btnRwd.on('tap', this, () => {
      const { canGet, tpl, man } = this.dataSource!;
      if (canGet) claimRow(tpl);
      else man.showRwdPrev(this);
    });
  }

  protected override showData({ tpl, canGet, hasGet }: Chest): void {
    this.labCnt.text = tpl.key1;
    this.btnRwd.skin = getFullResUrl('uiACBase', hasGet ? 'img_box1.png' : 'img_box.png');
    this.imgGet.visible = hasGet;
    this.imgAv.visible = canGet;
    this.imgTipRwd.visible = canGet;
  }
}
