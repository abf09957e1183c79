/*
 * Runs the refresh controls in the view of the ShopManager that it is given. The constructor wires
 * the buttons once, and show then points them at an entry, sets up the countdown and fills in the
 * free and paid refreshes. When the countdown ends, the shop's log is requested for the current
 * entry. The switch of automatic buying is kept in the refresher, and checkBtnState copies it to
 * the view.
 */
import { DAY } from '#game/kyr/render/sysTools/durations';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { TimerCountMode, TimerServer } from '#game/kyr/render/sysTools/TimerServer';
import { SysRef } from '../../SysRef.ts';
import { FunID } from '../funcOpen/FunID.ts';
import { RDBinder } from '../redDot/RDBinder.ts';
import { AutoShopPanel } from './AutoShopPanel.ts';
import { showMoney } from './money.ts';
import { ShopID, ShopRefreshType } from './ShopCmd.ts';
import type { ShopEntry } from './ShopEntry.ts';
import type { ShopManager } from './ShopManager.ts';
import { refreshPrivilege } from './ShopRefresher.ts';
import { isRefreshedByHand, paidCapOf, refreshesOf, refreshPriceOf } from './shopRules.ts';

const Text = { UNTIL_REFRESH: 182, FREE: 186, COST: 187 };
/** A week or a month in hours would say nothing to anybody. */
const DAYS_UNTIL_REFRESH = '[day]天[hh]小时后自动刷新';

/** The foot of the shop window: when new goods come, what they cost sooner, and the switch of automatic buying. */
export class RefreshBox {
  private readonly countdown = new TimerServer(TimerCountMode.COUNT_DOWN, true);
  private entry!: ShopEntry;

  constructor(private readonly shops: ShopManager) {
    const { view, refresher } = shops;
    view.btnRefresh.on('tap', this, () => refresher.checkRefresh(this.entry));
    view.btnRefreshTen.on('tap', this, () => refresher.checkRefresh(this.entry, true));
    view.btnAutoSets.on('tap', this, () => AutoShopPanel.getMe().openMe());
    view.cAutoBuy.on('change', this, this.switched);
    // This reads this.entry on every call, so show must have set an entry before a countdown
    // starts.
    this.countdown.timerListener = (left, text) => {
      view.labRefreshCD.text = view.labAutoRefreshCD.text = text;
      view.boxNextFree.visible = left !== 0;
      if (left === 0) shops.reqShopLog(this.entry.tpl.id);
    };
  }

  show(entry: ShopEntry): void {
    const { view } = this.shops;
    const { tpl, ins } = entry;
    const byHand = isRefreshedByHand(tpl);
    // It has to be set before checkBtnState, which reads the entry's shop id.
    this.entry = entry;
    // The countdown of the shop shown before must not go on writing its time into the labels.
    this.countdown.stopCount();
    this.checkBtnState();
    view.boxManRefresh.visible = byHand && ins !== undefined;
    view.labAutoRefreshCD.visible = !byHand && tpl.refresh !== ShopRefreshType.NONE;
    view.labAutoRefreshCD.text = '';
    view.boxNextFree.visible = false;
    // Without instance data or a refresh type there is no time to count, so the labels stay
    // cleared and hidden.
    if (!ins || tpl.refresh === ShopRefreshType.NONE) return;

    // A shop refreshed by hand counts down to its next free refresh, any other to its next
    // automatic one.
    const left = entry.msLeftOf(byHand ? ins.next_gain_free_times : ins.next_refresh_gap);
    // With 25 hours left, 90,000,000 ms is more than the 86,400,000 of a day, so the text with
    // days is taken; at exactly one day it is still the shorter one.
    const untilRefresh = left > DAY * 1000 ? DAYS_UNTIL_REFRESH : StrTools.toStr(Text.UNTIL_REFRESH);
    this.countdown.disMode = byHand ? '[hh]:[mm]:[ss]' : untilRefresh;
    if (left > 0) this.countdown.startCount(left);
    if (!byHand) return;

    // Free refreshes go first: with 2 left of 5 the label gets "2/5" and the price is hidden, and
    // only at 0 does the price appear.
    const { free, paid } = refreshesOf(tpl, ins, refreshPrivilege());
    const [money, amount] = refreshPriceOf(tpl);
    view.labFreeRefreshNum.visible = free > 0;
    view.labFreeRefreshNum.text = free ? StrTools.toStr(Text.FREE, [`${free}/${tpl.freeRefreshNum}`]) : '';
    view.boxRefreshCost.visible = !free;
    showMoney(view.imgRefreshCost, money);
    view.labRefreshCost.text = StrTools.toStr(Text.COST, [amount]);
    // Both buttons turn gray only when neither free nor paid refreshes are left; with 0 free and 3
    // paid they keep their colour.
    view.btnRefresh.gray = view.btnRefreshTen.gray = !free && !paid;
    view.labPayReNum.text = `${ins.times_charge}/${paidCapOf(tpl, refreshPrivilege())}`;
    RDBinder.bindRD(view.imgTipFreeRefresh, this.shops.getShopRD(tpl.id));
  }

  private checkBtnState(): void {
    const { view, refresher } = this.shops;
    const isOffered = this.entry.tpl.id === ShopID.MYTH && SysRef.funcopenManager.sysAvailable(FunID.MYTH_BUY_ALL);
    view.boxAuto.visible = isOffered;
    view.cAutoBuy.selected = refresher.autoBuy;
    view.btnRefreshTen.visible = isOffered && refresher.autoBuy;
  }

  private switched(): void {
    const { view, refresher } = this.shops;
    const { selected } = view.cAutoBuy;
    // Nothing is left to do when the box already agrees with the refresher, as it does after
    // checkBtnState has set it.
    if (selected === refresher.autoBuy) return;
    refresher.autoBuy = selected;
    this.checkBtnState();
    // Automatic buying with no goods chosen would buy nothing, so the panel for choosing them
    // opens at once.
    if (selected && !AutoShopPanel.getMe().getAutoArr().length) AutoShopPanel.getMe().openMe();
  }
}
