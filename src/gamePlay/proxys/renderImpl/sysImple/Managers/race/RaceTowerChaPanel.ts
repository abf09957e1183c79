/*
 * Shows one floor with its rewards, recommended power and monsters, and lets the player fight
 * there. `showPanel` has to set the floor before opening, as `draw` reads it unchecked. Line-up
 * and power are fetched at each draw, so a changed line-up needs only a redraw.
 */
import { shilianzhita1UI } from '#ui/shilianzhita1UI';
import { SysRef } from '../../SysRef.ts';
import { CardCmd } from '../card/CardCmd.ts';
import { monsterGrid } from '../card/format/teamSides.ts';
import { monstersOf } from '../combat/monstersOf.ts';
import { ManagerBase } from '../ManagerBase.ts';
import type { RaceTowerTpl } from './RaceTowerTpl.ts';

const PowerColor = { REACHED: '#7edb24', SHORT: '#c6b6a1' };

/** A floor of an element tower: to be fought, or only to be looked at. */
export class RaceTowerChaPanel extends ManagerBase<shilianzhita1UI> {
  private floor!: RaceTowerTpl;
  private withButtons = true;

  constructor() {
    super(shilianzhita1UI, { free: true });
  }

  override initManager(): void {
    this.listen(CardCmd.FORMAT_REFRESH, this.redraw);
  }

  showPanel(floor: RaceTowerTpl, withButtons = true): void {
    this.floor = floor;
    this.withButtons = withButtons;
    this.openMe();
  }

  override initPanel(): void {
    const tower = SysRef.raceTower;
    this.view.btnCha.on('tap', this, () => tower.fight());
    // Unlike the button above, this one goes through the line-up editor first and fights once that
    // is saved.
    this.view.btnWipe.on('tap', this, () => tower.openFormat(() => tower.fight()));
  }

  override draw(): void {
    const { view } = this;
    const { floor, first4Com, recCP, insID } = this.floor;
    const { fmtType, mayClimb } = SysRef.raceTower;
    const power = SysRef.cardFormatManager.getCP(fmtType);
    const grid = monsterGrid(monstersOf(insID));
    view.labTitle.text = `第${floor}层`;
    // With floor 5 as the highest cleared one, floors up to 5 show their rewards as received and
    // floor 6 doesn't.
    const hasGet = floor <= SysRef.raceTower.topFloor;
    view.listRwd.array = first4Com.map((item) => ({ ...item, hasGet }));
    view.labRecCP.text = recCP;
    view.labRecCP.color = power >= recCP ? PowerColor.REACHED : PowerColor.SHORT;
    // One empty entry for each cell of the grid, so both lists have the same length.
    view.listGround.array = grid.map(() => null);
    view.listCard.array = grid;
    view.btnCha.visible = view.btnWipe.visible = this.withButtons;
    view.btnCha.gray = !mayClimb || !SysRef.cardFormatManager.getCardsByFmt(fmtType).length;
  }

  override afterOpen(): void {
    SysRef.raceTowerField.open2Combat = true;
  }
}
