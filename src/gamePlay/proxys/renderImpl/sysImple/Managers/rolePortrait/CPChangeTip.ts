import { clock, type Sprite, stopTweens, tween } from '#engine';
import { KYRRender } from '#game/kyr/render/KYRRender';
import { UIStage } from '#game/kyr/render/UIStage';
import { zhanlidonghuaUI } from '#ui/zhanlidonghuaUI';
import { ManagerBase } from '../ManagerBase.ts';

/** How long each step takes, in ms. */
const Time = { TICK: 30, COUNT: 600, RISE: 600, HOLD: 1000, FADE: 300 } as const;
const RISE = 40;
const MARGINS = 100;
/** From the upper edge, where it is dark behind a window. */
const TOP = 16;

/**
 * The banner that counts the player's combat power up whenever it has risen. It takes no taps. On a page it stands in the middle,
 * where heroes do; there it would cover what a window says, and stands above that.
 */
export class CPChangeTip extends ManagerBase<zhanlidonghuaUI> {
  private oldCp = 0;
  private newCp = 0;
  private began = 0;
  private restingY = 0;
  private middle = 0;

  constructor() {
    super(zhanlidonghuaUI, { layer: 'myAlert', fixUI: true, noShield: true, strict4Close: true });
  }

  showCPChange(oldCp: number, newCp: number): void {
    this.oldCp = oldCp;
    this.newCp = newCp;
    this.openMe();
  }

  override initPanel(): void {
    const { view } = this;
    this.restingY = view.boxAddCP.y;
    this.middle = view.centerY!;
    view.labCurCP.on('loaded', this, this.arrange);
    view.labAddCP.on('loaded', this, this.arrange);
  }

  override afterOpen(): void {
    const { view } = this;
    this.stop();
    this.began = clock.now;
    view.centerY = this.middle;
    this.clearWindow();
    UIStage.getInstance().on('change', this, this.clearWindow);
    view.alpha = 1;
    view.labCurCP.text = String(this.oldCp);
    view.labAddCP.text = `+${this.newCp - this.oldCp}`;
    view.boxAddCP.visible = false;
    view.boxAddCP.y = this.restingY + RISE;
    this.arrange();
    clock.loop(Time.TICK, this, this.count);
    const fade = () => tween<Sprite>(view, { alpha: 0 }, Time.FADE, { delay: Time.HOLD, onDone: () => this.closeMe() });
    tween<Sprite>(view.boxAddCP, { y: this.restingY }, Time.RISE, { delay: Time.COUNT, onDone: fade });
  }

  override afterClose(): void {
    this.stop();
  }

  private clearWindow(): void {
    const { view } = this;
    const { height } = KYRRender.myAlert;
    const window = UIStage.getInstance().topPanel;
    if (window && window.height < height) view.centerY = TOP + (view.height - height) / 2;
  }

  private count(): void {
    const { labCurCP, boxAddCP } = this.view;
    const share = Math.min(clock.now - this.began, Time.COUNT) / Time.COUNT;
    labCurCP.text = String(this.oldCp + Math.floor((this.newCp - this.oldCp) * share));
    if (share < 1) return;
    boxAddCP.visible = true;
    clock.cancel(this, this.count);
  }

  /** Everything stands where it will at the end of the count. */
  private arrange(): void {
    const { labCurCP, labAddCP, boxAddCP, imgBg, width } = this.view;
    const shown = labCurCP.text;
    labCurCP.text = String(this.newCp);
    const both = labCurCP.textWidth + labAddCP.textWidth;
    labCurCP.x = (width - both) / 2;
    boxAddCP.x = labCurCP.x + labCurCP.textWidth;
    labCurCP.text = shown;
    imgBg.width = both + MARGINS;
  }

  private stop(): void {
    UIStage.getInstance().off('change', this, this.clearWindow);
    clock.cancel(this, this.count);
    stopTweens(this.view);
    stopTweens(this.view.boxAddCP);
  }
}
