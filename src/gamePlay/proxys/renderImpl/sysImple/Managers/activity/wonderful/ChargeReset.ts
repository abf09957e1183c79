import { chongzhi1UI } from '#ui/chongzhi1UI';
import { SysRef } from '../../../SysRef.ts';
import type { ActFrameManager } from '../base/ActFrameManager.ts';
import { ActivityImpl } from '../base/ActivityImpl.ts';

/** A poster: every top-up brings the bonus of a first one again. */
export class ChargeReset extends ActivityImpl<chongzhi1UI> {
  constructor(id: number, frame: ActFrameManager) {
    super(chongzhi1UI, id, frame);
  }

  override initPanel(): void {
    this.view.btnGo.on('tap', this, () => SysRef.openMe('rechargeManager'));
  }

  override renderPanel(): void {
    this.renderBanner(this.view);
  }
}
