import { clock, type List, Panel, Script, type ScrollBar, type Sprite } from '#engine';

/** What is hidden of a row when only its edge is. No arrow leads there. */
const EDGE = 12;

/**
 * Lets an arrow beside its list or panel be seen while there is more to scroll to, in place of the one that a list has by
 * itself when it ends with a whole row.
 */
export class MoreArrow extends Script {
  declare owner: List | Panel;
  /** The name of the arrow among its owner's siblings. */
  arrow = 'imgArrow';
  /** That of one on its other side, if there is one: it is seen while there is something to scroll back to. */
  back = '';

  override onAwake(): void {
    const { owner } = this;
    if (!(owner instanceof Panel)) owner.moreSkin = '';
    this.scrollBar.on('change', this, this.show);
    // how far it can be scrolled is known only when it has been laid out
    for (const event of ['fill', 'resize'] as const) owner.on(event, this, () => clock.later(this, this.show));
  }

  private get scrollBar(): ScrollBar {
    const { owner } = this;
    return owner instanceof Panel ? owner.vertical : owner.scrollBar;
  }

  private show(): void {
    const { scrollBar, owner } = this;
    const { parent } = owner;
    const arrow = parent?.getChild<Sprite>(this.arrow);
    const back = this.back ? parent?.getChild<Sprite>(this.back) : undefined;
    if (arrow) arrow.visible = scrollBar.value < scrollBar.max - EDGE;
    if (back) back.visible = scrollBar.value > EDGE;
  }
}
