/*
 * Shows the chosen glory piece as it is, with its growth, suit and description, and offers to take
 * it off, replace it or pass its growth on. The buttons ask the frame for its piece at the moment
 * of the tap, so they follow a change of slot without being bound again.
 */
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { rongyao4UI } from '#ui/rongyao4UI';
import { SysRef } from '../../../SysRef.ts';
import { INK } from '../../item/ItemInfoBox.ts';
import { CardEquipWear } from '../CardEquipWear.ts';
import { showGloryGrowth, showHead, whole } from '../display.ts';
import { baseAttrs, slotOf } from '../gearRules.ts';
import { type Piece, piecesOn } from '../pieces.ts';
import { GloryEquipOption } from './GloryEquipOption.ts';
import { GloryPage, GloryTab } from './GloryPage.ts';

export class GloryEquipDetailManager extends GloryPage<rongyao4UI> {
  constructor() {
    super(rongyao4UI, GloryTab.DETAIL);
  }

  override initPanel(): void {
    const { view, frame } = this;
    view.btnDrop.on('tap', this, () => {
      SysRef.equipManager.reqTakeOff([frame.selectEquip!], frame.card.OnlyID);
      // the next piece takes its place
      view.btnDrop.renew();
    });
    view.btnInherit.on('tap', this, () => GloryEquipOption.getMe().open(frame.card, frame.selectEquip!));
    view.btnWaer.on('tap', this, () =>
      CardEquipWear.getMe().open(frame.selectEquip!, slotOf(frame.selectEquip!), frame.card.OnlyID),
    );
  }

  protected show(piece: Piece): void {
    const { view, frame } = this;
    showHead(view, piece);
    // The factor of the piece's upgrade level is already in these values. What strengthening and
    // inscription add is listed apart.
    view.listNowBaseAttr.array = whole(baseAttrs(piece));
    showGloryGrowth(piece, [view.boxStr, view.listNowStrAttr], [view.boxInscription, view.listNowInscripotionAttr]);
    view.boxSuit.show([piece.equipInfo.suitID], piecesOn(frame.card));
    view.htmlDesc.html = StrTools.formatHTML(piece.equipInfo.equipDesc, INK, view.htmlDesc.fontSize);
    // Hidden for another player's hero and for a hero in the crystal.
    view.boxBtns.visible = frame.mayChange;
    view.imgReplaceTip.visible = frame.hasBetter;
  }
}
