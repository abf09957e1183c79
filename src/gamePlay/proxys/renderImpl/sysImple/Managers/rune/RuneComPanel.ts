/*
 * Lets the player gather runes of one quality from the bag, shows what their number would be
 * composed to and at what rate and cost, and sends the request; beside that it trades points for a
 * rune. The state is the choice in `chosen` and the batch size in `fruitComCnt`. Taps, the
 * automatic choice and refreshes of the bag all replace `chosen` through `choose`, which redraws,
 * and `draw` derives the rest anew. The choice has to hold the very objects that the bag holds, as
 * membership is tested by identity.
 */
import type { ItemBox } from '#game/kyr/render/sysTools/comp/ItemBox';
import { RoundGauge } from '#game/kyr/render/sysTools/comp/RoundGauge';
import { TabNav } from '#game/kyr/render/sysTools/comp/TabNav';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { UINotice } from '#game/kyr/render/sysTools/UINotice';
import { MotionCfg } from '#gamePlay/proxys/avatarImpl/animation/MotionCfg';
import { ResGetTools } from '#gamePlay/proxys/avatarImpl/ResGetTools';
import { ItemCmd } from '#gamePlay/proxys/logicImpl/ItemCmd';
import { fuwen5UI } from '#ui/fuwen5UI';
import { SysRef } from '../../SysRef.ts';
import { itemOf } from '../card/backItems.ts';
import { ManagerBase } from '../ManagerBase.ts';
import { RDBinder } from '../redDot/RDBinder.ts';
import { RDType } from '../redDot/RDType.ts';
import { CoinType } from '../shop/CoinType.ts';
import type { Rune } from './Rune.ts';
import { RuneCmd } from './RuneCmd.ts';
import { RuneSkillPanel } from './RuneSkillPanel.ts';
import { Batch, POINTS_A_RUNE, recipeOf, recipes } from './runeRules.ts';

const Text = { TOO_FEW_POINTS: 190, TOO_FEW_ALIKE: 218 } as const;
const TAB = 1;
const WHEELS = 1013;

/** The page of the smithy on which runes of one quality are put together, and points are exchanged for one. */
export class RuneComPanel extends ManagerBase<fuwen5UI> {
  /** How many are put in by one tap. */
  private fruitComCnt: number = Batch.MOST;
  private chosen: readonly Rune[] = [];
  private pointsGauge!: RoundGauge;

  constructor() {
    super(fuwen5UI, { atlas: 'combine.json' });
  }

  override initManager(): void {
    const frame = SysRef.equipSYNMain;
    this.setMasterManager(frame);
    TabNav.addCoInfo('tabEquipSYNFun', TAB, this, 'boxEquip', () => this.mayOpen(), frame);
    // A changed rune is a new object in the bag. `stillThere` swaps it in; with the old one kept,
    // `includes` would fail and the row would look unchosen.
    this.listen(RuneCmd.BAG_REFRESH, () => this.choose(SysRef.runeManager.stillThere(this.chosen)));
    this.listen([UINotice.MASTER_RUNE_CHANGE, ItemCmd.UPDATE_WEALTH], this.checkTip);
    RDBinder.watch(this, RDType.RUNE_WISH, () => this.points >= this.getGpV(POINTS_A_RUNE));
  }

  checkTip(): void {
    RDBinder.recheck(this);
    this.redraw();
  }

  private get points(): number {
    return CoinType.getCoinNum(CoinType.RUNE_POINT);
  }

  /** Those that can be composed: the lowest quality first, and of each the best. */
  private get materials(): Rune[] {
    // `filter` makes a new array, so sorting leaves the manager's own order alone. The sort is
    // stable, which keeps the best first within a quality.
    return SysRef.runeManager.allRune
      .filter(({ runeTpl }) => recipes().some(({ quality }) => quality === runeTpl.quality))
      .sort((a, b) => a.runeTpl.quality - b.runeTpl.quality);
  }

  // ---- choosing ----

  /** For whoever comes with a rune: it is put in, unless it is already there or a hero wears it. */
  openWith({ onlyid }: Rune): void {
    if (!this.leadHere()) return;
    // Looked up by id, since the caller's object may be older than the one in the bag. A worn rune
    // isn't found and changes nothing.
    const rune = this.materials.find((one) => one.onlyid === onlyid);
    if (rune && !this.chosen.includes(rune)) this.choose([rune]);
  }

  private choose(runes: readonly Rune[]): void {
    this.chosen = runes;
    this.redraw();
  }

  private toggle(rune: Rune): void {
    const { chosen } = this;
    // Taking out is tried first, so that it works with a full choice too. After that the first
    // chosen rune sets the quality for the others.
    if (chosen.includes(rune)) this.choose(chosen.filter((one) => one !== rune));
    else if (chosen.length >= Batch.MOST) SendMsgTools.message(`最多${Batch.MOST}个`);
    else if (chosen[0] && chosen[0].runeTpl.quality !== rune.runeTpl.quality) SendMsgTools.message('只能选择同品质');
    else this.choose([...chosen, rune]);
  }

