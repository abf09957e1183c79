import type { RequestId, Requests } from '#game/kyr/netconnection/command';
import type { Player } from './Player.ts';

/**
 * What one feature does on the server. A new one is a file like this, and a line in features.ts:
 *
 *     const titleOf = (player: Player) => player.state('title', () => ({ worn: 0 }));
 *
 *     export const title: Feature = {
 *       enter: (player) => player.send('13.1', titleOf(player)),
 *       requests: {
 *         '13.2'(player, { titleId }) {
 *           titleOf(player).worn = titleId;
 *           player.result('13.2', 0);
 *         },
 *       },
 *     };
 */
export interface Feature {
  /** Tells the client what it has to know as the player enters. */
  enter?(player: Player): void;
  /** Answers what a client asks for, by command id. */
  requests?: { [Cmd in RequestId]?: (player: Player, body: Requests[Cmd]) => void };
  /** Midnight has passed, perhaps while the player was away: what counts by the day begins anew. */
  newDay?(player: Player): void;
}
