/*
 * Shows a fate, the fates it could devour, and what the chosen ones would bring it. The Meal holds
 * the menu and the choice; taps change it, drawMeal repaints, and drawPreview adds the level
 * ahead. devour sends the choice, and the bag message that follows leads to a new Meal in
 * renderInfo. The ticks of the quick choices live in the radios, not in the Meal, so they can fill
 * an empty choice again. Precious qualities need consent twice: when a quick choice is ticked and
 * when the meal is sent.
 */
import type { CheckBox } from '#engine';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import type { FateTpl } from '#game/resource/pattern/FateTpl';
import { AttrType } from '#gamePlay/proxys/logicImpl/AttrType';
import { QualityType } from '#gamePlay/proxys/logicImpl/QualityType';
import { yunshi3UI } from '#ui/yunshi3UI';
import { SysRef } from '../../SysRef.ts';
import { isSaid } from '../bag/bagRules.ts';
import { WearableTip } from '../card/WearableTip.ts';
import { MessageBox } from '../Others/MessageBox.ts';
import { mayAsk } from '../Others/onAgreed.ts';
import { TEXT } from '../tips/SkillLevPanel.ts';
import { FateCmd } from './FateCmd.ts';
import { type FateEntry, FateText, frameOf } from './FateEntry.ts';
import { attrsOfFates, getFateTpl, nextLevelOf, topLevelOf } from './fateRules.ts';
import { Meal, QUA, Quick } from './Meal.ts';

const Text = { AT_THE_TOP: 365, ASK: 376, QUALITY: 377, AS_MATERIAL: 378 } as const;
/** Nobody shall lose these by a slip of the finger. */
const PRECIOUS: readonly number[] = [QualityType.PURPLE, QualityType.ORANGE];

/** Where a fate devours others for their experience. It stays open from one meal to the next. */
export class FateDevourTip extends WearableTip<yunshi3UI, FateEntry> {
  private meal!: Meal;
  /** The quick choices. What is ticked is chosen again after each meal, and at the next opening. */
  private radios: CheckBox[] = [];

  constructor() {
    super(yunshi3UI);
  }

  override initManager(): void {
    // Gives the fate in its new state, or a falsy value once it is gone or has reached its top
    // level and can take no more.
    this.follow(FateCmd.MSG_BAG_INFO, ({ data }) => {
      const now = SysRef.fateManager.getInfoById(data.onlyId);
      return now && now.data.level < topLevelOf(now.tpl) && now;
    });
  }

  override open(entry: FateEntry): void {
    // An empty Meal drops the choice made for another fate. It has to exist before super.open, as
    // renderInfo reads its chosen.
    this.meal = new Meal(entry.data, []);
    super.open(entry);
  }

  private get canGrow(): boolean {
    return nextLevelOf(this._info.data) !== undefined;
  }

  // ---- what it shows ----

  override initPanel(): void {
    const { view } = this;
    this.radios = [view.radio0, view.radio1, view.radio2, view.radio3, view.radio4, view.radio5, view.radio6];
    // The place of a box in radios is the number of its quick choice, which also indexes QUA, so
    // their order matters.
    for (const [quick, radio] of this.radios.entries()) radio.on('tap', this, () => this.radioTapped(quick));
    view.btnDevour.on('tap', this, this.devour);
  }

  override renderInfo(): void {
    // The menu is taken from the present bag and the former choice is handed on, so a renewal
    // doesn't lose it.
    this.meal = new Meal(this._info.data, SysRef.fateManager.BagInfo.list, this.meal.chosen);
    // what he has chosen by hand, or left out, stays so while other things change
    if (!this.meal.chosen.size)
      for (const [quick, { selected }] of this.radios.entries()) if (selected) this.meal.selectByType(quick, true);
    this.drawMeal();
  }

  private drawMeal(): void {
    const { view, meal } = this;
    const { tpl, item, data } = this._info;
    const next = nextLevelOf(data);
    view.imgIcon.skin = frameOf(item.quality);
    view.boxIcon.dataSource = this._info;
    view.labName.text = item.name;
    view.labName.color = QualityType.getColor(item.quality);
    view.labLev.text = levelText(data.level);
    view.boxSkill.visible = isSaid(tpl.desc2);
    view.htmlSkill.html = StrTools.formatHTML(tpl.desc2, ...TEXT);
    view.boxEmptyTip.visible = !meal.menu.length;
    view.listBag.array = meal.menu.map((entry) => ({
      ...entry,
      chosen: meal.chosen.has(entry),
      tap: () => this.toggle(entry),
    }));
    for (const part of [view.labLev2, view.imgArrow, view.listAttr2, view.boxCP, view.btnDevour])
      part.visible = Boolean(next);
    view.btnDevour.gray = !meal.chosen.size;
    if (next) this.drawPreview(next);
    else {
      // At the top level nothing lies ahead: both bars are full and only the present attributes
      // are listed.
      view.barVal.value = view.barVal2.value = 1;
      view.htmlVal.html = expText(StrTools.toStr(Text.AT_THE_TOP));
      view.listAttr1.array = attrsOfFates([data], 'attr3');
    }
  }

