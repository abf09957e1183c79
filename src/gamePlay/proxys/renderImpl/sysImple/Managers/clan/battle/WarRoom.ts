import type { View } from '#engine';
import { SysRef } from '../../../SysRef.ts';
import type { ViewClass } from '../../../UIApe.ts';
import { FunID } from '../../funcOpen/FunID.ts';
import type { PanelSettings } from '../../PanelSettings.ts';
import { ClanRoom } from '../ClanRoom.ts';
import { WAR_ATLAS } from './CBTools.ts';
import { ClanBattleCmd, WarCode } from './cmd/ClanBattleCmd.ts';

/** A window of the guild war. The map stays open behind it. */
export abstract class WarRoom<Kind extends View> extends ClanRoom<Kind> {
  constructor(uiClass: ViewClass<Kind>, settings: PanelSettings = {}) {
    super(uiClass, {
      atlas: WAR_ATLAS,
      funcId: FunID.CLAN_BATTLE,
      friends: () => [SysRef.clanBattleManager],
      ...settings,
    });
  }

  /** For a window that gives one order: it closes when that is carried out. After a refusal the player still has all of it. */
  protected closeOnceOrdered(): void {
    this.closeOnResult(ClanBattleCmd.REQ_CLAN_WAN_OPT, WarCode.DONE);
  }
}
