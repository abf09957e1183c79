import { getFullResUrl } from '#game/resource/loader/ResType';
import { ModelConfigTpl } from '#game/resource/pattern/ModelConfigTpl';
import { settingsOf } from '../settingsOf.ts';
import { ComBatSkEffect } from './ComBatSkEffect.ts';
import { MotionCfg } from './MotionCfg.ts';

/** A figure without a role, such as one that an icon shows: after each motion it stands again. */
export class SkModel extends ComBatSkEffect {
  override onceEff = false;
  private row: ModelConfigTpl | null = null;

  override get url(): string {
    return getFullResUrl('avatar', this.resID, `${this.resID}.sk`);
  }

  protected override resChanged(): void {
    this.row = settingsOf(ModelConfigTpl, this.resID);
    this.motionChanged();
  }

  protected override motionChanged(): void {
    this.circleT = Number(this.row?.[this.motion as keyof ModelConfigTpl] ?? 0);
  }

  protected override motionStopped(): void {
    super.motionStopped();
    this.changeMotion(MotionCfg.IDLE, true);
  }
}
