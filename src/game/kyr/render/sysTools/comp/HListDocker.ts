import { type List, Script } from '#engine';

/** Makes a list as wide as its cells need. */
export class HListDocker extends Script {
  declare owner: List;
  cellW = 111;
  /** No wider than this, and it scrolls; 0 for any width. */
  maxW = 0;

  override onAwake(): void {
    this.owner.on('fill', this, this.fit);
    this.owner.refresh();
  }

  private fit(): void {
    const { owner, cellW, maxW } = this;
    const count = owner.array.length;
    const width = Math.max(0, cellW * count + (count - 1) * owner.spaceX);
    owner.width = maxW > 0 ? Math.min(width, maxW) : width;
  }
}
