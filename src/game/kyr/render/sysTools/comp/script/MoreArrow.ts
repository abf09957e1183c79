import { clock, type List, Script, type Sprite } from '#engine';

/** Lets an arrow beside its list be seen while there is more to scroll to. */
export class MoreArrow extends Script {
  declare owner: List;
  /** The name of the arrow among the list's siblings. */
  arrow = 'imgArrow';

  override onAwake(): void {
    this.owner.scrollBar.on('change', this, this.show);
    // how far it can be scrolled is known only when it has been laid out
    for (const event of ['fill', 'resize'] as const) this.owner.on(event, this, () => clock.later(this, this.show));
  }

  private show(): void {
    const { parent, scrollBar } = this.owner;
    const arrow = parent?.getChild<Sprite>(this.arrow);
    if (arrow) arrow.visible = scrollBar.value < scrollBar.max - 1;
  }
}
