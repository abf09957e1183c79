import type { Touch } from '#engine';
import { ManagerBase } from '#features/ManagerBase';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import type { OperTipTpl } from '#game/resource/pattern/OperTipTpl';
import type { StringTpl } from '#game/resource/pattern/StringTpl';
import { TplTable } from '#game/resource/pattern/TplTable';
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
    const strings = text ? TplTable.getTbl<StringTpl>('mydb_String_tbl').all : [];
    this.view.listRst.array = strings
      .filter(({ id, content }) => content.includes(text) || id === Number(text))
      .sort((a, b) => a.id - b.id);
  }

  findRef(id: number): void {
    const { list } = TplTable.getTbl<OperTipTpl>('mydb_tishipiaozi_tbl').getTplInfo(0, { descID: id }, true);
    if (list?.length) this.view.listRst.array = list.map((tip) => ({ id, content: tip.id }));
    else SendMsgTools.message('没有被引用');
  }

  private findRefOfCell({ current }: Touch): void {
    this.findRef((current.parent as StringCell).dataSource!.id);
  }
}
