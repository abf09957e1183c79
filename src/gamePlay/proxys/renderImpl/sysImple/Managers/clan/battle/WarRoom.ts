import type { View } from '#engine';
import { SysRef } from '../../../SysRef.ts';
import type { ViewClass } from '../../../UIApe.ts';
import { FunID } from '../../funcOpen/FunID.ts';
import type { PanelSettings } from '../../PanelSettings.ts';
import { ClanRoom } from '../ClanRoom.ts';
import { WAR_ATLAS } from './CBTools.ts';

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
}
