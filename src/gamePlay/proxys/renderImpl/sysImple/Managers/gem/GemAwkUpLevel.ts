/*
 * Feeds picked gems to an awakened one and shows beforehand what their experience would make of
 * it. Picks come from taps on single gems or from `ticked`, the levels whose boxes are on. Either
 * way ends in `drawGain`, which reads `food.picked` anew, as `devour` does for the request. The
 * ticks last from one `open` to the next, so they can pick again after a meal.
 */
import type { CheckBox } from '#engine';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import type { GemTpl } from '#game/resource/pattern/GemTpl';
import { baoshiawakeshengjiUI } from '#ui/baoshiawakeshengjiUI';
import { SysRef } from '../../SysRef.ts';
import { WearableTip } from '../card/WearableTip.ts';
import { MessageBox } from '../Others/MessageBox.ts';
import { mayAsk } from '../Others/onAgreed.ts';
import type { Gem } from './Gem.ts';
import { AwakenOper, GemCmd } from './GemCmd.ts';
import { GemPreviewPanel } from './GemPreviewPanel.ts';
import { copiesOf } from './gemChecks.ts';
import { showPlain } from './gemLooks.ts';
import { grownTo, isFoodFor, worthAsFood } from './growthRules.ts';
import { MaterialPicks } from './MaterialPicks.ts';
import { gemRow } from './socketRules.ts';

const Text = { NOTHING_PICKED: 1914, SURE_OF_LEVEL: 1916, SURE_OF_AWAKENED: 2071 };
/** Ticking this level or a higher one asks first. */
const GP_PRECIOUS_LEVEL = 972;
const COLOUR = { exp: '#d9d9d9', added: '#dbe580' };

const worthOf = ({ tpl, data }: Gem) => worthAsFood(tpl, data.exp);

/** Lets an awakened gem devour others for their experience. */
export class GemAwkUpLevel extends WearableTip<baoshiawakeshengjiUI, Gem> {
  private food!: MaterialPicks;
  /** The levels that are picked by themselves. */
  private readonly ticked = new Set<number>();

  constructor() {
    super(baoshiawakeshengjiUI);
  }

  override initManager(): void {
    this.follow('gemsChanged', (gem) => {
      const now = SysRef.gemManager.latest(gem);
      // A gem at `awkMax` counts as gone, since `goal` needs the row of a next level.
      return now && !now.tpl.awkMax && now;
    });
  }

  override open(gem: Gem): void {
    this.ticked.clear();
    super.open(gem);
  }

  override preOpen(): void {
    super.preOpen();
    // Drops the picks made for an earlier gem; otherwise `renderInfo` would find some and not go
    // by the ticks.
    this.food.offer([]);
  }

  private get exp(): number {
    return this._info.data.exp ?? 0;
  }

  private get added(): number {
    return this.food.picked.reduce((sum, food) => sum + worthOf(food), 0);
  }

  /** What the picks would make of it, but at least its next level. */
  private get goal(): GemTpl {
    // Relies on the next level having the id that follows this one's.
    return grownTo(gemRow(this._info.tpl.id + 1)!, this.exp + this.added);
  }

  private get levelBoxes(): CheckBox[] {
    return this.view.boxLevels.children as CheckBox[];
  }

  // ---- what it shows ----

  override initPanel(): void {
    const { view } = this;
    this.food = new MaterialPicks(
      view.listGem,
      ({ tpl }, pick) => (tpl.awakening ? MessageBox.showMsg(StrTools.toStr(Text.SURE_OF_AWAKENED), pick) : pick()),
      () => this.drawGain(),
    );
    for (const [i, box] of this.levelBoxes.entries()) box.on('tap', this, () => this.tick(i + 1));
    view.btnEat.on('tap', this, this.devour);
    view.btnPreview.on('tap', this, () =>
      GemPreviewPanel.getMe().open({ upLevel: true, nowGemTpl: this._info.tpl, newTpl: this.goal }),
    );
  }

