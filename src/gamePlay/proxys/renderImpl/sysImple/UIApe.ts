import { clock, Emitter, loader, paintTexts, type Sprite, stage, tween, type View } from '#engine';
import { KYRRender } from '#game/kyr/render/KYRRender';
import { ViewComp } from '#game/kyr/render/sysTools/comp/script/ViewComp';
import { LoaderTask } from '#game/resource/loader/LoaderTask';
import { getFullResUrl } from '#game/resource/loader/ResType';
import { chilunjiazaiUI } from '#ui/chilunjiazaiUI';
import { Logger } from '#vesk/tools/log/Logger';

/** The pictures that all windows share. */
const BASE = 'baseUI.json';
/** A load that is quicker than this shows no sign of itself, in ms. */
const PATIENCE = 3000;
/** How long a gear takes to turn once, in ms. */
const TURN = 2000;

export type ViewClass<Kind extends View = View> = new () => Kind;

/**
 * Brings the view of a panel: its pictures first, then the view itself, and shows how far that is if it takes long. Event:
 * "loaded", a frame after the view was built, when all in it has found its place and is painted.
 */
export class UIApe<Kind extends View = View> extends Emitter {
  /** Those that take long have one sign together, as a frame and its page load side by side. */
  private static readonly slow = new Set<UIApe>();
  private static gears?: chilunjiazaiUI;

  private readonly viewClass: ViewClass<Kind>;
  private readonly atlas: string;
  private _view?: Kind;
  private _uiLoading = false;
  /** How much of its pictures is there. */
  private share = 0;

  /** With `isFirst` it comes before what all windows share, and without it. */
  constructor(
    viewClass: ViewClass<Kind>,
    atlas = '',
    private readonly isFirst = false,
  ) {
    super();
    this.viewClass = viewClass;
    this.atlas = atlas;
  }

  get view(): Kind | undefined {
    return this._uiLoading ? undefined : this._view;
  }

  get uiLoading(): boolean {
    return this._uiLoading;
  }

  /** Begins, unless it has begun before. */
  load(): void {
    if (this._uiLoading || this._view) return;
    this._uiLoading = true;
    if (this.isFirst || UIApe.hasBase) this.bringOwn();
    else this.bring(BASE, (base) => base && this.bringOwn());
  }

  private bringOwn(): void {
    if (this.atlas) this.bring(this.atlas, this.build);
    else this.build();
  }

  private bring(atlas: string, done: (pictures: unknown) => void): void {
    clock.once(PATIENCE, this, this.showGears);
    LoaderTask.getTask('uiAtlas').run(atlas, { owner: this, done, progress: this.showProgress, insist: true });
  }

  release(): void {
    stage.offAll(this);
    this._view?.destroy();
    this._view = undefined;
  }

  /** A panel without its pictures is still better than none; they may come later. */
  private build(): void {
    if (!this._uiLoading || this._view) return;
    clock.cancel(this, this.showGears);
    UIApe.slow.delete(this);
    UIApe.drawGears();
    this._view = new this.viewClass();
    if ('imgAdptBg' in this._view || this._view.getScript(ViewComp)?.autoHeight) {
      stage.on('resize', this, this.fitStage);
      this.fitStage();
    }
    clock.frameOnce(1, this, this.finish);
  }

  private finish(): void {
    if (this._view) paintTexts(this._view);
    this._uiLoading = false;
    this.emit('loaded');
  }

  private fitStage(): void {
    const view = this._view as View & { imgAdptBg?: Sprite };
    view.height = stage.height;
    if (view.imgAdptBg) view.imgAdptBg.height = stage.height / view.imgAdptBg.scaleY;
  }

  private static get hasBase(): boolean {
    return loader.get(getFullResUrl('uiAtlas', BASE)) !== undefined;
  }

  /** Before there is a picture of them, the loading screen tells how far it is. */
  private showGears(): void {
    if (!UIApe.hasBase) return;
    Logger.getMe().info(`面板加载缓慢：${this.atlas}`);
    UIApe.slow.add(this);
    UIApe.drawGears();
  }

  private showProgress(share: number): void {
    this.share = share;
    UIApe.drawGears();
  }

  protected override listenersChanged(): void {
    UIApe.drawGears();
  }

  /** Who has given a panel up doesn't have its sign lie over what he does instead. */
  private static drawGears(): void {
    const shares = [...UIApe.slow].filter((loader) => loader.has('loaded')).map((loader) => loader.share);
    if (!shares.length) {
      UIApe.gears?.destroy();
      UIApe.gears = undefined;
      return;
    }
    UIApe.gears ??= openGears();
    UIApe.gears.labProgress.text = `全力加载UI中...${Math.floor(Math.min(...shares) * 100)}%`;
  }
}

function openGears(): chilunjiazaiUI {
  const gears = KYRRender.myTips.addChild(new chilunjiazaiUI());
  turn(gears.imgGear1, 360);
  turn(gears.imgGear2, -360);
  return gears;
}

function turn(gear: Sprite, angle: number): void {
  gear.rotation = 0;
  tween(gear, { rotation: angle }, TURN, { onDone: () => turn(gear, angle) });
}
