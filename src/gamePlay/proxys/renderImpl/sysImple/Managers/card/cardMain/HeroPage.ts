import { NOWHERE, type View } from '#engine';
import { TabNav } from '#game/kyr/render/sysTools/comp/TabNav';
import { SysRef } from '../../../SysRef.ts';
import type { ViewClass } from '../../../UIApe.ts';
import { ManagerBase } from '../../ManagerBase.ts';
import type { PanelSettings } from '../../PanelSettings.ts';
import type { Card } from '../cardBase/Card.ts';

export const HeroTab = { LEVEL: 0, EQUIP: 1, STAR: 2, TALENT: 3, FATE: 4, GEM: 5, BADGE: 6 } as const;
export type HeroTab = (typeof HeroTab)[keyof typeof HeroTab];

/**
 * A tab of the frame in which a hero is raised. It enters itself there, and is drawn whenever the frame turns to another
 * hero or that one changes. Its layout fills the frame, with a `HeroSheet` below the hero.
 *
 *     export class GemEquipPanel extends HeroPage<baoshiUI> {
 *       constructor() { super(baoshiUI, HeroTab.GEM); }
 *       override draw() { … this.card … }
 *     }
 */
export abstract class HeroPage<Kind extends View = View> extends ManagerBase<Kind> {
  readonly tab: HeroTab;

  constructor(uiClass: ViewClass<Kind>, tab: HeroTab, settings?: PanelSettings) {
    super(uiClass, settings);
    this.tab = tab;
  }

  override setUp(): this {
    const frame = SysRef.cardMain;
    frame.addPage(this);
    this.setMasterManager(frame);
    TabNav.addCoInfo('tabType', this.tab, this, 'boxContain', () => this.mayOpen(), frame);
    return super.setUp();
  }

  /** The hero that the frame shows. There is one for as long as the page is open. */
  get card(): Card | undefined {
    return SysRef.cardMain.Card;
  }

  /** Shows a hero on this page, opening the frame if need be. */
  openCard(card: Card): void {
    SysRef.cardMain.openCard(card, this);
  }

  /** The hero has changed. */
  refresh(): void {
    this.redraw();
  }

  override initListeners(): void {
    super.initListeners();
    // beside its controls the frame has the taps
    this.view.hitArea = NOWHERE;
  }
}
