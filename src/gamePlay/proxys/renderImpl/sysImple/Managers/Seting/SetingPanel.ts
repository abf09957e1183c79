import { LaunchConfig } from '#game/kyr/bootstrap/LaunchConfig';
import { LoginInfo } from '#game/kyr/login/LoginInfo';
import { PfApi } from '#pf/PfApi';
import { gerenxinxizi1UI } from '#ui/gerenxinxizi1UI';
import { SysRef } from '../../SysRef.ts';
import { ManagerBase } from '../ManagerBase.ts';

/** The switches for what is heard, which count when the window closes, and the ways out of the game. */
export class SetingPanel extends ManagerBase<gerenxinxizi1UI> {
  constructor() {
    super(gerenxinxizi1UI, { free: true });
  }

  /** Whether heroes may speak. */
  get VoiceOn(): boolean {
    return SysRef.soundCtrl.enableVE;
  }

  override initPanel(): void {
    const { btnAccount, btnExit } = this.view;
    btnAccount.visible = !LaunchConfig.isAudit;
    btnExit.visible = PfApi.getMe().canExit;
    btnAccount.on('tap', this, () => PfApi.getMe().sdkSwitchAccount());
    btnExit.on('tap', this, () => PfApi.getMe().sdkExit());
  }

  override preOpen(): void {
    const { view } = this;
    const sound = SysRef.soundCtrl;
    view.checkEffect.selected = sound.enableSE;
    view.checkMusic.selected = sound.enableBGM;
    view.checkVoice.selected = sound.enableVE;
    view.labSrv.text = LoginInfo.srvCfg?.name ?? '';
  }

  override afterClose(): void {
    const { view } = this;
    const sound = SysRef.soundCtrl;
    sound.enableSE = view.checkEffect.selected;
    sound.enableBGM = view.checkMusic.selected;
    sound.enableVE = view.checkVoice.selected;
    sound.saveUserSetting();
  }
}