  private drawPreview(next: FateTpl): void {
    const { view } = this;
    const { data } = this._info;
    const { exp, level } = this.meal;
    // If the choice doesn't suffice for a rise, the next level is shown, otherwise the one it
    // reaches: at level 3, enough for level 5 shows 5.
    const shown = level > data.level ? getFateTpl(data.baseId, level)! : next;
    view.barVal.value = data.expVal / next.upExp;
    // With 30 held, 45 chosen and 120 needed, the bars stand at 0.25 and 0.625. Experience for
    // more than one level would exceed 1, hence the cap.
    view.barVal2.value = Math.min(1, (data.expVal + exp) / next.upExp);
    view.htmlVal.html =
      expText(`${data.expVal}`) + (exp ? expText(`+${exp}`, '#dbe580') : '') + expText(`/${next.upExp}`);
    view.labLev2.text = levelText(shown.level);

    const now = AttrType.arr2Dic(attrsOfFates([data], 'attr3'));
    // A copy with another level, so that the fate itself stays unchanged.
    const then = attrsOfFates([{ ...data, level: shown.level }], 'attr3');
    // Follows the types of the later level, which keeps both columns in line; an attribute that
    // the fate doesn't have yet shows 0.
    view.listAttr1.array = then.map(({ type }) => ({ type, value: now[type] ?? 0 }));
    view.listAttr2.array = AttrType.getRoundAttrs(then).map((attr) => ({ ...attr, noName: true }));
    const power = Math.round(AttrType.getCPByArr(AttrType.arr2MetaArr(then), true) + shown.exCP);
    view.labAddCP.text = power;
    view.boxCP.visible = power > 0;
  }

  // ---- choosing ----

  private toggle(entry: FateEntry): void {
    if (!this.canGrow) return;
    this.meal.toggle(entry);
    this.drawMeal();
  }

  private radioTapped(quick: number): void {
    if (!this.canGrow) return;
    // A quick choice without a quality in QUA counts as 0 and is carried out without a question.
    const quality = QUA[quick] ?? 0;
    const proceed = () => {
      this.add2Melt(quick);
      this.drawMeal();
    };
    // Only ticking asks for consent; taking a tick away goes through at once.
    if (PRECIOUS.includes(quality) && !this.radios[quick]!.selected)
      ask(quality, QualityType.getColor(quality), proceed);
    else proceed();
  }

  private add2Melt(quick: number): void {
    const { radios, meal } = this;
    // The new state is derived from the one before the tap and set below, after any clearing of
    // other boxes.
    const on = !radios[quick]!.selected;
    // ALL excludes the others. Ticking it clears their ticks, and ticking another one while ALL is
    // on starts again from an empty choice.
    if (quick === Quick.ALL) for (const radio of radios) radio.selected = false;
    else if (on && radios[Quick.ALL]!.selected) {
      radios[Quick.ALL]!.selected = false;
      meal.chosen.clear();
    }
    // Has to follow the loop above, which clears the box of ALL as well.
    radios[quick]!.selected = on;
    meal.selectByType(quick, on);
  }

  private devour(): void {
    // with one more chosen it would be another meal, of as many again
    if (!mayAsk()) return;
    // Copied now, so that what is sent is what the player was asked about, even if the Meal is
    // replaced while the question is open.
    const chosen = [...this.meal.chosen];
    const { onlyId } = this._info.data;
    // The hero's id goes along if the fate is worn, otherwise 0.
    const body = {
      tItem64Id: onlyId,
      fItem64Ids: chosen.map(({ data }) => data.onlyId),
      cardonlyid: Number(SysRef.fateManager.fateInCard(onlyId)?.OnlyID ?? 0),
    };
    const send = () => this.request(FateCmd.REQ_DEVOUR_FATE, body, FateCmd.RET_FATE_ERROR);
    // Searched from the end, so a meal with both purple and orange asks once, about orange.
    const best = PRECIOUS.findLast((quality) => chosen.some(({ item }) => item.quality === quality));
    if (best) ask(best, QualityType.getDeepColor(best), send);
    else send();
  }
}

/**
 * These constants stand below the class but are read only when its methods run, after the module
 * has been loaded.
 */
const levelText = (level: number) => `${level}${StrTools.toStr(FateText.LEVEL)}`;
const expText = (text: string, colour = '#d9d9d9') => StrTools.getHtmlStr(text, colour, 18);

/**
 * The question is put together from three texts, with only the name of the quality in its colour;
 * confirmed is passed on as the action to take on consent.
 */
function ask(quality: number, colour: string, confirmed: () => void): void {
  const words = (text: string, tint = '#a9a9a9') => StrTools.getHtmlStr(text, tint, 28);
  const sort = words(QualityType.getName2(quality) + StrTools.toStr(Text.QUALITY), colour);
  MessageBox.showMsg(words(StrTools.toStr(Text.ASK)) + sort + words(StrTools.toStr(Text.AS_MATERIAL)), confirmed);
}
