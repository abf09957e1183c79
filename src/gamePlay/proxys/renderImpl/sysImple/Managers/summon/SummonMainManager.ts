import type { pbChoukaData } from '#game/kyr/netconnection/command';
import type { OperResult } from '#game/kyr/render/sysTools/OperResult';
import { UINotice } from '#game/kyr/render/sysTools/UINotice';
import { zhaohuanzhuUI } from '#ui/zhaohuanzhuUI';
import { SysRef } from '../../SysRef.ts';
import { FunID } from '../funcOpen/FunID.ts';
import { ManagerBase } from '../ManagerBase.ts';
import { RDBinder } from '../redDot/RDBinder.ts';
import { genType } from '../redDot/RDType.ts';
import { bulkTerms, carryOut, drawnIn, freeHeroSlots, isTooQuick, listDrawn, meansFor } from './drawing.ts';
import { HALL_MUSIC, SummonDot } from './hall.ts';
import { SummonAniPanel } from './SummonAniPanel.ts';
import { SummonCmd, SummonCode } from './SummonCmd.ts';
import { isShownByHall, SummonType } from './SummonType.ts';
import { planShared } from './summonRules.ts';
import { NO_DRAWS, readState, type SummonState } from './summonState.ts';
import { summonRowOf } from './summonTables.ts';
import { isResultDue } from './thingDraws.ts';
import type { SummonTpl } from './tpl/SummonTpl.ts';

/** What a repeat button asks for again, beside what the result itself names. */
interface Context {
  whenShort?: (() => void) | null;
  slots: number;
  autosacrifice: boolean;
}

/** The summon hall: the frame of its pages, the state of all draws, and the request that every other feature draws by. */
export class SummonMainManager extends ManagerBase<zhaohuanzhuUI> {
  private state = NO_DRAWS;
  private last: Context = { slots: -1, autosacrifice: false };

  constructor() {
    super(zhaohuanzhuUI, { atlas: 'zhaohuan.json', funcId: FunID.ENTRY_SUMMON, free: true });
  }

  override initManager(): void {
    this.listen(SummonCmd.MSG_SUMMON, this.updataSummonInfo);
    this.onResult(SummonCmd.RET_SUMMON, SummonCode.DRAWN, this.handlerRet);
    RDBinder.lightAlso(SummonDot.SUMMON_TAB, SummonDot.ENTRANCE);
    RDBinder.lightAlso(SummonDot.WISH_TAB, SummonDot.ENTRANCE);
  }

  private updataSummonInfo(data: pbChoukaData): void {
    this.state = readState(data);
    this.sendCall(UINotice.UPDATA_SUMMON_INFO);
  }

  private handlerRet(result: OperResult): void {
    const type = Number(result.p1);
    if (!isShownByHall(type)) return;
    const { slots } = this.last;
    const again = this.repeatOf(result, slots);
    SummonAniPanel.getMe().showPanel(result, { again, list: () => this.openItem(result, slots) });
  }

  getSummonInfo(): SummonState {
    return this.state;
  }

  getSummonTplByType(type: number): SummonTpl | undefined {
    return summonRowOf(type);
  }

  /** All draws that were ever made under a count type. */
  getSummonCntByType(countType: number = SummonType.ADVANCECOUNT): number {
    return this.state.info[countType]?.totalins ?? 0;
  }

  /** Those of today that were paid with currency. */
  getSummonDailyResCntByType(countType: number = SummonType.ADVANCECOUNT): number {
    return this.state.dailyResCnt[countType] ?? 0;
  }

  override initPanel(): void {
    const { imgSummonTip, imgWishTip, imgHeroPointTip, btnHeroPoint } = this.view;
    RDBinder.bindRD(imgSummonTip, SummonDot.SUMMON_TAB);
    RDBinder.bindRD(imgWishTip, SummonDot.WISH_TAB);
    RDBinder.bindRD(imgHeroPointTip, genType(FunID.HEROPOINT, 0, 1));
    RDBinder.bindRD(btnHeroPoint, genType(FunID.HEROPOINT, 0));
  }

  override afterOpen(): void {
    SysRef.soundCtrl.checkPlayBGM(null, HALL_MUSIC);
    this.view.tabSummonMain.selectedIndex = 0;
    this.view.tabSummonMain.refreshLabel();
  }

  /** The wishes have a way of their own. */
  override takerOf(): ManagerBase {
    return SysRef.summon;
  }

  override afterClose(): void {
    SysRef.soundCtrl.checkPlayBGM();
    this.view.tabSummonMain.selectedIndex = -1;
  }

  /**
   * Draws once, ten times or in bulk: for free, else with the row's items, else with its currency.
   *
   * @param whenShort takes the place of the ways to what the player lacks
   * @param slots the free places for heroes; -1 looks at the hero bag, and draws without heroes say 9999
   * @param bulkCount how many draws a bulk draw for currency makes; below 0 as many as can be, and 0 allows none
   */
  reqSummon(
    counttype: number,
    type: number,
    heroId = 0,
    whenShort?: (() => void) | null,
    slots = -1,
    autosacrifice = false,
    bulkCount = 0,
  ): void {
    // the last result has yet to be seen, and this one would take its place
    if (isResultDue() || isTooQuick()) return;
    this.last = { whenShort, slots, autosacrifice };
    const tpl = summonRowOf(type);
    if (!tpl) return;
    const means = meansFor(tpl, slots < 0 ? freeHeroSlots() : slots);
    const plan = planShared(tpl, counttype, means, bulkTerms(), bulkCount);
    carryOut(plan, { tpl, counttype, itemid: heroId }, autosacrifice, whenShort);
  }

  /** Shows a result as a list of items. */
  openItem(result: OperResult, slots = -1): void {
    listDrawn(summonRowOf(Number(result.p1)), drawnIn(result), result.p3, this.repeatOf(result, slots));
  }

  private repeatOf({ p1, p3, p4 }: OperResult, slots: number): () => void {
    const { whenShort, autosacrifice } = this.last;
    return () => this.reqSummon(p3, Number(p1), p4, whenShort, slots, autosacrifice);
  }
}
