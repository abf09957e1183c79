/*
 * Offers two tabs for one piece: handing its levels to a chosen heir, or resetting it for a
 * refund. showMe() sets the piece and an optional callback, preOpen() clears the heir and selects
 * the inherit tab, and draw() fills the previews of both tabs whichever is visible. Both buttons
 * end in send(), which makes the request, closes the panel and runs the callback.
 */
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { ItemCmd } from '#gamePlay/proxys/logicImpl/ItemCmd';
import { zhuangbei7UI } from '#ui/zhuangbei7UI';
import { ManagerBase } from '../ManagerBase.ts';
import { showNamed, whole } from './display.ts';
import { EquipInheritPanel } from './EquipInheritPanel.ts';
import { EquipSynCmd, Forging } from './EquipSynCmd.ts';
import { forgedAttrs } from './gearRules.ts';
import { legacyOf, REBORN, refundOfRebirth } from './growthRules.ts';
import type { Piece } from './pieces.ts';
import { itemsOf } from './prices.ts';
import { Wardrobe } from './Wardrobe.ts';

const INHERIT_TAB = 0;
const CHOOSE_FIRST_TEXT = 1764;

/** Passes the levels of a normal piece on to another, or undoes them for a refund. */
export class EquipRebornPanel extends ManagerBase<zhuangbei7UI> {
  private piece!: Piece;
  private heir?: Piece;
  private whenSent?: () => void;

  constructor() {
    super(zhuangbei7UI, { free: true });
  }

  override initManager(): void {
    this.listen(ItemCmd.EQUIP_UPDATE, this.redraw);
  }

  showMe(piece: Piece, whenSent?: () => void): void {
    this.piece = piece;
    this.whenSent = whenSent;
    this.openMe();
  }

  set targetEquip(heir: Piece | undefined) {
    // Assigning through this setter redraws at once; preOpen() writes the field directly instead.
    this.heir = heir;
    this.redraw();
  }

  override initPanel(): void {
    const { view } = this;
    view.tabType.on('change', this, () => {
      // Changing tabs drops the heir, so a rebirth sent from the other tab carries no
      // tarItemOnlyId.
      this.targetEquip = undefined;
    });
    view.btnSelectInherit.on('tap', this, () =>
      EquipInheritPanel.getMe().open(this.piece, (heir) => {
        this.targetEquip = heir;
      }),
    );
    view.btnInherit.on('tap', this, () =>
      this.heir ? this.send(Forging.ET_JICHENG) : SendMsgTools.msgByID(CHOOSE_FIRST_TEXT),
    );
    view.btnReborn.on('tap', this, () => this.send(Forging.ET_CHONGSHENG));
  }

  override preOpen(): void {
    this.heir = undefined;
    this.view.tabType.selectedIndex = INHERIT_TAB;
  }

  override draw(): void {
    // a step that was taken before may be told only now
    this.piece = Wardrobe.latest(this.piece) ?? this.piece;
    const { view, heir, piece } = this;
    view.boxInherit.visible = view.tabType.selectedIndex === INHERIT_TAB;
    view.boxReborn.visible = !view.boxInherit.visible;

    showNamed(view.imgNowInheritEquip, view.labInheritNowName, piece);
    showNamed(view.imgNextInheritEquip, view.labInheritNextName, heir);
    view.listNowBaseAttr.array = whole(forgedAttrs(piece));
    // The spread order matters: the legacy overwrites the heir's own levels, while its other
    // fields remain. Neither piece is changed by the preview.
    view.listNextBaseAttr.array = heir ? whole(forgedAttrs({ ...heir, ...legacyOf(piece) })) : [];
    view.imgSelectTip.visible = !heir;
    view.boxNextAttr.visible = Boolean(heir);
    view.btnInherit.gray = !heir;

    showNamed(view.imgCtn1, view.labName1, piece);
    showNamed(view.imgCtn2, view.labName2, { ...piece, ...REBORN });
    view.listReborn.array = itemsOf(refundOfRebirth(piece));
  }

  private send(etype: number): void {
    this.request(EquipSynCmd.REQ_INTEN, {
      etype,
      oldItemOnlyId: this.piece.i64ItemID,
      tarItemOnlyId: this.heir?.i64ItemID,
    });
    this.closeMe();
    // This runs once the request has been sent, without waiting for the server's answer, so the
    // callback can't take success for granted.
    this.whenSent?.();
  }
}
