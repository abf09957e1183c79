/*
 * Shows one badge with its attributes and suit, and leads to taking it off, swapping, levelling
 * and awakening it. Whatever opens the tip also decides whether the buttons may appear. The
 * drawing then narrows them down by the hero being raised and by what the badge can still gain.
 */
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import type { Item } from '#gamePlay/proxys/logicImpl/Item';
import { wenzhangxiangqingUI } from '#ui/wenzhangxiangqingUI';
import { SysRef } from '../../../SysRef.ts';
import { stackCells } from '../../Others/stackCells.ts';
import { WearableTip } from '../WearableTip.ts';
import type { Badge } from './Badge.ts';
import { hasBetter, nameOfSocket, sampleBadge } from './Badge.ts';
import { BadgeAwkPanel } from './BadgeAwkPanel.ts';
import { BadgeChangePanel } from './BadgeChangePanel.ts';
import { BadgeCmd } from './BadgeCmd.ts';
import { BadgeUpLevelPanel } from './BadgeUpLevelPanel.ts';
import { attrsOfBadge, canAwaken, getBadgeSuitTpl, hasNextLevel, nextStarOf, stepsOfSuit } from './badgeRules.ts';
import { SuitStepCell } from './runtime/SuitStepCell.ts';

const BADGE_TEXT = 2069;

/** A badge: what it gives, its suit, and the ways to all that can be done with it. */
export class BadgeTip extends WearableTip<wenzhangxiangqingUI, { itemObj: Badge }> {
  constructor() {
    super(wenzhangxiangqingUI);
  }

  override initManager(): void {
    this.follow(BadgeCmd.UPDATA_BADGE, ({ itemObj }) => {
      const now = SysRef.badgeManager.find(itemObj);
      return now && hasNextLevel(now) && { itemObj: now };
    });
  }

  /** The tip of any item that is a badge: one that is only promised has no record. */
  openItem(item: Item, canOper: boolean): void {
    // The presence of the key decides, not its value. An item without it is shown as a sample with
    // no experience or stars, and cannot be operated whatever the caller passes.
    const isOwned = 'onlyId' in item;
    this.open({ itemObj: isOwned ? (item as Badge) : sampleBadge(item.dwBaseId) }, canOper && isOwned);
  }

  private get badge(): Badge {
    return this._info.itemObj;
  }

  override initPanel(): void {
    const { view } = this;
    // With no wanted badge the request carries 0 as the new id, which leaves the socket empty.
    view.btnOff.on('tap', this, () => SysRef.badgeManager.reqChange(this.badge));
    view.btnChange.on('tap', this, () =>
      BadgeChangePanel.getMe().open({ type: this.badge.badgeTpl!.type, badgeObj: this.badge }),
    );
    view.btnUpLevel.on('tap', this, () => BadgeUpLevelPanel.getMe().open(this.badge));
    view.btnAwk.on('tap', this, () => BadgeAwkPanel.getMe().open(this.badge));
  }

  override renderInfo(): void {
    const { view, badge } = this;
    const { name, cp, type, suitId } = badge.badgeTpl!;
    const { card, badgeBagArr } = SysRef.badgeManager;
    // A hero being looked at goes before the one being raised, so the suit is counted on the hero
    // on show. With neither, the list of sockets is empty.
    const wearer = SysRef.cardObServeMain.shown ?? card;
    view.boxBadge.dataSource = badge;
    view.labName.text = name;
    view.labCP.text = cp;
    view.labType.text = nameOfSocket(type) + StrTools.toStr(BADGE_TEXT);
    view.listBaseAttr.array = attrsOfBadge(badge);
    view.boxSuit.visible = suitId !== 0;
    view.labSuit.text = `${getBadgeSuitTpl(suitId)[0]?.name ?? ''}套装`;
    stackCells(view.listSuitAttr, SuitStepCell, stepsOfSuit(suitId, wearer?.badges ?? []));

    // Taking off and swapping need a hero being raised; a badge opened from the bag without one
    // offers neither.
    view.btnOff.visible = view.btnChange.visible = card !== undefined;
    // Quality decides first, then level, then stars: at equal quality a level 5 badge beats a
    // level 4 one, whatever their stars.
    view.imgTipChange.visible = hasBetter(badgeBagArr, type, badge);
    view.btnUpLevel.visible = hasNextLevel(badge);
    view.btnAwk.visible = nextStarOf(badge) !== undefined;
    view.imgAwkTip.visible = canAwaken(badge, badgeBagArr);
    // This reads the visible flags of the children, so it must follow the lines that set them. If
    // none is visible, the box goes too.
    view.boxBtn.visible = this.mayOperate && view.boxBtn.children.some(({ visible }) => visible);
  }
}
