import type { AttrEntry } from '#game/resource/pattern/attrLists';
import { RuneRollCellUI } from '#ui/cells/RuneRollCellUI';

/** An attribute of a roll; without one, the place of one that is yet to be rolled. */
export class RuneRollCell extends RuneRollCellUI<Partial<AttrEntry>> {
  protected override showData({ type, value = 0 }: Partial<AttrEntry>): void {
    this.imgBg.skin = `ui/combine/${type ? 'img_jianbian' : 'img_hszz'}.png`;
    this.labRandom.visible = !type;
    this.boxAttr.visible = Boolean(type);
    if (type) this.boxAttr.dataSource = { type, value };
  }
}
