/*
 * Draws one task and answers the tap on its button: it claims a reached goal, leads to where an
 * unreached one is worked for, and does nothing once the prize is taken.
 */
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { CaptainTaskCellUI } from '#ui/cells/CaptainTaskCellUI';
import { GameAction } from '../../Others/GameAction.ts';
import type { Goal } from '../activityRules.ts';
import { claimRow } from '../sendActOperate.ts';

/** A task on the way to the big prize. Its row names its four pictures. */
export class CaptainTaskCell extends CaptainTaskCellUI<Goal> {
  override onAwake(): void {
    this.getRwd.on('tap', this, () => {
      // Read at the tap, because the cell may show another goal by then.
      const { tpl, canGet, hasGet, way } = this.dataSource!;
      if (canGet) claimRow(tpl);
      else if (!hasGet) GameAction.workFor(way);
    });
  }

  protected override showData({ tpl, val, canGet, hasGet, way }: Goal): void {
    // `orther` holds the names in this order, joined by `_`: `a_b_c_d` makes `a.png` the ground
    // and `d.png` the claim button.
    const [ground = '', dot = '', go = '', claim = ''] = tpl.orther
      .split('_')
      .map((name) => `ui/chuanzhangjianglin/${name}.png`);
    this.bg.skin = ground;
    this.tip.skin = dot;
    this.getRwd.skin = canGet || hasGet ? claim : go;
    this.finish.visible = hasGet;
    // nobody can go and log in
    this.getRwd.visible = canGet || hasGet || way > 0;
    this.getRwd.gray = hasGet || (!canGet && GameAction.isClosed(way));
    this.tip.visible = this.eff.visible = canGet;
    this.ctn.dataSource = tpl.rwd[0];
    this.desc.text = tpl.desc;
    this.labPro.text = StrTools.progress(val, tpl.key1);
  }
}
