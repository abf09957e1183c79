import { gild } from '#game/kyr/render/sysTools/gild';
import { isMeant } from '../../isMeant.ts';
import { SysRef } from '../../SysRef.ts';
import { ChlgSucPanel } from '../combat/ChlgSucPanel.ts';
import { getInsTpl } from '../combat/CombatChlgManager.ts';
import type { CombatFieldBase } from '../combat/CombatFieldBase.ts';
import { beginsChapter, isCompleted } from './campaignRules.ts';

/** A stage was won. It waits for the player, who goes on to the next boss or back to the idle fight. */
export class StageSucPanel extends ChlgSucPanel {
  private challengesNext = false;

  override initPanel(): void {
    super.initPanel();
    this.view.btnClose.label = '确定';
    this.view.btnConfirm.label = '挑战下一关';
  }

  override draw(): void {
    super.draw();
    const { btnBack, btnClose, btnConfirm } = this.view;
    const { huntInfo, stageTpl } = SysRef.campaign;
    const isLast = huntInfo !== undefined && isCompleted(huntInfo);
    // the tutorial leads into a new chapter by way of the map
    btnBack.visible = this.info.inGuide && stageTpl !== undefined && beginsChapter(stageTpl);
    btnClose.visible = !btnBack.visible;
    // a guide that is about to begin would lead away from the next battle
    btnConfirm.visible = !isLast && !this.info.inGuide && !SysRef.funcopenManager.hasGuideWaiting;
    gild(btnClose, !btnConfirm.visible);
    this.challengesNext = false;
  }

  protected override setTimer(): void {}

  protected override goOn(): void {
    if (!isMeant()) return;
    // who will be told that he can't goes back to the idle fight
    this.challengesNext = SysRef.campaign.bossIsOpen;
    this.closeMe();
    SysRef.campaign.reqChlgBoss();
  }

  protected override leave(field: CombatFieldBase): void {
    const wasOpen = field.isOpen;
    if (this.challengesNext) {
      const inBackground = getInsTpl(SysRef.campaign.stageTpl!.insID[0]!)?.releaseClick;
      field.open2Combat = wasOpen || SysRef.autoHuntingManager.isHunting || !inBackground;
    }
    field.checkCloseFieldRelative(false);
    const isGuided = !this.challengesNext && SysRef.funcopenManager.checkAwaitSysGuide();
    // from the line-ups he may still turn back
    const mayTurnBack = !this.challengesNext || SysRef.campaign.takesOtherTeams;
    if (wasOpen && !isGuided && mayTurnBack) SysRef.funEntranceManager.changeUI2CombatMode();
  }
}
