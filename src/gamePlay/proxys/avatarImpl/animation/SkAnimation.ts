import { clock, loader, Skeleton, type SkeletonTemplate } from '#engine';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { getFullResUrl } from '#game/resource/loader/ResType';
import { PAUSE, SkTplRef } from './SkTplRef.ts';

/**
 * A figure or an effect that is named by its number. It is loaded when it comes onto the stage and given back when it
 * leaves; then its motion rests, and goes on when it is back.
 *
 *     unit.resID = '2101';
 *     unit.changeMotion('attack', false);
 *
 * What can't be shown, yet or at all, takes its time all the same: it comes in where it would be by now, and whoever waits
 * for its end isn't left waiting. What couldn't be loaded comes when the net is back.
 *
 * Events: "loaded", "stopped", and at the end of that frame "motionComplete".
 */
export class SkAnimation extends Skeleton {
  /** The last motion that doesn't loop has come to its end. */
  motionFinished = true;
  protected looping = true;
  private asked = 'idle';
  private begun = false;
  private _resID = '';
  private _circleT = 0;
  private _extPaused = false;
  /** What it holds at the moment, and whether that is still on its way. */
  private held = '';
  private loading = false;

  constructor() {
    super();
    this.on('display', this, this.moved);
    this.on('undisplay', this, this.moved);
    this.on('destroy', this, this.checkReleaseRef);
    this.on('stopped', this, this.motionStopped);
  }

  get resID(): string {
    return this._resID;
  }
  set resID(resID: string) {
    if (resID === this._resID) return;
    this.checkReleaseRef();
    this._resID = resID;
    this.begun = false;
    this.resChanged();
    if (this.displayed) this.checkLoadRes();
    this.checkPlayMotion();
  }

  get url(): string {
    return getFullResUrl('avatar', this._resID, `${this._resID}.sk`);
  }

  override get motion(): string {
    return this.asked;
  }

  /** How long one cycle shall take, in ms; with 0 as long as drawn. */
  get circleT(): number {
    return this._circleT;
  }
  set circleT(ms: number) {
    this._circleT = ms;
    this.pace({ cycle: ms });
  }

  /** Holds it where it is, whatever it is asked to play meanwhile. */
  get extPaused(): boolean {
    return this._extPaused;
  }
  set extPaused(paused: boolean) {
    this._extPaused = paused;
    this.checkPlayMotion();
  }

  /** Goes on with what it plays, unless it is another motion or has to begin anew. */
  changeMotion(motion: string, loop: boolean, force = false): void {
    if (!force && motion === this.asked && loop === this.looping) return;
    this.asked = motion;
    this.looping = loop;
    this.begun = false;
    if (!loop) this.motionFinished = false;
    this.motionChanged();
    this.checkPlayMotion();
  }

  override stop(): void {
    super.stop();
    this.begun = true;
    this.motionFinished = true;
  }

  /** Takes it off the stage. It can be shown again. */
  dispose(): void {
    this.removeSelf();
  }

  /** For kinds with settings of their own for what they show and how it moves. */
  protected resChanged(): void {}
  protected motionChanged(): void {}

  protected override get length(): number {
    return super.length || this._circleT || (this.loading ? Number.POSITIVE_INFINITY : 1);
  }

  protected checkLoadRes(): void {
    if (this.held || !StrTools.validResID(this._resID)) return;
    this.held = this.url;
    this.loading = true;
    this.ask();
    clock.later(this, this.checkKnown);
  }

  /**
   * What others show already. The answer comes a frame later, and the renderer would have to arrange everything around it
   * twice. Whoever has just named it may say its motion only after that, so this waits for the end of the frame.
   */
  private checkKnown(): void {
    const known = this.loading && loader.get<SkeletonTemplate>(this.held);
    if (known) this.attach(known);
  }

  private ask(): void {
    SkTplRef.refTpl(this, this.held, this.loaded);
  }

  protected checkReleaseRef(): void {
    if (!this.held) return;
    clock.cancel(this, this.ask);
    SkTplRef.releaseTpl(this, this.held);
    this.held = '';
    this.attach(null);
  }

  protected motionStopped(): void {
    this.motionFinished = true;
    clock.later(this, this.tellEnd);
  }

  /** It may only have been moved to another parent. */
  private moved(): void {
    clock.later(this, this.checkStage);
  }

  private checkStage(): void {
    if (this.displayed) this.checkLoadRes();
    else this.checkReleaseRef();
    this.checkPlayMotion();
  }

  private loaded(template: SkeletonTemplate | null): void {
    this.attach(template);
    if (!template) clock.once(PAUSE, this, this.ask);
    this.emit('loaded');
  }

  private attach(template: SkeletonTemplate | null): void {
    const before = this.length;
    this.loading = false;
    this.template = template;
    // the same moment of a cycle
    if (this._circleT) this.time *= this.length / before;
  }

  private checkPlayMotion(): void {
    if (!this.displayed || this._extPaused) {
      this.pause();
      return;
    }
    this.resume();
    if (this.begun) return;
    this.begun = true;
    this.play(this.asked, { loop: this.looping, cycle: this._circleT, force: true });
  }

  private tellEnd(): void {
    this.emit('motionComplete');
  }
}
