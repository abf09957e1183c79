/*
 * Fills the head of a grimoire's display: name and colour come from the item's base info, kind and
 * score from its grimoire row, and the icon gets the whole book.
 */
import { QualityType } from '#gamePlay/proxys/logicImpl/QualityType';
import { GrimoiresHeadUI } from '#ui/cells/GrimoiresHeadUI';
import { type Grimoire, kindNameOf } from '../Grimoire.ts';

/** What is said of a grimoire first. */
export class GrimoiresHead extends GrimoiresHeadUI<Grimoire> {
  protected override showData(book: Grimoire): void {
    const { name, quality } = book.baseInfo!;
    this.boxItem.dataSource = book;
    this.labName.text = name;
    this.labName.color = QualityType.getColor(quality);
    this.labKind.text = kindNameOf(book.grimoiresTpl.type);
    this.labScore.text = book.grimoiresTpl.cp;
  }
}
