import type { Id } from '#game/kyr/netconnection/Id';
import type { Store } from '../Store.ts';
import type { Player } from './Player.ts';

const NAME = 'glance';
interface Glance {
  /** The power of his main team, as it was last worked out. */
  power: number;
  /** The same of all teams that others see on his card; nothing if they may have another one by now. */
  powers?: readonly number[] | null;
  /** When he was last there, in seconds. */
  left: number;
}

const nothing = (): Glance => ({ power: 0, left: 0 });

/** What is always in memory of every player, so that among thousands those are found whom others meet. */
export const glanceOf = (player: Player) => player.state(NAME, nothing);

/** The same of any id, only to be read. */
export const glanceAt = (store: Store, id: Id) => store.peek<Glance>(`${NAME}.${id}`) ?? nothing();

/** The first is that of his main team. */
export function notePowers({ game, id }: Player, powers: readonly number[]): void {
  // who asks may only be reading
  game.world.store.set(`${NAME}.${id}`, { ...glanceAt(game.world.store, id), power: powers[0]!, powers });
}
