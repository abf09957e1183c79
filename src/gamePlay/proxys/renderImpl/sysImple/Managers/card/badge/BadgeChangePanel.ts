import { wenzhanggenghuanUI } from '#ui/wenzhanggenghuanUI';
import { SysRef } from '../../../SysRef.ts';
import { TipsBase } from '../../Others/TipsBase.ts';
import { CardCmd } from '../CardCmd.ts';
import { type Badge, badgesOn } from './Badge.ts';
import { BadgeCmd } from './BadgeCmd.ts';
import { getBadgeSuitTpl, suitsIn } from './badgeRules.ts';
import { heightOfGroup } from './runtime/BadgeChangeCell.ts';

/** The badges in the bag that fit a type of socket, by their suits. `badgeObj` is the one that is in it now. */
export class BadgeChangePanel extends TipsBase<wenzhanggenghuanUI, { type: number; badgeObj?: Badge }> {
  private readonly folded = new Set<number>();

  constructor() {
    super(wenzhanggenghuanUI);
  }

  override initManager(): void {
    this.listen([BadgeCmd.UPDATA_BADGE, CardCmd.CARD_REFRESH], this.follow);
  }

  /** The player's badges have changed, and perhaps what is in the socket. */
  private follow(): void {
    const { card } = SysRef.badgeManager;
    if (!this.isOpen || !card) return;
    const { type } = this._info;
    this._info = { type, badgeObj: badgesOn(card).find(({ badgeTpl }) => badgeTpl?.type === type) };
    this.drawGroups();
  }

  override initPanel(): void {
    this.view.listBadge.rowSize = heightOfGroup;
  }

  override renderInfo(): void {
    this.folded.clear();
    this.drawGroups();
  }

  private drawGroups(): void {
    const { type } = this._info;
    const fitting = SysRef.badgeManager.badgeBagArr.filter(({ badgeTpl }) => badgeTpl?.type === type);
    const groups = suitsIn(fitting).map((suitId) => ({
      name: getBadgeSuitTpl(suitId)[0]!.name,
      bagArr: fitting
        .filter(({ badgeTpl }) => badgeTpl!.suitId === suitId)
        .map((badge) => ({ badge, wear: () => this.wear(badge) })),
      show: !this.folded.has(suitId),
      toggle: () => {
        if (!this.folded.delete(suitId)) this.folded.add(suitId);
        this.drawGroups();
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
