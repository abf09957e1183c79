/*
 * Runs a draw event over three tabs: drawing towards a chosen hero, the ranking, and the ranking's
 * prizes. The last row of the event's table sets the summon type, the gift packs and the ranking.
 * Ranks come by request: `infoUpdate` asks for them, `takeRanks` keeps the answer in `_rankList`
 * and redraws, and both ranking tabs read that list. Opening the window clears it, so an old
 * ranking isn't shown while the new one is on its way.
 */
import type { stQueryRank_Ret } from '#game/kyr/netconnection/command';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { qunxing1UI } from '#ui/qunxing1UI';
import { SysRef } from '../../../SysRef.ts';
import { FunID } from '../../funcOpen/FunID.ts';
import { IntroPanel } from '../../Others/IntroPanel.ts';
import { RankCmd } from '../../rank/RankCmd.ts';
import { entriesOf, isOwn, type RankEntry } from '../../rank/RankEntry.ts';
import { showRanking } from '../../rank/rankViews.ts';
import { RDBinder } from '../../redDot/RDBinder.ts';
import { genType } from '../../redDot/RDType.ts';
import { meansFor } from '../../summon/drawing.ts';
import { SummonType } from '../../summon/SummonType.ts';
import { itemPrice } from '../../summon/summonRules.ts';
import { TargetDraw } from '../base/TargetDraw.ts';
import { showContestPrizes } from '../fateRace/contestPrizes.ts';
import type { ActivityDetailTpl } from '../tpl/ActivityDetailTpl.ts';

const YUAN = 1055;
/**
 * The values are places in `tabType` and also in the row of `box0`, `box1` and `box2`, so all
 * three have to keep the same order.
 */
const Page = { DRAW: 0, RANKS: 1, PRIZES: 2 } as const;
const EFFECT = 1133;

/** Draws towards a hero of the player's choice, and a ranking by their number. */
export class StarryPavilionManager extends TargetDraw<qunxing1UI> {
  private _rankList?: readonly RankEntry[];

  constructor(id: number = FunID.STARRY_PAVILION) {
    super(qunxing1UI, id, SummonType.STARRY_PAVILION, EFFECT);
  }

  override initManager(): void {
    super.initManager();
    this.listen(RankCmd.RET_RANK_INFO, this.takeRanks);
  }

  // ---- how things stand ----

  private get _tpl(): ActivityDetailTpl | undefined {
    return this._tpls.at(-1);
  }

  override get summonType(): number {
    // A missing row and a `key1` of 0 both end as -1, so callers get a number in either case.
    return this._tpl?.key1 || -1;
  }

  override get rdType(): readonly number[] {
    return [genType(this.actType, 0), genType(this.actType, 1)];
  }

  /**
   * False without a summon row, without an item price, or once the event is over. Otherwise the
   * items held must cover the price of that many draws: a price of 10 needs 10 items, and 9 aren't
   * enough. Only items count here, not what else a draw may be paid with.
   */
  private hasItemsFor(draws: number): boolean {
    const row = this.summonTpl;
    const price = row && itemPrice(row, draws);
    return price !== undefined && !this.isOver && meansFor(row!).items >= price.amount;
  }

  protected override get giftPacks(): readonly number[] {
    return this._tpl?.rmbGift ?? [];
  }

  override checkTip(): boolean {
    return this.hasItemsFor(1);
  }

  private takeRanks(answer: stQueryRank_Ret): void {
    // Answers for other rankings arrive under the same command, so the type is compared. Without a
    // row the type is undefined and the answer is dropped as well.
    if (!this.isOpen || answer.type !== this._tpl?.rankType) return;
    this._rankList = entriesOf(answer);
    this.redraw();
  }

  // ---- what it shows ----

  override initPanel(): void {
    super.initPanel();
    const { view } = this;
    RDBinder.bindRD(view.imgTipStarry, genType(this.actType, 1));
    view.tabType.on('change', this, this.renderListByType);
    const showPacks = () => this.showGifts(this._tpl);
    view.btn1.on('tap', this, () => this.drawTowards(1, undefined, showPacks));
    view.btn10.on('tap', this, () => this.drawTowards(10, undefined, showPacks));
    view.btnGift.on('tap', this, showPacks);
    view.btnIntro.on('tap', this, () => IntroPanel.getMe().showIntro(this.actControlTpl.desc));
  }

  override preOpen(): void {
    this._rankList = undefined;
    this.view.tabType.selectedIndex = Page.DRAW;
  }

  /**
   * The request goes out first, but the redraw doesn't wait for it: the page shows the list at
   * hand, and `takeRanks` draws it again when the answer is there.
   */
  private renderListByType(): void {
    this.infoUpdate();
    this.redraw();
  }

  /** His place changes with his draws, which he can repeat over the ranking. */
  override infoUpdate(): void {
    const showsPlace = this.isOpen && this.view.tabType.selectedIndex !== Page.DRAW;
    if (showsPlace && this._tpl) SysRef.rankManager.reqRankInfo(this._tpl.rankType);
  }

  override renderPanel(): void {
    const { box0, box1, box2, tabType } = this.view;
    const page = tabType.selectedIndex;
    for (const [i, box] of [box0, box1, box2].entries()) box.visible = i === page;
    if (page === Page.DRAW) this.renderStarry();
    else if (page === Page.RANKS) this.renderRankInfo();
    else this.renderRankRwd();
  }

  private renderStarry(): void {
    const { view, summonTpl, mayDraw } = this;
    this.renderTarget();
    this.closeWhenOver(view.btnGift);
    this.showFree(view.btnGift);
    view.btn1.disabled = view.btn10.disabled = !summonTpl;
    view.btn1.label = this.haveFreeCnt ? '免费一次' : '抽1次';
    view.imgTip1.visible = mayDraw && this.hasItemsFor(1);
    view.imgTip10.visible = mayDraw && this.hasItemsFor(10);
    this.showCosts(view, summonTpl);
  }

  private renderRankInfo(): void {
    const { view } = this;
    // The player's draws are counted on the first row, while the ranking's type comes from the
    // last one.
    const [first] = this._tpls;
    showRanking(view, this._tpl?.rankType ?? 0, this._rankList);
    view.labVal.text = first ? this.countOf(first) : 0;
  }

  private renderRankRwd(): void {
    const { totalrecharge } = this.info;
    // Undefined means that no ranking has come yet, -1 that it came without an entry of the
    // player's own. `showContestPrizes` gets the two apart.
    const place = this._rankList && (this._rankList.find(isOwn)?.rank ?? -1);
    showContestPrizes(this.view, this._tpl?.rankType ?? 0, place, totalrecharge);
    // The total is kept in hundredths: 64800 is shown as 648.
    this.view.labTotalYb.text = `${totalrecharge / 100}${StrTools.toStr(YUAN)}`;
  }
}
