/*
 * Shows the equipment page of a hero and sends the requests that put pieces on or take them off.
 * Slots come in two kinds, normal and glory, and the buttons, their dots and the requests for a
 * whole kind work on one set of slots at a time, with Wardrobe naming the candidates to wear. When
 * the bag or the heroes change, the page draws itself again and passes the news on as
 * EQUIP_UPDATE, which the tip of a piece follows.
 */
import { clock } from '#engine';
import type { Id } from '#game/kyr/netconnection/Id';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { UINotice } from '#game/kyr/render/sysTools/UINotice';
import { ItemKind } from '#game/resource/pattern/ItemKind';
import { ItemCmd } from '#gamePlay/proxys/logicImpl/ItemCmd';
import { zhuangbei1UI } from '#ui/zhuangbei1UI';
import { SysRef } from '../../SysRef.ts';
import { CardCmd } from '../card/CardCmd.ts';
import type { Card } from '../card/cardBase/Card.ts';
import { isInCrystal } from '../card/cardBase/holds.ts';
import { HeroPage, HeroTab } from '../card/cardMain/HeroPage.ts';
import { FunID } from '../funcOpen/FunID.ts';
import { RDBinder } from '../redDot/RDBinder.ts';
import { RDType } from '../redDot/RDType.ts';
import { EquipSynCmd } from './EquipSynCmd.ts';
import { GLORY_SLOTS, isNormal, NORMAL_SLOTS, slotOf } from './gearRules.ts';
import { showGear } from './gearSheet.ts';
import { type Piece, piecesOn } from './pieces.ts';
import { checkTipInten, checkTipWake, isOpen } from './prices.ts';
import { Wardrobe } from './Wardrobe.ts';

const idsOf = (pieces: readonly Piece[]) => pieces.map(({ i64ItemID }) => i64ItemID);
const wornIn = (card: Card, slots: readonly number[]) =>
  piecesOn(card).filter((piece) => slots.includes(slotOf(piece)));

/** The page of a hero's equipment. Whoever puts a piece on or takes one off does it through here. */
export class CardEquipManager extends HeroPage<zhuangbei1UI> {
  /** Which pieces the page begins with. */
  private firstTab = 0;

  constructor() {
    super(zhuangbei1UI, HeroTab.EQUIP, { atlas: 'zhuangbei.json', free: true, single: false });
  }

  override initManager(): void {
    this.listen(ItemCmd.UPDATE_BAG_ITEM, ({ opItem }) => {
      // A message without opItem does not say what changed, so it is treated as if equipment had.
      // Wardrobe has to hear of it before anybody asks for candidates again.
      if (!opItem || ItemKind.isEquip(opItem)) {
        Wardrobe.bagChanged();
        this.piecesChanged();
      }
    });
    this.listen(CardCmd.BAG_REFRESH, this.piecesChanged);
    this.listen([UINotice.MASTER_BASE_ATTRI_CHANGE, UINotice.MASTER_LEVEL_CHANGE], this.redraw);
    this.listen([ItemCmd.UPDATE_BAG_ITEM, ItemCmd.UPDATE_WEALTH, CardCmd.BAG_REFRESH], this.redraw);
    this.listen(EquipSynCmd.RET_TAKE_OFF, ({ thecode }) => SendMsgTools.msgByOper(EquipSynCmd.RET_TAKE_OFF, thecode));
    // These two answers carry their result in nErrorCode, unlike that of taking off, which uses
    // thecode, and so they can share a handler.
    for (const cmd of [EquipSynCmd.RET_TAKE_ON, EquipSynCmd.RET_TAKE_ALL]) {
      this.listen(cmd, ({ nErrorCode }) => SendMsgTools.msgByOper(cmd, nErrorCode));
    }
  }

  private piecesChanged(): void {
    clock.later(this, this.tellOfPieces);
  }

  private tellOfPieces(): void {
    this.sendCall(ItemCmd.EQUIP_UPDATE);
  }

