import type { stBaseItemInfo, stThreeVal } from '#game/kyr/netconnection/command';
import type { Id } from '#game/kyr/netconnection/Id';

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
  items: stBaseItemInfo[];
  items2: stBaseItemInfo[];
  item3: stThreeVal[];
}
