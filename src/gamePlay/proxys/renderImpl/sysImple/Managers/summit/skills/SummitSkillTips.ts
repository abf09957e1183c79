/*
 * Shows one skill in the view of the talent tips and passes a tap on its button back to whoever
 * opened it.
 */
import type { SkillTpl } from '#game/resource/pattern/SkillTpl';
import { tianfu7UI } from '#ui/tianfu7UI';
import { TipsBase } from '../../Others/TipsBase.ts';
import { effectOf } from '../../talent/talentLooks.ts';

interface Offer {
  skillinfo: SkillTpl;
  typeName: string;
  /** It is in this place already. */
  isTaken: boolean;
  clickWear(): void;
}

/** A skill that a limited hero may take, in the tip of the talents. */
export class SummitSkillTips extends TipsBase<tianfu7UI, Offer> {
  constructor() {
    super(tianfu7UI, { single: false });
  }

  override initPanel(): void {
    const { listStar, btnPreview, btnTakeOn, btnTakeOff, btnAct, boxCost, btnWear } = this.view;
    // Hidden once for good, as `renderInfo` never touches their visibility.
    for (const ofTalents of [listStar, btnPreview, btnTakeOn, btnTakeOff, btnAct, boxCost]) ofTalents.visible = false;
    btnWear.on('tap', this, () => {
      // `_info` is read after the closing, so it has to outlast it.
      this.closeMe();
      this._info.clickWear();
    });
  }

  override renderInfo(): void {
    const { view } = this;
    const { skillinfo, typeName, isTaken } = this._info;
    view.labTitle.text = typeName;
    // This changes only the look. A tap still reaches `choose`, which answers with a message if
    // the slot has this skill already.
    view.btnWear.gray = isTaken;
    view.imgIcon1.resID = String(skillinfo.resID);
    view.labName.text = skillinfo.name;
    view.html.html = effectOf(skillinfo);
  }
}
