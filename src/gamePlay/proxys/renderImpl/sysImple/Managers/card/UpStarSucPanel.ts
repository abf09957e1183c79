import { clock, type Sprite, stopTweens, tween } from '#engine';
import { ListSlideRightComp } from '#game/kyr/render/sysTools/comp/script/ListSlideRightComp';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import type { BaseStarTpl } from '#game/resource/pattern/BaseStarTpl';
import { SkEffect } from '#gamePlay/proxys/avatarImpl/animation/SkEffect';
import { AttrType } from '#gamePlay/proxys/logicImpl/AttrType';
import { shengxingchenggongUI } from '#ui/shengxingchenggongUI';
import { SysRef } from '../../SysRef.ts';
import { nextText } from '../attr/riseRows.ts';
import { ManagerBase } from '../ManagerBase.ts';
import { EventSoundRes } from '../sound/EventSoundRes.ts';
import type { Card, CardSkill } from './cardBase/Card.ts';
import { risesOf } from './cardMain/rises.ts';
import { getPossessSpiritTpl, getStarMaxLev } from './heroTables.ts';
import { tasksOf } from './star/starRules.ts';
import { baseAttrsOf } from './strength/baseAttrs.ts';
import { toHero } from './strength/Hero.ts';
import { skillsOfStar } from './strength/innateSkills.ts';
import { PossessSpiritTpl } from './tpl/PossessSpiritTpl.ts';

interface UpStarInfo {
  /** The row of the star that the hero has risen from; if its spirit has risen, of the one that it has. */
  tpl: BaseStarTpl;
  /** The hero as it is now. */
  card: Card;
  /** By how many stars, if not by one. */
  star?: number;
  /** No hero of its kind has come this far before. */
  first?: boolean;
  /** The level of its spirit before and after, if that is what has risen. */
  pSLevel?: number;
  newPSLevel?: number;
}

const Text = { FIRST_TIME: 869, LEVEL: 1788, SPIRIT: 1789, SKILLS_ROSE: 1790, NO_SKILL_ROSE: 1791 } as const;
const Effect = { STAR: '1022', SPIRIT: '1094' } as const;
/** In ms: the sheet unrolls, the rest begins to come in, and so long after that the attributes do. */
const Time = { UNROLL: 500, ENTRANCE: 700, ATTRS: 300 } as const;
const Sheet = { WITH_SKILLS: 500, PLAIN: 340 } as const;
const NO_GAIN = '0';

/** The highest level that a hero had at the star which it has left. The last of its tasks has brought the new one. */
const capAt = ({ id, star }: BaseStarTpl): number =>
  tasksOf(id)
    .slice(1)
    .reduce((cap, { levMax }) => cap + Number(levMax), getStarMaxLev(star));

/**
 * Celebrates a hero's new star, or a new level of its spirit.
 *
 *     UpStarSucPanel.getMe().showPanel({ tpl: before, card });
 */
export class UpStarSucPanel extends ManagerBase<shengxingchenggongUI> {
  private info!: UpStarInfo;
  private effect?: SkEffect;

  constructor() {
    super(shengxingchenggongUI, { standsAlone: true, free: true, noShield: true, strict4Close: true });
  }

  showPanel(info: UpStarInfo): void {
    this.info = info;
    SysRef.soundCtrl.playEffectSound(EventSoundRes.STAR_UP);
    this.openMe();
  }

  /** Who can't wait has all of it at once, and leaves by his next tap. */
  override mouse_click(): void {
    if (this.view.listAttr.array.length) this.closeMe();
    else this.showAll();
  }

  override draw(): void {
    const { view } = this;
    const { tpl, card, star = 1, first, pSLevel = 0, newPSLevel = 0 } = this.info;
    view.labTitle.text = newPSLevel ? '赋灵成功' : '升星成功';
    view.listStar1.dataSource = { Star: tpl.star, pSLevel };
    view.listStar2.dataSource = { Star: tpl.star + star, pSLevel: newPSLevel };
    view.boxLev.visible = !newPSLevel;
    view.labLev1.text = capAt(tpl);
    view.labLev2.text = getStarMaxLev(tpl.star + star);
    view.boxSpirit.visible = newPSLevel > 0;
    if (newPSLevel) this.drawSpirit(pSLevel, newPSLevel);
    const { blessExp } = card.BaseTpl;
    view.labExp.text = first && blessExp ? StrTools.toStr(Text.FIRST_TIME, [blessExp]) : '';

    const skills = this.risenSkills;
    view.boxSkillTip.visible = !newPSLevel;
    view.boxSkill.visible = skills.length > 0;
    view.listSkill.array = skills;
    view.labSkillTip.text = StrTools.toStr(skills.length ? Text.SKILLS_ROSE : Text.NO_SKILL_ROSE);
  }

