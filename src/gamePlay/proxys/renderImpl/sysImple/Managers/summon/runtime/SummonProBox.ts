import type { List, VBox } from '#engine';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { SummonProBoxUI } from '#ui/cells/SummonProBoxUI';
import type { SummonProTpl } from '../tpl/SummonProTpl.ts';

interface StarGroup {
  star: number;
  tpls: readonly SummonProTpl[];
}

const STAR_TEXT = 179;
const COLUMNS = 5;
const CELL_HEIGHT = 130;

/** All that a draw can bring of one star, with the rates. It is as high as that takes. */
export class SummonProBox extends SummonProBoxUI<StarGroup> {
  /** Puts a group for each star into a box, the highest first. Those that are there already are used again. */
  static fill(box: VBox, template: List, rates: readonly SummonProTpl[]): void {
    const stars = [...new Set(rates.map(({ star }) => star))].sort((a, b) => b - a);
    for (const spare of box.children.slice(stars.length)) spare.destroy();
    stars.forEach((star, i) => {
      const row = (box.children[i] ?? box.addChild(template.createCell())) as SummonProBox;
      row.dataSource = { star, tpls: rates.filter((rate) => rate.star === star) };
    });
  }

  protected override showData({ star, tpls }: StarGroup): void {
    const { listCard } = this;
    const lines = Math.ceil(tpls.length / COLUMNS);
    // the picker of heroes names a camp in the second place
    this.labName.text = StrTools.toStr(STAR_TEXT, [star, '']);
    this.labDesc.html = StrTools.formatHTML(tpls[0]!.oppoDesc);
    listCard.height = lines * (CELL_HEIGHT + listCard.spaceY) - listCard.spaceY;
    listCard.array = [...tpls].sort((a, b) => a.sort - b.sort);
    this.height = listCard.y + listCard.height;
  }
}
