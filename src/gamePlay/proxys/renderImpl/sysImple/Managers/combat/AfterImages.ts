import { battleClock, Skeleton, Sprite } from '#engine';
import { MyFilters } from '#game/kyr/render/sysTools/MyFilters';
import { CombatTween } from '#gamePlay/proxys/avatarImpl/animation/CombatTween';
import { MotionCfg } from '#gamePlay/proxys/avatarImpl/animation/MotionCfg';
import type { CombatStage } from './CombatStage.ts';

const EVERY = 80;
const FADE = 300;
const QUIET: readonly string[] = [MotionCfg.IDLE, MotionCfg.DIE, MotionCfg.BEATEN];

/** What a risen hero leaves behind as he strikes: pale images of himself, where he was a moment ago. */
export class AfterImages {
  private readonly shown = new Set<Sprite>();

  constructor(private readonly stage: CombatStage) {}

  set running(runs: boolean) {
    if (!runs) battleClock.cancel(this, this.leaveOne);
    else if (!battleClock.has(this, this.leaveOne)) battleClock.loop(EVERY, this, this.leaveOne);
  }

  clear(): void {
    this.running = false;
    for (const image of this.shown) {
      CombatTween.clearAll(image);
      image.destroy();
    }
    this.shown.clear();
  }

  private leaveOne(): void {
    const { model, moving, root } = this.stage;
    if (!model || !root.visible || !root.displayed || (!moving && QUIET.includes(model.doll.motion))) return;
    const { parent } = root;
    const image = parent!.addChildAt(new Sprite(), parent!.children.indexOf(root));
    image.zOrder = root.zOrder;
    image.filters = [MyFilters.getAddClrFilter(100, 100, 100)];
    for (const layer of model.doll.aniUnitArr) {
      const copy = image.addChild(new Skeleton(layer.template));
      copy.copyFrom(layer);
      copy.stop();
      copy.scaleX = layer.scaleX;
    }
    for (let node: Sprite = model.doll; node !== parent; node = node.parent!) {
      image.pos(node.x + node.scaleX * image.x, node.y + node.scaleY * image.y);
      image.scaleX *= node.scaleX;
      image.scaleY *= node.scaleY;
    }
    this.shown.add(image);
    CombatTween.to<Sprite>(image, { alpha: 0 }, FADE, undefined, () => {
      this.shown.delete(image);
      image.destroy();
    });
  }
}
