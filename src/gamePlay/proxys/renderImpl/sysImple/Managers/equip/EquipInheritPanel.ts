/*
 * Supplies HeirPicker with pieces worn by heroes in a team, sorted by quality, then equipStar,
 * swhislev and swlev, the highest first; the base class narrows them to the source's slot and
 * passes on the choice.
 */
import { zhuangbei8UI } from '#ui/zhuangbei8UI';
import { isInTeam } from '../card/cardBase/lineUps.ts';
import { HeirPicker } from './HeirPicker.ts';
import type { Piece } from './pieces.ts';
import { Wardrobe } from './Wardrobe.ts';

/** Normal levels go to what heroes in a line-up wear. */
export class EquipInheritPanel extends HeirPicker<zhuangbei8UI> {
  constructor() {
    super(zhuangbei8UI, { free: true });
  }

  protected candidates(): Piece[] {
    return Wardrobe.worn()
      .filter(({ cardOnlyID }) => isInTeam(cardOnlyID))
      .sort(
        (a, b) =>
          b.baseInfo!.quality - a.baseInfo!.quality ||
          b.equipInfo.equipStar - a.equipInfo.equipStar ||
          b.swhislev - a.swhislev ||
          b.swlev - a.swlev,
      );
  }
}
