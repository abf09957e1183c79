/*
 * Draws one stage of the trail from its data: a vein picture by difficulty, the stage's number,
 * and three stars, won or not.
 */
import { getFullResUrl } from '#game/resource/loader/ResType';
import { GemStageBoxUI } from '#ui/cells/GemStageBoxUI';
import { type Stage, stageNumber } from '../Progress.ts';
import { starLook } from '../starLooks.ts';

/** A stage on the trail, with its stars. */
export class GemStageBox extends GemStageBoxUI<Stage> {
  protected override showData({ tpl, stars }: Stage): void {
    this.imgVein.skin = getFullResUrl('uiAtlasClip', 'guanfuxuanshang', `vein-${tpl.difficulty}.png`);
    // Hard stages show their number without the offset: 103 reads as 3.
    this.labName.text = `第${stageNumber(tpl.pass)}关`;
    for (const [i, star] of [this.star0, this.star1, this.star2].entries()) {
      star.skin = getFullResUrl('uiACBase', starLook(stars[i]).pic);
    }
  }
}
