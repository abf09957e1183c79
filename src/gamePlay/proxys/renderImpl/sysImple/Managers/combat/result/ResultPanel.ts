import { type Label, type Sprite, seenClock, type View } from '#engine';
import { TimerCountMode, TimerServer } from '#game/kyr/render/sysTools/TimerServer';
import { UIStage } from '#game/kyr/render/UIStage';
import type { SkEffect } from '#gamePlay/proxys/avatarImpl/animation/SkEffect';
import { ResGetTools } from '#gamePlay/proxys/avatarImpl/ResGetTools';
import { SysRef } from '../../../SysRef.ts';
import type { ViewClass } from '../../../UIApe.ts';
import { ManagerBase } from '../../ManagerBase.ts';
import type { PanelSettings } from '../../PanelSettings.ts';
import { getInsTpl } from '../CombatChlgManager.ts';
import type { CombatFieldBase } from '../CombatFieldBase.ts';
import { CombatStatisticsPanel } from '../CombatStatisticsPanel.ts';
import { rivalIn } from './course.ts';

export const NO_INS = -1;

/** Tells how a battle went, offers its statistics, and leads the player on as it closes. Only one is open at a time. */
export abstract class ResultPanel<Kind extends View & { btnStatistics: Sprite }> extends ManagerBase<Kind> {
  protected mapActType = 0;
  protected insID = NO_INS;
  /** Whether closing leads back to the battle's mode even if the player has left its field. */
  protected back2Sys = false;
  private readonly countdown = new TimerServer(TimerCountMode.COUNT_DOWN, true, undefined, seenClock);
  private timeLeft?: Label;
  private effect?: SkEffect;

  constructor(uiClass: ViewClass<Kind>, settings?: PanelSettings) {
    super(uiClass, { standsAlone: true, free: true, single: false, ...settings });
  }

  protected get field(): CombatFieldBase | undefined {
    return SysRef.combatChlgManager.getFieldByType(this.mapActType);
  }

  protected get insName(): string {
    return this.insID > 0 ? (getInsTpl(this.insID)?.name ?? '') : '';
  }

  protected get rival(): string[] {
    return rivalIn(this.field?.lastChlgInfo);
  }

  /** How the battle went, beside its name. */
  protected get course(): string[] {
    return [...this.rival, ...(this.field?.outcome ?? [])];
  }

  protected tellCourse(label: Label): void {
    const { course } = this;
    label.text = course.join('，');
    label.visible = course.length > 0;
  }

  override initManager(): void {
    UIStage.getInstance().registerChlgRetPanel(this);
  }

  override initPanel(): void {
    this.view.btnStatistics.on('tap', this, this.showStatistics);
  }

  /** Before this one is on the stage: the way back of another would close it too. */
  override preOpen(): void {
    UIStage.getInstance().closeOtherChlgRetPanel(this);
  }

  override afterClose(): void {
    const { field } = this;
    this.waitForTap();
    this.mapActType = 0;
    if (field) this.leave(field);
    // how he has left this one says nothing of the next, which may find him elsewhere
    this.back2Sys = false;
  }

  protected leave(field: CombatFieldBase): void {
    field.checkCloseFieldRelative(this.back2Sys);
  }

  protected closeTowards(back2Sys: boolean): void {
    this.back2Sys = back2Sys;
    this.closeMe();
  }

  protected playEffect(box: Sprite, effId: number): void {
    this.effect ??= ResGetTools.playSkEffect(box, effId, 'show')!;
    this.effect.stopCb = (effect) => effect.changeMotion('loop', true);
    this.effect.changeMotion('show', false, true);
  }

  protected countDown(ms: number, label: Label, format: string, onEnd: () => void): void {
    this.timeLeft = label;
    this.countdown.disMode = format;
    this.countdown.timerListener = (left, text) => {
      if (this.isRead) {
        this.waitForTap();
        return;
      }
      label.text = text;
      if (left === 0) onEnd();
    };
    this.countdown.startCount(ms);
  }

  /**
   * The player has opened something above it: an item that he has won, a task that is completed. The way back would close it.
   * Or the tutorial points into it.
   */
  protected get isRead(): boolean {
    if (SysRef.guideManager.running) return true;
    const uiStage = UIStage.getInstance();
    const above = uiStage.panelsAbove(this.view);
    // an offer comes by itself
    return above.some((panel) => !uiStage.isSpecial(panel) && panel !== SysRef.hitRwdManager);
  }

  /** Whoever reads isn't hurried. */
  private waitForTap(): void {
    this.countdown.stopCount();
    if (this.timeLeft) this.timeLeft.text = '';
  }

  private showStatistics(): void {
    const report = this.field?.lastChlgInfo;
    CombatStatisticsPanel.getMe().showStatistics(report);
    if (report) this.waitForTap();
  }
}
