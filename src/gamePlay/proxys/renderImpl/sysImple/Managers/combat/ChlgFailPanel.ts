/*
 * Shows a defeat with its course and a few ways to become stronger, and closes by itself after ten
 * seconds. showPanel stores its arguments before opening, because draw reads them. The buttons and
 * the entries of the list leave through closeTowards, and leave settles what becomes of the
 * battlefield.
 */
import { MyLogicData } from '#gamePlay/proxys/renderImpl/MyLogicData';
import { jiesuan1UI } from '#ui/jiesuan1UI';
import { SysRef } from '../../SysRef.ts';
import { GuideID } from '../guide/GuideTpl.ts';
import { EventSoundRes } from '../sound/EventSoundRes.ts';
import { OutcomeEff } from './CombatConst.ts';
import type { CombatFieldBase } from './CombatFieldBase.ts';
import { timeoutIn } from './result/course.ts';
import { NO_INS, ResultPanel } from './result/ResultPanel.ts';
import { StrongerTpl } from './StrongerTpl.ts';

const CLOSE_AFTER = 10_000;
const MOST_WAYS = 4;

function waysToGrow(): StrongerTpl[] {
  // A funID decides alone; the level counts only for rows without one.
  const isOpen = ({ funID, lev }: StrongerTpl) =>
    funID ? SysRef.funcopenManager.sysAvailable(funID) : MyLogicData.getLevel() >= lev;
  // The cut comes after the sorting, so the open ways with the lowest order remain. The filter's
  // new array keeps the sorting away from the table itself.
  return StrongerTpl.all
    .filter(isOpen)
    .sort((a, b) => a.order - b.order)
    .slice(0, MOST_WAYS);
}

/** A defeat, and the ways to become stronger. */
export class ChlgFailPanel extends ResultPanel<jiesuan1UI> {
  private beStrong = true;

  constructor() {
    super(jiesuan1UI, { atlas: 'zhandou.json' });
  }

  showPanel(mapActType: number, insID = NO_INS, beStrong = true): void {
    this.mapActType = mapActType;
    this.insID = insID;
    this.beStrong = beStrong;
    this.openMe();
  }

  override initPanel(): void {
    super.initPanel();
    const { btnConfirm, btnBack2Sys, listStronger } = this.view;
    btnConfirm.on('tap', this, () => this.leaveMe());
    btnBack2Sys.on('tap', this, () => this.closeTowards(true));
    listStronger.renderHandler = (cell) => {
      cell.onGo = () => this.leaveMe();
    };
  }

  protected override get course(): string[] {
    const { field } = this;
    // Without a field the outcome adds no lines.
    return [...(field?.outcome ?? []), ...timeoutIn(field?.lastChlgInfo)];
  }

  override draw(): void {
    const { labMapType, labCourse, boxStronger, listStronger } = this.view;
    labMapType.text = [this.insName, ...this.rival].join('　');
    this.tellCourse(labCourse);
    listStronger.array = waysToGrow();
    boxStronger.visible = this.beStrong;
  }

  override afterOpen(): void {
    SysRef.guideManager.checkPushNoobGuide(GuideID.DEFEAT);
    this.countDown(CLOSE_AFTER, this.view.labRestT4Close, '[ss]秒后关闭', () => this.closeMe());
    SysRef.soundCtrl.playEffectSound(EventSoundRes.FAILED);
    this.playEffect(this.view.boxEff, OutcomeEff.LOST);
  }

  override leaveMe(): void {
    this.closeTowards(false);
  }

  protected override leave(field: CombatFieldBase): void {
    // Asked before super.leave, so that nothing it changes in the panel or the field can alter the
    // answer. leaveDefeat is called only if the player returns to the system or the field is still
    // open.
    const goesOn = this.back2Sys || field.isOpen;
    super.leave(field);
    if (goesOn) field.leaveDefeat();
  }
}
