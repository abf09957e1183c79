/*
 * Keeps the player's sacred beasts by camp and runs the page on which they are worshipped and
 * raised in grade. Requests change nothing here; the records in `beasts` change only when a result
 * or an update arrives. `beastsChanged` then passes them on to `AttrProviders`, rechecks the red
 * dots and redraws. Heroes for a grade are picked in `CardStarBag` and arrive through
 * `refreshCardData`, and `gradeUp` sends the picks held at that moment. Changing the camp resets
 * the picker, since picks are meant for the selected beast only.
 */
import type { Sprite } from '#engine';
import { LoginInfo } from '#game/kyr/login/LoginInfo';
import { SaveDataEnum } from '#game/kyr/login/SavedData';
import type { pbSaintMonsterInfo } from '#game/kyr/netconnection/command';
import type { OperResult } from '#game/kyr/render/sysTools/OperResult';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { getFullResUrl } from '#game/resource/loader/ResType';
import type { AttrEntry } from '#game/resource/pattern/attrLists';
import { AttrType } from '#gamePlay/proxys/logicImpl/AttrType';
import { ItemCmd } from '#gamePlay/proxys/logicImpl/ItemCmd';
import { MyLogicData } from '#gamePlay/proxys/renderImpl/MyLogicData';
import { shengshouUI } from '#ui/shengshouUI';
import { SysRef } from '../../../SysRef.ts';
import { FunID } from '../../funcOpen/FunID.ts';
import { ManagerBase } from '../../ManagerBase.ts';
import { IntroPanel } from '../../Others/IntroPanel.ts';
import { RDBinder } from '../../redDot/RDBinder.ts';
import { genType } from '../../redDot/RDType.ts';
import { ThronePage } from '../../yingxiongwangzuo/YingXiongWangZuo.ts';
import { AttrProviders } from '../AttrProviders.ts';
import { CardCamp } from '../CardCamp.ts';
import { HOLD_CHANGES } from '../cardBase/holds.ts';
import { CardStarBag } from '../star/CardStarBag.ts';
import { slotsOf } from '../star/costSlots.ts';
import { type Counts, type IStarUp, offeringOf, type Picks } from '../star/picks.ts';
import { canGradeUp, canWorship } from './beastCosts.ts';
import {
  type Beast,
  beastBonus,
  boosted,
  getDisAttr,
  gradeRowOf,
  gradeRows,
  heroCostOf,
  levelRowOf,
  nextGradeOf,
} from './beastRules.ts';
import { SAGradePanel } from './SAGradePanel.ts';
import type { SALevTpl } from './SALevTpl.ts';
import { asBoost } from './SacredAniAttrCell.ts';
import { BeastCode, BeastOper, SacredAniCmd } from './SacredAniCmd.ts';

const Text = { HEROES: 179, GRADE_UP: 380, AT_THE_TOP: 837, HELP: 852, FROM_LEVEL: 1020, WORSHIP: 1021 } as const;
/**
 * `WORSHIP` and `GRADE_UP` each light `ANY` of the same camp as well, which is the dot on the
 * camp's tab.
 */
const Dot = { ANY: 0, WORSHIP: 1, GRADE_UP: 2 } as const;
const dotOf = (camp: number, kind: number) => genType(FunID.SACRED_ANI, camp, kind);
/** What is offered where a row names no item. */
const USUAL_OFFERING = 206050;
const STAR_WIDTH = 32;

/** The sacred beasts, one a camp, and their page at the throne. */
export class SacredAniManager extends ManagerBase<shengshouUI> implements IStarUp {
  costItemId = USUAL_OFFERING;
  /** By camp. */
  private beasts = new Map<number, Beast>();
  private picks: Picks = {};
  /**
   * How many heroes fill the first slot, the only one that this page opens.
   */
  private pickCount = 0;

  constructor() {
    super(shengshouUI, { funcId: FunID.SACRED_ANI });
  }

