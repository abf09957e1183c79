import type { stClanSynopsisForApply } from '#game/kyr/netconnection/command';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { guildUI } from '#ui/guildUI';
import { ManagerBase } from '../../ManagerBase.ts';
import { ClanCmd, ClanCode, NAME_LENGTH } from '../ClanCmd.ts';
import { CLAN_ATLAS, IDEOGRAPHS } from '../clanWords.ts';
import { ClanCreatePanel } from './ClanCreatePanel.ts';

const NO_NAME_TEXT = 1004;

/** Where a player without a guild finds one. */
export class ClanListPanel extends ManagerBase<guildUI> {
  private guilds?: readonly stClanSynopsisForApply[];
  /** The name by which he has searched, until he goes back to all of them. */
  private sought = '';

  constructor() {
    super(guildUI, { atlas: CLAN_ATLAS, free: true });
  }

  override initManager(): void {
    this.listen(ClanCmd.RET_CLAN_LIST, ({ ClanMsg }) => this.list(ClanMsg));
    this.listen(ClanCmd.RET_SEARCH_CLAN, ({ infos }) => this.list(infos));
    this.listen(ClanCmd.UPDATE_CLAN_LIST_ITEM, ({ ClanId }) => {
      this.guilds = this.guilds?.map((one) => (one.ClanInfo?.clanID === ClanId ? { ...one, apply: !one.apply } : one));
      this.redraw();
    });
    // a guild has filled up or disbanded since it was listed
    this.onResult(
      ClanCmd.MSG_CODE,
      [ClanCode.MEMBER_FULL, ClanCode.INVALID_CLAN],
      () => this.isOpen && this.askServer(),
    );
  }

  private list(guilds: readonly stClanSynopsisForApply[]): void {
    this.guilds = guilds;
    this.redraw();
  }

  override initPanel(): void {
    const { iSearch, cNotFullMem, btnSearch, btnReturn, btnCreate } = this.view;
    iSearch.maxChars = NAME_LENGTH;
    iSearch.restrict = IDEOGRAPHS;
    cNotFullMem.on('change', this, this.askServer);
    btnReturn.on('tap', this, () => this.seek(''));
    btnSearch.on('tap', this, this.search);
    btnCreate.on('tap', this, () => ClanCreatePanel.getMe().openMe());
  }

  override draw(): void {
    const { view, guilds, sought } = this;
    view.listGuild.array = guilds ?? [];
    view.labNoGuildTip1.visible = guilds?.length === 0;
    view.cNotFullMem.visible = view.imgSelectBg.visible = !sought;
    view.btnReturn.visible = sought !== '';
  }

  override askServer(): void {
    const { sought: keystring, view } = this;
    if (keystring) this.sendRpcNotice(ClanCmd.REQ_SEARCH_CLAN, { keystring });
    else this.sendRpcNotice(ClanCmd.REQ_CLAN_LIST, { notFull: view.cNotFullMem.selected });
  }

  override afterClose(): void {
    this.view.cNotFullMem.selected = false;
    // who comes back doesn't take what he found by a name for all that there are
    if (this.sought) this.guilds = undefined;
    this.view.iSearch.text = this.sought = '';
  }

  private search(): void {
    const { text } = this.view.iSearch;
    if (text) this.seek(text);
    else SendMsgTools.msgByID(NO_NAME_TEXT);
  }

  /** All guilds are those of any name. */
  private seek(name: string): void {
    this.view.iSearch.text = this.sought = name;
    this.askServer();
  }
}
