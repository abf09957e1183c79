import { kickUI } from '#gamePlay/ui/generated/kickUI';
import { ManagerBase } from '../ManagerBase.ts';
import { ReconnectTip } from './ReconnectTip.ts';

/** Somebody has logged in with this role elsewhere. The player may take it back. */
export class DCTipPanel extends ManagerBase<kickUI> {
  constructor() {
    super(kickUI, { layer: 'myAlert', strict4Close: true, isGuideUI: true });
  }

  override initPanel(): void {
    const { view } = this;
    view.sureBtn.on('tap', this, this.takeBack);
  }

  private takeBack(): void {
    this.closeMe();
    ReconnectTip.getMe().openMe();
  }
}
