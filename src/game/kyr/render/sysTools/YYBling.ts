import { clock, type Sprite } from '#engine';
import { YYTween } from './YYTween.ts';

/** Lets nodes fade in and out, all in step. */
export class YYBling {
  private static readonly nodes = new Set<Sprite>();
  private static readonly shared = { alpha: 1 };
  private static started = false;

  /** The first one of all says how long a way takes, in ms. */
  static register(node: Sprite, ms = 500): void {
    YYBling.nodes.add(node);
    if (YYBling.started) return;
    YYBling.started = true;
    YYTween.to(YYBling.shared, { alpha: 0 }, ms);
    clock.frameLoop(1, YYBling, YYBling.show);
  }

  static unregister(node?: Sprite | null): void {
    if (node && YYBling.nodes.delete(node)) node.alpha = 1;
  }

  private static show(): void {
    for (const node of YYBling.nodes) {
      if (node.destroyed) YYBling.nodes.delete(node);
      else if (node.displayed && node.visible) node.alpha = YYBling.shared.alpha;
    }
  }
}
