import { tianfu1UI } from '#ui/tianfu1UI';
import { SysRef } from '../../SysRef.ts';
import { CardCmd } from '../card/CardCmd.ts';
import { ManagerBase } from '../ManagerBase.ts';
import { popIn } from '../Others/popIn.ts';
import { TalentCmd } from './TalentCmd.ts';
import { getTplByStar } from './talentRules.ts';

/** The learned talents, to pick one for a slot. */
export class TalentBrowseManager extends ManagerBase<tianfu1UI> {
  private pos = 0;

  constructor() {
    super(tianfu1UI, { free: true });
  }

  /** What was learned, put on or taken off just before is told only now. */
  override initManager(): void {
    this.listen([TalentCmd.RET_UP_STAR, CardCmd.BAG_REFRESH], this.redraw);
  }

  open(pos: number): void {
    this.pos = pos;
    this.openMe();
  }

  override draw(): void {
    const { view, pos } = this;
    const { infos, talentIDArr } = SysRef.talentManager;
    const learned = talentIDArr.flatMap((id) => infos.get(id) ?? []);
    view.listTalent.array = learned.map((info) => ({ info, tpl: getTplByStar(info.id, info.star)!, pos }));
    view.boxEmptyTip.visible = !learned.length;
  }

  override afterOpen(): void {
    popIn(this.view.listTalent);
  }
}
