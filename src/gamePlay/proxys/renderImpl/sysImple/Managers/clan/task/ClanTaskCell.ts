/*
 * Draws one guild task with its progress, and on a tap of its button runs the action that the
 * task's row names.
 */
import type { Touch } from '#engine';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { ClanTaskCellUI } from '#ui/cells/ClanTaskCellUI';
import { GameAction } from '../../Others/GameAction.ts';
import type { ClanTaskTpl } from './activityRules.ts';

interface GuildTask {
  tpl: ClanTaskTpl;
  progress: number;
  unFinish: boolean;
}

export class ClanTaskCell extends ClanTaskCellUI<GuildTask> {
  override onAwake(): void {
    this.btnAct.on('tap', this, (touch: Touch) => {
      // Stops the touch here, so that it isn't also handled further up as a tap on the cell.
      touch.stop();
      GameAction.doAction(this.dataSource!.tpl.actID);
    });
  }

  protected override showData({ tpl, progress, unFinish }: GuildTask): void {
    this.desc.text = tpl.desc;
    this.val.text = tpl.rwd;
    this.time.text = StrTools.progress(progress, tpl.num);
    // A share from 0 to 1: 2 of 5 gives 0.4.
    this.barTime.value = progress / tpl.num;
    this.finish.visible = !unFinish;
    // An action id of 0 means that the task leads nowhere, so it gets no button.
    this.btnAct.visible = unFinish && tpl.actID !== 0;
    this.btnAct.gray = GameAction.isClosed(tpl.actID);
  }
}
