/*
 * Shows the tip of one piece of equipment, with its attributes, its growth and its suit, and
 * offers the buttons that fit its state. All of it is drawn from `_info`, which holds the item,
 * its wearer if there is one, and whether buttons are wanted. When EQUIP_UPDATE arrives, the piece
 * is looked up afresh and takes the place of the old one. renderInfo draws the contents and leaves
 * the buttons to renderBtn, and their handlers send a request or hand the piece to another panel.
 */
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import type { Item } from '#gamePlay/proxys/logicImpl/Item';
import { ItemCmd } from '#gamePlay/proxys/logicImpl/ItemCmd';
import { zhuangbei5UI } from '#ui/zhuangbei5UI';
import { SysRef } from '../../SysRef.ts';
import { CardSoulResolveTip } from '../bag/CardSoulResolveTip.ts';
import { getCard } from '../card/bagQueries.ts';
import { CardTool } from '../card/CardTool.ts';
import type { Card } from '../card/cardBase/Card.ts';
import { isInCrystal } from '../card/cardBase/holds.ts';
import { WearableTip } from '../card/WearableTip.ts';
import { FunID } from '../funcOpen/FunID.ts';
import { INK } from '../item/ItemInfoBox.ts';
import { MessageBox } from '../Others/MessageBox.ts';
import { CardEquipWear } from './CardEquipWear.ts';
import { showGloryGrowth, showHead, whole } from './display.ts';
import { EquipOperPanel } from './EquipOperPanel.ts';
import { EquipRebornPanel } from './EquipRebornPanel.ts';
import { forgedAttrs, isGlory, slotOf } from './gearRules.ts';
import { GloryEquipOption, GloryOptionTab } from './glory/GloryEquipOption.ts';
import { awakening, intensifying, isRaised } from './growthRules.ts';
import { type Piece, pieceIn, pieceOf, piecesOn } from './pieces.ts';
import { checkTipInten, checkTipWake } from './prices.ts';
import { Wardrobe } from './Wardrobe.ts';

const SELL_RAISED_TEXT = 2127;

interface Shown {
  equip: Item & Partial<Pick<Piece, 'cardOnlyID'>>;
  /** Who wears it. */
  card?: Card;
  showBtn?: boolean;
}

/** A piece of equipment. One of the player's own stays up to date while it is raised, and its tip ends with it. */
export class CardEquipTips extends WearableTip<zhuangbei5UI, Shown> {
  constructor() {
    super(zhuangbei5UI, { atlas: 'rongyaozhuangbei.json' });
  }

  override initManager(): void {
    // A worn piece is looked up by its slot, one in the bag by its own id. If neither is found the
    // result is undefined; otherwise the wearer and showBtn are carried over and the item alone is
    // exchanged.
    this.follow(ItemCmd.EQUIP_UPDATE, (shown) => {
      const { piece } = this;
      const { card } = shown;
      // a hero's slot may hold another piece by now: one key exchanges them all
      const equip = card
        ? pieceIn(card, slotOf(piece))
        : Wardrobe.inBag(slotOf(piece)).find(({ i64ItemID }) => i64ItemID === piece.i64ItemID);
      return equip && { ...shown, equip };
    });
  }

  /**
   * Built from `_info` at each reading, so after an update the handlers work with the new piece
   * and not with the one that the tip was opened for.
   */
  private get piece(): Piece {
    return pieceOf(this._info.equip, this._info.card?.OnlyID);
  }

  /** What its wearer has on. Where it is one of several that are shown, the piece itself says who that is. */
  private get wornWith(): readonly Piece[] {
    const { card, equip } = this._info;
    // Without a given card, the piece's cardOnlyID is used to find the wearer, and only while
    // openCardCanOper() holds. If nobody is found, the suit is shown with no worn pieces.
    const wearer = card ?? (CardTool.openCardCanOper() ? getCard(equip.cardOnlyID ?? 0) : undefined);
    return wearer ? piecesOn(wearer) : [];
  }

  /**
   * Buttons need three things at once: the caller asked for them, the base class allows them, and
   * openCardInLev() is false.
   */
  protected override get mayOperate(): boolean {
    return Boolean(this._info.showBtn) && super.mayOperate && !CardTool.openCardInLev();
  }

