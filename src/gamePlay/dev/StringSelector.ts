/*
 * Finds texts by a part of their content or by their exact id, and lists them by id. The button of
 * a row puts the answers that refer to its text into the same list, until the next input searches
 * again. Opening starts from an empty input.
 */
import type { Touch } from '#engine';
import { ManagerBase } from '#features/ManagerBase';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { OperTipTpl } from '#game/resource/pattern/OperTipTpl';
import { StringTpl } from '#game/resource/pattern/StringTpl';
import { stringUI } from '#ui/stringUI';
import { StringCell } from './StringCell.ts';

/** Searches the game's texts, and tells which answers of the server show one. */
export class StringSelector extends ManagerBase<stringUI> {
  constructor() {
    super(stringUI);
  }

  override initPanel(): void {
    const { iStr, listRst } = this.view;
    iStr.on('input', this, this.searchStr);
    listRst.renderHandler = (cell) => {
      if (cell instanceof StringCell) cell.btnUsed.on('tap', this, this.findRefOfCell);
    };
  }

  override afterOpen(): void {
    this.view.iStr.text = '';
    this.searchStr();
  }

  searchStr(): void {
    const { text } = this.view.iStr;
    // Every content includes the empty text, so without this an empty input would list the whole
    // table.
    const strings = text ? StringTpl.all : [];
    this.view.listRst.array = strings
      .filter(({ id, content }) => content.includes(text) || id === Number(text))
      .sort((a, b) => a.id - b.id);
  }

  findRef(id: number): void {
    const tips = OperTipTpl.where({ descID: id });
    // These rows keep the text's id and show the answer's id as content, so tapping one asks for
    // the same text again.
    if (tips.length) this.view.listRst.array = tips.map((tip) => ({ id, content: tip.id }));
    else SendMsgTools.message('没有被引用');
  }

  /**
   * Relies on the button being a direct child of its cell.
   */
  private findRefOfCell({ current }: Touch): void {
    this.findRef((current.parent as StringCell).dataSource!.id);
  }
}
