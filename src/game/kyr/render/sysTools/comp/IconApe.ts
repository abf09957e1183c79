import { clock, Image, loader, type Texture } from '#engine';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { LoaderTask } from '#game/resource/loader/LoaderTask';
import { getFullResUrl } from '#game/resource/loader/ResType';

/** How long a picture stays after its icon has left the stage, in ms: lists are scrolled back, panels opened again. */
const GRACE = 60_000;

/**
 * A picture that is named by its file, and that is only held while somebody can see it.
 *
 *     icon.resID = 'img_finger.png';
 *
 * Event: "loaded".
 */
export class IconApe extends Image {
  /** Takes its picture from the interface rather than from the icons. Set it before `resID`. */
  baseUI: boolean;
  /** Takes the size of its picture; otherwise it keeps its own. */
  resize2Text: boolean;
  private _resID = '';

  constructor(resID = '', baseUI = false, resize2Text = true) {
    super();
    this.baseUI = baseUI;
    this.resize2Text = resize2Text;
    this.on('display', this, this.show);
    this.on('undisplay', this, this.leave);
    this.on('destroy', this, this.release);
    this.resID = resID;
  }

  /** The file's name; "0" and nothing show nothing. */
  get resID(): string {
    return this._resID;
  }
  set resID(resID: string) {
    if (resID === this._resID) return;
    this.release();
    this._resID = resID;
    if (this.displayed) this.show();
  }

  /** Its name alone says what it shows. */
  protected override showSkin(): void {}

  private get task(): LoaderTask {
    return LoaderTask.getTask(this.baseUI ? 'uiACBase' : 'icon');
  }

  private show(): void {
    clock.cancel(this, this.release);
    if (this.texture || !StrTools.validResID(this._resID)) return;
    const { task } = this;
    const known = loader.get<Texture>(getFullResUrl(task.resType, this._resID));
    if (known) {
      task.addRefOnce(this, this._resID);
      this.take(known);
    } else task.run(this._resID, { owner: this, done: this.came, insist: true });
  }

  /** By now it may show something else, or nobody may see it. */
  private came(texture: unknown, { resID }: { resID?: string | number }): void {
    if (texture && resID === this._resID && this.displayed) this.take(texture as Texture);
  }

  private take(texture: Texture): void {
    if (this.resize2Text) {
      this.width = undefined;
      this.height = undefined;
    }
    this.texture = texture;
    this.emit('loaded');
  }

  private leave(): void {
    clock.once(GRACE, this, this.release);
  }

  private release(): void {
    clock.cancel(this, this.release);
    this.texture = null;
    if (StrTools.validResID(this._resID)) this.task.clearRefOnce(this, this._resID);
  }
}
