import type { Partly, stScenesSideInfo } from '#game/kyr/netconnection/command';
import type { AttrTotals } from '#game/resource/pattern/attrLists';

/** A skill or a status, and its level. */
export type Levelled = readonly [id: number, level: number];

/** Somebody as he goes into a battle. It is plain data: a mode may keep it, as a foe for the week. */
export interface Fighter {
  /** Whose figure, camp and job he has. */
  sign: number;
  /** By which his portrait is found: a hero's row of stars, a monster's id, a relic's sign. */
  card: number;
  level: number;
  star: number;
  /** 0 to 2 are the front row, 6 to 8 the back. A relic's is 0 to 2. */
  slot: number;
  /** With those that formulas work out. */
  attrs: Readonly<AttrTotals>;
  skills: readonly Levelled[];
  /** What he has besides against other players. */
  inDuels?: { attrs: AttrTotals; skills: readonly Levelled[] };
  /** By which a mode knows him again, such as a hero's own id. Without one, his slot. */
  key?: number;
  /** The share of his hit points that he has left from earlier battles. With 0 he stays out. */
  hp?: number;
  /** In place of what his attributes and skills would give him. */
  maxHp?: number;
  rage?: number;
  /** Statuses that he has for the whole battle, beside those of his side. */
  buffs?: readonly Levelled[];
  monster?: number;
  boss?: boolean;
  skin?: number;
  /** A relic's figure. */
  model?: number;
  spirit?: number;
  limitBreak?: number;
}

export interface Side {
  fighters: readonly Fighter[];
  relics?: readonly Fighter[];
  /** Statuses that all its fighters have for the whole battle. */
  buffs?: readonly Levelled[];
  /** Whom the head box shows. */
  who?: Partly<stScenesSideInfo>;
  /** It is fought for the damage alone, so its attacker is always told that he has won. */
  isPool?: boolean;
}

export interface Setup {
  /** The row of `mydb_fightins_tbl`. */
  ins: number;
  /** The attacker, who loses when the rounds run out. */
  left: Side;
  right: Side;
  /** In place of the row's limit. */
  rounds?: number;
}

/** How a side has come out of a battle. */
export interface Remains {
  /** The share of his hit points that each has left, by his key: what `carried` wants for the next battle. */
  hp: Record<number, number>;
  /** All of them together, as a boss's pool counts them. */
  pool: number;
  fallen: number;
}

/** What a mode has to know of a battle. Plain data too. */
export interface Outcome {
  ins: number;
  win: boolean;
  rounds: number;
  /** The hit points that the right side has lost. */
  damage: number;
  left: Remains;
  right: Remains;
}
