import { tianfu1UI } from '#ui/tianfu1UI';
import { SysRef } from '../../SysRef.ts';
import { ManagerBase } from '../ManagerBase.ts';
import { popIn } from '../Others/popIn.ts';
import { getTplByStar } from './talentRules.ts';

/** The learned talents, to pick one for a slot. */
export class TalentBrowseManager extends ManagerBase<tianfu1UI> {
  private pos = 0;

  constructor() {
    super(tianfu1UI, { free: true });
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
