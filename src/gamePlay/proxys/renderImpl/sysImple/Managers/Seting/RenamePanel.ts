import { LoginInfo } from '#game/kyr/login/LoginInfo';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { ItemCmd } from '#gamePlay/proxys/logicImpl/ItemCmd';
import { MyLogicData } from '#gamePlay/proxys/renderImpl/MyLogicData';
import { gaimingUI } from '#ui/gaimingUI';
import { checkText } from '../../checkText.ts';
import { isStillHeld } from '../../hold.ts';
import { Session } from '../../notices.ts';
import { NameField } from '../createRole/NameField.ts';
import { ManagerBase } from '../ManagerBase.ts';
import { MessageBox } from '../Others/MessageBox.ts';
import { GoodTips } from '../shop/GoodTips.ts';
import { RENAME_CARD, RENAME_GOODS, SetingCmd } from './SetingCmd.ts';

const NO_CARD = 1381;

/** A new name: the first one is free, each other costs a card. */
export class RenamePanel extends ManagerBase<gaimingUI> {
  private name!: NameField;

  constructor() {
    super(gaimingUI, { standsAlone: true, free: true });
  }

  override initManager(): void {
    this.listen(ItemCmd.UPDATE_BAG_ITEM, this.redraw);
    // the line was lost before he heard that it is his
    this.listen(Session.ENTERED, () => this.isOpen && this.view.textName.text === MyLogicData.name && this.closeMe());
  }

  /** Whether the next name is free. */
  get First(): boolean {
    return !MyLogicData.data?.RenameTime;
  }
  set First(free: boolean) {
    const { data } = MyLogicData;
    if (data) data.RenameTime = free ? 0 : data.RenameTime + 1;
  }

  /** The publisher can forbid it for an account, and says why. */
  override beforeOpen(): boolean {
    const reason = LoginInfo.storage.getStorage('forbidRename');
    if (reason) SendMsgTools.message(String(reason));
    return !reason;
  }

  override initPanel(): void {
    const { view } = this;
    this.name = new NameField(view.textName, '一二三四五');
    view.btnDone.on('tap', this, this.rename);
    view.btnCancel.on('tap', this, this.closeMe);
  }

  override draw(): void {
    const { labFirst, boxCost1 } = this.view;
    labFirst.visible = this.First;
    boxCost1.visible = !this.First;
    boxCost1.setItem({ dwBaseId: this.getGpV(RENAME_CARD), dwCount: 1 });
  }

  override afterClose(): void {
    this.view.textName.text = '';
  }

  offerCard(): void {
    MessageBox.showMsg(StrTools.formatHTMLById(NO_CARD), () => this.buyRenameTool(), null, '提 示', '前 往');
  }

  buyRenameTool(): void {
    GoodTips.getMe().openByID(this.getGpV(RENAME_GOODS));
  }

  /** One at a time: a correction of the name that is on its way would cost a card. */
  private rename(): void {
    if (isStillHeld()) return;
    const { text } = this.view.textName;
    if (!text) SendMsgTools.message('改名失败,请输入您中意的名字');
    else if (this.name.isTooLong) SendMsgTools.message('角色名过长');
    else checkText(text, (isBad, _, __, unchecked) => this.checked(text, isBad, unchecked), 'names');
  }

  private checked(newname: string, isBad: boolean, unchecked = false): void {
    if (unchecked) return; // he has been told so
    if (isBad) SendMsgTools.message('名称中含有敏感词');
    else if (this.isOpen) this.request(SetingCmd.REQ_RENAME, { newname }, SetingCmd.RET_RENAME);
  }
}
