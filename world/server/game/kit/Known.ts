import type { Player } from '../Player.ts';

/**
 * What players are known to have seen last of something that others change as well, such as a price. Who acts on it while the
 * news are still on their way to him has to be refused.
 *
 *     const seenBids = new Known<number>();
 *     seenBids.tell(player, bid);                                       // beside the message that shows it
 *     need([undefined, bid].includes(seenBids.of(player)), Code.OUTBID);
 */
export class Known<Value> {
  private readonly told = new WeakMap<Player, Value>();
  private readonly seen = new WeakMap<Player, Value>();

  tell(player: Player, value: Value): void {
    if (this.told.has(player) && this.told.get(player) === value) return;
    this.told.set(player, value);
    player.onceHeard(() => this.seen.set(player, value));
  }

  of(player: Player): Value | undefined {
    return this.seen.get(player);
  }
}
