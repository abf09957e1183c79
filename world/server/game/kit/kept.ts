import type { Player } from '../Player.ts';
import { Zone } from '../Zone.ts';
import type { Period } from './periods.ts';

/** Whose something is: one player's, or that of all who play in a zone. */
type Owner = Player | Zone;

/** What comes back from the save as it went in: no Set, Map or Date, and people only by their ids. */
type Savable<Value> = Value extends (...args: never) => unknown
  ? never
  : Value extends object
    ? { [Field in keyof Value]: Savable<Value[Field]> }
    : Value;

/** The first are those under which the world itself keeps something for a role. */
const names = new Set(['roles', 'role', 'chance', 'glance']);

/**
 * What a feature remembers: a record of plain data for each player, or for each zone, which is changed in place and saved
 * by itself. With a period it begins anew with each, but for what `goesOn` takes out of the last one.
 *
 *     const arenaOf = kept('arena', () => ({ score: 1000 }));
 *     const todayOf = kept('arena.today', () => ({ chests: [] as number[] }), DAILY);
 */
export function kept<State extends object>(
  name: string,
  initial: () => State & NoInfer<Savable<State>>,
  period?: Period,
  goesOn?: (last: State) => Partial<State>,
) {
  if (names.has(name)) throw new Error(`two features keep something as "${name}"`);
  names.add(name);
  const begun = (last: State): State => (goesOn ? { ...initial(), ...goesOn(last) } : initial());
  return function of(owner: Owner): State {
    const state = owner.draft<State>(name, initial);
    if (!period) return state;
    const now = period(owner instanceof Zone ? owner : owner.zone);
    const since = periodsOf(owner);
    const isOver = (since[name] ?? now) !== now;
    const { clock, world } = owner.game;
    if (world.store.isReading) return isOver ? begun(state) : state;
    if (isOver && !(owner instanceof Zone) && owner.game.features.rescue(owner)) return of(owner);
    // it begins anew when somebody may change it, and not for a look back
    if (isOver && clock.isBack) return begun(state);
    if (isOver) {
      const anew = begun(state);
      for (const key of Object.keys(state)) delete state[key as keyof State];
      if (Array.isArray(state)) state.length = 0;
      Object.assign(state, anew);
    }
    since[name] = now;
    return state;
  };
}

const periodsOf = kept('periods', (): Record<string, number | string> => ({}));

/**
 * With how many tries used a day begins, when the last had so many for free and some that were bought: what was paid for and
 * not used goes on.
 */
export const usedAfter = (free: number, bought: number, used: number): number =>
  Math.min(0, Math.max(used - free - bought, Math.min(0, used) - bought));

/** How often something was done in this period. A key tells several things of one kind apart, such as a shop's goods. */
export class Counter {
  private readonly countsOf: (owner: Owner) => Record<string, number>;

  constructor(name: string, period?: Period) {
    this.countsOf = kept(name, (): Record<string, number> => ({}), period);
  }

  of(owner: Owner, key: number | string = ''): number {
    return this.countsOf(owner)[key] ?? 0;
  }

  add(owner: Owner, count = 1, key: number | string = ''): void {
    this.countsOf(owner)[key] = this.of(owner, key) + count;
  }
}
