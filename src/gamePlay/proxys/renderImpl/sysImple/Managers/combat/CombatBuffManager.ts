/*
 * Lists the fighters of the current field in two columns, one for each side. `draw` reads the
 * field once and keeps no link to it, so without a field both names and lists are empty.
 */
import { buffUI } from '#ui/buffUI';
import { SysRef } from '../../SysRef.ts';
import { ManagerBase } from '../ManagerBase.ts';
import { CombatCardType } from './CombatConst.ts';
import { type Bearer, bearerOf } from './statusBearer.ts';

const LISTED: readonly number[] = [CombatCardType.HERO, CombatCardType.MONSTER];

/** The statuses of both sides, as they were when it was opened, or when the battle began if that came later. */
export class CombatBuffManager extends ManagerBase<buffUI> {
  constructor() {
    super(buffUI, { free: true, isGuideUI: true });
  }

  override initPanel(): void {
    this.view.imgBg.on('tap', this, this.closeMe);
  }

  override draw(): void {
    const { view } = this;
    const field = SysRef.combatChlgManager.curField;
    // An empty place counts as type 0, which isn't in `LISTED`, so it drops out here, and `side`
    // may rely on `cret`. The map is keyed by `tmpid`, hence the sort by place.
    const stages = [...(field?.stageDic.values() ?? [])]
      .filter(({ cret }) => LISTED.includes(cret?.insData?.cardType ?? 0))
      .sort((a, b) => a.index - b.index);
    const side = (foes: boolean): Bearer[] =>
      stages.filter(({ isFoe }) => isFoe === foes).map(({ cret }) => bearerOf(cret!));
    view.labSelfName.text = field?.getAtkerName() ?? '';
    view.labTargetName.text = field?.getTargetName() ?? '';
    view.listSelf.array = side(false);
    view.listFoe.array = side(true);
  }
}
