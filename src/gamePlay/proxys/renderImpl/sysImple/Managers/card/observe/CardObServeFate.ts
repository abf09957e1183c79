/*
 * Shows the six fate slots of an observed hero and opens the sum of their attributes. The slots
 * come from the fate manager, worked out for the observed card.
 */
import { yunshi5UI } from '#ui/yunshi5UI';
import { SysRef } from '../../../SysRef.ts';
import { FateAttrPanel } from '../../fate/FateAttrPanel.ts';
import { entriesOf } from '../../fate/FateEntry.ts';
import { HeroTab } from '../cardMain/HeroPage.ts';
import { ObservePage } from './ObservePage.ts';

/** The fates of an observed hero. */
export class CardObServeFate extends ObservePage<yunshi5UI> {
  constructor() {
    super(yunshi5UI, HeroTab.FATE, 'zhanbu.json');
  }

  protected forOwner(view: yunshi5UI) {
    return [view.btnRoutte, view.btnShop];
  }

  override initPanel(): void {
    this.view.btnAttr.on('tap', this, () => FateAttrPanel.getMe().open({ equips: entriesOf(this.card.Fates) }));
  }

  override draw(): void {
    const { view, card } = this;
    // Slots count from 0 and boxes from 1, so box1 takes slots[0]. The lock is set after the
    // spread and so overrides the slot's own.
    const slots = SysRef.fateManager.slotsOf(card);
    // what his zone has opened isn't known here
    for (const number of [1, 2, 3, 4, 5, 6] as const)
      view[`box${number}`].dataSource = { ...slots[number - 1]!, lock: false };
    // Without fates there would be no attributes to list.
    view.btnAttr.visible = entriesOf(card.Fates).length > 0;
  }
}
