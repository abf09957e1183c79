/*
 * Keeps a label on the debug layer with the engine's counts, followed by the chain of nodes that
 * was pressed last. A press rebuilds the chain and redraws at once; the clock redraws each second,
 * so the counts stay current while the chain stays as it was.
 */
import { clock, Label, loader, type Sprite, stage, type Touch } from '#engine';
import { KYRRender } from '#game/kyr/render/KYRRender';

/**
 * The sum starts at 1 for the node itself: a leaf gives 1, a parent of two leaves 3.
 */
const countOf = (node: Sprite): number => node.children.reduce((sum, child) => sum + countOf(child), 1);

/** Tells what the engine holds, and what was pressed last with all that it lies in. */
export class Inspector {
  private static me?: Inspector;
  private readonly label = KYRRender.myDebug.addChild(new Label());
  private pressed: string[] = [];

  /**
   * Names the class instead of `this`, because the shortcut table calls it as a bare function.
   */
  static switchOn(): void {
    Inspector.me ??= new Inspector();
  }

  private constructor() {
    Object.assign(this.label, { x: 12, y: 140, fontSize: 20, color: '#7dff9a', stroke: 4, mouseEnabled: false });
    stage.on('press', this, this.inspect);
    clock.loop(1000, this, this.show);
    this.show();
  }

  private inspect({ target }: Touch): void {
    this.pressed = [];
    // Goes from the pressed node up to the root, so the innermost comes first.
    for (let node: Sprite | null | undefined = target; node; node = node.parent) {
      const [x, y, width, height] = [node.x, node.y, node.width, node.height].map(Math.round);
      this.pressed.push(`${node.name || node.constructor.name} ${x},${y} ${width}×${height}`);
    }
    this.show();
  }

  private show(): void {
    const counts = `节点 ${countOf(stage)}  定时 ${clock.pending}  资源 ${loader.kept}  加载中 ${loader.pending}`;
    this.label.text = [counts, ...this.pressed].join('\n');
  }
}
