import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { WeeklyCardBoxUI } from '#ui/cells/WeeklyCardBoxUI';
import type { Goal } from '../activity/activityRules.ts';

/** A day of a weekly card. It can be claimed only when the card was bought. */
export class WeeklyCardBox extends WeeklyCardBoxUI<Goal> {
  protected override showData({ tpl, canGet, hasGet }: Goal): void {
    this.desc.html = StrTools.formatHTML(tpl.desc, undefined, this.desc.fontSize);
    this.ctn.dataSource = tpl.rwd[0];
    this.state.visible = hasGet;
    this.tip.visible = canGet;
  }
}
