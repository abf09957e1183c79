import type { StatusTpl } from '#game/resource/pattern/StatusTpl';
import { buffboxUI } from '#ui/buffboxUI';

/** A status in the tip of a skill, as high as its words. */
export class BuffUI extends buffboxUI {
  setData(status: StatusTpl): void {
    this.boxCell.dataSource = status;
    this.height = this.boxCell.height + 2 * this.boxCell.y;
  }
}
