import type { CheckBox, View } from '#engine';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { QualityType } from '#gamePlay/proxys/logicImpl/QualityType';
import type { DevouringUI } from '#ui/DevouringUI';
import { MessageBox } from '../../Others/MessageBox.ts';
import { mayAsk } from '../../Others/onAgreed.ts';
import { WearableTip } from '../WearableTip.ts';
import { justEnough, levelAt, type Rung } from './experience.ts';
import type { Piece } from './LooseBag.ts';

const Text = { ASK_BEFORE: 376, ASK_AFTER: 378, NOTHING_PICKED: 1972 } as const;
const Colour = { QUESTION: '#bebebe', EXP: '#d9d9d9', ADDED: '#dbe580' } as const;
/** The global parameter with the grade from which picking all of a grade is asked about. */
const ASKS_FROM = 981;
const FONT_SIZE = 22;

/** Where something that has a next level devours others of its like: picked by hand, or by their grades. */
export abstract class DevourPanel<
  Kind extends View & Omit<DevouringUI, keyof View>,
  Thing extends Piece,
> extends WearableTip<Kind, Thing> {
  private fodder: readonly Thing[] = [];
  private picked: readonly Thing[] = [];
  private readonly grades = new Set<number>();
  /** He has picked some himself, or left some out. */
  private isByHand = false;

  /** The string with what they are called. */
  protected abstract readonly nounText: number;
  protected abstract get ladder(): readonly Rung[];
  /** All in the bag, in the order in which they are offered. */
  protected abstract get candidates(): readonly Thing[];
  protected abstract worthOf(fodder: Thing): number;
  protected abstract isOfGrade(fodder: Thing, grade: number): boolean;
  protected abstract nameOfGrade(grade: number): string;
  /** Shows the level that the picked ones would lead to. */
  protected abstract drawGoal(reached: number): void;
  protected abstract send(parms: number[]): void;

  protected get level(): number {
    return levelAt(this.ladder, this.exp);
  }

  protected get levelReached(): number {
    return levelAt(this.ladder, this.exp + this.addExp);
  }

  private get exp(): number {
    return Number(this._info.expVal);
  }

  private get addExp(): number {
    return this.picked.reduce((sum, one) => sum + this.worthOf(one), 0);
  }

  private get nextExp(): number {
    return this.ladder[this.level]!.upExp;
  }

  private get boxes(): CheckBox[] {
    return this.view.radioLevel.children as CheckBox[];
  }

  override open(thing: Thing): void {
    this.grades.clear();
    this.picked = [];
    super.open(thing);
  }

  override initPanel(): void {
    this.view.btnDevour.on('tap', this, this.devour);
    this.boxes.forEach((box, grade) => {
      box.label = this.nameOfGrade(grade);
      box.on('change', this, () => this.tick(grade));
    });
  }

  override renderInfo(): void {
    const { view, _info } = this;
    this.fodder = this.candidates.filter(({ onlyId }) => onlyId !== _info.onlyId);
    view.boxGem.dataSource = _info;
    view.labLev.text = this.level;
    view.barVal.value = this.exp / this.nextExp;
    view.boxEmpty.visible = !this.fodder.length;
    // that stays so while other things change
    const kept = this.fodder.filter(({ onlyId }) => this.picked.some((one) => one.onlyId === onlyId));
    if (this.isByHand && kept.length) this.pick(kept);
    else this.refreshAutoSelect();
  }

  /** Picks of the ticked grades what the next level takes. */
  private refreshAutoSelect(): void {
    const ticked = this.fodder.filter((one) => [...this.grades].some((grade) => this.isOfGrade(one, grade)));
    for (const [grade, box] of this.boxes.entries()) box.selected = this.grades.has(grade);
    this.isByHand = false;
    this.pick(justEnough(ticked, this.worthOf, this.nextExp - this.exp));
  }

  private pick(picked: readonly Thing[]): void {
    this.picked = picked;
    const { view, exp, addExp, nextExp } = this;
    const part = (text: string, colour: string) => StrTools.getHtmlStr(text, colour);
    view.htmlVal.html = part(`${exp}`, Colour.EXP) + part(`+${addExp}`, Colour.ADDED) + part(`/${nextExp}`, Colour.EXP);
    view.barVal2.value = Math.min(1, (exp + addExp) / nextExp);
    view.btnDevour.gray = !picked.length;
    view.listGems.array = this.fodder.map((item) => ({
      item,
      picked: picked.includes(item),
      toggle: () => {
        this.isByHand = true;
        this.pick(picked.includes(item) ? picked.filter((one) => one !== item) : [...picked, item]);
      },
    }));
    this.drawGoal(this.levelReached);
  }

  private tick(grade: number): void {
    const flip = () => {
      if (!this.grades.delete(grade)) this.grades.add(grade);
      if (this.isOpen) this.refreshAutoSelect();
    };
    if (this.grades.has(grade) || grade < this.getGpV(ASKS_FROM)) flip();
    else {
      this.boxes[grade]!.selected = false;
      MessageBox.showMsg(this.questionAbout(grade), flip);
    }
  }

  private questionAbout(grade: number): string {
    const plain = (id: number) => StrTools.getHtmlStr(StrTools.toStr(id), Colour.QUESTION, FONT_SIZE);
    const things = this.nameOfGrade(grade) + StrTools.toStr(this.nounText);
    return (
      plain(Text.ASK_BEFORE) +
      StrTools.getHtmlStr(things, QualityType.getColor(grade), FONT_SIZE) +
      plain(Text.ASK_AFTER)
    );
  }

  private devour(): void {
    // with one more picked it would be another meal, of as many again
    if (!mayAsk()) return;
    if (this.picked.length) this.send(this.picked.map(({ onlyId }) => onlyId));
    else SendMsgTools.msgByID(Text.NOTHING_PICKED);
  }
}
