/*
 * Shows an observed hero's equipment through the shared gear sheet and draws it again when the tab
 * changes. forOwner lists the buttons and dots that concern the hero's owner.
 */
import { zhuangbei1UI } from '#ui/zhuangbei1UI';
import { showGear } from '../../equip/gearSheet.ts';
import { HeroTab } from '../cardMain/HeroPage.ts';
import { ObservePage } from './ObservePage.ts';

/** The equipment of an observed hero. */
export class CardObServeEquip extends ObservePage<zhuangbei1UI> {
  constructor() {
    super(zhuangbei1UI, HeroTab.EQUIP, 'zhuangbei.json');
  }

  protected forOwner(view: zhuangbei1UI) {
    const dots = [view.imgNormalTip, view.imgGloryTip];
    return [view.btnAuto, view.btnDropAll, view.btnGrolyAuto, view.btnGrolyDrop, view.btnLevCrystal, ...dots];
  }

  override initPanel(): void {
    this.view.tabType.selectedIndex = 0;
    // Bound after the first tab is chosen, so that choice doesn't draw through this handler.
    this.view.tabType.on('change', this, this.draw);
  }

  override draw(): void {
    showGear(this.view, this.card);
  }
}
