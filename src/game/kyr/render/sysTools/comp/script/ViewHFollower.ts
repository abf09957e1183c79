import { Script, type Sprite, View } from '#engine';

/** Lets its owner grow with the view that it is in, on stages that are higher than the layout. */
export class ViewHFollower extends Script {
  /** By half of what the view grows. */
  half = true;
  /** How high the view was laid out. */
  vH = 0;
  private height = 0;

  override onAwake(): void {
    const view = viewOf(this.owner);
    if (!view) return;
    this.height = this.owner.height;
    this.vH = view.height;
    view.on('resize', this, () => this.follow(view));
  }

  private follow(view: View): void {
    if (this.vH) this.owner.height = this.height + (view.height - this.vH) * (this.half ? 0.5 : 1);
    else this.vH = view.height;
  }
}

function viewOf(node: Sprite): View | undefined {
  for (let one = node.parent; one; one = one.parent) if (one instanceof View) return one;
  return undefined;
}
