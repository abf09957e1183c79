/*
 * Sets what the current prayer level gives beside what the next one gives, and sends the request
 * to raise it. Level and stars are read from SysRef.collectionManager on each draw and the rows
 * from prayLevelRow, so the panel keeps no copy of them and 'museumChanged' only has to redraw it.
 */
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { bowuguan7UI } from '#ui/bowuguan7UI';
import { SysRef } from '../../../SysRef.ts';
import { ManagerBase } from '../../ManagerBase.ts';
import { Operate } from '../CollectionCmd.ts';
import { MUSEUM_PANEL } from '../museumPanels.ts';
import type { PrayLatticeTpl } from './PrayLatticeTpl.ts';
import { canRaisePrayer, prayLevelRow } from './prayRules.ts';

const line = (caption: string, value: string | number) =>
  StrTools.formatHTML(`{c:bebebe s:24 ${caption}：}{c:bec580 s:24 ${value}}`);
/**
 * The row's time is in ten-thousandths, so dividing by 100 gives a percentage: 1500 reads 15%.
 */
const timeCut = (row?: PrayLatticeTpl) => line('时间缩短', `${(row?.time ?? 0) / 100}%`);
const latticeCount = (row?: PrayLatticeTpl) => line('解锁格子数量', row?.pos ?? 0);

/** The level of the prayer beside the next. */
export class PrayUpPanel extends ManagerBase<bowuguan7UI> {
  constructor() {
    super(bowuguan7UI, MUSEUM_PANEL);
  }

  /**
   * Needs no panel instance. At the last level it is false however many stars there are, since
   * canRaisePrayer then compares them with infinity.
   */
  static checkLvUp(): boolean {
    const { prayLev, collectMaxStar } = SysRef.collectionManager;
    return canRaisePrayer(prayLev, collectMaxStar);
  }

  override initManager(): void {
    this.listen('museumChanged', this.redraw);
  }

  override initPanel(): void {
    this.view.btnUp.on('tap', this, () => {
      SysRef.collectionManager.operate(Operate.WISHUPLV);
      this.closeMe();
    });
  }

  override draw(): void {
    const { view } = this;
    const { prayLev, prayCount, collectMaxStar } = SysRef.collectionManager;
    // At the last level next is undefined: the texts below fall back to 0 and the next level's box
    // is hidden.
    const [now, next] = [prayLevelRow(prayLev), prayLevelRow(prayLev + 1)];
    view.labLev.text = `当前等级：${prayLev}`;
    view.labCon1.html = timeCut(now);
    view.labCon2.html = latticeCount(now);
    view.boxNext.visible = next !== undefined;
    view.labNextLev.text = `下一等级${prayLev + 1}`;
    view.labNextCon1.html = timeCut(next);
    view.labNextCon2.html = latticeCount(next);
    view.labNum.text = `${collectMaxStar}/${next?.needStar ?? 0}`;
    view.labCount.text = prayCount;
    view.imgTip.visible = PrayUpPanel.checkLvUp();
    view.btnUp.disabled = !view.imgTip.visible;
    view.btnUp.label = next ? '升级' : '已满级';
  }
}
