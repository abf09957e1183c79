/*
 * Draws one task of a list and passes taps on its two buttons to the manager. `showData` derives
 * the whole look from the task it is given, so nothing of the task shown before remains. The taps
 * read `dataSource` only when they happen, and so act on the task that is in the cell by then. A
 * subclass can send `claimOrGo` elsewhere through `panel`, but doubling goes to `dailyTaskManager`
 * directly.
 */
import { gild } from '#game/kyr/render/sysTools/gild';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { getFullResUrl } from '#game/resource/loader/ResType';
import { TaskBoxUI } from '#ui/cells/TaskBoxUI';
import { SysRef } from '../../SysRef.ts';
import { GameAction } from '../Others/GameAction.ts';
import { isDue, type Task } from './taskRules.ts';

const Text = { GO: 21, CLAIM: 457 };

/** A task or an achievement: how far it is, what it brings, and a button that claims it or leads to where it is done. */
export class TaskBox extends TaskBoxUI<Task> {
  /** The window that it stands in. */
  protected get panel(): { claimOrGo(task: Task): void } {
    return SysRef.dailyTaskManager;
  }

  override onAwake(): void {
    this.btnGet.on('tap', this, () => this.panel.claimOrGo(this.dataSource!));
    this.btnAD.on('tap', this, () => SysRef.dailyTaskManager.double(this.dataSource!));
  }

  protected override showData(task: Task): void {
    const { tpl, value, canGet, hasGet } = task;
    // The count can run past the goal: 7 of 5 is shown as 5 of 5, and the bar stands at 1 instead
    // of 1.4.
    const done = Math.min(value, tpl.cnt4Cpl);
    this.labDesc.text = tpl.name;
    this.labProgress.text = StrTools.heldOf(done, tpl.cnt4Cpl);
    this.proTask.value = done / tpl.cnt4Cpl;
    this.proTask.bar = getFullResUrl('uiACBase', done < tpl.cnt4Cpl ? 'fill-exp.png' : 'fill-health.png');
    this.boxPoints.visible = 'liveless' in tpl;
    this.imgTrophy.visible = !this.boxPoints.visible;
    if ('liveless' in tpl) this.labCount.text = tpl.liveless;
    this.listRwd.array = tpl.rwd;

    this.btnGet.visible = !hasGet;
    this.btnGet.label = StrTools.toStr(canGet ? Text.CLAIM : Text.GO);
    gild(this.btnGet, canGet);
    this.btnGet.gray = !canGet && GameAction.isClosed(tpl.gameactionID);
    this.imgTip.visible = isDue(task);
    this.btnAD.visible = SysRef.dailyTaskManager.canDouble(task);
    this.imgGet.visible = hasGet && !this.btnAD.visible;
  }
}
