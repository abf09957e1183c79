import { clock, loader, type SkeletonTemplate } from '#engine';
import { ResRef } from '#game/kyr/render/sysTools/ResRef';

/** Gets what is drawn, or `null` when it couldn't be loaded. */
type TplHandler<Owner> = (this: Owner, template: SkeletonTemplate | null) => void;

/** What couldn't be loaded isn't asked for again before, in ms. */
export const PAUSE = 10_000;
/** A battle gives back what it alone has shown a while ago, before the next one needs the memory. */
const AFTER_BATTLE = 20_000;

/**
 * What a figure or an effect is drawn from, shared by all who show it.
 *
 *     SkTplRef.refTpl(this, 'avatar/2101/2101.sk', this.loaded);
 *     SkTplRef.releaseTpl(this, 'avatar/2101/2101.sk');
 */
export class SkTplRef extends ResRef {
  private static readonly all = new Map<string, SkTplRef>();
  /** When it couldn't be loaded, by the frame clock. */
  private failed = Number.NEGATIVE_INFINITY;
  /** Who has asked soon after, and hears so in the next frame. */
  private readonly untold = new Set<{ owner: object }>();

  /** With `ahead` nobody waits for it yet: it comes while the line is idle. */
  static refTpl<Owner extends object>(owner: Owner, url: string, handler: TplHandler<Owner>, ahead = false): void {
    const tpl = SkTplRef.all.get(url) ?? new SkTplRef(url);
    SkTplRef.all.set(url, tpl);
    tpl.checkAddRef(owner);
    tpl.load(owner, handler, ahead);
  }

  /** The owner hears nothing more of it. */
  static releaseTpl(owner: object, url: string): void {
    loader.cancel(url, owner);
    const tpl = SkTplRef.all.get(url);
    if (!tpl) return;
    for (const one of tpl.untold) if (one.owner === owner) tpl.untold.delete(one);
    tpl.checkDelRef(owner);
  }

  static checkClearRes(): void {
    ResRef.updateRef(AFTER_BATTLE);
  }

  /** Figures come back again and again: they only lose their textures. */
  override disposeRes(): void {
    SkTplRef.all.delete(this.resName);
    if (this.resName.startsWith('effect/')) loader.release(this.resName);
    else loader.get<SkeletonTemplate>(this.resName)?.dropTextures();
  }

  private load<Owner extends object>(owner: Owner, handler: TplHandler<Owner>, ahead: boolean): void {
    if (clock.now - this.failed < PAUSE) {
      const one = { owner };
      this.untold.add(one);
      // not in the owner's name: cancelling its own calls doesn't end a load either
      clock.once(0, one, () => this.untold.delete(one) && handler.call(owner, null));
      return;
    }
    loader.load(this.resName, {
      kind: 'skeleton',
      priority: ahead ? 6 : 1,
      owner,
      done: (template) => {
        if (!template) this.failed = clock.now;
        handler.call(owner, template);
      },
    });
  }
}
