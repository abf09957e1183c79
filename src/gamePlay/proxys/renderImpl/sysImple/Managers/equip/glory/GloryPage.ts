/*
 * Ties a tab's view to the glory frame. On setUp the page hands itself to the frame, takes it as
 * master and registers under its own index in the 'tabGlory' group. Each draw reads the frame's
 * chosen piece afresh and passes it to the subclass's show, so pages hold no piece of their own.
 */
import type { View } from '#engine';
import { TabNav } from '#game/kyr/render/sysTools/comp/TabNav';
import { SysRef } from '../../../SysRef.ts';
import type { ViewClass } from '../../../UIApe.ts';
import { ManagerBase } from '../../ManagerBase.ts';
import type { Piece } from '../pieces.ts';
import type { GloryOptionMain } from './GloryOptionMain.ts';

export const GloryTab = { DETAIL: 0, STRENGTHEN: 1, INSCRIPTION: 2, UPGRADE: 3 } as const;

/** A tab of the glory frame. It is drawn whenever the frame is, and only with a piece. */
export abstract class GloryPage<Kind extends View> extends ManagerBase<Kind> {
  private readonly tab: number;

  constructor(uiClass: ViewClass<Kind>, tab: number) {
    super(uiClass, { free: true });
    this.tab = tab;
  }

  protected get frame(): GloryOptionMain {
    return SysRef.gloryOptionMain;
  }

  override setUp(): this {
    const { frame } = this;
    frame.addPage(this);
    this.setMasterManager(frame);
    TabNav.addCoInfo('tabGlory', this.tab, this, 'boxContain', undefined, frame);
    return super.setUp();
  }

  protected abstract show(piece: Piece): void;

  override draw(): void {
    const piece = this.frame.selectEquip;
    if (piece) this.show(piece);
  }
}
