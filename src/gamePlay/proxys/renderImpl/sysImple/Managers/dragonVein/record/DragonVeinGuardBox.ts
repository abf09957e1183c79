/*
 * Shows one enemy with the number of mines he holds, and lets the player look at these or delete
 * him. The data is a list of mines, and the enemy is read from the guard of the first.
 */
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { DragonVeinGuardBoxUI } from '#ui/cells/DragonVeinGuardBoxUI';
import { SysRef } from '../../../SysRef.ts';
import { FeatureTool } from '../../feature/FeatureTool.ts';
import { DragonVeinCmd, DragonVeinQueryType } from '../DragonVeinCmd.ts';
import { DragonVeinVacantPanel } from '../DragonVeinVacantPanel.ts';
import { type Mine, nameOfHolder } from '../mineView.ts';

const MINES_TEXT = 1590;

/** An enemy, known by the mines that he holds. */
export class DragonVeinGuardBox extends DragonVeinGuardBoxUI<readonly Mine[]> {
  private get enemy() {
    // The list must not be empty, and its first mine must have a guard with `guardinfo`.
    return this.dataSource![0]!.guard!.guardinfo!;
  }

  override onAwake(): void {
    this.look.on('tap', this, () =>
      DragonVeinVacantPanel.getMe().open({ data: { mineinfos: this.dataSource! }, guard: true }),
    );
    this.del.on('tap', this, () => {
      // The enemy is named by his `onlyId`, read at the tap, so a reused cell deletes the one it
      // shows now.
      const query = { querytype: DragonVeinQueryType.QT_DEL, parm3: this.enemy.onlyId };
      SysRef.dragonVeinManager.request(DragonVeinCmd.REQ_DRAGON_VEIN, query);
    });
  }

  protected override showData(mines: readonly Mine[]): void {
    const { enemy } = this;
    this.head.resID = FeatureTool.getIcon(enemy.headId);
    FeatureTool.setCosPortBorder(this.border, enemy.headFrameId);
    this.labName.text = nameOfHolder(enemy);
    this.desc.text = StrTools.toStr(MINES_TEXT, [mines.length]);
  }
}
