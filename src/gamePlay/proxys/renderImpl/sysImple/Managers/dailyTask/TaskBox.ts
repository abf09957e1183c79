import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { getFullResUrl } from '#game/resource/loader/ResType';
import { TaskBoxUI } from '#ui/cells/TaskBoxUI';
import { SysRef } from '../../SysRef.ts';
import { isDue, type Task } from './taskRules.ts';

const CLAIM = { text: 457, skin: 'sbtn_yellow03.png', colour: '#201a16' };
const GO = { text: 21, skin: 'sbtn_blue03.png', colour: '#f4f4f4' };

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
    const { tpl, value, hasGet } = task;
    const done = Math.min(value, tpl.cnt4Cpl);
    this.labDesc.text = tpl.name;
    this.labProgress.text = `${StrTools.getCurrencyStr(done)}/${StrTools.getCurrencyStr(tpl.cnt4Cpl)}`;
    this.proTask.value = done / tpl.cnt4Cpl;
    this.proTask.bar = getFullResUrl('uiACBase', done < tpl.cnt4Cpl ? 'fill-exp.png' : 'fill-health.png');
    this.boxPoints.visible = 'liveless' in tpl;
    this.imgTrophy.visible = !this.boxPoints.visible;
    if ('liveless' in tpl) this.labCount.text = tpl.liveless;
    this.listRwd.array = tpl.rwd;

    const look = task.canGet ? CLAIM : GO;
    this.btnGet.visible = !hasGet;
    this.btnGet.skin = getFullResUrl('uiACBase', look.skin);
    this.btnGet.label = StrTools.toStr(look.text);
    this.btnGet.title.color = look.colour;
    this.imgTip.visible = isDue(task);
    this.btnAD.visible = SysRef.dailyTaskManager.canDouble(task);
    this.imgGet.visible = hasGet && !this.btnAD.visible;
  }
}
