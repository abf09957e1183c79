/*
 * Lists the bag's badges of one type in groups by suit, each of which can be folded. Every drawing
 * rebuilds the groups with their callbacks: a toggle changes the set of folded suits and draws
 * again, while a tap on a badge asks for the swap and closes the panel.
 */
import { wenzhanggenghuanUI } from '#ui/wenzhanggenghuanUI';
import { SysRef } from '../../../SysRef.ts';
import { WearableTip } from '../WearableTip.ts';
import { type Badge, badgesOn } from './Badge.ts';
import { BadgeCmd } from './BadgeCmd.ts';
import { getBadgeSuitTpl, suitsIn } from './badgeRules.ts';
import { heightOfGroup } from './runtime/BadgeChangeCell.ts';

/** The badges in the bag that fit a type of socket, by their suits. `badgeObj` is the one that is in it now. */
export class BadgeChangePanel extends WearableTip<wenzhanggenghuanUI, { type: number; badgeObj?: Badge }> {
  /**
   * Ids of the folded suits. They are kept here because the groups are made anew at each drawing,
   * and cleared before each opening.
   */
  private readonly folded = new Set<number>();

  constructor() {
    super(wenzhanggenghuanUI);
  }

  override initManager(): void {
    this.follow(BadgeCmd.UPDATA_BADGE, ({ type }) => {
      const { card } = SysRef.badgeManager;
      return card && { type, badgeObj: badgesOn(card).find(({ badgeTpl }) => badgeTpl?.type === type) };
    });
  }

  override initPanel(): void {
    this.view.listBadge.rowSize = heightOfGroup;
  }

  override preOpen(): void {
    super.preOpen();
    this.folded.clear();
  }

  override renderInfo(): void {
    const { type } = this._info;
    const fitting = SysRef.badgeManager.badgeBagArr.filter(({ badgeTpl }) => badgeTpl?.type === type);
    // Suits without rows are left out by suitsIn, so the first row read for the name exists.
    const groups = suitsIn(fitting).map((suitId) => ({
      name: getBadgeSuitTpl(suitId)[0]!.name,
      bagArr: fitting
        .filter(({ badgeTpl }) => badgeTpl!.suitId === suitId)
        .map((badge) => ({ badge, wear: () => this.wear(badge) })),
      show: !this.folded.has(suitId),
      toggle: () => {
        // The delete returns true only if the suit was folded, so one line serves both ways.
        if (!this.folded.delete(suitId)) this.folded.add(suitId);
        this.renderInfo();
      },
    }));
    this.view.listBadge.array = groups;
    this.view.boxEmpty.visible = !groups.length;
  }

  private wear(badge: Badge): void {
    SysRef.badgeManager.reqChange(this._info.badgeObj, badge);
    this.closeMe();
  }
}
