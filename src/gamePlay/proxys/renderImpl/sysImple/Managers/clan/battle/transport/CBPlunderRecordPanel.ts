/*
 * Lists raids under two tabs, one for each direction. Opening selects the first tab, a tab change
 * asks the server for its side, and the answer is kept and drawn if it still fits the selected
 * tab.
 */
import type { pbClanWarReturnPlunderRecords } from '#game/kyr/netconnection/command';
import { guildPK9UI } from '#ui/guildPK9UI';
import { CBTransportOptType, ClanBattleCmd } from '../cmd/ClanBattleCmd.ts';
import { WarRoom } from '../WarRoom.ts';
import { RaidSide } from './convoyRules.ts';

/** By tab. */
const SIDES = [RaidSide.ON_ME, RaidSide.MINE];

/** The raids on the player's convoys, and his own. */
export class CBPlunderRecordPanel extends WarRoom<guildPK9UI> {
  /** Unknown until the server has answered for the tab that is selected. */
  private answer?: pbClanWarReturnPlunderRecords;

  constructor() {
    super(guildPK9UI, { free: true });
  }

  override initManager(): void {
    this.listen(ClanBattleCmd.RET_PLUNDER_RECORDS, this.openPanel);
  }

  openPanel(answer: pbClanWarReturnPlunderRecords): void {
    // A late answer for the other tab is dropped, or its raids would appear under the wrong
    // heading.
    if (!this.isOpen || answer.objside !== SIDES[this.view.tabRecord.selectedIndex]) return;
    this.answer = answer;
    this.redraw();
  }

  override initPanel(): void {
    this.view.tabRecord.on('change', this, this.selectTab);
  }

  override afterOpen(): void {
    this.view.tabRecord.selectedIndex = 0;
  }

  override afterClose(): void {
    this.view.tabRecord.selectedIndex = -1;
  }

  private selectTab(tab: number): void {
    // Until the new answer comes, the list is empty but the empty tip stays hidden, as `raids` is
    // undefined rather than of length 0.
    this.answer = undefined;
    if (tab < 0) return;
    this.sendRpcNotice(ClanBattleCmd.REQ_TRANSPORT, {
      qtype: CBTransportOptType.EQT_PLUNDER_RECORD,
      parm2: SIDES[tab],
    });
    this.redraw();
  }

  override draw(): void {
    const { view, answer } = this;
    // Each record is copied with its side, so the sort leaves the server's answer untouched.
    const raids = answer?.records.map((record) => ({ ...record, retType: answer.objside }));
    view.listRecord.array = raids?.sort((a, b) => b.dotime - a.dotime) ?? [];
    view.boxEmptyTip.visible = raids?.length === 0;
  }
}
