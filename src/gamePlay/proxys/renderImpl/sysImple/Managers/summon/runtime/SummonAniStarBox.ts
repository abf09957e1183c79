import { SummonAniStarBoxUI } from '#ui/cells/SummonAniStarBoxUI';
import { clearEffects, playThenLoop } from '../revealEffects.ts';

const TWINKLE = 1032;

/** A star of the special show, which flashes as it comes. */
export class SummonAniStarBox extends SummonAniStarBoxUI<{ isNew: boolean }> {
  protected override showData(star: { isNew: boolean }): void {
    if (!star?.isNew) return;
    star.isNew = false;
    clearEffects(this.boxEff);
    playThenLoop(this.boxEff, TWINKLE);
  }
}
