import { Box } from '#engine';
import { CoinIcon } from '../../shop/CoinIcon.ts';

/** A price: an item or a currency, and how much of it. Attributes and items name these differently. */
export interface Cost {
  type?: number;
  dwBaseId?: number;
  value?: number;
  dwCount?: number;
}

/** How a price is shown, as far as that differs from the look that its layout gives it. */
export interface CostLook {
  enough?: string;
  short?: string;
  showHeld?: boolean;
  fontSize?: number;
}

/** What something costs, beside what the player has of it. Its owner refreshes it when that has changed. */
export abstract class CostBase<Data = unknown> extends Box<Data> {
  /** The colours of what the player has, when it is enough and when not, and of the price. */
  color1 = '#bebebe';
  color2 = '#d93c3c';
  wordColor = '#bebebe';
  private cost = 0;

  get Icon(): CoinIcon {
    return this.getChild<Box>('icon')!.getScript(CoinIcon)!;
  }

  setItem(cost: Cost, isCoin = false): void {
    const id = cost.type ?? cost.dwBaseId ?? 0;
    if (isCoin) this.Icon.coinType = id;
    else this.Icon.itemID = id;
    this.cost = cost.value ?? cost.dwCount ?? 0;
    this.setCost(this.Icon.held, this.cost);
  }

  refreshCost(): void {
    if (this.cost) this.setCost(this.Icon.held, this.cost);
  }

  abstract setCost(held: number, needed: number, look?: CostLook): void;
}
