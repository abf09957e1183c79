import type { Id } from '#game/kyr/netconnection/Id';
import { items, type Keeper, kept, need, type Player } from './kit/index.ts';

const ROOM = 2000;

/** The results that the requests of badges and of godhoods have in common. */
export const HoardCode = { DONE: 0, NOT_FOUND: 1, NO_FODDER: 2, AT_THE_TOP: 3 } as const;

interface Piece {
  onlyId: number;
  baseId: number;
  expVal: Id;
}

interface Kind<Thing> {
  /** The name of their bag, as players know it. */
  bag: string;
  /** The type of their items. */
  type: number;
  make(baseId: number, onlyId: number, player: Player): Thing;
  tellChanged(player: Player, infos: Thing[]): void;
  tellGone(player: Player, onlyIds: number[]): void;
}

/** A bag of their own for things that grow by devouring their like. It holds those that no hero wears. */
export class Hoard<Thing extends Piece> {
  private readonly stateOf: (player: Player) => { loose: Thing[]; next: number };

  constructor(
    name: string,
    private readonly kind: Kind<Thing>,
  ) {
    this.stateOf = kept(name, () => ({ loose: [] as Piece[], next: 1 })) as typeof this.stateOf;
  }

  /** Whoever gives the item gives such a thing. */
  get keeper(): Keeper {
    return {
      bag: this.kind.bag,
      keeps: (id) => items.get(id)?.type === this.kind.type,
      fits: (player, lots) => lots.reduce((sum, { itemcount }) => sum + itemcount, this.of(player).length) <= ROOM,
      add: (player, id, count) =>
        this.put(
          player,
          Array.from({ length: count }, () => this.make(player, id)),
        ),
    };
  }

  of(player: Player): Thing[] {
    return this.stateOf(player).loose;
  }

  /** A new one, which isn't anywhere yet. */
  make(player: Player, baseId: number): Thing {
    return this.kind.make(baseId, this.stateOf(player).next++, player);
  }

  /** One of those that a client may name. */
  need(onlyId: number, among: readonly (Thing | null)[]): Thing {
    return need(
      among.find((one) => onlyId && one?.onlyId === onlyId),
      HoardCode.NOT_FOUND,
    );
  }

  /** Those that a client wants to use up: some, each once, and all of them among the `fit`. */
  needFodder(onlyIds: readonly number[], fit: readonly Thing[]): Thing[] {
    const fodder = fit.filter(({ onlyId }) => onlyIds.includes(onlyId));
    need(fodder.length && fodder.length === onlyIds.length, HoardCode.NO_FODDER);
    return fodder;
  }

  put(player: Player, things: Thing[]): void {
    if (!things.length) return;
    this.of(player).push(...things);
    this.kind.tellChanged(player, things);
  }

  take(player: Player, things: readonly Thing[]): void {
    const state = this.stateOf(player);
    state.loose = state.loose.filter((one) => !things.includes(one));
    this.kind.tellGone(
      player,
      things.map(({ onlyId }) => onlyId),
    );
  }

  /** One in the bag was changed in place. */
  tell(player: Player, thing: Thing): void {
    this.kind.tellChanged(player, [thing]);
  }
}
