import type { Control } from '#engine';
import { guildPK26UI } from '#ui/guildPK26UI';
import { SysRef } from '../../../../SysRef.ts';
import { WarRoom } from '../WarRoom.ts';
import { CBTransportPanel } from './CBTransportPanel.ts';
import { CBTransportPlunderPanel } from './CBTransportPlunderPanel.ts';

const Tab = { CONVOYS: 0, RAIDS: 1 };

/** The frame of the convoys: the player's own, and those of other guilds. */
export class CBTransportManager extends WarRoom<guildPK26UI> {
  private wantsRaids = false;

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
  openRaids(): void {
    this.wantsRaids = true;
    if (!this.openMe()) this.wantsRaids = false;
  }

  override initPanel(): void {
    const convoys = CBTransportPanel.getMe();
    convoys.joinFrame(this, 'tabTransport', Tab.CONVOYS);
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
    const showsConvoys = SysRef.clanBattleManager.isTransport && !this.wantsRaids;
    this.view.tabTransport.selectedIndex = showsConvoys ? Tab.CONVOYS : Tab.RAIDS;
    this.wantsRaids = false;
  }

  override afterClose(): void {
    this.view.tabTransport.selectedIndex = -1;
  }
}
