import { clock, loader, type SkeletonTemplate } from '#engine';
import { ResRef } from '#game/kyr/render/sysTools/ResRef';

/** Gets what is drawn, or `null` when it couldn't be loaded. */
export type TplHandler<Owner> = (this: Owner, template: SkeletonTemplate | null) => void;

/** A battle gives back what it alone has shown a while ago, before the next one needs the memory. */
const AFTER_BATTLE = 20_000;

/**
 * What a figure or an effect is drawn from, shared by all who show it.
 *
 *     SkTplRef.refTpl(this, 'avatar/2101/2101.sk', this.loaded);
 *     SkTplRef.releaseTpl(this, 'avatar/2101/2101.sk');
 *
 * One that couldn't be loaded is tried again once nobody has asked for it for as long as others are kept.
 */
export class SkTplRef extends ResRef {
  private static readonly all = new Map<string, SkTplRef>();
  private failed = false;
  /** Each address has one of its own: the clock tells calls apart by owner and function, and an owner may ask for many. */
  private readonly failAgain = function <Owner>(this: Owner, handler: TplHandler<Owner>): void {
    handler.call(this, null);
  };

  static refTpl<Owner extends object>(owner: Owner, url: string, handler: TplHandler<Owner>): void {
    const tpl = SkTplRef.all.get(url) ?? new SkTplRef(url);
    SkTplRef.all.set(url, tpl);
    tpl.checkAddRef(owner);
    tpl.load(owner, handler);
  }

  /** The owner hears nothing more of it. */
  static releaseTpl(owner: object, url: string): void {
    loader.cancel(url, owner);
    const tpl = SkTplRef.all.get(url);
    if (!tpl) return;
    clock.cancel(owner, tpl.failAgain);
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

  private load<Owner extends object>(owner: Owner, handler: TplHandler<Owner>): void {
    if (this.failed) {
      clock.alsoOnce(0, owner, this.failAgain, handler);
      return;
    }
    loader.load(this.resName, {
      kind: 'skeleton',
      owner,
      done: (template) => {
        this.failed = !template;
        handler.call(owner, template);
      },
    });
  }
}
