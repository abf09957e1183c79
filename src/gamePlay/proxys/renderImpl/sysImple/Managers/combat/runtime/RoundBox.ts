import { getFullResUrl } from '#game/resource/loader/ResType';
import { RoundBoxUI } from '#ui/cells/RoundBoxUI';

interface SeriesScore {
  /** How many battles have been fought, and of how many. */
  round: number;
  max?: number;
  /** A bit for each that was won, the first one lowest. */
  bit: number;
}

/** How a series stands: a mark for each of its battles. */
export class RoundBox extends RoundBoxUI<SeriesScore> {
  protected override showData({ round, bit, max = 3 }: SeriesScore): void {
    this.listMarks.array = Array.from({ length: max }, (_, i) => ({
      imgResult: {
        visible: i < round,
        skin: getFullResUrl('uiACBase', bit & (1 << i) ? 'img_sheng.png' : 'img_bai.png'),
      },
    }));
    this.width = this.listMarks.width;
  }
}