  override initPanel(): void {
    const { view } = this;
    view.btnChange.on('tap', this, () =>
      this.leaveFor((piece) => CardEquipWear.getMe().open(piece, slotOf(piece), piece.cardOnlyID)),
    );
    view.btnOff.on('tap', this, () => {
      // The piece and its wearer are read for the request before the tip closes.
      SysRef.equipManager.reqTakeOff([this.piece], this.piece.cardOnlyID);
      this.closeMe();
    });
    view.btnOn.on('tap', this, () => this.leaveFor(() => SysRef.openMe('cardBagManager')));
    view.btnResolve.on('tap', this, this.resolve);
    for (const [button, funcId] of [
      [view.btnInter, FunID.EQUIP_INTEN],
      [view.btnWake, FunID.EQUIP_WAKE],
    ] as const) {
      SysRef.funcopenManager.dimWay(button, funcId);
      button.on('tap', this, () => this.raise(funcId));
    }
    // The tip is not closed at once: the other panel gets the closing as a callback.
    view.btnInherit.on('tap', this, () => EquipRebornPanel.getMe().showMe(this.piece, () => this.closeMe()));
  }

  override renderInfo(): void {
    const { view, piece } = this;
    showHead(view, piece);
    view.listAttr.array = whole(forgedAttrs(piece));
    showGloryGrowth(piece, [view.boxStr, view.listStrAttr], [view.boxInscription, view.listInscriptionAttr]);
    view.boxSuit.show([piece.equipInfo.suitID], this.wornWith);
    view.htmlDesc.html = StrTools.formatHTML(piece.equipInfo.equipDesc, INK, view.htmlDesc.fontSize);
    this.renderBtn(piece);
  }

  private renderBtn(piece: Piece): void {
    const { view } = this;
    const { card } = this._info;
    // A hero in the crystal wears what is lent to him, so taking off, raising and passing on are
    // withheld; changing the piece depends on the wearer alone.
    const isOwn = !card || !isInCrystal(card);
    view.boxBtns.visible = this.mayOperate;
    view.btnChange.visible = card !== undefined;
    view.btnOff.visible = card !== undefined && isOwn;
    view.btnOn.visible = card === undefined;
    // A glory piece can always be resolved here. Any other must be meltable, worn by nobody, and
    // seen while the bag is open.
    view.btnResolve.visible = isGlory(piece) || Boolean(piece.baseInfo!.canMelt && SysRef.bagManager.isOpen && !card);
    view.btnResolve.label = isGlory(piece) ? '分解' : '出售';

    // Raising is offered from the hero's page, and not next to btnResolve. As that button is
    // visible for each glory piece, those get neither of the two buttons for raising.
    const mayRaise = isOwn && SysRef.cardMain.isOpen && !view.btnResolve.visible;
    // An undefined result means that the piece has no such growth to offer, and the button goes.
    view.btnInter.visible = mayRaise && intensifying(piece) !== undefined;
    view.btnWake.visible = mayRaise && awakening(piece) !== undefined;
    view.btnInherit.visible = isOwn && !isGlory(piece) && isRaised(piece);
    // Must come after the three buttons are set, as the box is hidden when none of them is left in
    // it.
    view.boxForge.visible = view.btnInter.visible || view.btnWake.visible || view.btnInherit.visible;
    view.imgTipInten.visible = checkTipInten(piece);
    view.imgTipWake.visible = checkTipWake(piece);
    view.imgTipChange.visible = card !== undefined && Wardrobe.betterFor(card, slotOf(piece)) !== undefined;
  }

  /**
   * The piece is read after closeMe, so closing must leave `_info` in place; a change that clears
   * it there would break each step started from here.
   */
  private leaveFor(step: (piece: Piece) => void): void {
    this.closeMe();
    step(this.piece);
  }

  /**
   * The same handler serves both buttons: funcId says which function must be open and, compared
   * with EQUIP_INTEN, which side of the panel is shown.
   */
  private raise(funcId: number): void {
    if (SysRef.funcopenManager.panelCanOpen(funcId))
      EquipOperPanel.getMe().open({ info: this.piece, isInten: funcId === FunID.EQUIP_INTEN });
  }

  private resolve(): void {
    const { piece } = this;
    const sell = () => this.leaveFor(() => CardSoulResolveTip.getMe().open(piece));
    // Glory pieces have a panel of their own, which gets the closing of the tip as a callback.
    // Others are sold, and one that has been raised brings a question first, so that its growth is
    // not given away by a single tap.
    if (isGlory(piece)) GloryEquipOption.getMe().open(null, piece, GloryOptionTab.RESOLVE, () => this.closeMe());
    else if (isRaised(piece)) MessageBox.showMsg(StrTools.toStr(SELL_RAISED_TEXT), sell);
    else sell();
  }
}