  /** Not every level brings something of its own: then it names the next one that does. */
  private drawSpirit(before: number, now: number): void {
    const { labSpiritDesc, labSpiritTip } = this.view;
    const { CardID } = this.info.card;
    const rows = Object.values(PossessSpiritTpl.peek(CardID) ?? {});
    const gain = rows.find((row) => row!.pSLevel > before && row!.spDesc !== NO_GAIN);
    labSpiritDesc.text = gain?.spDesc ?? '';
    labSpiritTip.text = gain ? `（${StrTools.toStr(Text.SPIRIT)}${gain.pSLevel}${StrTools.toStr(Text.LEVEL)}）` : '';
    labSpiritTip.visible = getPossessSpiritTpl(CardID, now)?.spDesc === NO_GAIN;
  }

  private get risenSkills(): CardSkill[] {
    const before = skillsOfStar(this.info.tpl.id);
    return this.info.card.showSkills
      .filter((skill) => before.some((old) => old.dwBaseId === skill.dwBaseId && old.dwLevel < skill.dwLevel))
      .map((skill) => ({ ...skill, act: true }));
  }

  // ---- its entrance ----

  override afterOpen(): void {
    const { view } = this;
    this.stop();
    for (const part of [view.listStar1, view.imgOnto, view.listStar2, view.boxLev, view.boxSpirit, view.boxSkillTip])
      part.alpha = 0;
    view.imgBg.height = 0;
    view.listAttr.array = [];
    this.effect = new SkEffect();
    this.effect.onceEff = false;
    // it says so also when it could not be had
    this.effect.once('loaded', this, this.unroll);
    this.effect.resID = this.info.newPSLevel ? Effect.SPIRIT : Effect.STAR;
    this.effect.changeMotion('show', false, true);
    view.boxEff.addChild(this.effect);
  }

  override afterClose(): void {
    this.stop();
  }

  private get sheetHeight(): number {
    return this.view.listSkill.array.length ? Sheet.WITH_SKILLS : Sheet.PLAIN;
  }

  private unroll(): void {
    tween<Sprite>(this.view.imgBg, { height: this.sheetHeight }, Time.UNROLL);
    clock.once(Time.ENTRANCE, this, this.enter);
  }

  private enter(): void {
    this.effect?.changeMotion('loop', true, true);
    this.view.ani1.play();
    clock.once(Time.ATTRS, this, this.slideAttrsIn);
  }

  private showAll(): void {
    const { imgBg, ani1 } = this.view;
    clock.cancelAll(this);
    stopTweens(imgBg);
    imgBg.height = this.sheetHeight;
    this.effect?.offAll(this);
    this.effect?.changeMotion('loop', true, true);
    ani1.finish();
    this.slideAttrsIn();
  }

  private slideAttrsIn(): void {
    const { listAttr } = this.view;
    const { tpl, card, pSLevel = 0, newPSLevel = 0 } = this.info;
    const attrsAt = (cardid: number, spiritlv: number) =>
      baseAttrsOf(toHero({ cardid, spiritlv, lev: card.Level, insqua: card.Insqua }));
    listAttr.array = risesOf(attrsAt(tpl.id, pSLevel), attrsAt(card.CardID, newPSLevel)).map((rise) => ({
      labName: `${AttrType.toName(rise.type)}：`,
      labAttr: rise.value,
      labNew: nextText(String(rise.value), String(rise.value2)),
    }));
    listAttr.getScript(ListSlideRightComp)!.exe();
  }

  private stop(): void {
    clock.cancelAll(this);
    stopTweens(this.view.imgBg);
    this.view.ani1.stop();
    this.effect?.offAll(this);
    this.effect?.destroy();
    this.effect = undefined;
  }
}
