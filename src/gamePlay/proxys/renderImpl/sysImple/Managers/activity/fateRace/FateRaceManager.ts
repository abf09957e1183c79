/*
 * Runs the page of one contest, with its ranking, prizes and gift packs on three tabs. A tab
 * change goes through renderListByType, which notes the page, asks for the ranking when that tab
 * is chosen and redraws. The ranking arrives separately through hearRanking and is kept in
 * entries, from which renderPanel works out the player's place and hands it to the prize display.
 * Rank type and packs are both read from the last of the event's rows.
 */
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { zhanbujingsaiUI } from '#ui/zhanbujingsaiUI';
import { SysRef } from '../../../SysRef.ts';
import { IntroPanel } from '../../Others/IntroPanel.ts';
import { hearRanking } from '../../rank/hearRanking.ts';
import type { RankEntry } from '../../rank/RankEntry.ts';
import { showRanking } from '../../rank/rankViews.ts';
import { RDType } from '../../redDot/RDType.ts';
import { ActGiftManager } from '../ActGiftManager.ts';
import { ActivityCmd } from '../ActivityCmd.ts';
import type { ActFrameManager } from '../base/ActFrameManager.ts';
import { ActivityImpl } from '../base/ActivityImpl.ts';
import { showContestPrizes } from './contestPrizes.ts';

const Text = { YUAN: 1055, OVER: 2066 } as const;
const Page = { RANKS: 0, PRIZES: 1, GIFTS: 2 } as const;
const TAB_BAR = { withGifts: 702, without: 500 };

/** A contest in one deed, such as summoning. Which deed, its prizes and its packs are all in the event's rows. */
export class FateRaceManager extends ActivityImpl<zhanbujingsaiUI> {
  /**
   * Undefined means that no ranking has come since the panel was opened, which differs from a
   * ranking that lacks the player.
   */
  private entries?: readonly RankEntry[];
  private page: number = Page.RANKS;

  constructor(id: number, frame?: ActFrameManager) {
    super(zhanbujingsaiUI, id, frame);
  }

  override initManager(): void {
    // The rank type is passed as a function, so that it can follow the rows instead of being fixed
    // at set-up.
    hearRanking(
      this,
      () => this.rankType,
      (entries) => (this.entries = entries),
    );
    this.listen(ActivityCmd.PACKS_BOUGHT, this.redraw);
  }

  override get bgInCommon(): boolean {
    return true;
  }

  /** There is never anything to claim, so its dot stays dark. */
  override get rdType(): readonly number[] {
    return [RDType.genType(this.actType, 0)];
  }

  private get rankType(): number {
    // Falls back to 0 while the event has no rows.
    return this._tpls.at(-1)?.rankType ?? 0;
  }

  private get gifts(): readonly number[] {
    return this._tpls.at(-1)?.rmbGift ?? [];
  }

  override initPanel(): void {
    const { tabType, btnIntro } = this.view;
    tabType.on('change', this, this.renderListByType);
    btnIntro.on('tap', this, () => IntroPanel.getMe().showIntro(this.actControlTpl.desc));
  }

  override preOpen(): void {
    this.entries = undefined;
    this.page = Page.RANKS;
    // When the ranks tab is already selected the ranking is asked for here; otherwise setting the
    // index leaves that to the change handler, renderListByType.
    if (this.view.tabType.selectedIndex === Page.RANKS) SysRef.rankManager.reqRankInfo(this.rankType);
    else this.view.tabType.selectedIndex = Page.RANKS;
  }

  private renderListByType(page: number): void {
    if (page === Page.GIFTS && this.isOver) {
      // Once the event is over the gifts stay shut. page is assigned only after this check, so it
      // still holds the former tab to go back to.
      this.view.tabType.selectedIndex = this.page;
      SendMsgTools.msgByID(Text.OVER);
      return;
    }
    this.page = page;
    if (page === Page.RANKS) SysRef.rankManager.reqRankInfo(this.rankType);
    this.redraw();
  }

  override renderPanel(): void {
    const { view, rankType, gifts } = this;
    const { name, orther, orther2 } = this.actControlTpl;
    const { totalrecharge } = this.info;
    for (const [i, box] of [view.box0, view.box1, view.box2].entries()) box.visible = i === this.page;
    view.labActName.text = name;
    // orther2, like orther below, holds the id of a text and needs turning into a number first.
    view.btnName.label = StrTools.toStr(Number(orther2));
    view.btnGift.visible = gifts.length > 0;
    view.tabType.width = gifts.length ? TAB_BAR.withGifts : TAB_BAR.without;
    // The total is in hundredths of a yuan: 1250 reads 12.5.
    view.labTotalYb.text = `${totalrecharge / 100}${StrTools.toStr(Text.YUAN)}`;

    view.labTitle.text = StrTools.toStr(Number(orther));
    // Gives three outcomes: the rank that showRanking finds, -1 when a ranking has come without
    // one (an empty list included), and undefined while none has come.
    const place = showRanking(view, rankType, this.entries)?.rank ?? (this.entries && -1);
    view.labVal.text = StrTools.getCurrencyStr(this._tpls[0] ? this.countOf(this._tpls[0]) : 0);
    showContestPrizes(view, rankType, place, totalrecharge);
    view.listGift.array = ActGiftManager.getMe().offersOf(gifts);
  }
}
