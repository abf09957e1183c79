import { clock, type List, Script, type Sprite } from '#engine';

/**
 * Lets an arrow beside its list be seen while there is more to scroll to, in place of the one that a list has by itself when
 * it ends with a whole row.
 */
export class MoreArrow extends Script {
  declare owner: List;
  /** The name of the arrow among the list's siblings. */
  arrow = 'imgArrow';
  /** That of one on its other side, if there is one: it is seen while there is something to scroll back to. */
  back = '';

  override onAwake(): void {
    this.owner.moreSkin = '';
    this.owner.scrollBar.on('change', this, this.show);
    // how far it can be scrolled is known only when it has been laid out
    for (const event of ['fill', 'resize'] as const) this.owner.on(event, this, () => clock.later(this, this.show));
  }

  private show(): void {
    const { parent, scrollBar } = this.owner;
    const arrow = parent?.getChild<Sprite>(this.arrow);
    const back = this.back ? parent?.getChild<Sprite>(this.back) : undefined;
    if (arrow) arrow.visible = scrollBar.value < scrollBar.max - 1;
    if (back) back.visible = scrollBar.value > 1;
  }
}
