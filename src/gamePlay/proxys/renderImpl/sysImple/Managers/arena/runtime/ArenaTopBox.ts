/*
 * Adds a like button to a place on the podium. The base class draws the entry first; then the
 * button is shown only if the place is held, and a tap likes whoever the box shows at that moment.
 */
import type { Button, Label } from '#engine';
import { LoginInfo } from '#game/kyr/login/LoginInfo';
import { SysRef } from '../../../SysRef.ts';
import { isHeld, type PodiumEntry, TopThreeBox } from '../../rank/cells/TopThreeBox.ts';

/** One of an arena's first three, with his likes in "btn", which holds "labGood". */
export class ArenaTopBox extends TopThreeBox {
  override onAwake(): void {
    super.onAwake();
    this.getChild('btn')!.on('tap', this, () => SysRef.arenaManager.like(this.dataSource!));
  }

  protected override showData(entry?: PodiumEntry | null): void {
    super.showData(entry);
    const button = this.getChild<Button>('btn')!;
    button.visible = isHeld(entry);
    // Nobody can be liked twice, and the player can't like himself.
    button.disabled = Boolean(entry?.hasWorShip) || entry?.onlyid === LoginInfo.loginOnlyID;
    button.getChild<Label>('labGood')!.text = entry?.worship ?? 0;
  }
}
