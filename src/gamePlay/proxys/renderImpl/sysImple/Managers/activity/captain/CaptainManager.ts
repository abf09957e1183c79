/*
 * Shows an event of normal tasks around one big prize, which is the first known row of its own
 * `subType`. Table rows become goals only once there is task info for them, and the view is filled
 * from these goals. The tap on the prize button sends a claim for the big prize, and an update
 * that shows it as claimed shuts the event.
 */
import { getFullResUrl } from '#game/resource/loader/ResType';
import { chuanzhangjianglinUI } from '#ui/chuanzhangjianglinUI';
import { SysRef } from '../../../SysRef.ts';
import { FunID } from '../../funcOpen/FunID.ts';
import { ShownFigure } from '../../Others/ShownFigure.ts';
import { RDType } from '../../redDot/RDType.ts';
import type { Goal } from '../activityRules.ts';
import { ActivityImpl } from '../base/ActivityImpl.ts';
import { claimRow } from '../sendActOperate.ts';
import { CaptainRows } from './captainRules.ts';

/** Tasks that lead to a big prize. Once that is claimed, the event is over for the player. */
export class CaptainManager extends ActivityImpl<chuanzhangjianglinUI> {
  private figure?: ShownFigure;

  constructor(id: number = FunID.CAPTAIN) {
    super(chuanzhangjianglinUI, id, undefined, { atlas: 'chuanzhangjianglin.json' });
  }

  override get rdType(): readonly number[] {
    return [RDType.genType(this.actType, 0)];
  }

  /** In the order of the table, and only those that the server has told of. */
  private goalsOf(subType: number): Goal[] {
    return this.rowsOf(subType).flatMap((row) => (this.taskInfo.has(row.subID) ? this.goalOf(row) : []));
  }

  private get bigPrize(): Goal | undefined {
    // Undefined while the server has not told of the prize, so every reader has to allow for that.
    return this.goalsOf(CaptainRows.BIG_PRIZE)[0];
  }

  override infoUpdate(): void {
    // This can only shut the event: while the prize is unknown or unclaimed, `open` stays as it
    // is.
    if (this.bigPrize?.hasGet) this.open = false;
  }

  override checkTip(): boolean {
    return this._tpls.some((row) => this.goalOf(row).canGet);
  }

  override initPanel(): void {
    const { view } = this;
    this.figure = new ShownFigure(view.boxModel);
    view.btnRwd.on('tap', this, () => this.bigPrize && claimRow(this.bigPrize.tpl));
    view.btnLook.on('tap', this, () => {
      if (this.bigPrize) SysRef.combatChlgManager.reqPreviewIns(this.bigPrize.tpl.key2);
    });
  }

  override renderPanel(): void {
    const { view, bigPrize } = this;
    const { name, picRes } = this.actControlTpl;
    view.labTitle.text = name;
    // The picture is loaded as png even if the table says jpg: `a.jpg` becomes `a.png`. Only the
    // first `jpg` in the name is replaced.
    view.imgBg.skin = picRes ? getFullResUrl('uiCommon', picRes.replace('jpg', 'png')) : '';
    this.figure!.show(bigPrize?.tpl.key4);
    view.boxPrize.dataSource = bigPrize?.tpl.rwd[0];
    view.labCount.text = bigPrize?.val ?? 0;
    view.labTarget.text = `/${bigPrize?.tpl.key1 ?? 0}`;
    view.imgRwdTip.visible = bigPrize?.canGet ?? false;
    view.btnRwd.gray = !bigPrize?.canGet;
    view.listTask.array = this.goalsOf(CaptainRows.NORMAL_TASK);
  }

  override afterClose(): void {
    this.figure?.show();
  }
}
