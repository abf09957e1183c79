import { CoinType } from '#features/shop/CoinType';

/** Whatever the server counts for the player: currencies, points, experience. `CoinType` names the types. */
export class Wealth {
  private amounts = new Map<number, number>();

  getNumByType(type: number): number {
    return this.amounts.get(type) ?? 0;
  }

  setNumByType(type: number, amount: number): void {
    this.amounts.set(type, amount);
  }

  /** The server is about to tell everything anew. */
  forget(): void {
    this.amounts = new Map();
  }

  get gold(): number {
    return this.getNumByType(CoinType.GOLD);
  }
  /** Diamonds. */
  get yb(): number {
    return this.getNumByType(CoinType.YB);
  }
  get curExp(): number {
    return this.getNumByType(CoinType.EXP);
  }
  /** What the next level takes. */
  get maxExp(): number {
    return this.getNumByType(CoinType.MAX_EXP);
  }
  get level(): number {
    return this.getNumByType(CoinType.LEVEL);
  }
  get friendPoint(): number {
    return this.getNumByType(CoinType.SHIP_POINT);
  }
  get experience(): number {
    return this.getNumByType(CoinType.EXPERIENCE);
  }
  get ladderScore(): number {
    return this.getNumByType(CoinType.LADDER);
  }
  get OrderEnergy(): number {
    return this.getNumByType(CoinType.ENERGY);
  }
  get colorDiamond(): number {
    return this.getNumByType(CoinType.COLOR_DIAMOND);
  }
}
