import type { RequestId } from '#game/kyr/netconnection/command';
import { weightOf } from '#game/kyr/netconnection/weightOf';
import type { TestWorld } from '../../tests/harness/World.ts';
import type { GameServer } from '../../world/server/game/index.ts';
import { asItems, Coin, type Deed } from '../../world/server/game/kit/index.ts';

/** Stands for the command of an order for money, which doesn't go over the line; its body is the number of the pack. */
export const ORDER = 'order';
/** Where it is asked for. */
export const ORDERS = /is_recharge/;

/** A request that the server has carried out. */
export interface Wish {
  cmd: RequestId | typeof ORDER;
  body: string;
  /** How many were paid for it. */
  diamonds: number;
  /** It can't be taken back, and has changed something. */
  weighs: boolean;
  /** It has brought him something. */
  gains: boolean;
  /** When its answer is in the player's hands, in ms of the world. */
  answered: number;
}

/** What the world's server does for its players, request by request. */
export class Ledger {
  readonly wishes: Wish[] = [];
  /** When the last answer so far is in the players' hands. */
  answered = 0;
  private readonly game: GameServer;
  private isAsked = false;
  private diamonds = 0;
  private gains = false;
  private isChanged = false;

  constructor({ game, store }: Pick<TestWorld, 'game' | 'store'>) {
    this.game = game;
    const { features } = game;
    const { answer, hear } = features;
    const { onTrial } = store;
    features.hear = (player, deed) => {
      this.note(deed);
      hear.call(features, player, deed);
    };
    store.onTrial = (act) =>
      onTrial.call(store, (undo) => {
        act(undo);
        this.isChanged = store.changed.length > 0;
      });
    features.answer = (player, cmd, body) => {
      this.diamonds = 0;
      this.gains = this.isChanged = false;
      this.isAsked = true;
      try {
        answer.call(features, player, cmd, body);
      } finally {
        this.isAsked = false;
        const { diamonds, gains } = this;
        const weighs = this.isChanged && weightOf(cmd, body) === 'heavy';
        this.add({ cmd, body: JSON.stringify(body), diamonds, weighs, gains });
      }
    };
  }

  private note({ name, of, count }: Deed): void {
    if (name === 'paid' && of === Coin.YB) this.diamonds += count;
    // some currencies only count, such as how often he has liked a record today
    if (name === 'gained' && asItems([of, 1]).length) this.gains = true;
    if (name === 'recharged' && !this.isAsked)
      this.add({ cmd: ORDER, body: `${of}`, diamonds: 0, weighs: true, gains: true });
  }

  private add(wish: Omit<Wish, 'answered'>): void {
    const { time, faults } = this.game;
    this.answered = time.now() + faults.delay;
    this.wishes.push({ ...wish, answered: this.answered });
  }
}
