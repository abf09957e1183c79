import { CardCmd } from '#features/card/CardCmd';
import { GMPanelManager } from '#features/GMTool/GMPanelManager';
import { ManagerBase } from '#features/ManagerBase';
import { DebugAttrPanel } from './DebugAttrPanel.ts';
import { DebugCmd } from './DebugCmd.ts';

/** The debug add-on: it shows what the hero bag only logs. */
export class GameTool extends ManagerBase {
  override initManager(): void {
    this.listen(CardCmd.MSG_ABILITY, (ability) => DebugAttrPanel.getMe().open(ability));
  }
}

GMPanelManager.initFunc(() => Object.assign(globalThis, { gameTools: GameTool.getMe(), DebugCmd }));
