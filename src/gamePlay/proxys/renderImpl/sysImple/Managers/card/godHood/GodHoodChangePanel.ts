import { shengechuandaiUI } from '#ui/shengechuandaiUI';
import { SysRef } from '../../../SysRef.ts';
import { popIn } from '../../Others/popIn.ts';
import { TipsBase } from '../../Others/TipsBase.ts';
import { CardCmd } from '../CardCmd.ts';
import type { GodHood } from './GodHood.ts';
import { GodHoodCmd } from './GodHoodCmd.ts';

/** Where the list begins: by itself, and below the worn godhood. */
const ListTop = { ALONE: 60, BELOW_WORN: 204 } as const;

/** The godhoods that a hero could wear. It is opened with the one that it wears, if any. */
export class GodHoodChangePanel extends TipsBase<shengechuandaiUI, GodHood | undefined> {
  constructor() {
    super(shengechuandaiUI, { atlas: 'zhuangbei.json' });
  }

  override initManager(): void {
    const { GODHOOD_BAG_INIT, GODHOOD_UPDATE, GODHOOD_BAG_DEL } = GodHoodCmd;
    this.listen([GODHOOD_BAG_INIT, GODHOOD_UPDATE, GODHOOD_BAG_DEL, CardCmd.CARD_REFRESH], () => this.closeMe());
  }

  override renderInfo(): void {
    const { view, _info: worn } = this;
    const { wearable } = SysRef.godhoodManager;
    view.boxEquip.visible = worn !== undefined;
    if (worn) view.boxEquip.dataSource = { godHood: worn };
    view.listEquip.top = worn ? ListTop.BELOW_WORN : ListTop.ALONE;
    view.listEquip.array = wearable.map((godHood) => ({ godHood, worn, wear: () => this.wear(godHood) }));
    view.boxEmpty.visible = !wearable.length;
    popIn(view.listEquip);
  }

  private wear(godHood: GodHood): void {
    SysRef.godhoodManager.reqChange(this._info, godHood);
    this.closeMe();
  }
}
