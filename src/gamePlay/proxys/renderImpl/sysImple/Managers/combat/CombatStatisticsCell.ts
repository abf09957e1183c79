/*
 * Fills one fighter's entry in the battle statistics, mirrored by the side he fought on.
 */
import { CombatStatisticsCellUI } from '#ui/cells/CombatStatisticsCellUI';
import { Side } from './CombatConst.ts';
import { cardOfUnit } from './cardOfUnit.ts';
import type { Statistics } from './statistics.ts';

const MARGIN = 10;

export class CombatStatisticsCell extends CombatStatisticsCellUI<Statistics> {
  protected override showData({ unit, dmgMVP, values }: Statistics): void {
    const { boxHero, listValues, width } = this;
    this.boxGrid.dataSource = cardOfUnit(unit);
    this.imgMVP.visible = dmgMVP;
    listValues.array = values;
    // the fighters stand at the outer edges
    const [first, second] = unit.side === Side.LEFT ? [boxHero, listValues] : [listValues, boxHero];
    first.x = MARGIN;
    // `x` is a left edge, so the part's own width comes off too: 400 wide with a part of 90 gives
    // 400 - 10 - 90 = 300.
    second.x = width - MARGIN - second.width;
  }
}
