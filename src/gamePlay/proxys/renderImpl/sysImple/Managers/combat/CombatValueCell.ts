/*
 * Shows one value of a fighter as an icon, a number and a bar measured against `maxValue`.
 */
import { getFullResUrl } from '#game/resource/loader/ResType';
import { CombatValueCellUI } from '#ui/cells/CombatValueCellUI';
import { type CombatValue, ValueType } from './statistics.ts';

const BARS: Readonly<Record<number, string>> = {
  [ValueType.HEAL]: 'progress__tongji1',
  [ValueType.DMG]: 'progress__tongji3',
  [ValueType.SUFFER]: 'progress__tongji2',
};

export class CombatValueCell extends CombatValueCellUI<CombatValue> {
  protected override showData({ type, value, maxValue }: CombatValue): void {
    this.imgType.skin = getFullResUrl('uiACBase', `img_attr${type}.png`);
    this.progValue.skin = getFullResUrl('uiACBase', `${BARS[type]}.png`);
    // 250 of 1000 fills a quarter. A maximum of 0 gives an empty bar, where 0 / 0 would be NaN.
    this.progValue.value = maxValue ? value / maxValue : 0;
    this.labValue.text = value;
  }
}
