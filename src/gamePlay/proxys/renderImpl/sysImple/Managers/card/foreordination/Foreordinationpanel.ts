/*
 * Shows the bonds that include a given hero, those with the highest level first, in a window as
 * tall as its list needs. `openPanel` stores the rows before it calls `openMe`, since
 * `beforeOpen`, `preOpen` and `draw` all work from them.
 */
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { suming2UI } from '#ui/suming2UI';
import { SysRef } from '../../../SysRef.ts';
import { ManagerBase } from '../../ManagerBase.ts';
import { ForeordinationTpl } from './ForeordinationTpl.ts';

const Height = { MARGINS: 70, ROW: 246, MOST: 1100 } as const;

/** The bonds that one kind of hero belongs to. */
export class Foreordinationpanel extends ManagerBase<suming2UI> {
  private rows: readonly ForeordinationTpl[] = [];
  private whenLeft?: () => void;

  constructor() {
    super(suming2UI, { atlas: 'zudui.json', free: true });
  }

  /** `whenLeft` hears that the player has closed it himself. */
  openPanel(sign: number, whenLeft?: () => void): void {
    this.rows = ForeordinationTpl.all.filter(({ heros }) => heros.includes(sign));
    this.whenLeft = whenLeft;
    this.openMe();
  }

  /**
   * Gives false, after a message, for a hero without bonds.
   */
  override beforeOpen(): boolean {
    if (!this.rows.length) SendMsgTools.message('该英雄尚无所属宿命');
    return this.rows.length > 0;
  }

  override initPanel(): void {
    // Looks up `whenLeft` at the tap, so the callback of the latest opening is the one that runs.
    this.view.btnClose.on('tap', this, () => this.whenLeft?.());
  }

  override preOpen(): void {
    // Two bonds take 70 + 2 × 246 = 562. Five would take 1300 and are held at 1100.
    this.view.height = Math.min(Height.MARGINS + Height.ROW * this.rows.length, Height.MOST);
  }

  override draw(): void {
    this.view.listmain.array = SysRef.foreordinationManager.sorted(this.rows);
  }
}
