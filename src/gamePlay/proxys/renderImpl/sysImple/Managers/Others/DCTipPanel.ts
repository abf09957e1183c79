import { KYRRender } from '#game/kyr/render/KYRRender';
import { UIStage } from '#game/kyr/render/UIStage';
import { kickUI } from '#gamePlay/ui/generated/kickUI';
import { ManagerBase } from '../ManagerBase.ts';
import { ReconnectTip } from './ReconnectTip.ts';

/** Somebody has logged in with this role elsewhere. The player may take it back. */
export class DCTipPanel extends ManagerBase<kickUI> {
  constructor() {
    super(kickUI);
  }

  override get isGuideUI(): boolean {
    return true;
  }

  override initPanel(): void {
    const { view } = this;
    UIStage.getInstance().setStagePosConfig(view, { uiStage: KYRRender.myAlert, strict4Close: true });
    view.sureBtn.on('tap', this, this.takeBack);
  }

  private takeBack(): void {
    this.closeMe();
    ReconnectTip.getMe().openMe();
  }
}
