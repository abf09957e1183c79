/*
 * Lets the guild's notice be edited and sent. Opening copies the present notice into both the
 * input and found, and save compares the two. A changed text goes through checkText, and checked
 * then either reports it as banned or makes the request. The panel closes on the result code for a
 * changed notice, not on the tap itself.
 */
import { LoginInfo } from '#game/kyr/login/LoginInfo';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { guild11UI } from '#ui/guild11UI';
import { checkText } from '../../../checkText.ts';
import type { PanelSettings } from '../../PanelSettings.ts';
import { ClanCmd, ClanCode, NOTICE_LENGTH } from '../ClanCmd.ts';
import { ClanRoom } from '../ClanRoom.ts';
import { MyClanData } from '../MyClanData.ts';

const Text = { BANNED: 997, UNCHANGED: 998 };

/** Where officers write the guild's notice. */
export class ClanDefNoticePanel extends ClanRoom<guild11UI> {
  /** As he has found it: who changes no word of it takes back none that another officer writes meanwhile. */
  private found = '';

  constructor(settings: PanelSettings = {}) {
    super(guild11UI, { standsAlone: true, single: false, ...settings });
  }

  override initManager(): void {
    this.closeOnResult(ClanCmd.MSG_CODE, ClanCode.NOTICE_CHANGED);
  }

  override beforeOpen(): boolean {
    // A stored value under this key keeps the panel shut and is itself the message that is shown.
    const reason = LoginInfo.storage.getStorage('forbidRename');
    if (reason) SendMsgTools.message(String(reason));
    return !reason && super.beforeOpen();
  }

  override initPanel(): void {
    const { inputMsg, btnEnter, btnCancel } = this.view;
    inputMsg.maxChars = NOTICE_LENGTH;
    inputMsg.on('input', this, this.count);
    btnEnter.on('tap', this, this.save);
    btnCancel.on('tap', this, this.closeMe);
  }

  override afterOpen(): void {
    // Both are set together, so that count starts with a grey button.
    this.view.inputMsg.text = this.found = MyClanData.notice;
    this.count();
  }

  private count(): void {
    const { labNum, inputMsg, btnEnter } = this.view;
    labNum.text = `(${inputMsg.text.length}/${NOTICE_LENGTH})`;
    // Grey, not disabled: save has its own answer for a text that is unchanged.
    btnEnter.gray = inputMsg.text === this.found;
  }

  private save(): void {
    const typed = this.view.inputMsg.text;
    const about = { guildid: MyClanData.CalnId, guildname: MyClanData.ClanName };
    // When checkText reports the text as unchecked, the callback ends there and nothing is sent.
    // Otherwise the text that it hands back is used, not what the input holds by then.
    if (typed === this.found) SendMsgTools.msgByID(Text.UNCHANGED);
    else checkText(typed, (isBad, text, _, unchecked) => unchecked || this.checked(isBad, text), 'guildNotice', about);
  }

  private checked(isBad: boolean, text: string): void {
    if (isBad) SendMsgTools.msgByID(Text.BANNED);
    else this.request(ClanCmd.REQ_CLAN_NOTICE_DEF, { szNotice: StrTools.replaceEscape(text) }, ClanCmd.MSG_CODE);
  }
}
