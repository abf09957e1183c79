import { MyLogicData } from '#gamePlay/proxys/renderImpl/MyLogicData';
import type { rongyao2UI } from '#ui/rongyao2UI';
import type { rongyao3UI } from '#ui/rongyao3UI';
import type { rongyao5UI } from '#ui/rongyao5UI';
import { tellShortage } from '../../shop/money.ts';
import { EquipSynCmd } from '../EquipSynCmd.ts';
import type { Step } from '../growthRules.ts';
import { costsOf, itemsOf } from '../prices.ts';
import { GloryPage } from './GloryPage.ts';

const isEarly = ({ level }: Step) => MyLogicData.getLevel() < level;

/** A tab that raises the chosen piece step by step. */
export abstract class GloryStepPage<Kind extends rongyao2UI | rongyao3UI | rongyao5UI> extends GloryPage<Kind> {
  /** A `GloryOption`, and its word. */
  protected abstract readonly option: number;
  protected abstract readonly verb: string;
  private step?: Step;

  override initPanel(): void {
    this.view.btnStrengthen.label = this.verb;
    this.view.btnStrengthen.on('tap', this, this.raise);
  }

  protected raise(): void {
    const piece = this.frame.selectEquip;
    if (!piece) return;
    // nobody shall gather what a level keeps him from using: the server tells him of that
    if (this.step && !isEarly(this.step) && tellShortage(itemsOf(this.step))) return;
    this.request(EquipSynCmd.REQ_GLORY_EQUIP_OPT, { opt: this.option, equiponlyid: [piece.i64ItemID] });
  }

  /** The price of the next step and its button; `gated`, the level that it takes stands in the button's place. */
  protected showStep(step: Step | undefined, gated = true): void {
    const { view } = this;
    const tooEarly = step !== undefined && isEarly(step);
    this.step = step;
    view.imgMaxLevel.visible = !step;
    view.listCost.array = step ? costsOf(step) : [];
    view.btnStrengthen.visible = step !== undefined && !(gated && tooEarly);
    view.btnStrengthen.gray = tooEarly;
    view.boxStrengthenTip.visible = gated && tooEarly;
    view.labNowLevel.text = String(MyLogicData.getLevel());
    view.labNeedLevel.text = `/${step?.level ?? 0}`;
  }
}
