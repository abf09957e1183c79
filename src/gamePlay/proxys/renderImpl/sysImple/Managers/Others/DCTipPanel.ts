import { Image, stage } from '#engine';
import { LoginCmd } from '#game/kyr/login/LoginCmd';
import { LoginInfo } from '#game/kyr/login/LoginInfo';
import { KYRRender } from '#game/kyr/render/KYRRender';
import { getFullResUrl } from '#game/resource/loader/ResType';
import { kickUI } from '#ui/kickUI';
import { ManagerBase } from '../ManagerBase.ts';
import { ReconnectTip } from './ReconnectTip.ts';

/** This role is played on another device. The player may take it back. */
export class DCTipPanel extends ManagerBase<kickUI> {
  /** The line is dead: nothing behind the window may take a tap. Its layer has no shield of its own. */
  private readonly veil = new Image();

  constructor() {
    // the end of the line closes whatever doesn't wait for him
    super(kickUI, { layer: 'myAlert', free: true, strict4Close: true, special: true, isGuideUI: true });
  }

  override initManager(): void {
    this.listen(LoginCmd.INFO_LOGIN_ELSEWHERE, () => {
      LoginInfo.loginOk = false;
      this.openMe();
    });
  }

  override initPanel(): void {
    const { view } = this;
    view.sureBtn.on('tap', this, this.takeBack);
    this.veil.skin = getFullResUrl('uiACBase', 'img_heidi.png');
    this.veil.mouseEnabled = true;
    stage.on('resize', this, this.cover);
    this.cover();
  }

  override afterOpen(): void {
    ReconnectTip.getMe().closeMe();
    KYRRender.mainMask.addChild(this.veil);
  }

  override afterClose(): void {
    this.veil.removeSelf();
  }

  private cover(): void {
    this.veil.size(stage.width, stage.height);
  }

  private takeBack(): void {
    this.closeMe();
    ReconnectTip.getMe().openMe();
  }
}
