/*
 * Draws the editor's team on the nine cells, with its head count, power and tactic. The editor
 * owns the team and the board only reads it, so whoever changes the team has to call the matching
 * draw method afterwards. During a drag `aim` moves figures for show without touching the team,
 * and `settle` puts them back. The switch for attributes is kept in the saved data, from which
 * `drawTactic` reads it.
 */
import type { Point } from '#engine';
import { LoginInfo } from '#game/kyr/login/LoginInfo';
import { SaveDataEnum } from '#game/kyr/login/SavedData';
import type { yingxiongbuzhenUI } from '#ui/yingxiongbuzhenUI';
import { Framework } from '#vesk/framework/Framework';
import type { CardFormatManager } from './CardFormatManager.ts';
import { CELLS } from './formatRules.ts';
import { CellLook, type FormatNumBox } from './runtime/FormatNumBox.ts';
import { tacticIcon } from './tactical/tacticLooks.ts';
import { teamPower } from './teamPower.ts';
import { slotsOf } from './teams.ts';

/** The editor's grid, and what is said of the team that stands on it. */
export class Board {
  /** By cell. */
  readonly cells: readonly FormatNumBox[];

  constructor(
    private readonly editor: CardFormatManager,
    private readonly view: yingxiongbuzhenUI,
  ) {
    // The place in this array is the cell's number, from 0 to 8, the same that `team.infos` and
    // `postype` use; box1 is cell 0.
    this.cells = [view.box1, view.box2, view.box3, view.box4, view.box5, view.box6, view.box7, view.box8, view.box9];
    for (const cell of CELLS) this.cells[cell]!.posIndex = cell;
    // what a cell gives is read over the head of whoever stands before it
    for (const { boxGives } of this.cells) boxGives.moveTo(view.boxGives);
    view.checkShowAttr.on('change', this, this.attrsSwitched);
  }

  /** Of one cell, or for -1 of all. */
  drawHeroes(only: number, withEffect: boolean): void {
    const { team, teamCnt, teamMax } = this.editor;
    // Cells are given what the team holds there, even if that is nothing, so a cell that was
    // vacated is emptied too.
    for (const cell of only < 0 ? CELLS : [only]) this.cells[cell]!.dataSource = team.infos[cell];
    // With -1 there is no such cell, so drawing all of them plays no effect.
    if (withEffect) this.cells[only]?.playEff();
    this.view.labFmtCnt.text = `${teamCnt}/${teamMax}`;
    this.drawPower();
  }

  drawPower(): void {
    const { editor } = this;
    // A slot whose card the editor can't find is dropped, and adds nothing to the power.
    const team = slotsOf(editor.team).flatMap(({ cardonlyid, postype: cell }) => {
      const card = editor.getCard(cardonlyid);
      return card ? { card, cell } : [];
    });
    const power = teamPower(team, editor.zhenXingTpl);
    // In debug mode the editor's own figure for this type stands below the computed one, for
    // comparison.
    this.view.labCP.text = Framework.getInstance().isDebug ? `${power} //\n${editor.getCP(editor.fmtType)}` : power;
  }

  drawTactic(): void {
    const { btnZhenXing, labTactical, checkShowAttr } = this.view;
    const tactic = this.editor.zhenXingTpl;
    btnZhenXing.skin = tacticIcon(tactic);
    labTactical.text = tactic?.name ?? '';
    checkShowAttr.selected = Boolean(LoginInfo.savedData.getSaveData(SaveDataEnum.FORMAT_SHOW_ATTR));
    // Each cell is told even when there is no tactic, so that what the last one showed doesn't
    // stay.
    for (const box of this.cells) box.showTactic(tactic, checkShowAttr.selected);
  }

  /** Lets go of the figures. */
  clear(): void {
    for (const box of this.cells) box.dataSource = undefined;
  }

  /** Where a hero that is dragged from `origin` would land. Whoever stands there shows the exchange beforehand. */
  aim(point: Point, origin: number): number {
    // Takes the first cell that is open for heroes and lies under the point. Over none the origin
    // becomes the target, so the hero stays where he was.
    const found = this.cells.findIndex((box) => box.canPut && box.acceptDrop(point));
    const target = found < 0 ? origin : found;
    this.cells.forEach((box, cell) => {
      box.imgStage = cell === target ? CellLook.AIMED_AT : CellLook.IDLE;
      // The origin's own figure is the one being dragged, so it is neither moved nor put back
      // here.
      if (cell === origin) return;
      // Dragging from cell 0 over cell 4 moves the figure of 4 towards 0. Once the drag goes on to
      // cell 5, the next call sends it back and moves that of 5.
      if (cell === target) box.movModel(this.cells[origin]!);
      else box.backPos();
    });
    return target;
  }

  /** After a drag. */
  settle(): void {
    // Includes the origin, which `aim` leaves alone.
    for (const box of this.cells) {
      box.backPos();
      box.imgStage = CellLook.IDLE;
    }
  }

  private attrsSwitched(): void {
    // Has to be saved before the redraw: `drawTactic` sets the box from the saved value, and would
    // otherwise undo the player's tap.
    LoginInfo.savedData.changeData([{ type: SaveDataEnum.FORMAT_SHOW_ATTR, data: this.view.checkShowAttr.selected }]);
    this.drawTactic();
  }
}