  override initManager(): void {
    SysRef.yingxiongwangzuo.addPage(this, ThronePage.BEASTS);
    this.listen(SacredAniCmd.UPDATE_INFO, this.handleInfoUpdate);
    this.onResult(SacredAniCmd.RET_OPER, [BeastCode.WORSHIPPED, BeastCode.GRADED_UP], this.handleOperRet);
    this.listen([ItemCmd.UPDATE_BAG_ITEM, ItemCmd.UPDATE_WEALTH, ...HOLD_CHANGES], this.checkTipOper);
    for (const camp of [...CardCamp.campArr, ...CardCamp.specialCamp]) {
      RDBinder.watch(this, dotOf(camp, Dot.WORSHIP), () => this.some(canWorship, camp));
      RDBinder.watch(this, dotOf(camp, Dot.GRADE_UP), () => this.some(canGradeUp, camp));
      for (const kind of [Dot.WORSHIP, Dot.GRADE_UP]) RDBinder.lightAlso(dotOf(camp, kind), dotOf(camp, Dot.ANY));
    }
    // `remindsOfGrade` stands first, so it runs, and may save today's day, even when a possible
    // worship would light the dot anyway.
    RDBinder.watch(this, ThronePage.BEASTS.dot, () => this.remindsOfGrade() || this.some(canWorship));
  }

  // ---- what it hears ----

  private handleInfoUpdate({ infos }: pbSaintMonsterInfo): void {
    // The message replaces the whole map, so a beast that it does not list is dropped.
    this.beasts = new Map(infos.map((beast) => [beast.camptype, beast]));
    this.beastsChanged();
  }

  /**
   * Only the two success codes are registered for this handler, so whatever is not a worship is a
   * new grade. A worship brings level and progress, a grade-up only the grade. A camp without a
   * record is ignored.
   */
  private handleOperRet({ dwRet, p2: camp, p3, p4, p5 }: OperResult): void {
    const beast = this.beasts.get(camp);
    if (!beast) return;
    if (dwRet === BeastCode.WORSHIPPED) this.beasts.set(camp, { ...beast, curlevel: p3, curexp: p4 });
    else {
      this.beasts.set(camp, { ...beast, currank: p5 });
      // who has gone on is picking heroes for another beast by now, or for the next grade of this one
      if (this.isOpen && camp === this.selectedCamp) {
        // Asked before `clearPicks`, which calls into the same `CardStarBag`. A picker that was
        // open is opened again, now for the cost of the following grade.
        const isPicking = CardStarBag.getMe().isOpenOrComing;
        this.clearPicks();
        if (isPicking) this.openPicker();
      }
    }
    this.beastsChanged();
  }

  private beastsChanged(): void {
    AttrProviders.setOwned(beastBonus, { saintmonsterinfo: [...this.beasts.values()] });
    this.checkTipOper();
  }

  refreshCardData(counts: Counts, picks: Picks): void {
    this.picks = picks;
    this.pickCount = counts[0] ?? 0;
    this.redraw();
  }

  // ---- red dots ----

  private checkTipOper(): void {
    RDBinder.recheck(this);
    this.redraw();
  }

  private some(can: (beast: Beast) => boolean, camp?: number): boolean {
    if (!SysRef.funcopenManager.sysAvailable(FunID.SACRED_ANI)) return false;
    // Without a camp each beast is compared with its own, so all of them pass that test.
    return [...this.beasts.values()].some((beast) => beast.camptype === (camp ?? beast.camptype) && can(beast));
  }

  /** A grade costs heroes, so whoever has been told today and has looked at the page is left in peace. */
  private remindsOfGrade(): boolean {
    // Nothing is saved while no beast can rise, so the day's reminder is not spent early. On day
    // 12 the first check that finds one saves 12 and returns true; later checks that day return
    // true only while `_uiInited` is false.
    if (!this.some(canGradeUp)) return false;
    const today = MyLogicData.data!.openSrvDay;
    if (LoginInfo.savedData.getSaveData(SaveDataEnum.SACRED_ANI_TIP) === today) return !this._uiInited;
    LoginInfo.savedData.changeData([{ type: SaveDataEnum.SACRED_ANI_TIP, data: today }]);
    return true;
  }

  // ---- the page ----

  get selectedCamp(): number {
    // The tabs follow the order of `CardCamp.campArr`, so an index in one is an index in the
    // other.
    return CardCamp.campArr[this.view.tabBelong.selectedIndex]!;
  }

