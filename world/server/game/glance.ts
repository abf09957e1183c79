import type { Id } from '#game/kyr/netconnection/Id';
import type { Store } from '../Store.ts';
import type { Player } from './Player.ts';

const NAME = 'glance';
const nothing = () => ({
  /** The power of his main team, as he was last told it: to work it out takes long. */
  power: 0,
  /** When he was last there, in seconds. */
  left: 0,
});

/** What is always in memory of every player, so that among thousands those are found whom others meet. */
export const glanceOf = (player: Player) => player.state(NAME, nothing);

/** The same of any id, only to be read. */
export const glanceAt = (store: Store, id: Id) => store.peek<ReturnType<typeof nothing>>(`${NAME}.${id}`) ?? nothing();