  /** Whether there is something better to wear, or a normal piece to raise. What the crystal lends is neither. */
  checkTip(card: Card): boolean {
    // Until glory equipment is open to the player, better glory pieces in the bag do not count.
    const kinds = isOpen(FunID.GLORY_EQUIP) ? [NORMAL_SLOTS, GLORY_SLOTS] : [NORMAL_SLOTS];
    const canRaise = (piece: Piece) => isNormal(piece) && (checkTipInten(piece) || checkTipWake(piece));
    const found =
      !isInCrystal(card) &&
      (kinds.some((slots) => Wardrobe.candidatesFor(card, slots).length) || piecesOn(card).some(canRaise));
    // The dot belongs to the tab of the hero on show. For any other hero the caller just gets the
    // answer, and the dot must not be touched.
    if (card === this.card) RDBinder.sendTip(this, RDType.TAB_CARD_EQUIP, found);
    return found;
  }

  /** Turns the hero's frame to his normal pieces, or to those of glory. */
  showKind(isGlory: boolean): void {
    // false gives 0 and true 1, the indices of the two tabs. The choice is kept in a field because
    // the view may not exist yet; initPanel then applies it.
    this.firstTab = Number(isGlory);
    if (this._uiInited) this.view.tabType.selectedIndex = this.firstTab;
    SysRef.cardMain.openTab(HeroTab.EQUIP);
  }

  // ---- what it shows ----

  override initPanel(): void {
    const { view } = this;
    view.tabType.selectedIndex = this.firstTab;
    view.tabType.on('change', this, this.draw);
    view.btnAuto.on('tap', this, () => this.reqTakeAll(NORMAL_SLOTS));
    view.btnGrolyAuto.on('tap', this, () => this.reqTakeAll(GLORY_SLOTS));
    view.btnDropAll.on('tap', this, () => this.reqDropAll(NORMAL_SLOTS));
    view.btnGrolyDrop.on('tap', this, () => this.reqDropAll(GLORY_SLOTS));
    view.btnLevCrystal.on('tap', this, () => SysRef.levCrystalManager.openFor(this.card!));
  }

  override draw(): void {
    const { view, card } = this;
    if (!card) return;
    showGear(view, card);
    const inCrystal = isInCrystal(card);
    view.btnLevCrystal.visible = inCrystal;
    // Each round settles the buttons and dots of one kind of slots.
    for (const [slots, wear, drop, dots] of [
      [NORMAL_SLOTS, view.btnAuto, view.btnDropAll, [view.imgAutoTip, view.imgNormalTip]],
      [GLORY_SLOTS, view.btnGrolyAuto, view.btnGrolyDrop, [view.imgGloryAutoTip, view.imgGloryTip]],
    ] as const) {
      const hasBetter = Wardrobe.candidatesFor(card, slots).length > 0;
      // Wearing is offered when there is something better, and also, greyed, when nothing is worn
      // and nothing can be. With pieces on and nothing better in the bag, the button for taking
      // off has the place instead. For a hero in the crystal neither shows.
      wear.visible = !inCrystal && (hasBetter || !wornIn(card, slots).length);
      wear.gray = !hasBetter;
      drop.visible = !inCrystal && !wear.visible;
      for (const dot of dots) dot.visible = hasBetter;
    }
  }

  // ---- what it sends ----

  reqTakeOn(piece: Piece, heroId: Id): void {
    const body = { i64WearId: piece.i64ItemID, cardonlyid: Number(heroId) };
    this.request(EquipSynCmd.REQ_TAKE_ON, body, EquipSynCmd.RET_TAKE_ON, Wardrobe.promise([piece], heroId));
  }

  /**
   * Takes a list, so that the tip can send a single piece and reqDropAll a whole kind through the
   * same request.
   */
  reqTakeOff(pieces: readonly Piece[], heroId: Id): void {
    this.request(
      EquipSynCmd.REQ_TAKE_OFF,
      { itemid: idsOf(pieces), cardonlyid: Number(heroId) },
      EquipSynCmd.RET_TAKE_OFF,
    );
  }

  private reqTakeAll(slots: readonly number[]): void {
    const card = this.card!;
    // The candidates are looked up at the tap and not kept from the last drawing, so the request
    // names what Wardrobe offers now.
    const pieces = Wardrobe.candidatesFor(card, slots);
    const body = { i64EquipId: idsOf(pieces), cardonlyid: Number(card.OnlyID) };
    this.request(EquipSynCmd.REQ_TAKE_ALL, body, EquipSynCmd.RET_TAKE_ALL, Wardrobe.promise(pieces, card.OnlyID));
  }

  /**
   * Takes off what is worn in the given slots and leaves the other kind on the hero.
   */
  private reqDropAll(slots: readonly number[]): void {
    this.reqTakeOff(wornIn(this.card!, slots), this.card!.OnlyID);
  }
}
