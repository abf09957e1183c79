/*
 * Common ground for the tabs of the relic window. On init a page takes the relic manager as its
 * master, registers its tab and box with `TabNav`, and redraws on `relicsChanged`. It keeps no
 * relic of its own: the relic, its marks and the requests all go through the manager, so they
 * follow whatever the window shows.
 */
import type { View } from '#engine';
import { TabNav } from '#game/kyr/render/sysTools/comp/TabNav';
import { SysRef } from '../../SysRef.ts';
import type { ViewClass } from '../../UIApe.ts';
import { ManagerBase } from '../ManagerBase.ts';
import { tellShortage } from '../shop/money.ts';
import type { RelicCost, RelicEntry } from './relicRules.ts';
import { RELIC_PANEL } from './shownRelics.ts';

/** A tab of the relic window. It draws the relic that the window shows. */
export abstract class RelicPage<Kind extends View> extends ManagerBase<Kind> {
  private readonly place: { tab: number; box: string };

  constructor(uiClass: ViewClass<Kind>, tab: number, box: string) {
    super(uiClass, RELIC_PANEL);
    this.place = { tab, box };
  }

  override initManager(): void {
    const frame = SysRef.relicmanager;
    this.setMasterManager(frame);
    TabNav.addCoInfo('tabRelic', this.place.tab, this, this.place.box, () => true, frame);
    this.listen('relicsChanged', this.redraw);
  }

  protected get relic(): RelicEntry {
    return SysRef.relicmanager.relic;
  }

  protected get marks() {
    return SysRef.relicmanager.marksOf(this.relic);
  }

  /** Asks for a step that costs this. */
  protected raise(gradetype: number, price: readonly RelicCost[] = []): void {
    // A shortage is reported to the player and ends the matter; no request goes out.
    if (!tellShortage(price)) this.ask(gradetype);
  }

  protected ask(gradetype: number, entry?: number): void {
    SysRef.relicmanager.reqUpRelic(this.relic.starTpl.sign, gradetype, entry);
  }
}
