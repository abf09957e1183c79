/*
 * Keeps the latest record of each fund and shows the funds as tabs. `MSG_FUND_INFO` brings the
 * records into `records`, and the pages of the single funds, which join through `addPage`, can
 * read them with `recordOf`. The order of `TABS` ties it together: an index in it is at once the
 * index of the tab in the view, the place of a joined page and the answer of `tabWith`. A change
 * there has to be matched in the view.
 */
import type { pbSyncFundInfos, stSingleFundInfo } from '#game/kyr/netconnection/command';
import { TabNav } from '#game/kyr/render/sysTools/comp/TabNav';
import { ItemTool } from '#gamePlay/proxys/logicImpl/ItemTool';
import { jijinzhuUI } from '#ui/jijinzhuUI';
import { SysRef } from '../../SysRef.ts';
import { ActivityCmd } from '../activity/ActivityCmd.ts';
import { FunID } from '../funcOpen/FunID.ts';
import { ManagerBase } from '../ManagerBase.ts';
import { RechargeTab } from '../recharge/RechargeCmd.ts';
import { RDBinder } from '../redDot/RDBinder.ts';
import { genType, RDType } from '../redDot/RDType.ts';
import { ALL_ROWS, FundCmd, FundType } from './FundCmd.ts';
import { functionOfFund, isClaimed, rowsOfFund } from './fundRules.ts';

/** Stands among the types of funds for the one that is an event. */
export const DAY_FUND = 0;

/** The tabs in their order. */
const TABS = [
  { type: FundType.LEVEL, image: 'imgTipLevel', dot: RDType.FUND_TAB_LEVLE },
  { type: FundType.PARCTICE, image: 'imgTipPractice', dot: RDType.FUND_TAB_PRACTICE },
  { type: FundType.INDULGENCE, image: 'imgTipIndulgence', dot: RDType.FUND_TAB_INDULGENCE },
  { type: FundType.LUXURY, image: 'imgTipLuxury', dot: RDType.FUND_TAB_LUXURY },
  { type: DAY_FUND, image: 'imgTipDay', dot: genType(FunID.FUNDDAY, 0, 1) },
  { type: FundType.EM_TOWER, image: 'imgTipEm', dot: RDType.FUND_TAB_EM_TOWER },
] as const;

/**
 * The type has to stand in `TABS`; for any other one this throws.
 */
export const dotOfFund = (type: number): number => TABS.find((tab) => tab.type === type)!.dot;

function isOffered(type: number): boolean {
  if (type === DAY_FUND) return SysRef.activityManager.isActOpen(FunID.FUNDDAY);
  // A fund without rows for round 1 has nothing to sell, and `functionOfFund` would answer 0 for
  // it, so the rows are asked first.
  return rowsOfFund(type, 1).length > 0 && SysRef.funcopenManager.sysAvailable(functionOfFund(type));
}

/** The page of the funds, which are bought once and then pay in steps. It keeps their records, and has a tab for each. */
export class FundMainManager extends ManagerBase<jijinzhuUI> {
  private readonly records = new Map<number, stSingleFundInfo>();

  constructor() {
    super(jijinzhuUI, { free: true });
  }

  static getFundReward(fundID: number, progress = ALL_ROWS): void {
    SysRef.fundMain.request(FundCmd.REQ_FUND, { fundID, progress }, FundCmd.MSG_FUND_INFO);
  }

  override initManager(): void {
    SysRef.rechargeFrame.addPage(RechargeTab.FUND, this);
    this.listen(FundCmd.MSG_FUND_INFO, this.refreshFundInfo);
    this.listen(ActivityCmd.RECORDS, this.redraw);
    // The dot of each tab also lights the one on the fund tab of the recharge frame.
    for (const { dot } of TABS) RDBinder.lightAlso(dot, RDType.CHARGE_TAB_FUND);
  }

  /** Makes a manager the page of a fund, from that one's `initManager`. */
  addPage(type: number, page: ManagerBase): void {
    page.setMasterManager(this);
    const tab = TABS.findIndex((one) => one.type === type);
    TabNav.addCoInfo('tabFund', tab, page, 'boxFund', () => page.mayOpen(), this);
  }

  recordOf(type: number): stSingleFundInfo | undefined {
    return this.records.get(type);
  }

  /**
   * Replaces the records that the message names and leaves the others as they were.
   */
  private refreshFundInfo({ fundInfo }: pbSyncFundInfos): void {
    for (const record of fundInfo) this.records.set(record.fundID, record);
  }

  /** The tab of a fund that has yet to pay in it. */
  private tabWith(itemId: number): number {
    // Only rows of the round that the record stands at count, less those already claimed. Without
    // a record, or if nothing is left that pays the item, the answer is -1, which `sells` reads as
    // no.
    return TABS.findIndex(({ type }) => {
      const info = this.records.get(type);
      if (!info || !isOffered(type)) return false;
      const left = rowsOfFund(type, info.round).filter((row) => !isClaimed(info, row));
      return left.some(({ itemRwd }) => ItemTool.isAmong(itemId, itemRwd));
    });
  }

  sells(itemId: number): boolean {
    return this.tabWith(itemId) >= 0;
  }

  override turnToSource(itemId: number): void {
    this.view.tabFund.selectedIndex = this.tabWith(itemId);
  }

  override initPanel(): void {
    for (const { image, dot } of TABS) RDBinder.bindRD(this.view[image], dot);
  }

  override draw(): void {
    const { tabFund } = this.view;
    TABS.forEach(({ type }, at) => {
      tabFund.items[at]!.visible = isOffered(type);
    });
    // before the first one opens, its page stands alone
    tabFund.visible = tabFund.items.some(({ visible }) => visible);
    tabFund.refreshLabel();
  }

  /**
   * Falls back to the first tab only if none is chosen, so a choice made by `turnToSource` stays.
   */
  override afterOpen(): void {
    const { tabFund } = this.view;
    if (tabFund.selectedIndex < 0) tabFund.selectedIndex = 0;
  }

  /**
   * Without this reset the next opening would find the old tab still chosen, and `afterOpen` would
   * leave it.
   */
  override afterClose(): void {
    this.view.tabFund.selectedIndex = -1;
  }
}
