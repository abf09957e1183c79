import { clock } from '#engine';
import { getFullResUrl } from '#game/resource/loader/ResType';
import { EffectConfigTpl } from '#game/resource/pattern/EffectConfigTpl';
import { settingsOf } from '../settingsOf.ts';
import { SkAnimation } from './SkAnimation.ts';

/** An effect, placed and timed by its table. Played once it leaves by itself at its end. */
export class SkEffect extends SkAnimation {
  /** Whether it leaves after a motion that doesn't loop. */
  onceEff = true;
  /** Called at that moment instead. */
  stopCb?: (effect: this) => void;
  private rows: Readonly<Record<string, EffectConfigTpl>> | null = null;

  override get url(): string {
    return getFullResUrl('effect', this.resID, `${this.resID}.sk`);
  }

  /** What the table says of the motion that it plays. */
  get cfgTpl(): EffectConfigTpl | undefined {
    return this.rows?.[this.motion];
  }

  protected override resChanged(): void {
    this.rows = settingsOf(EffectConfigTpl, this.resID);
    this.pivotX = 0;
    this.pivotY = 0;
    this.scale = 1;
    this.circleT = 0;
    this.blend = 'normal';
    this.motionChanged();
  }

  protected override motionChanged(): void {
    const row = this.cfgTpl;
    if (!row) return;
    this.pivotX = row.pivotX;
    this.pivotY = row.pivotY;
    this.scale = row.scale || 1;
    this.circleT = row.cycleTime;
    if (row.addBlend) this.blend = 'add';
  }

  protected override motionStopped(): void {
    super.motionStopped();
    if (this.onceEff && !this.looping) clock.later(this, this.leave);
  }

  private leave(): void {
    if (this.stopCb) this.stopCb(this);
    else this.dispose();
  }
}
