/*
 * Lists the talents of talentIDArr, learned or not, together with the attributes that the learned
 * ones add up to. Nothing is stored here: draw reads the talent manager each time, and a bag
 * notice reaches it through refreshPanel.
 */
import { ItemCmd } from '#gamePlay/proxys/logicImpl/ItemCmd';
import { tianfu3UI } from '#ui/tianfu3UI';
import { SysRef } from '../../SysRef.ts';
import { ManagerBase } from '../ManagerBase.ts';
import { IntroPanel } from '../Others/IntroPanel.ts';
import { popIn } from '../Others/popIn.ts';
import { attrsOfTalents, getTplByLevel } from './talentRules.ts';

const HELP = 531;
/** What stands there while no talent gives anything: life, attack, defence and speed. */
const NOTHING_YET = [13, 14, 15, 16].map((type) => ({ type, value: 0 }));

/** All talents, and what those that are learned give every hero. */
export class TalentStudyManager extends ManagerBase<tianfu3UI> {
  constructor() {
    super(tianfu3UI, { free: true, strict4Close: true });
  }

  override initManager(): void {
    this.listen(ItemCmd.UPDATE_BAG_ITEM, this.refreshPanel);
  }

  refreshPanel(): void {
    this.redraw();
  }

  override initPanel(): void {
    this.view.btnIntro.on('tap', this, () => IntroPanel.getMe().showIntro(HELP));
  }

  override draw(): void {
    const { view } = this;
    const { infos, talentIDArr, talentAllLevel } = SysRef.talentManager;
    const attrs = attrsOfTalents([...infos.values()]);
    view.labLevel.text = talentAllLevel;
    view.listAttr.array = attrs.length ? attrs : NOTHING_YET;
    // A talent that isn't learned has no info, and a learned one may be at level 0. Both take the
    // row of level 1 as tpl, and the missing info tells the first case from the second.
    view.listTalent.array = talentIDArr.map((id) => {
      const info = infos.get(id);
      return { info, tpl: getTplByLevel(id, info?.level || 1)! };
    });
  }

  override afterOpen(): void {
    // Kept out of draw, which runs again at every bag notice.
    popIn(this.view.listTalent);
  }
}
