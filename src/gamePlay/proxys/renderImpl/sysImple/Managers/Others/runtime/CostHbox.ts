/*
 * Writes what is held and what is needed into two labels, coloured by whether the first covers the
 * second.
 */
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { CostHboxUI } from '#ui/cells/CostHboxUI';
import type { CostLook } from './CostBase.ts';

/** A price in two labels, "labHave" and "labNeed", behind its icon. */
export class CostHbox extends CostHboxUI {
  /** -1 held shows the price alone. */
  override setCost(held: number, needed = 0, { enough, short, showHeld = true, fontSize }: CostLook = {}): void {
    const { pro, condi } = this;
    // With -1 held and 20 needed this is false, so a price shown alone takes `short` if given.
    const isEnough = held >= needed;
    const showsHeld = showHeld && held !== -1;
    const [have = '', need = ''] = StrTools.inOneUnit(showsHeld ? held : 0, needed);
    pro.visible = showsHeld;
    pro.text = have;
    pro.color = isEnough ? (enough ?? this.color1) : (short ?? this.color2);
    // Only a price other than 0 that stands alone goes without the slash.
    condi.text = `${showsHeld || !needed ? '/' : ''}${need}`;
    condi.color = (isEnough ? enough : short) ?? this.wordColor;
    if (fontSize) for (const label of [pro, condi]) label.fontSize = fontSize;
  }
}
