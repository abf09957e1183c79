import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { CostHtmlUI } from '#gamePlay/ui/generated/cells/CostHtmlUI';
import type { CostLook } from './CostBase.ts';

/** What a cell of a list shows: the price in an item or in a currency. */
interface CostRecord {
  itemID?: number;
  coinType?: number;
  cost: number;
}

/** A price in one rich text, "html", behind its icon. */
export class CostHtml extends CostHtmlUI<CostRecord | null> {
  protected override showData(data: CostRecord | null): void {
    this.visible = Boolean(data);
    if (data) this.setItem({ type: data.itemID || data.coinType, value: data.cost }, !data.itemID);
  }

  override setCost(held: number, needed = 0, { enough, short, showHeld = true, fontSize }: CostLook = {}): void {
    const { html } = this;
    const isEnough = held >= needed;
    const span = (amount: string, colour: string) => StrTools.getHtmlStr(amount, colour, fontSize ?? html.fontSize);
    const have = span(StrTools.getCurrencyStr(held), isEnough ? (enough ?? this.color1) : (short ?? this.color2));
    const need = span(`/${StrTools.getCurrencyStr(needed)}`, (isEnough ? enough : short) ?? this.wordColor);
    html.html = showHeld && held !== -1 ? have + (needed === -1 ? '' : need) : '';
  }
}
