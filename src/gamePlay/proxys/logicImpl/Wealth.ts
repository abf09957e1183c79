import { Coin } from './Coin.ts';

/** Whatever the server counts for the player: currencies, points, experience. `Coin` names the types. */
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
    return this.getNumByType(Coin.GOLD);
  }
  /** Diamonds. */
  get yb(): number {
    return this.getNumByType(Coin.YB);
  }
  get curExp(): number {
    return this.getNumByType(Coin.EXP);
  }
  /** What the next level takes. */
  get maxExp(): number {
    return this.getNumByType(Coin.MAX_EXP);
  }
  get level(): number {
    return this.getNumByType(Coin.LEVEL);
  }
  get friendPoint(): number {
    return this.getNumByType(Coin.SHIP_POINT);
  }
  get experience(): number {
    return this.getNumByType(Coin.EXPERIENCE);
  }
  get ladderScore(): number {
    return this.getNumByType(Coin.LADDER);
  }
  get OrderEnergy(): number {
    return this.getNumByType(Coin.ENERGY);
  }
  get colorDiamond(): number {
    return this.getNumByType(Coin.COLOR_DIAMOND);
  }
}
