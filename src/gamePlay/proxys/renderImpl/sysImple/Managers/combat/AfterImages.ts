import { battleClock, Skeleton, Sprite } from '#engine';
import { MyFilters } from '#game/kyr/render/sysTools/MyFilters';
import { CombatTween } from '#gamePlay/proxys/avatarImpl/animation/CombatTween';
import type { DollAnimation } from '#gamePlay/proxys/avatarImpl/animation/DollAnimation';
import { MotionCfg } from '#gamePlay/proxys/avatarImpl/animation/MotionCfg';
import type { CombatStage } from './CombatStage.ts';

const EVERY = 80;
const FADE = 300;
/** One for all: the renderer knows few different ones at a time. */
const PALE = [MyFilters.getAddClrFilter(100, 100, 100)];
const QUIET: readonly string[] = [MotionCfg.IDLE, MotionCfg.DIE, MotionCfg.BEATEN];

/** What a risen hero leaves behind as he strikes: pale images of himself, where he was a moment ago. */
export class AfterImages {
  /** One that has faded is the next one: whatever comes or goes lets the renderer arrange the whole battlefield anew. */
  private readonly trail = new Sprite();
  private _running = false;

  constructor(private readonly stage: CombatStage) {
    this.trail.filters = PALE;
  }

  set running(runs: boolean) {
    this._running = runs;
    if (runs && !battleClock.has(this, this.leaveOne)) battleClock.loop(EVERY, this, this.leaveOne);
  }

  clear(): void {
    this._running = false;
    battleClock.cancel(this, this.leaveOne);
    this.trail.removeSelf();
    for (const image of [...this.trail.children]) {
      CombatTween.clearAll(image);
      image.destroy();
    }
  }

  /** They wait to be the next ones. */
  private hideAll(): void {
    for (const image of this.trail.children) {
      CombatTween.clearAll(image);
      image.alpha = 0;
    }
  }

  private leaveOne(): void {
    const { trail } = this;
    const { model, moving, root } = this.stage;
    const isSeen = this._running && root.visible && root.displayed;
    if (model && isSeen && (moving || !QUIET.includes(model.doll.motion))) {
      trail.zOrder = root.zOrder;
      const { parent } = root;
      if (trail.parent !== parent) {
        // in another layer the others would stand elsewhere
        this.hideAll();
        parent!.addChildAt(trail, parent!.children.indexOf(root));
      }
      this.leave(model.doll);
    } else if (trail.children.every(({ alpha }) => alpha === 0)) {
      trail.removeSelf();
      if (!this._running) battleClock.cancel(this, this.leaveOne);
    }
  }

  private leave(doll: DollAnimation): void {
    const { trail } = this;
    const image = trail.children.find(({ alpha }) => alpha === 0) ?? trail.addChild(new Sprite());
    const layers = doll.aniUnitArr;
    while (image.children.length > layers.length) image.children.at(-1)!.destroy();
    for (const [i, layer] of layers.entries()) {
      const copy = (image.children[i] as Skeleton | undefined) ?? image.addChild(new Skeleton());
      copy.template = layer.template;
      copy.copyFrom(layer);
      copy.stop();
      copy.scaleX = layer.scaleX;
    }
    image.pos(0, 0).scale = 1;
    for (let node: Sprite = doll; node !== trail.parent; node = node.parent!) {
      image.pos(node.x + node.scaleX * image.x, node.y + node.scaleY * image.y);
      image.scaleX *= node.scaleX;
      image.scaleY *= node.scaleY;
    }
    image.alpha = 1;
    CombatTween.to<Sprite>(image, { alpha: 0 }, FADE);
  }
}
