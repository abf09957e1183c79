import type { ShopGate } from '#features/shop/ShopCmd';
import type { Partly, RequestId, Requests, stDisplayInfo, stSimpleDisplayInfo } from '#game/kyr/netconnection/command';
import type { EventRules } from './activity/progress.ts';
import type { Deed, DeedName } from './kit/deeds.ts';
import type { Keeper } from './kit/goods.ts';
import type { Goods } from './kit/lots.ts';
import type { Reached } from './kit/opening.ts';
import type { Person } from './kit/people.ts';
import type { Period } from './kit/periods.ts';
import type { Player } from './Player.ts';
import type { Seller } from './recharge/selling.ts';
import type { Zone } from './Zone.ts';

/** What one feature does on the server: a file that exports one of these, and a line in features.ts. */
export interface Feature {
  /** The features that have their turn before this one, by their names in features.ts. */
  after?: string[];
  /** While this function is closed to a player, all requests are refused: with `closed`, if there is such a code. */
  funcId?: number;
  closed?: number;

  /** Once for each player, before he first enters with this feature in the game. */
  begin?(player: Player): void;
  /** Gives the veteran his share, once, after `begin`. */
  veteran?(player: Player): void;
  /** What he has lived through, when all have given him theirs: he has fought with everything that he has. */
  veteransPast?(player: Player): void;
  /**
   * A day is over in a zone: `midnight` is when the last one ended on which anybody was there. It is called before any player
   * there or next door begins another, so all that they have reached stands as it did then.
   */
  closeDay?(zone: Zone, midnight: number): void;
  /** What a player could still claim of that which begins anew with a period. It comes by mail. */
  unclaimed?: readonly Unclaimed[];
  /** Midnight has passed, perhaps several while the player was away. One who is there is told what has begun anew. */
  newDay?(player: Player): void;
  /** Tells the client what it has to know as the player enters. */
  enter?(player: Player): void;
  /** He is in, and sees what happens: for what he has missed. */
  ready?(player: Player): void;
  /** Once he is in, and after each request and each `meanwhile`: for what is told once, however many deeds have changed it. */
  afterwards?(player: Player): void;
  /** Every few seconds while he is there: for what happens around him without anybody asking. */
  meanwhile?(player: Player): void;
  /** His line is gone. */
  leave?(player: Player): void;

  /** Answers what a client asks for, by command id. */
  requests?: { [Cmd in RequestId]?: (player: Player, body: Requests[Cmd]) => void };
  /** Says no, where that isn't the common result of the command that was refused. */
  refused?(player: Player, code: number, cmd: RequestId, body: unknown): void;

  /** Hears what players do in other features. */
  deeds?: { [Name in DeedName]?: (player: Player, deed: Deed<Name>) => void };
  anyDeed?(player: Player, deed: Deed): void;
  /** Takes one kind of goods into its care, whoever gives or asks for them. */
  keeper?: Keeper;
  /** Delivers the tiers that are its own, however they were paid. */
  seller?: Seller;
  /** Where its events, by their ids, differ from what their rows say. */
  events?: Record<number, EventRules>;
  /** How far he has come in what it counts. */
  standing?: { [What in Reached]?: (player: Player) => number };
  /** What it adds to the idle hunt, in ten-thousandths: `kind` is a `HuntBonus`. */
  huntBonus?(player: Player, kind: number): number;
  /** What it counts of that which unlocks goods in shops. */
  shopGates?: { [Gate in ShopGate]?: (player: Player) => number };
  /** The highest floor that is open, in those of its shops whose goods stand on floors. */
  shopFloors?: Record<number, (player: Player) => number>;
  /** Its part of what others see of somebody: at a glance, and on his card. Like the values of rankings, `look` only reads. */
  look?(person: Person): Partly<stSimpleDisplayInfo>;
  display?(person: Person): Partly<stDisplayInfo>;
  /** The part of his look that takes long to work out. */
  might?(person: Person): Partly<stSimpleDisplayInfo>;
  /** Its leaves of the developers' tree, as "branch/leaf". */
  wishes?: Record<`${string}/${string}`, Wish>;
}

export interface Unclaimed {
  /** As the letter calls it. */
  name: string;
  period: Period;
  /** It is asked once for each period, and then given. */
  goods(player: Player): Goods;
}

export interface Wish {
  /** What is to be typed. */
  hint: string;
  /** Gets the numbers that were typed. */
  grant(player: Player, ...numbers: number[]): void;
}
