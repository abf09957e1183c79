import type { Touch } from '#engine';
import { tianfu7UI } from '#ui/tianfu7UI';
import { SysRef } from '../../SysRef.ts';
import { CardTool } from '../card/CardTool.ts';
import { SkillLevPanel } from '../tips/SkillLevPanel.ts';
import { TalentBrowseManager } from './TalentBrowseManager.ts';
import { TalentCmd } from './TalentCmd.ts';
import { TalentTip } from './TalentTip.ts';
import { effectOf, inBag, skillTplOf } from './talentLooks.ts';
import { getTplByStar, skillOfRow } from './talentRules.ts';
import type { TalentTpl } from './tpl/TalentTpl.ts';

/** Why the tip is open: the talent is in the slot `pos`, is offered for it, or isn't learned yet. */
export const TipFor = { WORN: 0, OFFERED: 1, UNLEARNED: 2 } as const;

type TalentTipInfo = TalentTpl & { type: number; pos?: number };

/** A talent's skill, with the buttons that learn it, put it on and take it off. */
export class TalentWearTips extends TalentTip<tianfu7UI, TalentTipInfo> {
  constructor() {
    super(tianfu7UI, { single: false });
  }

  override initManager(): void {
    super.initManager();
    this.follow(TalentCmd.RET_UP_STAR, (shown) => !this.isSettled(shown) && shown);
  }

  /** It is learned, put on or taken off by now: there is nothing left to do here. */
  private isSettled({ ID, type }: TalentTipInfo): boolean {
    const { infos } = SysRef.talentManager;
    return type === TipFor.UNLEARNED ? infos.has(ID) : SysRef.talentManager.isWorn(ID) === (type === TipFor.OFFERED);
  }

  /** On another player's hero it has the star that he has given it. */
  private get row(): TalentTpl {
    const { ID, star } = this._info;
    const shown = CardTool.openCardCanOper() ? SysRef.talentManager.infos.get(ID)?.star : star;
    return getTplByStar(ID, shown || 1)!;
  }

  override renderInfo(): void {
    const { view, row } = this;
    const { ID, type } = this._info;
    const skill = skillTplOf(row);
    view.imgIcon1.resID = String(skill.resID);
    view.labName.text = skill.name;
    view.html.html = effectOf(skill);
    view.listStar.Star = row.star;
    view.boxBtn.visible = CardTool.openCardCanOper();
    view.btnWear.visible = type === TipFor.OFFERED;
    view.btnWear.gray = SysRef.talentManager.isWorn(ID);
    view.btnTakeOff.visible = view.btnTakeOn.visible = type === TipFor.WORN;
    view.btnAct.visible = view.boxCost.visible = type === TipFor.UNLEARNED;
    view.btnAct.gray = this.isHeldBack(ID);
    view.boxCost.dataSource = row.upStarCost;
    view.imgActTip.visible = inBag(row.upStarCost);
  }

  override mouse_click({ target }: Touch): void {
    const { view } = this;
    const { ID, pos = 0 } = this._info;
    const onHero = { only_id: Number(SysRef.cardMain.curId), talent_id: ID };
    if (target === view.btnAct) this.raiseStar(ID);
    else if (target === view.btnWear) this.request(TalentCmd.REQ_TALENT_ON, { ...onHero, site: pos });
    else if (target === view.btnTakeOff) this.request(TalentCmd.REQ_TALENT_OFF, onHero);
    else if (target === view.btnTakeOn) TalentBrowseManager.getMe().open(pos);
    else if (target === view.html || target === view.btnPreview) SkillLevPanel.getMe().showMe(skillOfRow(this.row));
  }
}
