/*
 * Draws one chapter of the boss chain from flags that `ClanBossManager` works out: selected,
 * locked or killed. A killed boss is grayed and stamped, and a boss without a creature template
 * gets an empty icon.
 */
import { QueryTools } from '#gamePlay/proxys/logicImpl/QueryTools';
import { ClanBossBoxUI } from '#ui/cells/ClanBossBoxUI';
import type { ClanBossTpl } from './bossRules.ts';

interface Chapter {
  tpl: ClanBossTpl;
  isSelected: boolean;
  isLocked: boolean;
  isKilled: boolean;
}

export class ClanBossBox extends ClanBossBoxUI<Chapter> {
  protected override showData({ tpl, isSelected, isLocked, isKilled }: Chapter): void {
    this.ctn.resID = String(QueryTools.getCretTpl(tpl.bossID, true)?.icon ?? '');
    this.ctn.gray = this.kill.visible = isKilled;
    this.lock.visible = isLocked;
    this.imgSelect.visible = isSelected;
    this.labName.text = tpl.desc;
  }
}
