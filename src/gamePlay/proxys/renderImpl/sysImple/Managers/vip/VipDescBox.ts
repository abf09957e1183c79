import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { VipDescBoxUI } from '#ui/cells/VipDescBoxUI';

/** One privilege. The table marks those with "new" that a level is the first to bring. */
export class VipDescBox extends VipDescBoxUI<string> {
  protected override showData(line: string): void {
    this.htmlLine.html = StrTools.formatHTML(line.replace('new', ''), '#f4f4f4');
  }
}
