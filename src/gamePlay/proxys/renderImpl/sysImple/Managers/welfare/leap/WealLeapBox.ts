/*
 * Draws one gift for a number of paying days and sends its taps on: one button claims by that day
 * count through the manager, the other runs the action that the row names.
 */
import { HTMLColor } from '#game/kyr/render/sysTools/HTMLColor';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { WealLeapBoxUI } from '#ui/cells/WealLeapBoxUI';
import { SysRef } from '../../../SysRef.ts';
import { GameAction } from '../../Others/GameAction.ts';
import type { WealLeapTpl } from './WealLeapTpl.ts';

export interface LeapGift {
  tpl: WealLeapTpl;
  canGet: boolean;
  hasGet: boolean;
}

export class WealLeapBox extends WealLeapBoxUI<LeapGift> {
  override onAwake(): void {
    this.done.on('tap', this, () => SysRef.welLeapManager.claim(this.dataSource!.tpl.days));
    this.charge.on('tap', this, () => GameAction.workFor(this.dataSource!.tpl.actionID, SysRef.welfareManager));
  }

  protected override showData({ tpl, canGet, hasGet }: LeapGift): void {
    this.desc.html = StrTools.formatHTML(tpl.name, HTMLColor.NORMAL_LIGHT_WHITE, this.desc.fontSize);
    this.rwds.array = tpl.rwd;
    // A taken gift keeps this button in its disabled state; a day count that isn't reached yet
    // shows the other button instead.
    this.done.visible = canGet || hasGet;
    this.done.disabled = hasGet;
    this.done.label = hasGet ? '已领取' : '领取';
    this.tip.visible = canGet;
    this.charge.visible = !this.done.visible;
  }
}
