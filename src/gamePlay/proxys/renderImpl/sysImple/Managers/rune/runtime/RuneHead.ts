/*
 * Fills the head of a rune tip from the rune's template, with the name coloured by quality.
 */
import { QualityType } from '#gamePlay/proxys/logicImpl/QualityType';
import { RuneHeadUI } from '#ui/cells/RuneHeadUI';
import { Framework } from '#vesk/framework/Framework';
import type { Rune } from '../Rune.ts';

/** What a tip says of a rune first. */
export class RuneHead extends RuneHeadUI<Rune> {
  protected override showData(rune: Rune): void {
    const { name, score, quality } = rune.runeTpl;
    this.imgCtn.dataSource = rune;
    // In debug mode a rune with onlyid 7 has "/7" after its name, which tells apart runes of the
    // same template.
    this.labName.text = Framework.getInstance().isDebug ? `${name}/${rune.onlyid}` : name;
    this.labName.color = QualityType.getColor(quality);
    this.labCp.text = score;
  }
}
