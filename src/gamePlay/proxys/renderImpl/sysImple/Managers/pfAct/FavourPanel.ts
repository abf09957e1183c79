import type { View } from '#engine';
import { SysRef } from '../../SysRef.ts';
import type { ViewClass } from '../../UIApe.ts';
import { ManagerBase } from '../ManagerBase.ts';
import { pfRow } from './PfActManager.ts';
import type { PfActTpl } from './PfActTpl.ts';

/** A reward for a favour, with its window and its button in the city. */
export abstract class FavourPanel<Kind extends View> extends ManagerBase<Kind> {
  constructor(
    view: ViewClass<Kind>,
    private readonly rowId: number,
    private readonly button: number,
  ) {
    super(view, { atlas: 'pfAct.json' });
  }

  /** Whether its button is to be seen. */
  protected abstract get isOffered(): boolean;

  protected get row(): PfActTpl {
    return pfRow(this.rowId);
  }

  protected get isClaimed(): boolean {
    return SysRef.pfActManager.rwdGot(this.row);
  }

  checkShow(): void {
    SysRef.actEntranceManager.setBtnState(this.button, this.isOffered, this);
  }

  protected claim(): void {
    SysRef.pfActManager.operByIndex(this.row.index);
    this.closeMe();
  }
}
