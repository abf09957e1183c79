import type { AnswerId, Answers, Partly } from '#game/kyr/netconnection/command';
import type { Id } from '#game/kyr/netconnection/Id';
import type { GameServer } from './index.ts';
import type { Line } from './Line.ts';
import { roleOf } from './roles.ts';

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
  /** It may not enter: 1 for good, 0 until a time in seconds. */
  frozen?: { blocktype: number; blcokingtime?: number };
}

/** A role that is logged in. */
export class Player {
  private readonly id: Id;
  readonly line: Line;
  /** The client has said "2.5": it may ask for anything. */
  entered = false;

  constructor(role: Role, line: Line) {
    this.id = role.id;
    this.line = line;
  }

  /** It may be changed in place. */
  get role(): Role {
    return roleOf(this.game.world.store, this.id)!;
  }

  get game(): GameServer {
    return this.line.game;
  }

  /** What a feature remembers of this player, for as long as the world does. It may be changed in place. */
  state<State>(feature: string, initial: () => State): State {
    return this.game.world.store.get(`${feature}.${this.id}`, initial);
  }

  send<Cmd extends AnswerId>(cmd: Cmd, body?: Partly<Answers[Cmd]>): void {
    this.line.send(cmd, body);
  }

  /** The common answer to a request: its code, and what the text of that code names. */
  result(cmd: string, code: number, more: Partly<Answers['2.6']> = {}): void {
    const [maincmd, subcmd] = cmd.split('.').map(Number);
    this.send('2.6', { maincmd, subcmd, code, ...more });
  }
}
