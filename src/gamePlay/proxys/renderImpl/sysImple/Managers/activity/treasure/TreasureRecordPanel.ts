import { jiluUI } from '#ui/jiluUI';
import { TipsBase } from '../../Others/TipsBase.ts';

/** What the player's draws have brought, a line of rich text each. */
export class TreasureRecordPanel extends TipsBase<jiluUI, { log: readonly { desc: string }[] }> {
  constructor() {
    super(jiluUI);
  }

  override renderInfo(): void {
    this.view.listSelfLog.array = this._info.log;
    this.view.boxEmptyTip.visible = !this._info.log.length;
  }
}
