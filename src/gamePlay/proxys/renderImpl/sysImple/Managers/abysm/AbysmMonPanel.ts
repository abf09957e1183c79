/*
 * Shows one path stage before the fight. `showMe` has to set the stage before the window opens, as
 * `draw` takes everything from it; whether it is cleared or can be fought is asked of the manager
 * at each drawing. So a saved line-up, which causes a redraw, can turn the fight button from gray
 * to active.
 */
import { shenyuanhuilang3UI } from '#ui/shenyuanhuilang3UI';
import { SysRef } from '../../SysRef.ts';
import { CardCmd } from '../card/CardCmd.ts';
import { CardJob } from '../card/CardJob.ts';
import { monsterGrid } from '../card/format/teamSides.ts';
import { monstersOf } from '../combat/monstersOf.ts';
import { ManagerBase } from '../ManagerBase.ts';
import type { AbysmTpl } from './AbysmTpl.ts';
import { openFormatFor } from './stageViews.ts';

/** A stage on a path: who waits there, who may meet them, and for what. */
export class AbysmMonPanel extends ManagerBase<shenyuanhuilang3UI> {
  private stage!: AbysmTpl;

  constructor() {
    super(shenyuanhuilang3UI, { free: true });
  }

  showMe(stage: AbysmTpl): void {
    this.stage = stage;
    this.openMe();
  }

  override initManager(): void {
    // his line-up is saved above it
    this.listen(CardCmd.FORMAT_REFRESH, this.redraw);
  }

  override initPanel(): void {
    this.view.btnCha.on('tap', this, () => SysRef.abysmManager.fight(this.stage));
    this.view.btnWipe.on('tap', this, () => openFormatFor(this.stage));
  }

  override draw(): void {
    const { view, stage } = this;
    const grid = monsterGrid(monstersOf(stage.insid));
    view.labName.text = stage.name;
    view.labTip.text = `只能上阵${stage.job.map(CardJob.getName).join('、')}英雄`;
    // One empty entry for each place of the grid, so that the ground is drawn under places without
    // a monster, too.
    view.listGround.array = grid.map(() => null);
    view.listCard.array = grid;
    const hasGet = SysRef.abysmManager.isClear(stage);
    view.listRwd.array = stage.rwdArr.map((item) => ({ ...item, hasGet }));
    view.btnCha.gray = !SysRef.abysmManager.canFight(stage);
  }
}
