/*
 * Draws one equipment slot of a hero and decides where a tap on it leads. `showData` looks the
 * piece up by card and position, and `tapped` looks it up again at the tap, so a change since the
 * last drawing counts. `pictureOf`, `canRaise`, `openPiece` and `fill` are the steps that a
 * subclass can replace while this flow stays the same.
 */
import { getFullResUrl } from '#game/resource/loader/ResType';
import { CardEquipBoxUI } from '#ui/cells/CardEquipBoxUI';
import { getCard } from '../../card/bagQueries.ts';
import { CardTool } from '../../card/CardTool.ts';
import type { Card } from '../../card/cardBase/Card.ts';
import { isInCrystal, tellOfCrystal } from '../../card/cardBase/holds.ts';
import { CardEquipTips } from '../CardEquipTips.ts';
import { CardEquipWear } from '../CardEquipWear.ts';
import { type Piece, pieceIn } from '../pieces.ts';
import { checkTipInten, checkTipWake } from '../prices.ts';
import { Wardrobe } from '../Wardrobe.ts';

export interface Slot {
  card: Card;
  pos: number;
  /** Where one of the slots is chosen: whether it is this one. */
  chosen?: boolean;
}

/**
 * Indexed by `pos`, from 0 to 9, so the order must not change.
 */
const NAMES = ['武器', '衣服', '头盔', '鞋子', '武器', '项链', '手镯', '戒指', '衣服', '鞋子'];

/** A slot of a hero, the player's or another's. An empty one of his own leads to the pieces that fit it. */
export class CardEquipBox extends CardEquipBoxUI<Slot> {
  /** The picture of the slot while it is empty. */
  protected pictureOf(pos: number): string {
    return getFullResUrl('uiClip', 'zhuangbei', `img_slot${pos}.png`);
  }

  protected canRaise(piece: Piece): boolean {
    return checkTipInten(piece) || checkTipWake(piece);
  }

  protected openPiece(equip: Piece, { card }: Slot): void {
    CardEquipTips.getMe().open({ equip, card, showBtn: true });
  }

  protected fill({ card, pos }: Slot): void {
    CardEquipWear.getMe().open(null, pos, card.OnlyID);
  }

  override onAwake(): void {
    this.on('tap', this, this.tapped);
  }

  protected override showData({ card, pos, chosen = false }: Slot): void {
    const piece = pieceIn(card, pos);
    this.boxItem.dataSource = piece;
    this.imgType.skin = piece ? '' : this.pictureOf(pos);
    this.labName.text = piece?.equipInfo.name ?? NAMES[pos]!;
    this.imgChosen.visible = chosen && piece !== undefined;
    this.crystal.visible = piece !== undefined && isInCrystal(card);
    // An empty slot can light up only through a better piece in the wardrobe, a filled one also
    // because its piece can be raised.
    this.tip.visible = mayChange(card) && Boolean(Wardrobe.betterFor(card, pos) || (piece && this.canRaise(piece)));
  }

  private tapped(): void {
    const slot = this.dataSource!;
    const piece = pieceIn(slot.card, slot.pos);
    if (piece) this.openPiece(piece, slot);
    else if (mayChange(slot.card)) this.fill(slot);
    else if (isInCrystal(slot.card)) tellOfCrystal();
  }
}

/**
 * The card must be the very object that the bag returns for its id; another object with the same
 * id can't be changed here.
 */
const mayChange = (card: Card) => CardTool.openCardCanOper() && getCard(card.OnlyID) === card && !isInCrystal(card);
