/*
 * Draws one mode of the hub, as a whole cell or half of one, and starts its game action when
 * tapped. `showData` works out why the mode is closed and passes that to `bar`, which keeps it in
 * `barrier` and adapts the looks; `tapped` then refuses while it isn't empty. A countdown that
 * ends leads to `timeIsUp`, which may bar the mode again.
 */
import type { Touch } from '#engine';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { TimerServer } from '#game/kyr/render/sysTools/TimerServer';
import { getFullResUrl } from '#game/resource/loader/ResType';
import { RiftHalfUI } from '#ui/cells/RiftHalfUI';
import { SysRef } from '../../SysRef.ts';
import { FunID } from '../funcOpen/FunID.ts';
import { GameAction } from '../Others/GameAction.ts';
import { RDBinder } from '../redDot/RDBinder.ts';
import { genType } from '../redDot/RDType.ts';
import { EventSoundRes } from '../sound/EventSoundRes.ts';
import type { TrainingTpl } from '../training/TrainingTpl.ts';
import { getFunTimeLeft, RESTING } from './funTimes.ts';

function isRunning(funID: number): boolean {
  if (funID === FunID.DUAN_COMPETITION) return SysRef.duanCompetitionHallMan.isFunOpen;
  // A mode without a resting text counts as running; one with a text needs seconds left.
  return !RESTING[funID] || getFunTimeLeft(funID) > 0;
}

/** A mode in the hub. */
export class RiftHalf extends RiftHalfUI<TrainingTpl | undefined> {
  /** Why it can't be entered; empty if it can. */
  barrier = '';
  /**
   * Called at the end of `bar`, when `barrier` already holds the new text.
   */
  onBarred?: () => void;

  override onAwake(): void {
    this.on('tap', this, this.tapped);
    this.on('undisplay', this, () => TimerServer.stopDown(this));
    this.imgBg.on('loaded', this, this.showName);
  }

  /** It lies in the picture, which may take a while to come. */
  private showName(): void {
    // The plain label stands in only until the picture has its texture.
    this.labName.visible = !this.imgBg.texture;
  }

  protected override showData(row?: TrainingTpl): void {
    this.visible = row !== undefined;
    TimerServer.countDown(0, this, this.labTime);
    if (!row) return;
    const { funID, sysName, bgRes, rwdList, desc, disMode } = row;
    const functions = SysRef.funcopenManager;
    this.imgBg.skin = getFullResUrl('uiAtlasClip', 'fuben', bgRes);
    this.labName.text = sysName;
    this.showName();
    this.listItems.array = rwdList;
    this.desc.html = StrTools.formatHTMLById(desc);
    RDBinder.bindRD(this.imgTip, genType(funID, 0));
    // A function that isn't available yet gives its own reason, even if the mode is resting too.
    this.bar(
      functions.sysAvailable(funID) ? (isRunning(funID) ? '' : RESTING[funID]!) : functions.panelOpenDesc(funID),
    );
    const seconds = getFunTimeLeft(funID);
    if (seconds > 0)
      TimerServer.countDown(seconds, this, this.labTime, this.timeIsUp, disMode ? StrTools.toStr(disMode) : undefined);
    else if (funID === FunID.CHAPIONSHIP) this.timeIsUp();
  }

  private timeIsUp(): void {
    const { funID } = this.dataSource!;
    this.labTime.text = funID === FunID.CHAPIONSHIP ? '进行中' : '';
    // These two close when their time runs out, but a reason already given, such as a locked
    // function, stays.
    if (funID === FunID.LADDER || funID === FunID.DRAGON_VEIN) this.bar(this.barrier || RESTING[funID]!);
  }

  private bar(barrier: string): void {
    // Type 0 fills a whole cell, where the mask tells the reason; a half shows it in place of its
    // description.
    const isHalf = this.dataSource!.type !== 0;
    this.barrier = this.openDesc.text = barrier;
    this.imgBg.gray = this.listItems.gray = barrier !== '';
    this.labTime.visible = !barrier;
    this.openDesc.visible = isHalf && barrier !== '';
    this.desc.visible = !this.openDesc.visible;
    this.onBarred?.();
  }

  private tapped({ target }: Touch): void {
    // Taps on the rewards inside the list don't enter the mode; one on the list itself does.
    if (this.barrier || (target !== this.listItems && this.listItems.contains(target))) return;
    SysRef.soundCtrl?.playEffectSound(EventSoundRes.UI_BTN_CLICK);
    GameAction.doAction(this.dataSource!.gameActionID);
  }
}
