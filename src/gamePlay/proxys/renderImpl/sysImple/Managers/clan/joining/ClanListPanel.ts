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
  private isSearch = false;

  constructor() {
    super(guildUI, { atlas: CLAN_ATLAS, free: true });
  }

  override initManager(): void {
    this.listen(ClanCmd.RET_CLAN_LIST, ({ ClanMsg }) => this.list(ClanMsg, false));
    this.listen(ClanCmd.RET_SEARCH_CLAN, ({ infos }) => this.list(infos, true));
    this.listen(ClanCmd.UPDATE_CLAN_LIST_ITEM, ({ ClanId }) => {
      this.guilds = this.guilds?.map((one) => (one.ClanInfo?.clanID === ClanId ? { ...one, apply: !one.apply } : one));
      this.redraw();
    });
    // a guild has filled up or disbanded since it was listed
    this.onResult(ClanCmd.MSG_CODE, [ClanCode.MEMBER_FULL, ClanCode.INVALID_CLAN], () => {
      if (!this.isOpen) return;
      if (this.isSearch) this.search();
      else this.askList();
    });
  }

  private list(guilds: readonly stClanSynopsisForApply[], isSearch: boolean): void {
    this.guilds = guilds;
    this.isSearch = isSearch;
    this.redraw();
  }

  override initPanel(): void {
    const { iSearch, cNotFullMem, btnSearch, btnReturn, btnCreate } = this.view;
    iSearch.maxChars = NAME_LENGTH;
    iSearch.restrict = IDEOGRAPHS;
    cNotFullMem.on('change', this, this.askList);
    btnReturn.on('tap', this, this.askList);
    btnSearch.on('tap', this, this.search);
    btnCreate.on('tap', this, () => ClanCreatePanel.getMe().openMe());
  }

  override draw(): void {
    const { view, guilds, isSearch } = this;
    view.listGuild.array = guilds ?? [];
    view.labNoGuildTip1.visible = guilds?.length === 0;
    view.cNotFullMem.visible = view.imgSelectBg.visible = !isSearch;
    view.btnReturn.visible = isSearch;
  }

  override afterOpen(): void {
    this.askList();
  }

  override afterClose(): void {
    this.view.cNotFullMem.selected = false;
  }

  private askList(): void {
    this.view.iSearch.text = '';
    this.sendRpcNotice(ClanCmd.REQ_CLAN_LIST, { notFull: this.view.cNotFullMem.selected });
  }

  private search(): void {
    const keystring = this.view.iSearch.text;
    if (keystring) this.sendRpcNotice(ClanCmd.REQ_SEARCH_CLAN, { keystring });
    else SendMsgTools.msgByID(NO_NAME_TEXT);
  }
}
