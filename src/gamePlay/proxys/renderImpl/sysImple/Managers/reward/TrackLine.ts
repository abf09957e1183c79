import type { Sprite } from '#engine';
import { getFullResUrl } from '#game/resource/loader/ResType';
import { TrackLineUI } from '#ui/cells/TrackLineUI';

/** A step on a line of progress. A half of the line without a share isn't there. */
interface LineStep {
  label: string;
  reached: boolean;
  up?: number;
  down?: number;
}

/** The marker of a step with the line above and below it. The rows of a list draw one line together. */
export class TrackLine extends TrackLineUI<LineStep> {
  protected override showData({ label, reached, up, down }: LineStep): void {
    this.labPro.text = label;
    this.labPro.color = reached ? '#5f4324' : '#ffffff';
    this.imgAv.skin = getFullResUrl('uiACBase', reached ? 'img_keling.png' : 'img_yiling.png');
    this.showHalf(this.imgUpBg, this.imgUpProg, 0, up);
    this.showHalf(this.imgDownBg, this.imgDownProg, 1, down);
  }

  private showHalf(rail: Sprite, bar: Sprite, half: number, share?: number): void {
    const length = this.height / 2;
    rail.visible = share !== undefined;
    bar.visible = Boolean(share);
    rail.y = half * length;
    bar.y = rail.y;
    rail.height = length;
    bar.height = length * (share ?? 0);
  }
}
