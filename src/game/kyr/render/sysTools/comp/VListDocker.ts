import { type List, Script } from '#engine';

/** Makes a list as high as its rows need. */
export class VListDocker extends Script {
  declare owner: List;
  cellH = 114;
  /** No more rows, and no higher than this, and it scrolls; 0 for any height. */
  maxRow = 0;
  maxH = 0;

  override onAwake(): void {
    this.owner.on('fill', this, this.fit);
    this.owner.refresh();
  }

  private fit(): void {
    const { owner, cellH, maxRow, maxH } = this;
    const rows = Math.ceil(owner.array.length / owner.repeatX);
    const shown = maxRow > 0 ? Math.min(rows, maxRow) : rows;
    const height = Math.max(0, cellH * shown + (shown - 1) * owner.spaceY);
    owner.height = maxH > 0 ? Math.min(height, maxH) : height;
  }
}
