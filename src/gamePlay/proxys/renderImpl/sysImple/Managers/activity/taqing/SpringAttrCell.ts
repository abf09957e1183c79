/*
 * Draws one attribute step of the blessing, bright if it is the current one and dim if not.
 * `BlessingStep` and `starOf` are also used by the cell of the idle income, so both lists mark
 * their steps alike.
 */
import { getFullResUrl } from '#game/resource/loader/ResType';
import { SpringAttrCellUI } from '#ui/cells/SpringAttrCellUI';

export interface BlessingStep {
  desc: string;
  isCurrent: boolean;
}

export const starOf = ({ isCurrent }: BlessingStep): string =>
  getFullResUrl('uiAtlasClip', 'huodong', isCurrent ? 'img_jh1.png' : 'img_jh2.png');

/** The attributes that so many stars bring. */
export class SpringAttrCell extends SpringAttrCellUI<BlessingStep> {
  protected override showData(step: BlessingStep): void {
    this.got.visible = step.isCurrent;
    this.star.skin = starOf(step);
    this.labAttr.text = step.desc;
    this.labAttr.color = step.isCurrent ? '#f4f4f4' : '#7d7171';
  }
}
