import type { RichText } from '#engine';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { CostHtmlUI } from '#ui/cells/CostHtmlUI';
import { CoinIcon } from '../../shop/CoinIcon.ts';
import type { CostLook } from './CostBase.ts';

/** What a cell of a list shows: the price in an item or in a currency. */
interface CostRecord {
  itemID?: number;
  coinType?: number;
  cost: number;
}

interface SecondCost {
  held: number;
  needed: number;
}

/** Between two prices. */
const APART = 25;

/**
 * A price in one rich text behind its icon, or two of them:
 *
 *     cost.Icon1.coinType = CoinType.GOLD;
 *     cost.setCost(stones, 20, { second: { held: gold, needed: 5000 } });
 */
export class CostHtml extends CostHtmlUI<CostRecord | null> {
  protected override showData(data: CostRecord | null): void {
    this.visible = Boolean(data);
    if (data) this.setItem({ type: data.itemID || data.coinType, value: data.cost }, !data.itemID);
  }

  /** The icon of the second price. */
  get Icon1(): CoinIcon {
    return this.icon1.getScript(CoinIcon)!;
  }

  /** Of two prices, one that is 0 isn't shown. */
  override setCost(held: number, needed = 0, look: CostLook & { second?: SecondCost } = {}): void {
    const { icon, html, icon1, html1 } = this;
    const { second, showHeld = true } = look;
    const showsHeld = showHeld && held !== -1;
    const [have, need] = this.spans(html, held, needed, look, '/');
    html.html = showsHeld ? have + (needed === -1 ? '' : need) : '';
    icon.visible = html.visible = !second || needed !== 0;
    icon1.visible = html1.visible = Boolean(second?.needed);
    if (!second) return;
    const [have1, need1] = this.spans(html1, second.held, second.needed, look, showsHeld ? '/' : '');
    html1.html = showsHeld ? have1 + need1 : need1;
    icon1.x = needed ? html.x + html.width + APART : icon.x;
    html1.x = icon1.x + html.x - icon.x;
    this.sized();
  }

  private spans(text: RichText, held: number, needed: number, look: CostLook, between: string): [string, string] {
    const { enough, short, fontSize = text.fontSize } = look;
    const isEnough = held >= needed;
    const [have = '', need = ''] = StrTools.inOneUnit(held, needed);
    const span = (amount: string, colour: string) => StrTools.getHtmlStr(amount, colour, fontSize);
    return [
      span(have, isEnough ? (enough ?? this.color1) : (short ?? this.color2)),
      span(between + need, (isEnough ? enough : short) ?? this.wordColor),
    ];
  }
}
