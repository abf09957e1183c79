import type { GemTpl } from '#game/resource/pattern/GemTpl';
import { ItemCmd } from '#gamePlay/proxys/logicImpl/ItemCmd';
import type { baoshi2UI } from '#ui/baoshi2UI';
import type { baoshi5UI } from '#ui/baoshi5UI';
import { SysRef } from '../../SysRef.ts';
import { type AttrStep, stepRow, stepsBetween } from '../attr/riseRows.ts';
import { WearableTip } from '../card/WearableTip.ts';
import { tellTooFew } from '../shop/money.ts';
import type { Gem } from './Gem.ts';
import { GemCmd, GemCode } from './GemCmd.ts';
import { GemSkillPanel } from './GemSkillPanel.ts';
import { allAttrsOf } from './gemLooks.ts';
import type { Stock } from './growthRules.ts';

/** The next level or the next star of a gem. */
interface Step {
  next: GemTpl;
  /** One for each level or star, and the number of the one that it has and that it will have. */
  texts: readonly string[];
  from: number;
  to: number;
}

/** What the windows have in common that show a gem's next step with its text. */
export abstract class GemStepPanel<Kind extends baoshi2UI | baoshi5UI> extends WearableTip<Kind, Gem> {
  private lack = 0;

  protected abstract get step(): Step;
  /** Shows the price, and gives the first thing that there is too little of; 0 if it can be paid. */
  protected abstract renderCost(): number;
  protected abstract confirm(): void;

  protected isListed(_attr: AttrStep): boolean {
    return true;
  }

  protected get stock(): Stock {
    const bag = SysRef.gemManager;
    return bag.stockFor(this._info.tpl, bag.wearer);
  }

  override initManager(): void {
    this.closeOnResult(GemCmd.RESULT, GemCode.DONE);
    this.follow('gemsChanged', (gem) => SysRef.gemManager.latest(gem)?.tpl === gem.tpl && gem);
    this.listen([ItemCmd.UPDATE_BAG_ITEM, ItemCmd.UPDATE_WEALTH], () => this.isOpen && this.drawCost());
  }

  override initPanel(): void {
    this.view.btnSure.on('tap', this, () => (this.lack ? tellTooFew(this.lack) : this.confirm()));
    this.view.labTip.on('tap', this, () => {
      const { texts, from } = this.step;
      const rows = texts.map((text, i) => ({ text, act: i < from }));
      GemSkillPanel.getMe().showMe(rows, this._info.tpl.name);
    });
  }

  override renderInfo(): void {
    const { view } = this;
    const { next, texts, to } = this.step;
    view.imgIcon.dataSource = { dwBaseId: next.id };
    view.labName.text = next.name;
    const attrs = stepsBetween(allAttrsOf(this._info.tpl), allAttrsOf(next));
    view.listAttr.array = attrs.filter((attr) => this.isListed(attr)).map(stepRow);
    view.labDesc.text = texts[to - 1] ?? '';
    view.boxDesc.visible = texts.length > 0;
    this.drawCost();
  }

  private drawCost(): void {
    this.lack = this.renderCost();
    this.view.btnSure.gray = this.lack > 0;
  }
}
