/*
 * Sums up the given fates in two lists, one of their attr3 attributes and one of the attr4
 * attributes merged across their templates, and shows a notice when there are no fates.
 */
import { AttrType } from '#gamePlay/proxys/logicImpl/AttrType';
import { yunshitips1UI } from '#ui/yunshitips1UI';
import { TipsBase } from '../Others/TipsBase.ts';
import type { FateEntry } from './FateEntry.ts';
import { attrsOfFates } from './fateRules.ts';

/** All that a hero's fates give it. */
export class FateAttrPanel extends TipsBase<yunshitips1UI, { equips: readonly Pick<FateEntry, 'tpl' | 'data'>[] }> {
  constructor() {
    super(yunshitips1UI, { single: false });
  }

  override renderInfo(): void {
    const { view } = this;
    const { equips } = this._info;
    const fates = equips.map(({ data }) => data);
    // Read from the template alone, so a fate's level plays no part in this list.
    const activated = equips.flatMap(({ tpl }) => tpl.attr4);
    view.imgNothing.visible = !equips.length;
    view.boxAttr.visible = equips.length > 0;
    view.listAttr.array = attrsOfFates(fates, 'attr3');
    view.boxSkill.visible = activated.length > 0;
    view.listAttr2.array = AttrType.combineAttrs(activated, []);
  }
}
