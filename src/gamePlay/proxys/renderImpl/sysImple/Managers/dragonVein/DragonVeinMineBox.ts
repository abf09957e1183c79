/*
 * Fills one cell of the mine page and opens the detail panel for its mine on a tap. A mine passes
 * through the mineView helpers, which yield its table row, holder, guard strength and progress,
 * while showPit handles the pit's pictures. The holder then decides the name and the plate behind
 * it, which showName sets together.
 */
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { DragonVeinMineBoxUI } from '#ui/cells/DragonVeinMineBoxUI';
import { SysRef } from '../../SysRef.ts';
import { DragonVeinData } from './DragonVeinData.ts';
import { DragonVeinDetailPanel } from './DragonVeinDetailPanel.ts';
import {
  holderOf,
  isMine,
  type Mine,
  MY_MINE_TEXT,
  nameOfHolder,
  pictureOf,
  powerOfGuard,
  progressOf,
  rowOf,
  showPit,
} from './mineView.ts';

const Plate = { OTHER: 'BgName.png', FREE: 'BgName1.png', OWN: 'BgName2.png', ENEMY: 'BgName3.png' };

/** A mine on the page. */
export class DragonVeinMineBox extends DragonVeinMineBoxUI<Mine | undefined> {
  override onAwake(): void {
    this.on('tap', this, () => DragonVeinDetailPanel.getMe().open(this.dataSource!));
  }

  protected override showData(mine?: Mine): void {
    this.visible = mine !== undefined;
    if (!mine) return;
    const [row, holder] = [rowOf(mine), holderOf(mine)];
    this.city.text = row?.name ?? '';
    this.lev.text = row ? `Lv.${row.lev}` : '';
    this.cp.text = powerOfGuard(mine);
    this.boxLine.visible = holder !== undefined;
    this.value.value = progressOf(mine).share;
    this.enemy.visible = holder !== undefined && SysRef.dragonVeinManager.getTheEmenys().includes(holder.onlyId);
    // A mine without a holder shows its robot's name, so that case comes first and the later
    // branches can count on a holder. The last one reads enemy.visible, which must therefore be
    // set beforehand.
    if (!holder) this.showName(DragonVeinData.getRobot(row)?.name ?? '', Plate.FREE);
    else if (isMine(mine)) this.showName(StrTools.toStr(MY_MINE_TEXT), Plate.OWN);
    else this.showName(nameOfHolder(holder), this.enemy.visible ? Plate.ENEMY : Plate.OTHER);
    showPit(mine, { hill: this.bg, rich: this.eff1, busy: this.eff2, addition: this.addition });
  }

  private showName(name: string, plate: string): void {
    this.labName.text = name;
    this.namePic.skin = pictureOf(plate);
  }
}
