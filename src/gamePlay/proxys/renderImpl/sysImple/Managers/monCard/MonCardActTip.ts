import { yueka4UI } from '#ui/yueka4UI';
import { SysRef } from '../../SysRef.ts';
import { TipsBase } from '../Others/TipsBase.ts';
import { MonCardTpl } from './MonCardTpl.ts';

/** Says that the month card of a type has become active. */
export class MonCardActTip extends TipsBase<yueka4UI, number> {
  constructor() {
    super(yueka4UI);
  }

  override initPanel(): void {
    this.view.btngo.on('tap', this, () => {
      this.closeMe();
      SysRef.openMe('monCard');
    });
  }

  override renderInfo(): void {
    this.view.imgInro.resID = String(MonCardTpl.get(this._info)?.tipRes ?? '');
  }
}
