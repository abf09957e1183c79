import { addShadow } from './addShadow.ts';
import { PlayerUIRole } from './PlayerUIRole.ts';

/** Somebody who stands in a panel, with a shadow. */
export class SPlayerUIRole extends PlayerUIRole {
  protected override initShadow(): void {
    addShadow(this);
  }
}
