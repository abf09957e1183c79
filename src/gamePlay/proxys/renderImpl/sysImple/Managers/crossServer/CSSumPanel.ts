/*
 * A small list of server zones that fits its height to its rows and closes at the next tap outside
 * it. The zones come from `csSumInfo`, which the cross-server manager keeps.
 */
import type { Touch } from '#engine';
import { clock, stage } from '#engine';
import { kuafuSumUI } from '#ui/kuafuSumUI';
import { SysRef } from '../../SysRef.ts';
import { ManagerBase } from '../ManagerBase.ts';

const FOOT = 13;
const ROW = 56;

/** The zones with which the player's own meets across servers. */
export class CSSumPanel extends ManagerBase<kuafuSumUI> {
  constructor() {
    super(kuafuSumUI, { free: true, noShield: true, strict4Close: true });
  }

  override initPanel(): void {
    // Keeps taps on the panel from reaching the stage, where they would close it.
    this.view.on('tap', this, (touch: Touch) => touch.stop());
  }

  override draw(): void {
    const { view } = this;
    const { listSrvs, imgBg } = view;
    listSrvs.array = SysRef.csManager.csSumInfo?.zoneName.map((labSrvName) => ({ labSrvName })) ?? [];
    // Three zones make 3 * 56 = 168.
    listSrvs.height = listSrvs.array.length * ROW;
    view.height = imgBg.height = listSrvs.top! + listSrvs.height + FOOT;
  }

  override afterOpen(): void {
    // not for the tap that has opened it
    clock.frameOnce(1, this, this.awaitTap);
  }

  private awaitTap(): void {
    stage.on('tap', this, () => this.closeMe());
  }

  override afterClose(): void {
    // It may close before that frame comes; the stage would then get a listener with no panel
    // open.
    clock.cancel(this, this.awaitTap);
    stage.off('tap', this);
  }
}
