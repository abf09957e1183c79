/*
 * Draws a tactic in the picker and decides what a tap on it does. Quality 0 marks a basic tactic,
 * which differs in background, lock and selection frame.
 */
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { MyLogicData } from '#gamePlay/proxys/renderImpl/MyLogicData';
import { TacticalWearCellUI } from '#ui/cells/TacticalWearCellUI';
import { TacticalWearPanel, WearText } from '../TacticalWearPanel.ts';
import { TacticalWearTip } from '../TacticalWearTip.ts';
import type { TacticEntry } from '../tacticRules.ts';

/** A tactic in the picker. A basic one is chosen by the list, an advanced one in its tip. */
export class TacticalWearCell extends TacticalWearCellUI {
  protected override showData(entry: TacticEntry): void {
    // Comes first, because the lines below replace some of what it sets.
    super.showData(entry);
    const { id, quality, openLev, desc } = entry.tpl;
    const isBasic = quality === 0;
    this.imgInUse.visible = id === TacticalWearPanel.getMe().nowType;
    this.imgQuality.visible = !isBasic;
    this.selectBox.skin = isBasic ? 'ui/zhandou/chosen.png' : '';
    this.lockTip.text = isBasic ? `${openLev}${StrTools.toStr(WearText.LEVEL)}` : StrTools.toStr(WearText.LOCKED);
    if (isBasic) {
      this.imgBg.skin = 'ui/baseUI/row.png';
      // Basic tactics are locked by the player's level, not by ownership.
      this.showLock(openLev > MyLogicData.getLevel());
    }
    // Reads the lock that showLock has just set, so it has to stay below that call.
    this.labGives.text = isBasic && !this.imgLock.visible ? desc : '';
  }

  protected override tapped(entry: TacticEntry): void {
    const { info, tpl } = entry;
    // The list's own selection handles a basic tactic.
    if (!tpl.quality) return;
    if (tpl.id === TacticalWearPanel.getMe().nowType) SendMsgTools.msgByID(WearText.IN_USE);
    else if (info) TacticalWearTip.getMe().open(entry);
    else {
      // Opens the ordinary tip, where the tactic can be unlocked, and says that it isn't owned.
      super.tapped(entry);
      SendMsgTools.msgByID(WearText.NOT_OWNED);
    }
  }
}
