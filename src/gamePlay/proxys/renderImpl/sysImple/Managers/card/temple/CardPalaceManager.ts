import { yingxiongshendianzhuUI } from '#ui/yingxiongshendianzhuUI';
import { FunID } from '../../funcOpen/FunID.ts';
import { ManagerBase } from '../../ManagerBase.ts';
import { RDBinder } from '../../redDot/RDBinder.ts';
import { RDType } from '../../redDot/RDType.ts';

/** The temple: a frame for all that uses up or reshapes whole heroes. */
export class CardPalaceManager extends ManagerBase<yingxiongshendianzhuUI> {
  constructor() {
    super(yingxiongshendianzhuUI, { funcId: FunID.ENTRY_PALACE });
  }

  /** Its view, once the player has been here. */
  get ui(): yingxiongshendianzhuUI | undefined {
    return this.uiLoader?.view;
  }

  override initPanel(): void {
    RDBinder.bindRD(this.view.imgTipUpStar, RDType.CARDPALACE_TAB_0);
    RDBinder.clearTip(RDType.CARDPALACE);
  }
}
