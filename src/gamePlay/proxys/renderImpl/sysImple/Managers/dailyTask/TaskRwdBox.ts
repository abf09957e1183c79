/*
 * Shows one chest and keeps it hopping as long as it is due. `showData` runs again for each chest
 * put into the cell, so it calls `rest` before it may start a new loop. A tap depends on the state
 * of the chest: a claimed one gives a message, a ripe one is opened with its whole period, any
 * other shows its contents.
 */
import { clock, stopTweens, tween } from '#engine';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { getFullResUrl } from '#game/resource/loader/ResType';
import { TaskRwdBoxUI } from '#ui/cells/TaskRwdBoxUI';
import { SysRef } from '../../SysRef.ts';
import { type Chest, isDue } from './taskRules.ts';

/** A chest that can be opened hops once a second, in three steps. */
const AT_REST = { height: 90, y: 90 };
const HOP = [{ height: 92, y: 90 }, { height: 100, y: 80 }, AT_REST];
const STEP = 200;
const EVERY = 1000;

/** A chest on the bar of activeness. */
export class TaskRwdBox extends TaskRwdBoxUI<Chest> {
  /** The window that it stands in. */
  protected get panel(): { openChests(period: number): void; renderSelectBox(chest: TaskRwdBox): void } {
    return SysRef.dailyTaskManager;
  }

  override onAwake(): void {
    this.btnRwd.on('tap', this, this.tapped);
    this.on('undisplay', this, this.rest);
  }

  protected override showData(chest: Chest): void {
    this.btnRwd.skin = getFullResUrl('uiACBase', chest.hasGet ? 'img_box1.png' : 'img_box.png');
    this.imgTipRwd.visible = isDue(chest);
    this.labCnt.text = chest.tpl.liveless;
    this.rest();
    if (isDue(chest)) clock.loop(EVERY, this, this.hop);
  }

  private hop(step = 0): void {
    // Beyond the last step `HOP[step]` is undefined, which ends the chain. Three steps of 200 ms
    // take 600, so a hop is over before the next begins at 1000.
    if (HOP[step]) tween(this.btnRwd, HOP[step], STEP, { onDone: () => this.hop(step + 1) });
  }

  private rest(): void {
    clock.cancel(this, this.hop);
    stopTweens(this.btnRwd);
    Object.assign(this.btnRwd, AT_REST);
  }

  private tapped(): void {
    const chest = this.dataSource!;
    if (chest.hasGet) this.sayClaimed();
    else if (chest.canGet) this.panel.openChests(chest.tpl.type);
    else this.panel.renderSelectBox(this);
  }

  protected sayClaimed(): void {
    SendMsgTools.message('已领取过该奖励');
  }
}
