import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { ActGoalCellUI } from '#gamePlay/ui/generated/cells/ActGoalCellUI';
import { GameAction } from '../../Others/GameAction.ts';
import { ActivityCmd } from '../ActivityCmd.ts';
import { type Goal, MONEY } from '../activityRules.ts';

const Text = { GO: 21, CLAIM: 457 };

/** A goal of an event: how far it is, what it brings, and a button that claims it or leads to where it is worked for. */
export class ActGoalCell extends ActGoalCellUI<Goal> {
  override onAwake(): void {
    this.btnGet.on('tap', this, () => {
      const { actID, subType } = this.dataSource!.tpl;
      ActivityCmd.sendActOperate(actID, ActivityCmd.OPERATE_AUTO, subType);
    });
    this.btnGo.on('tap', this, () => GameAction.doAction(this.dataSource!.tpl.key2));
  }

  protected override showData({ tpl, val, canGet, hasGet }: Goal): void {
    const unit = tpl.actionID === MONEY ? 100 : 1;
    const done = Math.min(val, tpl.key1);
    this.desc.html = tpl.desc === '0' ? '' : StrTools.formatHTML(tpl.desc, '#f4f4f4');
    this.proGoal.value = tpl.key1 ? done / tpl.key1 : 1;
    this.labPro.text = `${done / unit}/${tpl.key1 / unit}`;
    this.listItem.array = tpl.rwd;
    this.imgDone.visible = hasGet;
    this.btnGet.visible = canGet;
    this.btnGet.label = StrTools.toStr(Text.CLAIM);
    this.btnGo.visible = !canGet && !hasGet;
    this.btnGo.label = tpl.key2 ? StrTools.toStr(Text.GO) : '未达成';
    this.btnGo.disabled = !tpl.key2;
  }
}
