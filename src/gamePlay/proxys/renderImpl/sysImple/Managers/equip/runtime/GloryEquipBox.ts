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
    const frame = SysRef.gloryOptionMain;
    const index = pos - EquipType.GLORY_WEP;
    if (chosen === undefined) frame.open(card, index, !CardTool.openCardCanOper());
    else frame.select(index);
  }
}
