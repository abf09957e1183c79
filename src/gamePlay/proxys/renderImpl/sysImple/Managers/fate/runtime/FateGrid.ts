import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { QualityType } from '#gamePlay/proxys/logicImpl/QualityType';
import { FateGridUI } from '#ui/cells/FateGridUI';
import { SysRef } from '../../../SysRef.ts';
import { isSaid } from '../../bag/bagRules.ts';
import { FateText, frameOf, type ShownFate } from '../FateEntry.ts';

/** A fate with its level, stars, name and score. A cell that shows more has `<FateGrid>` as its outermost tag. */
export class FateGrid<Data = ShownFate | null> extends FateGridUI<Data> {
  private fate: ShownFate | null = null;

  /** Whoever holds it has a frame of his own, and says what it is called. */
  set bare(bare: boolean) {
    this.grid.visible = this.boxWords.visible = !bare;
  }

  override onAwake(): void {
    this.on('tap', this, this.tapped);
  }

  protected override showData(data: Data): void {
    this.showFate(data as ShownFate | null);
  }

  protected showFate(fate: ShownFate | null): void {
    const { data, item, tpl } = fate ?? {};
    const isFood = Boolean(tpl?.isExpProp);
    this.fate = fate;
    this.grid.skin = frameOf(item?.quality ?? QualityType.NONE);
    this.boxIcon.dataSource = fate;
    this.labName.text = (isFood && data?.onlyId ? StrTools.toStr(FateText.FOOD_NAME) : tpl?.name) ?? '';
    this.labName.color = QualityType.getColor(item?.quality ?? QualityType.NONE);
    this.labScore.text = tpl ? `评分 ${tpl.score}` : '';
    this.type.text = tpl && !isFood && isSaid(tpl.remark) ? tpl.remark : '';
    this.listStar.Star = data?.starlv ?? 0;
    this.boxLev.visible = Boolean(data?.onlyId);
    this.lev.text = isFood
      ? StrTools.toStr(FateText.FOOD_LEVEL)
      : `${data?.level ?? ''}${StrTools.toStr(FateText.LEVEL)}`;
  }

  protected tapped(): void {
    if (this.fate) SysRef.fateManager.showTip(this.fate);
  }
}
