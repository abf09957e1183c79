import type { LogicCmd } from '#game/kyr/logic/LogicCmd';
import type { stNoticeCode } from '#game/kyr/netconnection/command';
import type { ICmdCustomizer } from '#game/kyr/netconnection/RpcRegistry';
import type { OperResult } from '#game/kyr/render/sysTools/OperResult';

declare module '#game/kyr/netconnection/command' {
  interface CustomAnswers {
    [LogicCmd.TIP_OPER_RET]: OperResult;
  }
}

/** Makes the common result ready for those who listen to one command, and for the texts that name p1 to p7. */
export class OperMsgCus implements ICmdCustomizer {
  customizeBody(notice: stNoticeCode): OperResult {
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