  /** The least of the lowest quality that has enough; none, if there is no such quality. */
  private get batch(): Rune[] {
    // Qualities come in rising order, since `materials` is sorted so. If 4 are wanted and there
    // are 3 runes of quality 1 and 6 of quality 2, quality 1 is passed over and the last 4 of
    // quality 2 are taken, which are its lowest by score.
    const { materials, fruitComCnt } = this;
    const alike = [...new Set(materials.map(({ runeTpl }) => runeTpl.quality))]
      .map((quality) => materials.filter(({ runeTpl }) => runeTpl.quality === quality))
      .find(({ length }) => length >= fruitComCnt);
    return alike?.slice(-fruitComCnt) ?? [];
  }

  private autoSelect(): void {
    const { batch } = this;
    // An empty batch is chosen as well, which clears what was picked by hand.
    this.choose(batch);
    if (!batch.length) SendMsgTools.msgByID(Text.TOO_FEW_ALIKE);
  }

  private countBy(step: number): void {
    // Kept between the two limits. It counts for the next automatic choice only; runes already put
    // in stay.
    this.fruitComCnt = Math.min(Batch.MOST, Math.max(Batch.FEWEST, this.fruitComCnt + step));
    this.redraw();
  }

  // ---- the page ----

  private get places(): ItemBox[] {
    const { boxRune0, boxRune1, boxRune2, boxRune3, boxRune4 } = this.view;
    return [boxRune0, boxRune1, boxRune2, boxRune3, boxRune4];
  }

  override initPanel(): void {
    const { view } = this;
    ResGetTools.playSkEffect(view.boxEffect, WHEELS, MotionCfg.EFF, true);
    this.pointsGauge = new RoundGauge(view.imgCircle);
    view.imgPoint.resID = CoinType.getCoinResId(CoinType.RUNE_POINT);
    view.btnSkill.on('tap', this, () => RuneSkillPanel.getMe().openMe());
    view.btnAuto.on('tap', this, this.autoSelect);
    view.btnLess.on('tap', this, () => this.countBy(-1));
    view.btnMore.on('tap', this, () => this.countBy(1));
    view.btnCompose.on('tap', this, this.compose);
    view.btnExchange.on('tap', this, this.exchange);
    RDBinder.bindRD(view.imgTipExchange, RDType.RUNE_WISH);
  }

  override afterClose(): void {
    this.chosen = [];
  }

  override draw(): void {
    const { view, chosen, materials } = this;
    // A recipe depends on the quality and on how many runes are in. There is none for an empty
    // choice, nor for a number that the tables don't know.
    const recipe = chosen[0] && recipeOf(chosen[0].runeTpl.quality, chosen.length);
    view.listRune.array = materials.map((rune) => ({
      rune,
      chosen: chosen.includes(rune),
      tap: () => this.toggle(rune),
    }));
    view.boxEmptyTip.visible = materials.length === 0;
    view.btnAuto.gray = !this.batch.length;
    this.places.forEach((place, i) => {
      // Places beyond the last chosen rune get undefined, so that none goes on holding a rune that
      // was taken out.
      place.dataSource = chosen[i];
    });
    view.boxResult.dataSource = recipe && itemOf(recipe.sucItems[0]!, recipe.sucItems[1]!);
    // `compose` checks nothing itself and relies on the button being disabled without a recipe.
    view.labUnknown.visible = view.btnCompose.disabled = !recipe;
    view.boxRate.visible = recipe !== undefined;
    if (recipe) {
      // The rate is in hundredths of a percent: 6500 is shown as 65%.
      view.labRate.text = `${recipe.rate / 100}%`;
      view.boxCost.setItem({ type: recipe.cost[0], value: recipe.cost[1] }, true);
    }
    view.labCount.text = this.fruitComCnt;
    view.btnLess.disabled = this.fruitComCnt === Batch.FEWEST;
    view.btnMore.disabled = this.fruitComCnt === Batch.MOST;
    this.drawPoints();
  }

  private drawPoints(): void {
    const needed = this.getGpV(POINTS_A_RUNE);
    this.view.labPoints.text = StrTools.heldOf(this.points, needed);
    this.pointsGauge.share = this.points / needed;
  }

  // ---- what it sends ----

  private compose(): void {
    this.request(RuneCmd.REQ_COM, { amulets: this.chosen.map(({ onlyid }) => onlyid) }, RuneCmd.RET_COM);
  }

  private exchange(): void {
    // Checked here, as the button isn't disabled when points are lacking. The request names two
    // messages as its answer, where `compose` names one.
    if (this.points < this.getGpV(POINTS_A_RUNE)) SendMsgTools.msgByID(Text.TOO_FEW_POINTS);
    else this.request(RuneCmd.REQ_FREE, null, [RuneCmd.CHANGE_BAG, RuneCmd.RET_OPER]);
  }
}
