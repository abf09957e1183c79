/*
 * Shows what a badge gains with its next star and collects the copies that this uses up. Opening
 * starts an empty choice, and each drawing renews it from the copies now in the bag and passes
 * them on to the picker. The picker hands chosen ids back through a callback, and the button sends
 * them once the choice is full.
 */
import { wenzhangjuexingUI } from '#ui/wenzhangjuexingUI';
import { SysRef } from '../../../SysRef.ts';
import { riseRows } from '../../attr/riseRows.ts';
import { Choice } from '../../Others/Choice.ts';
import { tellTooFewPicked } from '../../shop/money.ts';
import { WearableTip } from '../WearableTip.ts';
import type { Badge } from './Badge.ts';
import { initBadgeObj, sampleBadge } from './Badge.ts';
import { BadgeAwkBag } from './BadgeAwkBag.ts';
import { BadgeCmd } from './BadgeCmd.ts';
import { copiesOfBadge, getTplByStar, nextStarOf } from './badgeRules.ts';

/** Where a badge gets its next star, for copies of itself. */
export class BadgeAwkPanel extends WearableTip<wenzhangjuexingUI, Badge> {
  private choice = new Choice(0);

  constructor() {
    super(wenzhangjuexingUI);
  }

  override initManager(): void {
    // Gives the badge's latest record while a next star exists, and undefined once the badge is
    // gone or has no star left to gain.
    this.follow(BadgeCmd.UPDATA_BADGE, (badge) => {
      const now = SysRef.badgeManager.find(badge);
      return now && nextStarOf(now) && now;
    });
  }

  override open(badge: Badge): void {
    // Has to come before the base class opens the panel, so that picks made for one badge are not
    // carried over to another.
    this.choice = new Choice(0);
    super.open(badge);
  }

  private get copies(): Badge[] {
    return copiesOfBadge(this._info, SysRef.badgeManager.badgeBagArr);
  }

  override initPanel(): void {
    this.view.listCost.on('tap', this, this.pickCopies);
    this.view.btnSure.on('tap', this, this.awaken);
  }

  override renderInfo(): void {
    const { view, _info: badge } = this;
    const next = nextStarOf(badge);
    // The icon previews the result: a badge with 1 star is drawn with 2. Without a next star it
    // keeps its own.
    view.imgIcon.dataSource = initBadgeObj({ ...badge, starVal: next?.star ?? badge.starVal });
    view.labName.text = badge.badgeTpl!.name;
    view.listAttr.array = riseRows(getTplByStar(badge.baseId, badge.starVal)?.attr ?? [], next?.attr ?? '');
    view.boxCost.visible = next !== undefined;
    view.boxMax.visible = !next;
    this.choice = this.choice.renewed(
      next?.awkCost ?? 0,
      this.copies.map(({ onlyId }) => onlyId),
    );
    this.refreshList();
    BadgeAwkBag.getMe().offer(this.copies, this.choice.needed);
  }

  override afterClose(): void {
    BadgeAwkBag.getMe().closeMe();
  }

  private refreshList(): void {
    // The copies are sorted by rising stars, so the last chosen one has the most.
    const { view, choice, copies, _info } = this;
    // the one with the most stars: with it the player would lose the most
    const dearest = copies.findLast(({ onlyId }) => choice.has(onlyId));
    view.boxCopy.dataSource = dearest ?? sampleBadge(_info.baseId);
    view.labHas.text = choice.ids.length;
    view.labHas.color = choice.isFull ? '#bebebe' : '#d93c3c';
    view.count.text = `/${choice.needed}`;
  }

  private pickCopies(): void {
    const { copies, choice } = this;
    BadgeAwkBag.getMe().open({
      copies,
      needCnt: choice.needed,
      selectArr: choice.ids,
      cb: (onlyIds) => {
        // Only the cost part is redrawn here, as the rest of the panel does not depend on the
        // picks.
        this.choice.ids = onlyIds;
        this.refreshList();
      },
    });
  }

  private awaken(): void {
    const { choice, _info } = this;
    const { cardOnlyId } = SysRef.badgeManager;
    // The flag tells whether the bag holds enough copies: with 3 needed and 2 picked it is true
    // for 4 copies and false for 2.
    if (!choice.isFull) tellTooFewPicked(_info.dwBaseId, this.copies.length >= choice.needed, '1级');
    else this.request(BadgeCmd.REQ_DADGE_UPSTAR, { onlyId: _info.onlyId, cardOnlyId, parms: [...choice.ids] });
  }
}
