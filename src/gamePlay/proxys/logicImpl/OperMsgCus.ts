import type { Answers } from '#game/kyr/netconnection/command';
import type { Id } from '#game/kyr/netconnection/Id';
import type { ICmdCustomizer } from '#game/kyr/netconnection/RpcRegistry';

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

/** Makes the common result "2.6" ready for those who listen to one command, and for the texts that name p1 to p7. */
export class OperMsgCus implements ICmdCustomizer {
  customizeBody(notice: Notice): OperResult {
    return {
      szCmdID: `${notice.maincmd}.${notice.subcmd}`,
      dwRet: notice.code,
      p1: notice.parm1,
      p2: notice.parm2,
      p3: notice.parm3,
      p4: notice.parm4,
      p5: notice.parm5,
      p6: notice.parm6,
      p7: notice.thestr,
      operItems: notice.deleteitems,
      errItems: notice.erritems,
      items: notice.items,
      items2: notice.items2,
      item3: notice.item3,
    };
  }
}
