import { clock, Image, loader, type Sprite, type Texture } from '#engine';
import { device } from '#game/kyr/bootstrap/device';
import { LoaderTask } from '#game/resource/loader/LoaderTask';
import { getFullResUrl } from '#game/resource/loader/ResType';

/** How long a picture stays after its image has left the stage, in ms. iOS has no memory to spare. */
const GRACE = 120_000;
/** What all windows share. Texts that float may come before it, and ask for no picture of it by itself: there is none. */
const BASE = 'baseUI.json';

/**
 * The image of all layouts. A picture that is a file of its own, such as a background, is only held while somebody can see
 * it, and a while longer. A view keeps those of all its images by its flag `cacheImg`.
 */
export class SkinImage extends Image {
  /** The picture of its own that it shows. */
  private single = '';

  constructor() {
    super();
    this.on('display', this, this.arrive);
    this.on('undisplay', this, this.leave);
    this.on('destroy', this, this.release);
  }

  protected override showSkin(skin: string): void {
    this.release();
    this.single = loader.isOnAtlas(skin) ? '' : skin;
    if (!this.single) {
      super.showSkin(skin);
      return;
    }
    // it may still show one that it didn't have to hold
    this.texture = null;
    if (this.displayed || loader.get(skin)) this.arrive();
    if (!this.displayed) this.leave();
  }

  private get task(): LoaderTask {
    return LoaderTask.getTask('uiAtlasClip');
  }

  private arrive(): void {
    clock.cancel(this, this.release);
    const { single, task } = this;
    if (!single || this.texture) return;
    const texture = loader.get<Texture>(single);
    if (texture) {
      task.addRefOnceByUrl(this, single);
      this.take(texture);
    } else if (single.startsWith(getFullResUrl('uiACBase', '')) && loader.isBringing(getFullResUrl('uiAtlas', BASE))) {
      LoaderTask.getTask('uiAtlas').run(BASE, { owner: this, done: () => this.showSkin(this.skin) });
    } else {
      const loading = LoaderTask.getTask('uiAtlasClip', !this.opaque);
      // what fills a page comes before all that lies on it
      if (this.opaque) loading.prio = 0;
      loading.runByUrl(single, { owner: this, done: this.came, insist: true });
    }
  }

  /** By now it may show something else. */
  private came(texture: unknown, { url }: { url: string }): void {
    if (texture && url === this.single) this.take(texture as Texture);
  }

  private take(texture: Texture): void {
    this.texture = texture;
    this.emit('loaded');
  }

  private leave(): void {
    if (!this.single || this.isKept) return;
    if (device.ios) this.release();
    else clock.once(GRACE, this, this.release);
  }

  private release(): void {
    clock.cancel(this, this.release);
    if (!this.single) return;
    this.texture = null;
    this.task.clearRefOnceByUrl(this, this.single);
  }

  private get isKept(): boolean {
    for (let one: Sprite | null = this.parent; one; one = one.parent)
      if ('cacheImg' in one && one.cacheImg) return true;
    return false;
  }
}
