import type { Id } from '#game/kyr/netconnection/Id';
import type { Store } from '../Store.ts';
import type { Player } from './Player.ts';

const NAME = 'glance';
interface Glance {
  /** The power of his main team, as he was last told it: to work it out takes long. */
  power: number;
  /** The same of all teams that others see on his card. */
  powers?: number[];
  /** When he was last there, in seconds. */
  left: number;
}

const nothing = (): Glance => ({ power: 0, left: 0 });

/** What is always in memory of every player, so that among thousands those are found whom others meet. */
export const glanceOf = (player: Player) => player.state(NAME, nothing);

/** The same of any id, only to be read. */
export const glanceAt = (store: Store, id: Id) => store.peek<Glance>(`${NAME}.${id}`) ?? nothing();
