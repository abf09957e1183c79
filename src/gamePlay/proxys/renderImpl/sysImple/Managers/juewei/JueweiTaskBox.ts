/*
 * Draws a peerage task with its progress and one button that either claims the reward or leads to
 * the work. The choice between the two is made in JueweiManager from the same canGet that sets the
 * label here.
 */
import { gild } from '#game/kyr/render/sysTools/gild';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { JueweiTaskBoxUI } from '#ui/cells/JueweiTaskBoxUI';
import { SysRef } from '../../SysRef.ts';
import type { AchievementTpl } from '../dailyTask/tpl/AchievementTpl.ts';
import { GameAction } from '../Others/GameAction.ts';

const Text = { GO: 21, CLAIM: 457 } as const;

export interface PeerageTask {
  tpl: AchievementTpl;
  val: number;
  canGet: boolean;
  hasGet: boolean;
}

/** One of the tasks for the next rank. */
export class JueweiTaskBox extends JueweiTaskBoxUI<PeerageTask> {
  override onAwake(): void {
    // Takes the data at the tap, so the button acts for the task the cell shows by then.
    this.btnGet.on('tap', this, () => SysRef.jueweiManager.claimOrGo(this.dataSource!));
  }

  protected override showData({ tpl, val, canGet, hasGet }: PeerageTask): void {
    const { btnGet } = this;
    this.listRwd.array = tpl.rwd;
    // Progress is cut at the goal: 15 of 10 counts as 10.
    this.labDesc.text = `${tpl.name} (${StrTools.heldOf(Math.min(val, tpl.cnt4Cpl), tpl.cnt4Cpl)})`;
    btnGet.visible = !hasGet;
    btnGet.label = StrTools.toStr(canGet ? Text.CLAIM : Text.GO);
    gild(btnGet, canGet);
    // Grey only when the work lies in something closed; a reward that can be claimed is never
    // greyed.
    btnGet.gray = !canGet && GameAction.isClosed(tpl.gameactionID);
    this.imgTip.visible = canGet;
    this.imgGot.visible = hasGet;
  }
}
