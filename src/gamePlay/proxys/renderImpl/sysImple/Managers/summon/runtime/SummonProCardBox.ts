import { SummonProCardBoxUI } from '#ui/cells/SummonProCardBoxUI';
import { percentOf } from '../summonTables.ts';
import type { SummonProTpl } from '../tpl/SummonProTpl.ts';

/** Something that can be drawn, over its exact rate. */
export class SummonProCardBox extends SummonProCardBoxUI<SummonProTpl> {
  protected override showData(rate: SummonProTpl): void {
    this.ctn.dataSource = { dwBaseId: rate.itemID, dwCount: rate.count };
    this.oppo.text = `${percentOf(rate)}%`;
  }
}
