/** An older numbering of the currencies. */
export class WealthType {
  static readonly GOLD = 3;
  static readonly YB = 5;
  static readonly CONTRIBUTE = 37;

  /** From the server's numbers: see `CoinType`. */
  static getTypeByBaseInfo(type: number): number {
    return { 1: WealthType.GOLD, 2: WealthType.YB, 6: WealthType.CONTRIBUTE }[type] ?? -1;
  }
}
