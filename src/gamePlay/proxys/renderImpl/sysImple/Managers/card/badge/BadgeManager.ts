import type { stBadge } from '#game/kyr/netconnection/command';
import { wenzhangUI } from '#ui/wenzhangUI';
import { Session } from '../../../notices.ts';
import { SysRef } from '../../../SysRef.ts';
import { FunID } from '../../funcOpen/FunID.ts';
import { RDBinder } from '../../redDot/RDBinder.ts';
import { RDType } from '../../redDot/RDType.ts';
import type { Card } from '../cardBase/Card.ts';
import { isInCrystal } from '../cardBase/holds.ts';
import { HeroPage, HeroTab } from '../cardMain/HeroPage.ts';
import { LooseBag } from '../devour/LooseBag.ts';
import { type Badge, badgesOn, initBadgeObj, socketHasTip, socketsOf } from './Badge.ts';
import { BadgeCmd } from './BadgeCmd.ts';
import { BadgeTip } from './BadgeTip.ts';
import { creatNewBadge } from './badgeRules.ts';
import { drawBadgeSheet, wireBadgeSheet } from './badgeSheet.ts';

/** Keeps the badges that no hero wears, and is the page with a hero's four sockets. */
export class BadgeManager extends HeroPage<wenzhangUI> {
  private readonly loose = new LooseBag<Badge>();

  constructor() {
    super(wenzhangUI, HeroTab.BADGE);
  }

  override initManager(): void {
    this.listen(Session.ENTERED, () => this.loose.expectWhole());
    this.listen(BadgeCmd.MSG_BADGE_BAG, ({ infos }) => this.take(infos, true));
    this.listen(BadgeCmd.MSG_BADGE_INFOS, ({ infos }) => this.take(infos, false));
    this.listen(BadgeCmd.RET_DADGE_BAG_DELETE, ({ onlyIds }) => this.tell(this.loose.remove(onlyIds)));
  }

  private take(infos: readonly stBadge[], isWhole: boolean): void {
    const badges = infos.filter(({ onlyId, baseId }) => onlyId && baseId).map(initBadgeObj);
    this.tell(this.loose.merge(badges, isWhole));
  }

  private tell(cameOrWent: boolean): void {
    SysRef.bagManager.refreshItems();
    SysRef.cardMain.refresh();
    if (cameOrWent) this.sendCall(BadgeCmd.CHANGE_BADGE_BAG);
    this.sendCall(BadgeCmd.UPDATA_BADGE);
  }

  // ---- what others ask ----

  get badgeBagArr(): readonly Badge[] {
    return this.loose.all;
  }

  get showBag(): Badge[] {
    return this.loose.stacked(
      ({ badgeTpl }) => !badgeTpl?.quality,
      ({ baseId, onlyId }) => initBadgeObj(creatNewBadge(baseId, onlyId)),
    );
  }

  /** A badge as it is now: on the hero that is being raised or, while there is none, in the bag. */
  find({ onlyId }: Badge): Badge | undefined {
    return this.card ? badgesOn(this.card).find((worn) => worn.onlyId === onlyId) : this.loose.byId.get(onlyId);
  }

  /** The wearer in requests; 0 for a badge in the bag. */
  get cardOnlyId(): number {
    return Number(this.card?.OnlyID ?? 0);
  }

  /** `wanted` in the place of `worn`; either may be none. A badge that leaves its socket has nothing more to offer. */
  reqChange(worn?: Badge, wanted?: Badge): void {
    const { cardOnlyId } = this;
    this.request(BadgeCmd.REQ_DADGE_WEAR, { oldOnlyId: worn?.onlyId ?? 0, newOnlyId: wanted?.onlyId ?? 0, cardOnlyId });
    BadgeTip.getMe().closeMe();
  }

  checkTip(card: Card): boolean {
    const isOpen = SysRef.funcopenManager.sysAvailable(FunID.BADGE);
    const found = isOpen && socketsOf(card).some((socket) => socketHasTip(socket, this.badgeBagArr));
    if (card === this.card) RDBinder.sendTip(this, RDType.TAB_CARD_BADGE, found && !isInCrystal(card));
    return found;
  }

  // ---- what it shows ----

  override initPanel(): void {
    wireBadgeSheet(this.view, this, () => this.card!);
  }

  override draw(): void {
    drawBadgeSheet(this.view, this.card!);
  }
}
