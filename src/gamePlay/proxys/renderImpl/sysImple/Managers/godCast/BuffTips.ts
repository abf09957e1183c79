import { StatusTpl } from '#game/resource/pattern/StatusTpl';
import { buff1UI } from '#ui/buff1UI';
import type { Skill } from '../card/strength/Way.ts';
import { TipsBase } from '../Others/TipsBase.ts';

/** A status that a mode gives to a whole side, in words. */
export class BuffTips extends TipsBase<buff1UI, Skill> {
  constructor() {
    super(buff1UI);
  }

  showMe(status: Skill): void {
    this.open(status);
  }

  override renderInfo(): void {
    const { dwBaseId, dwLevel } = this._info;
    const levels = StatusTpl.get(dwBaseId);
    this.view.boxCell.dataSource = levels?.[dwLevel] ?? null;
  }
}
