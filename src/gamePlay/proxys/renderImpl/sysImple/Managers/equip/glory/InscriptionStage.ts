import { stopTweens, tween } from '#engine';
import { FontColor } from '#game/kyr/render/sysTools/comp/script/FontColor';
import { InscriptionStageUI } from '#ui/cells/InscriptionStageUI';

/** A seal that is lit once its stage is completed. */
export class InscriptionStage extends InscriptionStageUI {
  /** Without words there is no such stage. */
  show(words: string | undefined, completed: boolean): void {
    this.labDesc.text = words ?? '';
    this.imgAttrBg.visible = words !== undefined;
    this.light(completed);
  }

  light(lit: boolean): void {
    const { line, actImg, maskImg } = this;
    stopTweens(line);
    stopTweens(maskImg);
    line.visible = actImg.visible = lit;
    maskImg.visible = !lit;
    line.scaleY = maskImg.alpha = 1;
    FontColor.of(this.labDesc).colorState = lit ? 1 : 0;
  }

  /** Towards the end of an effect of so many ms the line runs down to the seal, which then comes out of its shade. */
  kindle(cycle: number): void {
    const { line, actImg, maskImg } = this;
    line.visible = actImg.visible = true;
    line.scaleY = 0;
    tween(line, { scaleY: 1 }, 0.22 * cycle, { delay: 0.58 * cycle });
    tween(maskImg, { alpha: 0 }, 0.2 * cycle, { delay: 0.8 * cycle });
  }
}