  private get beast(): Beast | undefined {
    return this.beasts.get(this.selectedCamp);
  }

  override initPanel(): void {
    const { view } = this;
    const { tabBelong, tabSASys } = view;
    tabBelong.items.forEach((tab, i) => {
      RDBinder.bindRD(tab.getChild('tip')!, dotOf(CardCamp.campArr[i]!, Dot.ANY));
    });
    // Set before the listeners are attached, so it does not call `campChanged`; `preOpen` does
    // that at every opening.
    tabBelong.selectedIndex = tabSASys.selectedIndex = 0;
    tabBelong.on('change', this, this.campChanged);
    tabSASys.on('change', this, this.redraw);
    view.btnPre.on('tap', this, () => this.leaf(-1));
    view.btnNext.on('tap', this, () => this.leaf(1));
    view.btnIntro.on('tap', this, () => IntroPanel.getMe().showIntro(Text.HELP));
    // The first row is left out, as it is for the stars in `draw`. A camp without a beast counts
    // as grade 0.
    view.btnPrevGrade.on('tap', this, () =>
      SAGradePanel.getMe().showGradeAttr(gradeRows(this.selectedCamp).slice(1), this.beast?.currank ?? 0),
    );
    view.labSelectCard.on('tap', this, this.openPicker);
    view.btnUplev.on('tap', this, this.worship);
    view.btnUpgrade.on('tap', this, this.gradeUp);
  }

  override preOpen(): void {
    this.campChanged();
    RDBinder.recheck(this);
  }

  override afterClose(): void {
    CardStarBag.getMe().release(this);
    RDBinder.recheck(this);
  }

  private leaf(step: number): void {
    const { tabBelong } = this.view;
    // A step past either end finds no tab and does nothing.
    if (tabBelong.items[tabBelong.selectedIndex + step]) tabBelong.selectedIndex += step;
  }

  private campChanged(): void {
    const { view } = this;
    const bind = (images: Sprite[], kind: number) => {
      for (const image of images) {
        // The same images serve every camp, so the dot of the camp shown before is released before
        // the new one is bound.
        RDBinder.checkRelease(image);
        RDBinder.bindRD(image, dotOf(this.selectedCamp, kind));
      }
    };
    bind([view.imgTipUplev, view.imgTipUplev1], Dot.WORSHIP);
    bind([view.imgTipUpgrade, view.imgTipUpgrade1], Dot.GRADE_UP);
    this.clearPicks();
  }

  private clearPicks(): void {
    CardStarBag.getMe().initData(this);
  }

  override draw(): void {
    const { view, beast } = this;
    const { selectedIndex, items } = view.tabBelong;
    const level = beast && levelRowOf(beast);
    view.btnPre.visible = selectedIndex > 0;
    view.btnNext.visible = selectedIndex < items.length - 1;
    view.boxBeast.visible = level !== undefined;
    // Without a record or a row for its level the beast's box stays hidden, and nothing below is
    // touched.
    if (!beast || !level) return;

    const grades = gradeRows(beast.camptype).slice(1);
    view.imgPic.skin = getFullResUrl('uiClip', 'shengshou', level.pic);
    view.labName.text = `${level.name} Lv.${beast.curlevel}`;
    // The list is as wide as its stars: 5 grades make 160.
    view.listStar.width = grades.length * STAR_WIDTH;
    view.listStar.array = grades.map(({ grade }) => ({ lit: grade <= beast.currank }));
    view.listTotalAttr.array = AttrType.getRoundAttrs(getDisAttr(beast));
    view.boxUplev.visible = view.tabSASys.selectedIndex === 0;
    view.boxUpgrade.visible = !view.boxUplev.visible;
    this.drawWorship(beast, level);
    this.drawGrade(beast);
  }

