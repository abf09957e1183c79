import { CombatCmd } from '#features/combat/CombatCmd';
import { GemCmd } from '#features/gem/GemCmd';
import { LogicCmd } from '#game/kyr/logic/LogicCmd';
import type { AnswerId, Answers, Partly, RequestId, Requests } from '#game/kyr/netconnection/command';
import { ItemNotice } from '#gamePlay/proxys/logicImpl/ItemNotice';
import { BarePlayer } from '../../tests/harness/BarePlayer.ts';
import { SteppedTime } from '../../tests/harness/SteppedTime.ts';
import { instances } from '../../world/server/game/combat/index.ts';
import { GameServer } from '../../world/server/game/index.ts';
import { DAY, HOUR, isOpen } from '../../world/server/game/kit/index.ts';
import { Store } from '../../world/server/Store.ts';
import { claim, claimDaily } from './claims.ts';
import { climb, fightOn } from './fights.ts';
import { grow, growOtherwise } from './growth.ts';
import { Memory } from './Memory.ts';

/** The hours of a day at which he sits down to play. */
const VISITS = [8, 13, 20];

/** A currency or a heap of items has another count. */
const SPENT: readonly string[] = [
  LogicCmd.UPDATE_WEALTH,
  ItemNotice.ITEM_DELETE,
  ItemNotice.ITEM_UPDATE,
  GemCmd.MSG_BAG,
];

function fail(error: unknown): never {
  throw error;
}

/**
 * Somebody who plays every day and pays nothing. He looks at what his client would show him, and asks only for what it can
 * ask for, so the world checks and charges him like anybody.
 */
export class Regular extends BarePlayer {
  private readonly time: SteppedTime;
  private readonly memory = new Memory();

  constructor(seed: number | string = 0) {
    const time = new SteppedTime();
    super(new GameServer({ store: new Store(), time, seed, log() {}, onError: fail }));
    this.time = time;
  }

  /** What his client knows by now. */
  get told(): Memory {
    for (const { cmd, body } of this.heard.splice(0)) this.memory.note(cmd, body);
    return this.memory;
  }

  knows<Cmd extends AnswerId>(cmd: Cmd): Answers[Cmd] | undefined {
    return this.told.of(cmd);
  }

  isOpen(funcId: number): boolean {
    return isOpen(this.player, funcId);
  }

  /** Asks for something that has a price, and tells whether he has got it. */
  pays<Cmd extends RequestId>(cmd: Cmd, body?: Partly<Requests[Cmd]>): boolean {
    return this.ask(cmd, body).some((answer) => SPENT.includes(answer));
  }

  /** Asks for a battle, watches it, and tells whether he has won it; nothing if there was none. */
  fight<Cmd extends RequestId>(cmd: Cmd, body?: Partly<Requests[Cmd]>): boolean | undefined {
    this.told.forget(CombatCmd.INFO_COMBAT, CombatCmd.RET_COMBAT_REPEATED);
    this.ask(cmd, body);
    const ins = this.knows(CombatCmd.INFO_COMBAT)?.insid ?? this.knows(CombatCmd.RET_COMBAT_REPEATED)?.insids[0];
    if (!ins) return undefined;
    this.ask(CombatCmd.REQ_CHLG_RET, { fighttype: instances.row(ins).combatType });
    return this.knows(CombatCmd.INFO_CHLG_RET)?.win;
  }

  /** Lives through a day, from when it is until midnight. */
  spendDay(): void {
    const { zone } = this.player;
    const midnight = zone.startOf(zone.day);
    for (const hour of VISITS) {
      this.waitUntil(midnight + hour * HOUR);
      this.visit();
    }
    claimDaily(this);
    climb(this);
    growOtherwise(this);
    this.visit();
    this.waitUntil(midnight + DAY + 1);
  }

  /** Takes what is there, makes his heroes stronger, and fights until he loses; and again, while that brings him further. */
  private visit(): void {
    do {
      claim(this);
      grow(this);
    } while (fightOn(this));
  }

  private waitUntil(time: number): void {
    this.time.advance(Math.max(0, time - this.player.now) * 1000);
  }
}
