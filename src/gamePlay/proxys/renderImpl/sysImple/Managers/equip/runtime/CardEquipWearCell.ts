/*
 * One row in the choice of pieces for a slot: the piece, how its score compares with what is there
 * now, and the hero that lends it. Both buttons run the entry's own `choose`, so the cell doesn't
 * decide whether the piece goes on or comes off; it only shows one button or the other.
 */
import type { Id } from '#game/kyr/netconnection/Id';
import { getFullResUrl } from '#game/resource/loader/ResType';
import { MyLogicData } from '#gamePlay/proxys/renderImpl/MyLogicData';
import { CardEquipWearCellUI } from '#ui/cells/CardEquipWearCellUI';
import { getCard } from '../../card/bagQueries.ts';
import { levelToWear, scoreOf } from '../gearRules.ts';
import type { Piece } from '../pieces.ts';

export interface WearEntry {
  piece: Piece;
  /** What the hero has there now. It may be this very piece. */
  oldEquip: Piece | null;
  /** The hero that lends it, or 0. */
  forCardid: Id;
  /** Puts it on, or takes it off. */
  choose(): void;
}

export class CardEquipWearCell extends CardEquipWearCellUI<WearEntry> {
  override onAwake(): void {
    for (const button of [this.use, this.drop]) button.on('tap', this, () => this.dataSource!.choose());
  }

  protected override showData({ piece, oldEquip, forCardid }: WearEntry): void {
    // Without an old piece the gain is 0 and the arrow is hidden. A score of 120 against 100 gives
    // 20 and `img_jt2.png`, 80 against 100 gives -20 and `img_jt1.png`.
    const gain = oldEquip ? scoreOf(piece) - scoreOf(oldEquip) : 0;
    const lender = getCard(forCardid);
    this.ctn.dataSource = piece;
    this.labName.text = piece.baseInfo!.name;
    this.rank.text = piece.equipInfo.typeName;
    this.labcp.text = String(scoreOf(piece));
    this.tip.visible = gain !== 0;
    this.tip.skin = getFullResUrl('uiClip', 'zhuangbei', gain > 0 ? 'img_jt2.png' : 'img_jt1.png');
    this.card.visible = lender !== undefined;
    this.card.dataSource = lender;
    this.drop.visible = piece === oldEquip;
    this.use.visible = piece !== oldEquip;
    this.use.gray = levelToWear(piece) > MyLogicData.getLevel();
    this.use.label = this.use.gray ? `${levelToWear(piece)}级穿戴` : '穿戴';
  }
}
