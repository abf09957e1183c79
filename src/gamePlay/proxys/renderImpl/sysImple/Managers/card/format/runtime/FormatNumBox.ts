/*
 * Draws one cell of a formation grid: a hero model that can be moved, one of three looks, and a
 * list of attribute texts. The setters canPut, showAttr and attr each store their part and then
 * set imgStage to IDLE, which works out every visibility afresh from what is stored. showTactic
 * runs all three for one tactic. It reads posIndex, so the owner has to set that first.
 */
import type { Point, Sprite } from '#engine';
import { ResGetTools } from '#gamePlay/proxys/avatarImpl/ResGetTools';
import { FormatNumBoxUI } from '#ui/cells/FormatNumBoxUI';
import { cellTexts } from '../tactical/tacticLooks.ts';
import type { TacticalTpl } from '../tactical/tpl/TacticalTpl.ts';
import type { Slot } from '../teams.ts';

export const CellLook = { IDLE: 0, SHUT: 1, AIMED_AT: 2 } as const;

const ARRIVAL_EFFECT = 1002;

/** A cell of the grid, in the editor with its hero and in the tips of tactics without. */
export class FormatNumBox extends FormatNumBoxUI<Slot | undefined> {
  posIndex = -1;
  /**
   * Starts false, so a cell looks shut until canPut is set to true.
   */
  private usable = false;
  private showsAttr = false;
  private texts: readonly string[] = [];
  private effect?: Sprite | null;

  override onAwake(): void {
    this.model.dataSource = undefined;
  }

  protected override showData(slot: Slot | undefined): void {
    this.model.dataSource = slot;
    this.imgStage = CellLook.IDLE;
  }

  get canPut(): boolean {
    return this.usable;
  }
  set canPut(usable: boolean) {
    this.usable = usable;
    this.imgStage = CellLook.IDLE;
  }

  set showAttr(shown: boolean) {
    this.showsAttr = shown;
    this.imgStage = CellLook.IDLE;
  }

  set attr(texts: readonly string[]) {
    this.texts = texts;
    this.listAttr.array = texts.map((words) => ({ words }));
    this.imgStage = CellLook.IDLE;
  }

  showTactic(tactic: TacticalTpl | undefined, withAttrs: boolean): void {
    // Without a tactic the cell isn't usable and looks shut.
    this.canPut = tactic?.pos.includes(this.posIndex) ?? false;
    this.showAttr = withAttrs;
    this.attr = cellTexts(tactic, this.posIndex);
  }

  /** A `CellLook`. One that can't be used always looks shut. */
  set imgStage(wanted: number) {
    const look = this.usable ? wanted : CellLook.SHUT;
    this.imgIdle.visible = look === CellLook.IDLE;
    this.imgCannotPut.visible = look === CellLook.SHUT;
    this.imgMove.visible = look === CellLook.AIMED_AT;
    this.listAttr.visible = this.showsAttr && look !== CellLook.SHUT;
    this.imgAttr.visible = this.listAttr.visible && this.texts.length > 0;
  }

  playEff(): void {
    // Removes the previous effect first, so two arrivals in quick succession don't leave two
    // effects in the box.
    this.effect?.destroy();
    this.effect = ResGetTools.playSkEffect(this.boxEff, ARRIVAL_EFFECT, 'texiao');
  }

  acceptDrop({ x, y }: Point): boolean {
    return this.boxPutPoint.hits(x, y);
  }

  /** Shows its hero on another cell. */
  movModel(onto: FormatNumBox): void {
    // The model is placed relative to this cell: from x 100 onto a cell at x 300 it moves to 200.
    this.model.pos(onto.x - this.x, onto.y - this.y);
  }

  backPos(): void {
    this.model.pos(0, 0);
  }
}
