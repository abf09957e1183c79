/*
 * Fills one row of the text search with the id and its content.
 */
import type { StringTpl } from '#game/resource/pattern/StringTpl';
import { StringCellUI } from '#ui/cells/StringCellUI';

export class StringCell extends StringCellUI<StringTpl> {
  protected override showData({ id, content }: StringTpl): void {
    this.labID.text = `${id}:`;
    this.labStr.text = content;
  }
}
