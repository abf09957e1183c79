import { GemBagCellUI } from '#ui/cells/GemBagCellUI';
import type { Gem } from '../Gem.ts';
import { bonusText } from '../gemLooks.ts';
import { isSkillGem } from '../socketRules.ts';

export interface OfferedGem extends Gem {
  /** It may be put in now. */
  canOper: boolean;
}

/** A gem that is offered for a socket, with what it adds. */
export class GemBagCell extends GemBagCellUI<OfferedGem> {
  protected override showData({ tpl, data, canOper }: OfferedGem): void {
    this.gray = !canOper;
    this.ctn.dataSource = data;
    this.ctn.icon!.canOperate = false;
    this.desc.text = isSkillGem(tpl) || !tpl.attrs[0] ? '' : bonusText(tpl.attrs[0]);
  }
}
