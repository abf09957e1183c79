import type { Id } from '#game/kyr/netconnection/Id';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';

/** What a link in the chat or a finished mini game says beside the action. */
export interface ActionArg {
  value?: string;
  pass?: number;
  onlyid?: Id;
  parm?: number;
}

/**
 * Where a tap leads that the tables or a link name by a number: items and the ways to get them, tasks, buildings. Each
 * feature enters its own ways in `initManager`:
 *
 *     GameAction.ways.set(2, () => this.openMe());
 */
export const GameAction = {
  ways: new Map<number, (arg: ActionArg) => void>(),

  doAction(id: number, arg: ActionArg = {}): void {
    const way = GameAction.ways.get(id);
    if (way) way(arg);
    else SendMsgTools.notYet();
  },
};
