/*
 * Opens with one bond and lists its levels, flagging the one it is at now so that the cells can
 * shade the others.
 */
import { suming3UI } from '#ui/suming3UI';
import { SysRef } from '../../../SysRef.ts';
import { TipsBase } from '../../Others/TipsBase.ts';
import { levelsOf } from './bondRules.ts';
import type { ForeordinationTpl } from './ForeordinationTpl.ts';

/** The levels of one bond. */
export class ForeordinationCybernet extends TipsBase<suming3UI, ForeordinationTpl> {
  constructor() {
    super(suming3UI);
  }

  showpane(bond: ForeordinationTpl): void {
    this.open(bond);
  }

  override renderInfo(): void {
    const { view, _info: bond } = this;
    const current = SysRef.foreordinationManager.getLv(bond.id);
    view.labTitle.text = bond.name;
    // A level with no `flat` attributes is left out. While the bond is inactive `current` is 0,
    // which matches no level, so all are shaded.
    view.list.array = levelsOf(bond)
      .filter(({ flat }) => flat.length)
      .map((level) => ({ ...level, active: level.level === current }));
  }
}
