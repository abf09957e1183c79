import { NOWHERE, type Sprite, type View } from '#engine';
import { TabNav } from '#game/kyr/render/sysTools/comp/TabNav';
import { SysRef } from '../../../SysRef.ts';
import type { ViewClass } from '../../../UIApe.ts';
import { ManagerBase } from '../../ManagerBase.ts';
import type { Card } from '../cardBase/Card.ts';
import type { HeroTab } from '../cardMain/HeroPage.ts';

/** A tab of the frame in which a hero is only looked at. It has the layout of the player's own page, in a view of its own. */
export abstract class ObservePage<Kind extends View> extends ManagerBase<Kind> {
  private readonly tab: HeroTab;

  constructor(uiClass: ViewClass<Kind>, tab: HeroTab, atlas?: string) {
    super(uiClass, { atlas, free: true, single: false });
    this.tab = tab;
  }

  /** Makes it a tab of the frame. */
  joinFrame(frame: ManagerBase): void {
    this.setMasterManager(frame);
    TabNav.addCoInfo('tabCardType', this.tab, this, 'boxContain', undefined, frame);
  }

  protected get card(): Card {
    return SysRef.cardObServeMain.card!;
  }

  /** The controls of the layout that are for the hero's owner. */
  protected abstract forOwner(view: Kind): Sprite[];

  override initListeners(): void {
    super.initListeners();
    for (const control of this.forOwner(this.view)) control.visible = false;
    // beside its controls the frame has the taps
    this.view.hitArea = NOWHERE;
  }
}
