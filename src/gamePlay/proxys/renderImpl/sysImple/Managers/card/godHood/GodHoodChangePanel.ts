/*
 * Lists the loose godhoods that can be worn, below the one that the hero has on, and asks for the
 * exchange when one is picked. Each draw reads both anew from the managers, so a redraw after a
 * change in the bag or of a hero is enough. Picking one sends the request and closes the panel.
 */
import { shengechuandaiUI } from '#ui/shengechuandaiUI';
import { SysRef } from '../../../SysRef.ts';
import { popIn } from '../../Others/popIn.ts';
import { TipsBase } from '../../Others/TipsBase.ts';
import { getCard } from '../bagQueries.ts';
import { CardCmd } from '../CardCmd.ts';
import { type GodHood, godHoodOn } from './GodHood.ts';
import { GODHOOD_CALLS } from './GodHoodCmd.ts';

/** Where the list begins: by itself, and below the worn godhood. */
const ListTop = { ALONE: 60, BELOW_WORN: 204 } as const;

/** The godhoods that a hero could wear. It is opened with the one that it wears, if any. */
export class GodHoodChangePanel extends TipsBase<shengechuandaiUI, GodHood | undefined> {
  constructor() {
    super(shengechuandaiUI, { atlas: 'zhuangbei.json' });
  }

  override initManager(): void {
    this.listen([...GODHOOD_CALLS, CardCmd.CARD_REFRESH], this.redraw);
  }

  override draw(): void {
    const { view } = this;
    const { wearable } = SysRef.godhoodManager;
    // What the panel was opened with only tells the hero here; the godhood is read from him again,
    // as it may have changed since.
    const worn = godHoodOn(getCard(this._info?.curCard ?? SysRef.cardMain.curId));
    view.boxEquip.visible = worn !== undefined;
    if (worn) view.boxEquip.dataSource = { godHood: worn };
    view.listEquip.top = worn ? ListTop.BELOW_WORN : ListTop.ALONE;
    view.listEquip.array = wearable.map((godHood) => ({ godHood, worn, wear: () => this.wear(godHood, worn) }));
    view.boxEmpty.visible = !wearable.length;
  }

  override renderInfo(): void {
    popIn(this.view.listEquip);
  }

  private wear(godHood: GodHood, worn?: GodHood): void {
    SysRef.godhoodManager.reqChange(worn, godHood);
    this.closeMe();
  }
}
