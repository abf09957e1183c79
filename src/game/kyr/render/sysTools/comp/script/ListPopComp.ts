import { clock, ease, type List, Script, tween } from '#engine';

/** Lets the cells of a list grow out of nothing, one after the other. */
export class ListPopComp extends Script {
  declare owner: List;

  override onEnable(): void {
    this.exe();
  }

  /** Does it again, for a list that was filled anew. */
  exe(): void {
    const start = clock.now;
    this.owner.eachCell((cell, n) => {
      cell.scale = 0;
      tween(cell, { scale: 1 }, 60, { ease: ease.backOut, delay: start + 16 * n - clock.now, replace: true });
    });
  }
}
