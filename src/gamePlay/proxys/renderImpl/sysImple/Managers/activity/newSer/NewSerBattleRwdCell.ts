/*
 * Draws one threshold: its title and value, its items, its claim state, and a bar that leads down
 * to the next row.
 */
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { getFullResUrl } from '#game/resource/loader/ResType';
import { NewSerBattleRwdCellUI } from '#ui/cells/NewSerBattleRwdCellUI';
import { EXCHANGES, isWaiting, type Threshold } from './thresholds.ts';

/** A reward for a value, and how far the value is on its way to the next. `thresholdsOf` makes its records. */
export class NewSerBattleRwdCell extends NewSerBattleRwdCellUI<Threshold> {
  protected override showData(threshold: Threshold): void {
    const { tpl, nextTpl, score, canGet, hasGet } = threshold;
    const waits = isWaiting(threshold);
    this.title.text = tpl.title ?? (EXCHANGES.includes(tpl.actID ?? 0) ? '兑换数量：' : '伤害：');
    this.labVal.text = tpl.dmg;
    this.desc.visible = Boolean(tpl.desc) && tpl.desc !== '0';
    this.desc.html = this.desc.visible ? StrTools.formatHTML(tpl.desc!) : '';
    // Claimed takes picture 1, waiting picture 2, and a row not yet reached the one without a
    // number.
    this.imgAv.skin = getFullResUrl('uiACBase', `img_sljindu${hasGet ? 1 : waits ? 2 : ''}.png`);
    this.imgCanGet.visible = waits;
    this.listItem.array = tpl.rwd.map((item) => ({ item, got: { visible: canGet && hasGet } }));

    // With this row at 100, the next at 500 and a score of 300, the bar is (300 - 100) / 400 =
    // 0.5. The clamp keeps it within 0 and 1, and `|| 1` prevents a division by zero when both
    // rows have the same value.
    const onward = nextTpl ? Math.min(1, Math.max(0, (score - tpl.dmg) / (nextTpl.dmg - tpl.dmg || 1))) : 0;
    this.imgDownBg.visible = nextTpl !== undefined;
    this.imgDownProg.visible = onward > 0;
    this.imgDownProg.scaleX = onward;
  }
}
