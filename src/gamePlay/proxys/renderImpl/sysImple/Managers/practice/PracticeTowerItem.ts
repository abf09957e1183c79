/*
 * Shows one floor of a tower and passes taps to the tower that its data carries, so this cell
 * sends no request itself. A cleared floor offers a sweep, another one a challenge.
 */
import type { Button } from '#engine';
import { gild } from '#game/kyr/render/sysTools/gild';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { type Floor, FloorCell } from './FloorCell.ts';

const Text = { LOCKED: 344, SWEEP: 345, CHALLENGE: 346 };

/** A floor of the trial tower or the nightmare tower. Its one button, "btnCha", sweeps or challenges. */
export class PracticeTowerItem extends FloorCell {
  protected readonly door = -100;
  protected readonly stand = 200;

  override onAwake(): void {
    super.onAwake();
    this.onTap('btnCha', ({ tower, index, com }) => (com ? tower.sweep(index) : tower.challenge(index)));
    this.onTap('imgLock', () => SendMsgTools.msgByID(Text.LOCKED));
  }

  protected override showData(floor: Floor): void {
    super.showData(floor);
    const button = this.getChild<Button>('btnCha')!;
    button.visible = !floor.hide;
    button.label = StrTools.toStr(floor.com ? Text.SWEEP : Text.CHALLENGE);
    gild(button, !floor.com);
    // Grey only tells that a sweep is out of reach. The tap handler stays, and the tower answers
    // it.
    button.gray = floor.com && !floor.tower.maySweep;
  }
}
