/*
 * Lets the player pick the gems that an awakening costs and sends them with the address of the
 * gem. `MaterialPicks` holds what is offered and picked, and `isFull` compares that with
 * `awkCostCount` for the counter, the button and each further pick. `initPanel` has to run before
 * `preOpen`, which already uses `materials`.
 */
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { baoshiawakeUI } from '#ui/baoshiawakeUI';
import { SysRef } from '../../SysRef.ts';
import { WearableTip } from '../card/WearableTip.ts';
import type { Gem } from './Gem.ts';
import { AwakenOper, GemCmd, GemCode } from './GemCmd.ts';
import { GemPreviewPanel } from './GemPreviewPanel.ts';
import { awakeningMaterials } from './gemChecks.ts';
import { showPlain } from './gemLooks.ts';
import { MaterialPicks } from './MaterialPicks.ts';
import { gemRow } from './socketRules.ts';

const Text = { TOO_FEW: 1914, ENOUGH: 1915 };

/** Awakens a gem of the last level, at the price of others of its position. */
export class GemAwkPanel extends WearableTip<baoshiawakeUI, Gem> {
  private materials!: MaterialPicks;

  constructor() {
    super(baoshiawakeUI);
  }

  override initManager(): void {
    this.closeOnResult(GemCmd.RESULT, GemCode.DONE);
    this.follow('gemsChanged', (gem) => SysRef.gemManager.latest(gem));
  }

  override preOpen(): void {
    super.preOpen();
    // Empties the offer, so that nothing picked for an earlier gem is left over.
    this.materials.offer([]);
  }

  private get isFull(): boolean {
    return this.materials.picked.length >= this._info.tpl.awkCostCount;
  }

  override initPanel(): void {
    const { view } = this;
    this.materials = new MaterialPicks(
      view.listGem,
      (_, pick) => (this.isFull ? SendMsgTools.msgByID(Text.ENOUGH) : pick()),
      () => this.drawCount(),
    );
    view.btnAwaken.on('tap', this, this.awaken);
    view.btnPreview.on('tap', this, () => {
      const { tpl } = this._info;
      GemPreviewPanel.getMe().open({ upLevel: false, nowGemTpl: tpl, newTpl: gemRow(tpl.awkID)! });
    });
  }

  override renderInfo(): void {
    const { view } = this;
    const { tpl, data } = this._info;
    showPlain(view.boxGem, data);
    showPlain(view.boxResult, { dwBaseId: tpl.awkID });
    view.labCost.text = `消耗同部位${tpl.awkCostLevel}级宝石：`;
    // The offer comes before `drawCount`, which reads what is picked from it.
    this.materials.offer(awakeningMaterials(tpl, SysRef.gemManager.wearer));
    view.boxEmpty.visible = view.listGem.array.length === 0;
    this.drawCount();
  }

  private drawCount(): void {
    this.view.labCount.text = `${this.materials.picked.length}/${this._info.tpl.awkCostCount}`;
    this.view.btnAwaken.gray = !this.isFull;
  }

  private awaken(): void {
    if (!this.isFull) {
      SendMsgTools.msgByID(Text.TOO_FEW);
      return;
    }
    // One id for each picked piece, so two of the same kind give the same id twice.
    const coststone = this.materials.picked.map(({ tpl }) => tpl.id);
    const address = SysRef.gemManager.addressOf(this._info);
    // An address without a hero says nothing of where the gem belongs, so its own position is
    // added.
    if (!address.cardonlyId) address.gemstonePos = this._info.tpl.pos;
    this.request(GemCmd.REQ_AWK_OPER, { operate: AwakenOper.Awaken, ...address, coststone }, GemCmd.RESULT);
  }
}
