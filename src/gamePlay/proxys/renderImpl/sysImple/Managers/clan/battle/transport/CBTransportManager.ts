/*
 * Holds the convoy page and the raid page as two tabs of one window and decides which one comes
 * up. Callers either open it plainly, ask for the raids, or go through `openFor`, which first
 * checks the hours. When convoys stop setting out while it is open, the convoy page calls back to
 * switch the tab.
 */
import type { Control } from '#engine';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { guildPK26UI } from '#ui/guildPK26UI';
import { SysRef } from '../../../../SysRef.ts';
import { ClanBattleCmd, WarCode } from '../cmd/ClanBattleCmd.ts';
import { WarRoom } from '../WarRoom.ts';
import { CBTransportPanel } from './CBTransportPanel.ts';
import { CBTransportPlunderPanel } from './CBTransportPlunderPanel.ts';
import { NO_CONVOYS_TEXT } from './convoyViews.ts';

const Tab = { CONVOYS: 0, RAIDS: 1 };

/** The frame of the convoys: the player's own, and those of other guilds. */
export class CBTransportManager extends WarRoom<guildPK26UI> {
  /**
   * `declare` gives just the type and creates no field at run time, so what the base class keeps
   * isn't overwritten.
   */
  declare protected errand?: 'raids';

  constructor() {
    super(guildPK26UI, { ages: true });
  }

  get UI(): guildPK26UI {
    return this.view;
  }

  openPanel(): void {
    this.openMe();
  }

  /** Where the player left off for a raid. */
  openRaids(): boolean {
    return this.comeFor('raids');
  }

  /** For whoever is to do something there, which he can't at any hour. */
  openFor(work: 'convoys' | 'raids'): boolean {
    const { isTransport, isRaid } = SysRef.clanBattleManager;
    const raids = work === 'raids';
    if (raids ? isRaid : isTransport) return raids ? this.openRaids() : this.openMe();
    if (raids) SendMsgTools.msgByOper(ClanBattleCmd.REQ_PLUNDER_TASK, WarCode.ERR_SEC);
    else SendMsgTools.msgByID(NO_CONVOYS_TEXT);
    return false;
  }

  override initPanel(): void {
    const convoys = CBTransportPanel.getMe();
    convoys.joinFrame(this, 'tabTransport', Tab.CONVOYS);
    // The page knows nothing of its frame's tabs, so the frame hands it this callback. The redraw
    // then grays the convoy tab.
    convoys.turnAway = () => {
      this.view.tabTransport.selectedIndex = Tab.RAIDS;
      this.redraw();
    };
    CBTransportPlunderPanel.getMe().joinFrame(this, 'tabTransport', Tab.RAIDS);
  }

  override draw(): void {
    const convoys = this.view.tabTransport.items[Tab.CONVOYS] as Control;
    convoys.gray = !SysRef.clanBattleManager.isTransport;
  }

  override afterOpen(): void {
    // Raids come first when they were asked for or when no convoy may set out, since the convoy
    // page would refuse to open.
    const showsConvoys = SysRef.clanBattleManager.isTransport && !this.errand;
    this.view.tabTransport.selectedIndex = showsConvoys ? Tab.CONVOYS : Tab.RAIDS;
  }

  override afterClose(): void {
    this.view.tabTransport.selectedIndex = -1;
  }
}
