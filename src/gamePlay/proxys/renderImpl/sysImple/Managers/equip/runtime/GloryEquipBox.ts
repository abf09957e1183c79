/*
 * The slot box for glory pieces: it replaces the picture, the check for raising and what a tap
 * leads to. A slot without `chosen` opens the glory window, while one that has it, even as false,
 * only moves the selection there.
 */
import { getFullResUrl } from '#game/resource/loader/ResType';
import { GloryEquipBoxUI } from '#ui/cells/GloryEquipBoxUI';
import { SysRef } from '../../../SysRef.ts';
import { CardTool } from '../../card/CardTool.ts';
import { EquipTool } from '../EquipTool.ts';
import { EquipType } from '../EquipType.ts';
import type { Piece } from '../pieces.ts';
import { canRaiseGlory } from '../prices.ts';
import type { Slot } from './CardEquipBox.ts';

export class GloryEquipBox extends GloryEquipBoxUI {
  protected override pictureOf(pos: number): string {
    return getFullResUrl('uiACBase', EquipTool.getGloryIconByPos(pos));
  }

  protected override canRaise(piece: Piece): boolean {
    return canRaiseGlory(piece);
  }

  protected override openPiece(_piece: Piece, { card, pos, chosen }: Slot): void {
    if (chosen === undefined) SysRef.gloryOptionMain.open(card, indexOf(pos), !CardTool.openCardCanOper());
    else SysRef.gloryOptionMain.select(indexOf(pos));
  }

  protected override fill(slot: Slot): void {
    // The selection moves first, so the window already stands on this slot when the inherited
    // `fill` goes on.
    if (slot.chosen !== undefined) SysRef.gloryOptionMain.select(indexOf(slot.pos));
    super.fill(slot);
  }
}

/**
 * `GLORY_WEP` itself gives 0, the position after it 1.
 */
const indexOf = (pos: number) => pos - EquipType.GLORY_WEP;
