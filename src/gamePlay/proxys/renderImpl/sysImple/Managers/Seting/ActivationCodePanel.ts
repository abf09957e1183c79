/*
 * Trims a typed gift code, checks its length and sends it to the server. The answer comes back as
 * RET_GIFT_CODE and is told as a message, whatever its result.
 */
import { Global } from '#game/kyr/bootstrap/Global';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { gerenxinxizi3UI } from '#ui/gerenxinxizi3UI';
import { ManagerBase } from '../ManagerBase.ts';
import { SetingCmd } from './SetingCmd.ts';

const LENGTH = { least: 6, most: 10 };

/** Where gift codes are handed in. */
export class ActivationCodePanel extends ManagerBase<gerenxinxizi3UI> {
  constructor() {
    super(gerenxinxizi3UI, { standsAlone: true, free: true });
  }

  override initManager(): void {
    this.listen(SetingCmd.RET_GIFT_CODE, ({ m_ucResult }) =>
      SendMsgTools.msgByOper(SetingCmd.RET_GIFT_CODE, m_ucResult),
    );
  }

  override initPanel(): void {
    this.view.btnGetRwd.on('tap', this, this.handIn);
    this.view.btnCancel.on('tap', this, this.closeMe);
  }

  override afterClose(): void {
    // Otherwise the old code could still stand there at the next opening.
    this.view.txtInput.text = '';
  }

  private handIn(): void {
    const { txtInput } = this.view;
    const code = txtInput.text.trim(); // copied texts end with a space
    if (!code) SendMsgTools.message('请输入激活码');
    else if (code.length < LENGTH.least || code.length > LENGTH.most) SendMsgTools.message('无效激活码');
    else this.request(SetingCmd.REQ_GIFT_CODE, { m_ucCode: code, m_ucCodeType: Global.CVER }, SetingCmd.RET_GIFT_CODE);
    txtInput.blur();
  }
}
