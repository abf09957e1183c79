import { clock } from '#engine';
import { yueka4UI } from '#ui/yueka4UI';
import { SysRef } from '../../SysRef.ts';
import { ItemGetPanel } from '../item/ItemGetPanel.ts';
import { TipsBase } from '../Others/TipsBase.ts';
import { MonCardTpl } from './MonCardTpl.ts';

/** Says that month cards have become active. Of those that began with the same payment, each is shown as the one before it closes. */
export class MonCardActTip extends TipsBase<yueka4UI, readonly number[]> {
  /** Those of which he has yet to be told. */
  private readonly begun: number[] = [];

  constructor() {
    super(yueka4UI, { special: true });
  }

  /** Comes after what the payment has brought, of which the server tells in the same breath. */
  announce(types: readonly number[]): void {
    this.begun.push(...types);
    clock.later(this, this.tell);
  }

  private tell(): void {
    if (!this.begun.length || ItemGetPanel.getMe().keepsWaiting(this, this.tell)) return;
    // what went straight into a pack has brought nothing to read
    if (!SysRef.combatChlgManager.keepsWaiting(this, this.tell)) this.open(this.begun.splice(0));
  }

  override initPanel(): void {
    this.view.btngo.on('tap', this, () => {
      // he sees the others there
      this._info = [];
      this.closeMe();
      SysRef.openMe('monCard');
    });
  }

  override renderInfo(): void {
    this.view.imgInro.resID = String(MonCardTpl.get(this._info[0]!)?.tipRes ?? '');
  }

  override afterClose(): void {
    const others = this._info.slice(1);
    if (others.length) clock.later(this, () => this.open(others));
  }
}
