import { AttrType } from '#gamePlay/proxys/logicImpl/AttrType';
import { shuxing1UI } from '#ui/shuxing1UI';
import { TipsBase } from '../Others/TipsBase.ts';
import type { SpecialAttr } from './SpecialAttrCell.ts';

type Source = { attr: readonly SpecialAttr[] } | { card: { readonly Attrs: readonly SpecialAttr[] } };

/** Or a part of one: those go by its name, and a hero's own page doesn't list them. */
const isBase = ({ type }: SpecialAttr) => type > 0 && (AttrType.isBase(type) || !AttrType.showAttr(type));

/** All that something adds: the base attributes, and the others below them. */
export class SpecialAttrPanel extends TipsBase<shuxing1UI, Source> {
  constructor() {
    super(shuxing1UI);
  }

  override renderInfo(): void {
    const { view, _info } = this;
    const entries = 'attr' in _info ? _info.attr : _info.card.Attrs;
    const base = entries.filter(isBase).map(({ type, value }) => ({ type, value: Math.floor(Number(value)) }));
    const others = new Map(entries.filter((entry) => !isBase(entry)).map((entry) => [entry.type, entry]));
    view.listBaseAttr.array = base;
    view.listAttr.array = [...others.values()].sort((a, b) => a.type - b.type);
    view.boxBase.visible = base.length > 0;
    view.boxOthers.visible = others.size > 0;
    view.labNone.visible = entries.length === 0;
  }
}
