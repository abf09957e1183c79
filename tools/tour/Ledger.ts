import { FriendCmd } from '#features/friend/FriendCmd';
import type { RequestId } from '#game/kyr/netconnection/command';
import type { TestWorld } from '../../tests/harness/World.ts';
import type { GameServer } from '../../world/server/game/index.ts';
import { asItems, type Deed } from '../../world/server/game/kit/index.ts';

/** Stands for the command of an order for money, which doesn't go over the line; its body is the number of the pack. */
export const ORDER = 'order';

/** A request that the server has carried out. */
export interface Wish {
  cmd: RequestId | typeof ORDER;
  body: string;
  /** The kinds of goods that were paid for it. */
  paid: ReadonlySet<number>;
  /** Something is no longer as it was before, and not only because somebody has looked. */
  matters: boolean;
  /** It has brought him something. */
  gains: boolean;
  /** When its answer is in the player's hands, in ms of the world. */
  answered: number;
}

/** Records that also change when somebody only looks: his luck, what he has seen, what a day has brought. */
const DIARIES = [
  'chance',
  'periods',
  'saved',
  'seen',
  'briefing',
  'battle',
  'combat',
  'clan.papers',
  'glance',
  'csArena',
  'ladder',
];

/** Who opens the window of his friends finds others suggested. */
const LOOKS: readonly RequestId[] = [FriendCmd.REQ_REFRESH_REC];

/** What the world's server does for its players, request by request. */
export class Ledger {
  readonly wishes: Wish[] = [];
  /** When the last answer so far is in the players' hands. */
  answered = 0;
  private readonly game: GameServer;
  private isAsked = false;
  private paid = new Set<number>();
  private acts = false;
  private gains = false;
  private changed: readonly string[] = [];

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
        this.changed = store.changed;
      });
    features.answer = (player, cmd, body) => {
      this.paid = new Set();
      this.acts = this.gains = false;
      this.changed = [];
      this.isAsked = true;
      try {
        answer.call(features, player, cmd, body);
      } finally {
        this.isAsked = false;
        const isDiary = (key: string) => DIARIES.includes(key.slice(0, key.lastIndexOf('.')));
        const matters = this.acts || (!LOOKS.includes(cmd) && !this.changed.every(isDiary));
        this.add({ cmd, body: JSON.stringify(body), paid: this.paid, matters, gains: this.gains });
      }
    };
  }

  private note({ name, of }: Deed): void {
    this.acts = true;
    if (name === 'paid') this.paid.add(of);
    // some currencies only count, such as how often he has liked a record today
    if (name === 'gained' && asItems([of, 1]).length) this.gains = true;
    if (name === 'recharged' && !this.isAsked)
      this.add({ cmd: ORDER, body: `${of}`, paid: new Set(), matters: true, gains: true });
  }

  private add(wish: Omit<Wish, 'answered'>): void {
    const { time, faults } = this.game;
    this.answered = time.now() + faults.delay;
    this.wishes.push({ ...wish, answered: this.answered });
  }
}
