/*
 * Holds one offer, shows its price and purpose, and hands the purchase to the trial tower. Sure
 * doesn't close the dialog: the tower does that once the sale is confirmed.
 */
import { tishi1UI } from '#ui/tishi1UI';
import { SysRef } from '../../SysRef.ts';
import { ManagerBase } from '../ManagerBase.ts';
import { FollowUp } from './PracticeTowerCmd.ts';

/** Asks whether one more attempt shall be bought. It stays until the server has sold it. */
export class PracticeTowerTimeBuyPanel extends ManagerBase<tishi1UI> {
  private offer = { price: 0, sweep: false, followKind: 0, floor: 0 };

  constructor() {
    super(tishi1UI, { free: true, single: false, forToday: true });
  }

  showPnael(price: number, sweep = false, followKind: number = FollowUp.NONE, floor = 0): void {
    // Stored before opening, because `draw` reads it. Called with a price alone, it offers an
    // attempt that nothing follows.
    this.offer = { price, sweep, followKind, floor };
    this.openMe();
  }

  override initPanel(): void {
    this.view.btnSure.on('tap', this, this.buy);
    this.view.btnCancel.on('tap', this, this.closeMe);
  }

  override draw(): void {
    this.view.labPrice.text = this.offer.price;
    this.view.labDesc.text = this.offer.sweep ? '购买一次扫荡次数' : '购买一次挑战次数';
  }

  override wayBack(): () => void {
    return this.whileItHolds(super.wayBack());
  }

  override afterClose(): void {
    // Without this, a challenge or sweep that was given up could still follow a later answer.
    SysRef.practiceTower.forgetFollowUp();
  }

  protected buy(): void {
    SysRef.practiceTower.buyAttempt(this.offer.followKind, this.offer.floor);
  }
}
