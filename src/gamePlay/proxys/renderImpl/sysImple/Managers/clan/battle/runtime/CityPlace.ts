import { createView } from '#engine';
import { CityPlaceUI } from '#ui/cells/CityPlaceUI';
import type { CityEntry } from '../city/cityRecords.ts';
import { CBCityBox } from './CBCityBox.ts';

/** A city's place on the map. The city itself is only made when it first comes into sight, as most of them never do. */
export class CityPlace extends CityPlaceUI<CityEntry | null> {
  box?: CBCityBox;

  /** Out of sight it keeps its record, and neither draws nor plays anything. */
  set inSight(seen: boolean) {
    if (seen === this.visible) return;
    this.visible = seen;
    if (seen) this.showData();
    else this.box?.stopEffects();
  }

  protected override showData(): void {
    if (!this.visible) return;
    this.box ??= this.addChild(createView(CBCityBox));
    this.box.dataSource = this.dataSource ?? null;
  }
}
