/*
 * The form for founding a guild: name, notice and terms of joining. Each opening starts with an
 * empty name and a notice drawn from the template. On confirmation the name and then the notice go
 * through the text check, and only then is the request sent. The server's CREATED code closes the
 * window and makes the clan manager ask for the new guild's record.
 */
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { guild0UI } from '#ui/guild0UI';
import { checkText } from '../../../checkText.ts';
import { isStillHeld } from '../../../hold.ts';
import { SysRef } from '../../../SysRef.ts';
import { ManagerBase } from '../../ManagerBase.ts';
import { ClanCmd, ClanCode, NAME_LENGTH, NOTICE_LENGTH } from '../ClanCmd.ts';
import { ClanTpl } from '../ClanTpl.ts';
import { CLAN_ATLAS, IDEOGRAPHS } from '../clanWords.ts';
import { JoinTerms } from '../JoinTerms.ts';

const Text = { CREATE: 994, BANNED: 997 };

/**
 * A function, so the table is read when needed and not while modules load.
 */
const rules = () => ClanTpl.get(1)!;

/** Founding a guild. */
export class ClanCreatePanel extends ManagerBase<guild0UI> {
  private terms!: JoinTerms;

  constructor() {
    super(guild0UI, { atlas: CLAN_ATLAS, standsAlone: true, free: true });
  }

  override initManager(): void {
    this.onResult(ClanCmd.MSG_CODE, ClanCode.CREATED, () => {
      SysRef.clanManager.askRecord();
      this.closeMe();
    });
  }

  override initPanel(): void {
    const { iName, iNotice, labCost, btnCreate } = this.view;
    iName.maxChars = NAME_LENGTH;
    iName.restrict = IDEOGRAPHS;
    iName.on('input', this, this.redraw);
    iNotice.maxChars = NOTICE_LENGTH;
    labCost.text = rules().reqYB;
    btnCreate.label = StrTools.toStr(Text.CREATE);
    btnCreate.on('tap', this, this.create);
    this.terms = new JoinTerms(this.view);
  }

  override preOpen(): void {
    const notices = StrTools.toStr(rules().notice).split('|');
    this.view.iName.text = '';
    // With three notices the index is 0, 1 or 2, since Math.random() stays below 1.
    this.view.iNotice.text = notices[Math.floor(Math.random() * notices.length)]!;
    this.terms.show();
  }

  override draw(): void {
    this.view.btnCreate.gray = !this.view.iName.text;
  }

  /** One at a time: of a correction of what is on its way he would only hear that he has a guild. */
  private create(): void {
    if (isStillHeld()) return;
    const [szClanName, szNotice] = [this.view.iName.text, this.view.iNotice.text];
    const { approval, level, power } = this.terms.chosen();
    const guild = { szClanName, szNotice, clanLev: 1, levLimit: level, scoreValLimit: power, bAuto: approval };
    // The checks run one after the other: the notice is looked at only once the name has passed,
    // so a bad name brings one message, not two.
    ifDecent(szClanName, () =>
      // who has closed it while his words were checked has thought better of it, and pays nothing
      ifDecent(szNotice, () => this.isOpen && this.request(ClanCmd.REQ_CLAN_CREATE, guild, ClanCmd.MSG_CODE)),
    );
  }
}

/**
 * Calls goOn only for text that passes. Text that counts as bad merely because it went unchecked
 * also stops here, but without the message about banned words.
 */
function ifDecent(text: string, goOn: () => void): void {
  checkText(
    text,
    (isBad, _, __, unchecked) => {
      if (!isBad) goOn();
      else if (!unchecked) SendMsgTools.msgByID(Text.BANNED);
    },
    'guildNew',
  );
}
