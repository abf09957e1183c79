import { LogicCmd } from '#game/kyr/logic/LogicCmd';
import type { AnswerId, Answers, Partly, stNoticeCode } from '#game/kyr/netconnection/command';
import type { Id } from '#game/kyr/netconnection/Id';
import type { GameServer } from './index.ts';
import type { Chance } from './kit/Chance.ts';
import type { Line } from './Line.ts';
import { roleOf } from './roles.ts';
import type { Zone } from './Zone.ts';

const GIRL = 1;
const BOY = 2;

/** What makes a role, before it has played. */
export interface Role {
  id: Id;
  name: string;
  sex: number;
  /** The zone it was made on. */
  zone: number;
  account: string;
  /** When it was made, in seconds. */
  created: number;
  /** How often it has taken a new name. */
  renamed?: number;
  /** It may not enter: 1 for good, 0 until a time in seconds. */
  frozen?: { blocktype: number; blcokingtime?: number };
}

/** A role in the game. One who is away has no line: he can be given things all the same, and is told nothing. */
export class Player {
  /** The client has said that it is ready: it may ask for anything. */
  entered = false;
  /** How many messages he was sent. */
  told = 0;
  /** What he has too little of, or which bag is full, while he is being refused for it: every result names it. */
  lacks?: string;
  private home?: Zone;
  /** By name, the keys of what is remembered of him: features ask for it by the million. */
  private readonly keys: Record<string, string> = {};

  constructor(
    readonly id: Id,
    readonly game: GameServer,
    readonly line?: Line,
  ) {}

  /** It may be changed in place. */
  get role(): Role {
    return roleOf(this.game.world.store, this.id)!;
  }

  /** The same, only to be read. */
  private get made(): Readonly<Role> {
    return this.game.world.store.peek<Role>(`roles.${this.id}`)!;
  }

  get name(): string {
    return this.made.name;
  }

  get sex(): number {
    return this.made.sex;
  }

  /** The look that he was born with. */
  get head(): number {
    return this.sex ? BOY : GIRL;
  }

  get zone(): Zone {
    // he never moves, and everybody asks for it all the time
    this.home ??= this.game.zone(this.made.zone);
    return this.home;
  }

  /** The world's time, in seconds. */
  get now(): number {
    return this.game.clock.seconds;
  }

  /** His luck. It is new each time, also after a restart, and owes nothing to what others draw. */
  get chance(): Chance {
    return this.zone.chance(this.id, this.state('chance', () => ({ asked: 0 })).asked++);
  }

  /** What is remembered of this player, for as long as the world is. Features ask for it through `kept`. */
  state<State extends object>(name: string, initial: () => State): State {
    return this.game.world.store.get(`${name}.${this.id}`, initial);
  }

  /** The same for an `initial` that always makes the same. */
  draft<State extends object>(name: string, initial: () => State): State {
    this.keys[name] ??= `${name}.${this.id}`;
    return this.game.world.store.draft(this.keys[name], initial);
  }

  send<Cmd extends AnswerId>(cmd: Cmd, body?: Partly<Answers[Cmd]>): void {
    this.told++;
    this.line?.send(cmd, body);
  }

  /** Calls when his client has heard all that he has been told by now; never if the line breaks before. */
  onceHeard(act: () => void): void {
    // until he is in, his client keeps what it hears, and lets him see all of it at once
    if (this.entered) this.line?.probe(act);
    else if (this.line) act();
  }

  /** The common answer to a request: its code, and what the text of that code names. */
  result(cmd: string, code: number, more: Partly<stNoticeCode> = {}): void {
    const [maincmd, subcmd] = cmd.split('.').map(Number);
    this.send(LogicCmd.TIP_OPER_RET, { maincmd, subcmd, code, thestr: this.lacks, ...more });
  }
}
