import type { Answers } from '#game/kyr/netconnection/command';
import type { Id } from '#game/kyr/netconnection/Id';

type Notice = Answers['2.6'];

/** How a request went. */
export interface OperResult {
  /** The command that this answers. */
  szCmdID: string;
  dwRet: number;
  p1: Id;
  p2: number;
  p3: number;
  p4: number;
  p5: number;
  p6: Id;
  p7: string;
  operItems: Id[];
  errItems: Id[];
  items: Notice['items'];
  items2: Notice['items2'];
  item3: Notice['item3'];
}
