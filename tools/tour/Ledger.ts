import { ClanCmd } from '#features/clan/ClanCmd';
import { CombatCmd } from '#features/combat/CombatCmd';
import { FriendCmd } from '#features/friend/FriendCmd';
import { GMCmd } from '#features/GMTool/GMCmd';
import { MailCmd } from '#features/mail/MailCmd';
import type { RequestId } from '#game/kyr/netconnection/command';
import type { TestWorld } from '../../tests/harness/World.ts';
import type { GameServer } from '../../world/server/game/index.ts';
import { asItems, Coin, type Deed, type DeedName } from '../../world/server/game/kit/index.ts';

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
  /** It has cost him or somebody else something, and can't be taken back. */
  weighs: boolean;
  /** It has brought him something. */
  gains: boolean;
  /** When its answer is in the player's hands, in ms of the world. */
  answered: number;
}

/** What can't be taken back though nothing is paid for it: who is refused, befriended or sent away, what is deleted. */
const FINAL: readonly RequestId[] = [
  FriendCmd.REQ_ADD_RELATION,
  FriendCmd.REQ_DEL_RELATION,
  FriendCmd.REQ_ALLDISPOSE,
  FriendCmd.REQ_ADD_FROM_REC,
  MailCmd.DEL_ONE_MAIL,
  MailCmd.DEL_READ_MAIL,
  ClanCmd.REQ_CLAN_SET_IN,
  ClanCmd.REQ_CLAN_UNSET_IN,
  ClanCmd.REQ_DEL_MEMBER,
  ClanCmd.REQ_EXIT,
  ClanCmd.REQ_DISPOSE,
];
const COSTS: readonly DeedName[] = ['paid', 'lostHeroes', 'fought'];
/** What these cost isn't his wish: developers have things taken from them, and a battle that he skips was wished for as it began. */
const UNASKED: readonly RequestId[] = [GMCmd.REQ_CALL_SRV_FUNC, CombatCmd.REQ_CHLG_RET];

/** What the world's server does for its players, request by request. */
export class Ledger {
  readonly wishes: Wish[] = [];
  /** When the last answer so far is in the players' hands. */
  answered = 0;
  private readonly game: GameServer;
  private isAsked = false;
  private diamonds = 0;
  private costs = false;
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
      this.costs = this.gains = this.isChanged = false;
      this.isAsked = true;
      try {
        answer.call(features, player, cmd, body);
      } finally {
        this.isAsked = false;
        const { diamonds, gains } = this;
        const weighs = (this.costs && !UNASKED.includes(cmd)) || (this.isChanged && FINAL.includes(cmd));
        this.add({ cmd, body: JSON.stringify(body), diamonds, weighs, gains });
      }
    };
  }

  private note({ name, of, count }: Deed): void {
    if (COSTS.includes(name)) this.costs = true;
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
