import { CBCityIconBoxUI } from '#ui/cells/CBCityIconBoxUI';
import { CBTools } from '../CBTools.ts';

interface CityCount {
  /** The small picture of a kind of city. */
  res: string | 0;
  /** What each of them costs. */
  val?: number;
  num: number;
}

/** How many cities of a kind a guild has. */
export class CBCityIconBox extends CBCityIconBoxUI<CityCount> {
  protected override showData({ res, val, num }: CityCount): void {
    this.icon.skin = CBTools.getSkin(res);
    this.num.text = val ? `${val} ×${num}` : `×${num}`;
  }
}
