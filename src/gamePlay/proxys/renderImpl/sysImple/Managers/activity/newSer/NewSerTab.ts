import { HOUR } from '#game/kyr/render/sysTools/durations';
import { TimerServer } from '#game/kyr/render/sysTools/TimerServer';
import { NewSerTabUI } from '#ui/cells/NewSerTabUI';
import type { ActivityImpl } from '../base/ActivityImpl.ts';
import type { ActTab } from '../base/actTabs.ts';
import { Countdown } from '../base/Countdown.ts';

/** The part of a banner in which its thing stands. */
const SHOWN = { x: 364, y: 8, width: 344, height: 274 };

/** An event of the first days: its picture, the time that it has left, and its dot. */
export class NewSerTab extends NewSerTabUI<ActTab<ActivityImpl>> {
  private readonly countdown = new Countdown((ms) => {
    this.labTime.state = ms >= HOUR * 1000;
    this.labTime.text = TimerServer.getDownStrBySec2(ms);
  });

  override onAwake(): void {
    this.boxView.clip = SHOWN;
    this.on('undisplay', this, () => this.countdown.stop());
  }

  protected override showData({ tpl: module }: ActTab<ActivityImpl>): void {
    const { name, picRes } = module.actControlTpl;
    this.imgAD.resID = picRes || '';
    this.labName.text = name;
    this.tip.visible = module.callsPlayer;
    this.countdown.start(module.tabEnd);
  }
}
