import { getFullResUrl } from '#game/resource/loader/ResType';
import { GodHoodChangeCellUI } from '#ui/cells/GodHoodChangeCellUI';
import type { GodHood } from '../GodHood.ts';

interface Offer {
  godHood: GodHood;
  /** What the hero wears now. */
  worn?: GodHood;
  /** The worn one itself has none. */
  wear?(): void;
}

/** A godhood, and how its score compares with that of the worn one. */
export class GodHoodChangeCell extends GodHoodChangeCellUI<Offer> {
  override onAwake(): void {
    this.use.on('tap', this, () => this.dataSource?.wear?.());
  }

  protected override showData({ godHood, worn = godHood, wear }: Offer): void {
    const { cp } = godHood.godHoodTpl!;
    const gain = cp - worn.godHoodTpl!.cp;
    this.boxIcon.dataSource = godHood;
    this.labName.text = godHood.baseInfo!.name;
    this.labcp.text = cp;
    this.tip.visible = gain !== 0;
    this.tip.skin = getFullResUrl('uiClip', 'zhuangbei', gain > 0 ? 'img_jt2.png' : 'img_jt1.png');
    this.use.visible = wear !== undefined;
    this.labWorn.visible = !wear;
  }
}
