import { LimitShopType } from '#features/limitShop/LimitShopCmd';
import { Counter, DAILY, MONTHLY, type Player, WEEKLY } from '../kit/index.ts';

/** A pack whose limit holds for its `LimitShopType`. */
interface Limited {
  readonly id: number;
  readonly type: number;
}

/** How often packs were bought, each in its own day, week or month. */
export class LimitCounter {
  private readonly counters: Readonly<Record<number, Counter>>;

  constructor(name: string) {
    this.counters = {
      [LimitShopType.DAY]: new Counter(`${name}.day`, DAILY),
      [LimitShopType.WEEK]: new Counter(`${name}.week`, WEEKLY),
      [LimitShopType.MONTH]: new Counter(`${name}.month`, MONTHLY),
    };
  }

  of(player: Player, { id, type }: Limited): number {
    return this.counters[type]!.of(player, id);
  }

  add(player: Player, { id, type }: Limited, count: number): void {
    this.counters[type]!.add(player, count, id);
  }
}
