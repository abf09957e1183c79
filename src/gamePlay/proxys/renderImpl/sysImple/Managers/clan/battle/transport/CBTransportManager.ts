import { guildPK26UI } from '#ui/guildPK26UI';
import { SysRef } from '../../../../SysRef.ts';
import { WarRoom } from '../WarRoom.ts';
import { CBTransportPanel } from './CBTransportPanel.ts';
import { CBTransportPlunderPanel } from './CBTransportPlunderPanel.ts';

const Tab = { CONVOYS: 0, RAIDS: 1 };

/** The frame of the convoys: the player's own, and those of other guilds. */
export class CBTransportManager extends WarRoom<guildPK26UI> {
  constructor() {
    super(guildPK26UI);
  }

  get UI(): guildPK26UI {
    return this.view;
  }

  openPanel(): void {
    this.openMe();
  }

  override initPanel(): void {
    CBTransportPanel.getMe().joinFrame(this, 'tabTransport', Tab.CONVOYS);
    CBTransportPlunderPanel.getMe().joinFrame(this, 'tabTransport', Tab.RAIDS);
  }

  override afterOpen(): void {
    this.view.tabTransport.selectedIndex = SysRef.clanBattleManager.isTransport ? Tab.CONVOYS : Tab.RAIDS;
  }

  override afterClose(): void {
    this.view.tabTransport.selectedIndex = -1;
  }
}
