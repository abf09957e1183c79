/*
 * Asks for a preset's new name and sends it in stages. showMe stores the index and opens the
 * window, check turns away empty or overlong text on the spot, checkText judges the words, and
 * checked sends the request. The index travels along as an argument, so that a late answer can be
 * told from the preset that the window shows by then.
 */
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { biandui1UI } from '#ui/biandui1UI';
import { checkText } from '../../checkText.ts';
import { ManagerBase } from '../ManagerBase.ts';
import { FormationCmd, MOST_NAME_BYTES, NAME_SIGNS, PresetOper } from './FormationCmd.ts';

/** Asks for the name of a preset. */
export class FmtRenamePanel extends ManagerBase<biandui1UI> {
  private index = 0;

  constructor() {
    super(biandui1UI, { standsAlone: true, free: true });
  }

  showMe(index: number): void {
    this.index = index;
    this.openMe();
  }

  override initPanel(): void {
    const { textName, btnCancel, btnDone } = this.view;
    textName.restrict = NAME_SIGNS;
    btnCancel.on('tap', this, this.closeMe);
    btnDone.on('tap', this, this.check);
  }

  private check(): void {
    const { index } = this;
    const name = this.view.textName.text;
    // The limit counts bytes, not signs: a Chinese character takes three in UTF-8, so 18 bytes
    // hold six of them or 18 letters.
    if (!name) SendMsgTools.message('失败,请输入您中意的名称');
    else if (new TextEncoder().encode(name).length > MOST_NAME_BYTES) SendMsgTools.message('命名过长');
    else checkText(name, (isBad, _, __, unchecked) => unchecked || this.checked(index, name, isBad), 'names');
  }

  private checked(index: number, name: string, isBad: boolean): void {
    // the platform may answer after the player has thought better of it
    if (!this.isOpen || index !== this.index) return;
    if (isBad) {
      SendMsgTools.message('名称中含有敏感词');
      return;
    }
    const taken = FormationCmd.MSG_FORMAT;
    this.request(FormationCmd.REQ_SET, { operate: PresetOper.SET_NAME, index, name }, taken, this.closeUpon(taken));
  }
}