  override renderInfo(): void {
    const { view } = this;
    const { tpl, data } = this._info;
    const bag = SysRef.gemManager;
    showPlain(view.boxGem, data);
    view.labLev.text = `${tpl.lev}级`;
    view.proExp.value = this.exp / tpl.upExp;
    // The gem is kept from eating itself by its `onlyid`. An ordinary gem has none and so passes
    // this test. The lowest levels come first.
    const stacks = [...bag.getGemBag(), ...bag.awkGemBag]
      .filter((food) => isFoodFor(food.tpl, tpl) && food.data.onlyid !== data.onlyid)
      .sort((a, b) => a.tpl.lev - b.tpl.lev);
    // Splits the stacks into single pieces, because each is picked on its own.
    this.food.offer(copiesOf(stacks, (stack) => stack.data.dwCount!));
    view.boxEmpty.visible = stacks.length === 0;
    // Picks that outlast the new offer are kept; only without them do the ticks choose again.
    if (this.food.picked.length) this.drawGain();
    else this.pickTicked();
  }

  private drawGain(): void {
    const { view, exp, added } = this;
    const { upExp } = this._info.tpl;
    view.htmlExp.html =
      StrTools.getHtmlStr(`${exp}`, COLOUR.exp) +
      StrTools.getHtmlStr(`+${added}`, COLOUR.added) +
      StrTools.getHtmlStr(`/${upExp}`, COLOUR.exp);
    view.labNextLev.text = `${this.goal.lev}级`;
    // The text shows the full sum, but the bar stops at its end: 80 and 50 of 100 would be 1.3 and
    // is drawn as 1.
    view.proGain.value = Math.min(1, (exp + added) / upExp);
    view.btnEat.gray = !this.food.picked.length;
  }

  // ---- picking ----

  private tick(level: number): void {
    const toggle = () => {
      // `delete` tells whether the level was ticked, so one that was not is added.
      if (!this.ticked.delete(level)) this.ticked.add(level);
      this.pickTicked();
    };
    // Unticking never asks. With a precious level of 5, ticking 4 goes through and ticking 5 asks.
    if (this.ticked.has(level) || level < this.getGpV(GP_PRECIOUS_LEVEL)) toggle();
    else {
      // The box stays off until the player agrees; `pickTicked` then sets it from `ticked`.
      this.levelBoxes[level - 1]!.selected = false;
      MessageBox.showMsg(StrTools.toStr(Text.SURE_OF_LEVEL, [level]), toggle);
    }
  }

  /** Picks of the ticked levels until the next level is reached. */
  private pickTicked(): void {
    for (const [i, box] of this.levelBoxes.entries()) box.selected = this.ticked.has(i + 1);
    // Counts down with each pick, so the last one may overshoot. If 60 are missing and each piece
    // is worth 25, the rest goes 35, 10, -15: three are picked and the fourth is not.
    let missing = this._info.tpl.upExp - this.exp;
    this.food.pickWhere((food) => {
      const isWanted = missing > 0 && this.ticked.has(food.tpl.lev);
      if (isWanted) missing -= worthOf(food);
      return isWanted;
    });
    this.drawGain();
  }

  private devour(): void {
    const { picked } = this.food;
    // with one more picked it would be another meal, of as many again
    if (!mayAsk()) return;
    if (!picked.length) {
      SendMsgTools.msgByID(Text.NOTHING_PICKED);
      return;
    }
    // Ordinary gems are named by their kind and awakened ones by their own id, so each list leaves
    // out the other's.
    const body = {
      operate: AwakenOper.AwakenUpLv,
      ...SysRef.gemManager.addressOf(this._info),
      coststone: picked.flatMap(({ tpl }) => (tpl.awakening ? [] : tpl.id)),
      costawakenstone: picked.flatMap(({ data }) => data.onlyid ?? []),
    };
    this.request(GemCmd.REQ_AWK_OPER, body, GemCmd.RESULT);
  }
}
