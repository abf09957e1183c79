/*
 * Runs a summon page whose settings come from text columns of the activity's control row and whose
 * heroes come from the option rows of the current period. The choice is a card id: `openSelect`
 * hands the rows to the picker, the picker writes the confirmed id to `selectSummonType`, and
 * `send` passes it on with the summon. The panel of loop prizes is shared, so this page checks
 * that it shows its own prizes before it refreshes or closes it.
 */
import { SaveDataEnum } from '#game/kyr/login/SavedData';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { UINotice } from '#game/kyr/render/sysTools/UINotice';
import { splitAsInt } from '#game/resource/pattern/textLists';
import { SysRef } from '../../../SysRef.ts';
import { PrizeState } from '../../summon/SummonCmd.ts';
import { SummonLoopprizePanel } from '../../summon/SummonLoopprizePanel.ts';
import { ActTool } from '../ActTool.ts';
import type { OptionSummonTpl } from '../tpl/OptionSummonTpl.ts';
import { type ChosenHero, HeroDraw } from './HeroDraw.ts';
import { HeroPointCampSelectManager } from './HeroPointCampSelectManager.ts';
import { isOfPeriod } from './optionRules.ts';

/** One kind of summon, whose guaranteed hero the player picks from those of the period. Festivals have it too. */
export class OptionSummonManager extends HeroDraw {
  override initManager(): void {
    super.initManager();
    this.listen(UINotice.UPDATA_SUMMON_INFO, () => {
      // Only refreshes a panel that already shows this summon's prizes; without the second check
      // each update would open it unasked.
      if (this.isOpen && this.showsLoopprize) this.openLoopprize();
    });
  }

  // ---- what its rows say ----

  override get summonType(): number {
    return Number(this.actControlTpl.orther);
  }

  private get switches(): { hasLoop: boolean; mayChoose: boolean } {
    // Two flags in one text: "1|0" means that there is a loop of prizes but no choice of hero.
    const [loop, choice] = splitAsInt(this.actControlTpl.orther3, '|');
    return { hasLoop: Boolean(loop), mayChoose: Boolean(choice) };
  }

  protected override get mayChoose(): boolean {
    return this.switches.mayChoose;
  }

  protected override get loopId(): number {
    // 0 stands for no loop, whether the flag is off or the detail row is absent.
    return (this.switches.hasLoop && this.detail?.key1) || 0;
  }

  protected override get introId(): number {
    // The parts of `orther2` are split by "|": in "a|b|12" the gift's title is "b" and the help
    // text is 12.
    return Number(this.actControlTpl.orther2.split('|')[2]);
  }

  protected override get giftLook(): { title: string } {
    return { title: this.actControlTpl.orther2.split('|')[1] ?? '' };
  }

  // ---- the choice, which is a hero's id ----

  protected override get slot(): number {
    return SaveDataEnum.OPTION_SUMMON(this.actType);
  }

  /** Of two rows of one hero the later holds. */
  private get options(): OptionSummonTpl[] {
    const rows = ActTool.getOptionTpls(this.actType).filter((row) => isOfPeriod(row, this.seqID));
    // A Map keeps a repeated hero at the position of its first row with the content of its last.
    // The spread also makes a new array, which `openSelect` can sort in place.
    return [...new Map(rows.map((row) => [row.cardId, row])).values()];
  }

  getOptionSummonTplByCardId(id: number): OptionSummonTpl | undefined {
    return this.options.find(({ cardId }) => cardId === id);
  }

  protected override get defaultChoice(): number {
    // 0 means that nothing is chosen, and the picker keeps its confirm button disabled for it.
    return this.options.find(({ defCard }) => defCard)?.cardId ?? 0;
  }

  protected override heroOf(id: number): ChosenHero | undefined {
    const row = this.getOptionSummonTplByCardId(id);
    // With `inevtime` 50 in the row and 12 in the record, 38 draws are left; without a record it
    // is the full 50. A hero outside the period gives undefined.
    return row && { cardId: id, preview: row.preview, drawsLeft: row.inevtime - (this.drawRecord?.inevtime ?? 0) };
  }

  protected override openSelect(): void {
    HeroPointCampSelectManager.getMe().open(
      this.options.sort((a, b) => a.sort - b.sort),
      this,
    );
  }

  // ---- the page ----

  override initPanel(): void {
    super.initPanel();
    this.view.boxRwd.on('tap', this, this.openLoopprize);
  }

  override renderPanel(): void {
    super.renderPanel();
    const { boxRwd, boxItem, labNum, hSilder, imgRwdTip } = this.view;
    const { loopprize = [], time = 0 } = this.loop ?? {};
    // The first prize not yet taken; once all are taken, the first of the loop again. An empty
    // loop gives undefined and hides the box.
    const next = loopprize.find(({ state }) => state !== PrizeState.GOT) ?? loopprize[0];
    boxRwd.visible = next !== undefined;
    if (!next) return;
    boxItem.dataSource = { dwBaseId: next.rwd[1]!, dwCount: next.rwd[2] };
    labNum.text = StrTools.progress(time, next.level);
    // At 30 of 40 the bar stands at 0.75; the cap keeps it at 1 when the count has passed the
    // level.
    hSilder.value = Math.min(1, time / next.level);
    imgRwdTip.visible = this.hasLoopPrize;
  }

  private get showsLoopprize(): boolean {
    return SummonLoopprizePanel.getMe().isFor(this.detail?.key3);
  }

  override afterClose(): void {
    if (this.showsLoopprize) SummonLoopprizePanel.getMe().closeMe();
  }

  openLoopprize(): void {
    const { loop, loopTpl, detail } = this;
    if (loop) SummonLoopprizePanel.getMe().showPanel(loop, detail!.key3, loopTpl!);
  }

  protected override send(counttype: number): void {
    SysRef.summonMain.reqSummon(counttype, this.summonType, this.selectSummonType, () => this.openGift());
  }
}
