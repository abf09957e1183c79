/*
 * Shows how near a target is and whether its reward is open, waiting or claimed. The panel
 * supplies `go` with the data, so the cell needn't know which tower it serves.
 */
import { gild } from '#game/kyr/render/sysTools/gild';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { PracticeTowerRwdItemUI } from '#ui/cells/PracticeTowerRwdItemUI';
import { isWaiting, type Target } from './towerRules.ts';

/** A target of any tower. Its button claims it, or leads back to the floors. */
export class PracticeTowerRwdItem extends PracticeTowerRwdItemUI<Target & { go(): void }> {
  override onAwake(): void {
    this.btnGo.on('tap', this, () => this.dataSource!.go());
  }

  protected override showData(target: Target): void {
    const { tpl, floor, canGet, hasGet } = target;
    this.labDesc.text = tpl.desc;
    this.listRwd.array = tpl.rwd;
    this.labPro.text = StrTools.progress(floor, tpl.recommandFloor);
    // Kept at 1 at most: floor 15 of 20 gives 0.75, and floor 25 still gives 1.
    this.proLev.value = hasGet ? 1 : Math.min(1, floor / tpl.recommandFloor);
    this.imgTip.visible = isWaiting(target);
    this.btnGo.disabled = hasGet;
    this.btnGo.label = hasGet ? '已领取' : canGet ? '领 取' : '前 往';
    gild(this.btnGo, canGet);
  }
}
