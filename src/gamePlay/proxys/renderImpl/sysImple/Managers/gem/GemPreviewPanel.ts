import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import type { AttrEntry } from '#game/resource/pattern/attrLists';
import { baoshiyulanUI } from '#ui/baoshiyulanUI';
import { riseRows } from '../attr/riseRows.ts';
import { TipsBase } from '../Others/TipsBase.ts';

const CAPTIONS = { level: [1918, 1919], awakening: [1920, 1921] } as const;

/** A row of a gem or of a godhood. */
type Compared = { readonly attrs: readonly AttrEntry[] } & ({ readonly lev: number } | { readonly level: number });

interface Preview {
  /** It is about more levels, not about an awakening. */
  upLevel: boolean;
  nowGemTpl: Compared;
  newTpl: Compared;
}

const levelOf = (row: Compared) => ('lev' in row ? row.lev : row.level);

/** Something before and after a step: its level and its attributes. */
export class GemPreviewPanel extends TipsBase<baoshiyulanUI, Preview> {
  constructor() {
    super(baoshiyulanUI);
  }

  override renderInfo(): void {
    const { view } = this;
    const { upLevel, nowGemTpl, newTpl } = this._info;
    const [before, after] = upLevel ? CAPTIONS.level : CAPTIONS.awakening;
    view.labNow.text = StrTools.toStr(before);
    view.labNew.text = StrTools.toStr(after);
    view.labNowLev.text = `${levelOf(nowGemTpl)}级`;
    view.labNewLev.text = `${levelOf(newTpl)}级`;
    view.listAttr.array = riseRows(nowGemTpl.attrs, newTpl.attrs);
  }
}
