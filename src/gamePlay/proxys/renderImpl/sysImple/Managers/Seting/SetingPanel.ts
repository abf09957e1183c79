/*
 * Ties three check boxes to the switches of the sound control, and leads to the platform's account
 * change and exit. Before each opening the boxes take their state from the control; a change of a
 * box is written back to it and saved at once.
 */
import { LaunchConfig } from '#game/kyr/bootstrap/LaunchConfig';
import { LoginInfo } from '#game/kyr/login/LoginInfo';
import { PfApi } from '#pf/PfApi';
import { gerenxinxizi1UI } from '#ui/gerenxinxizi1UI';
import { SysRef } from '../../SysRef.ts';
import { ManagerBase } from '../ManagerBase.ts';

/** The switches for what is heard, and the ways out of the game. */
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
    for (const [check, name] of this.switches) {
      check.on('change', this, () => {
        SysRef.soundCtrl[name] = check.selected;
        SysRef.soundCtrl.saveUserSetting();
      });
    }
    btnAccount.visible = !LaunchConfig.isAudit;
    btnExit.visible = PfApi.getMe().canExit;
    btnAccount.on('tap', this, () => PfApi.getMe().sdkSwitchAccount());
    btnExit.on('tap', this, () => PfApi.getMe().sdkExit());
  }

  override preOpen(): void {
    for (const [check, name] of this.switches) check.selected = SysRef.soundCtrl[name];
    this.view.labSrv.text = LoginInfo.srvCfg?.name ?? '';
  }

  /**
   * Pairs each box with the property that it stands for, and serves both directions, so a new
   * switch needs only a row here. The const assertion keeps the names literal, which lets them
   * index soundCtrl.
   */
  private get switches() {
    const { checkMusic, checkEffect, checkVoice } = this.view;
    return [
      [checkMusic, 'enableBGM'],
      [checkEffect, 'enableSE'],
      [checkVoice, 'enableVE'],
    ] as const;
  }
}