  private drawWorship(beast: Beast, level: SALevTpl): void {
    const { view } = this;
    const { curexp } = beast;
    const { reqTime, reqRes, reqTool, unitAttr } = level;
    // Once full, the gains are emptied, the costs hidden and the button disabled. Before that, 4
    // worships of 10 show "4/10" and a bar at 0.4.
    const isFull = curexp >= reqTime;
    // What one worship adds is shown with the boost of the present grade already in it.
    view.listUplevAttr.array = isFull
      ? []
      : boosted(unitAttr, gradeRowOf(beast)).map((entry) => ({
          ...entry,
          name: `每次增加${AttrType.toName(entry.type)}`,
        }));
    view.labUplevProg.text = `${curexp}/${reqTime}`;
    view.progUplev.value = curexp / reqTime;
    view.boxUplevReq.visible = !isFull;
    view.boxCostRes.setItem({ type: reqRes[0], value: reqRes[1] }, true);
    view.boxCostTool.setItem({ type: this.offeringFor(level), value: reqTool[1] });
    view.btnUplev.label = StrTools.toStr(isFull ? Text.AT_THE_TOP : Text.WORSHIP);
    view.btnUplev.disabled = isFull;
  }

  private drawGrade(beast: Beast): void {
    const { view } = this;
    const [now, next] = [gradeRowOf(beast), nextGradeOf(beast)];
    // The empty defaults cover a beast with no next grade, or with no row for its present one.
    const rising = (from: readonly AttrEntry[] = [], to: readonly AttrEntry[] = []) =>
      AttrType.makeUpgradeAttrArr(from, AttrType.arr2Dic(to));
    view.listUpgradeAttr.array = [
      ...rising(now?.perAttr, next?.perAttr).map(asBoost),
      ...rising(now?.fixAttr, next?.fixAttr),
    ];
    view.boxUpgradeReq.visible = next !== undefined;
    // Disabled and grey are decided apart: the level or a missing next grade disables the button,
    // while too few picked heroes turn it grey.
    view.btnUpgrade.disabled = !next || beast.curlevel < next.reqLev;
    if (!next) {
      view.btnUpgrade.label = StrTools.toStr(Text.AT_THE_TOP);
      return;
    }
    // The cost names a camp, a star and a number of heroes. With 1 picked of 2 the text is "1/2"
    // and the button is grey.
    const [camp = 0, star, count = 0] = next.reqCard;
    view.btnUpgrade.gray = this.pickCount < count;
    view.btnUpgrade.label = StrTools.toStr(view.btnUpgrade.disabled ? Text.FROM_LEVEL : Text.GRADE_UP, [next.reqLev]);
    view.boxCostGrade.setItem({ type: next.reqTool[0], value: next.reqTool[1] });
    view.labUpgradeReqCard.text = StrTools.toStr(Text.HEROES, [CardCamp.getNameTitle(camp), star]);
    view.labUpgradeReqCardNum.text = `${this.pickCount}/${count}`;
  }

  private openPicker(): void {
    const next = this.beast && nextGradeOf(this.beast);
    // At the last grade there is no cost, so no picker opens. Only the first slot is shown, which
    // is why `refreshCardData` counts that one alone.
    if (next) CardStarBag.getMe().showMe(slotsOf(heroCostOf(next))[0]!);
  }

  // ---- what it sends ----

  private offeringFor({ reqTool }: SALevTpl): number {
    // `||` is needed here, since 0 in the row means that `costItemId` decides.
    return reqTool[0] || this.costItemId;
  }

  private worship(): void {
    // Uses the same choice as `drawWorship`, so the item that is sent is the one shown with the
    // cost.
    const costitemid = this.offeringFor(levelRowOf(this.beast!)!);
    this.request(SacredAniCmd.REQ_OPER, { opttype: BeastOper.WORSHIP, camptype: this.selectedCamp, costitemid });
  }

  private gradeUp(): void {
    const { Parm2OnlyId: costcardonlyids, Parm2Item: units } = offeringOf(this.picks);
    // Heroes go by their own ids, items as amounts. `units` has one entry for each piece, so 7, 7,
    // 9 becomes two of item 7 and one of item 9.
    const costcarditems = [...new Set(units)].map((itemid) => ({
      itemid,
      itemcount: units.filter((unit) => unit === itemid).length,
    }));
    this.request(SacredAniCmd.REQ_OPER, {
      opttype: BeastOper.GRADE_UP,
      camptype: this.selectedCamp,
      costcardonlyids,
      costcarditems,
    });
  }
}
