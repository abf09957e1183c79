/*
 * Shows one item of a price, with what is held against what is needed. The colour compares the raw
 * numbers, not the texts that `inOneUnit` makes of them.
 */
import { FontColor } from '#game/kyr/render/sysTools/comp/script/FontColor';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { GearCostUI } from '#ui/cells/GearCostUI';
import type { Cost } from '../prices.ts';

export class GearCost extends GearCostUI<Cost> {
  protected override showData({ dwBaseId, held, count }: Cost): void {
    this.boxItem.dataSource = { dwBaseId, dwCount: 1 };
    const [have, need] = StrTools.inOneUnit(held, count);
    this.have.text = have;
    FontColor.of(this.have).colorState = held < count ? 1 : 0;
    this.need.text = `/${need}`;
  }
}
