/*
 * Keeps what the server tells of the player's privileges and offers the gifts of the mall as a
 * page of the recharge frame. Full messages replace a map, single ones change one entry of it.
 * Messages about groups and gifts, like a change of wealth, lead to `changed`, which redraws the
 * list and rechecks the red dot; messages about values only send a call to other features. The
 * list, the red dot and `sells` all read `offers`, which is worked out anew from the maps and the
 * tables at each use.
 */
import type { pbRightGroupInfo, pbRightGroupUpdate } from '#game/kyr/netconnection/command';
import { serverTime } from '#game/kyr/render/sysTools/serverTime';
import { ItemCmd } from '#gamePlay/proxys/logicImpl/ItemCmd';
import { ItemTool } from '#gamePlay/proxys/logicImpl/ItemTool';
import { MyLogicData } from '#gamePlay/proxys/renderImpl/MyLogicData';
import { tequanlibaoUI } from '#ui/tequanlibaoUI';
import { SysRef } from '../../SysRef.ts';
import { ManagerBase } from '../ManagerBase.ts';
import { IntroPanel } from '../Others/IntroPanel.ts';
import { EconomySrv } from '../recharge/EconomySrv.ts';
import { ReChargeUtils } from '../recharge/ReChargeUtils.ts';
import { RechargeTab } from '../recharge/RechargeCmd.ts';
import { RDBinder } from '../redDot/RDBinder.ts';
import { RDType } from '../redDot/RDType.ts';
import { CoinType } from '../shop/CoinType.ts';
import { FOREVER, GroupOpt, SPMallCmd } from './SPMallCmd.ts';
import { SPMallTpl } from './SPMallTpl.ts';
import { SpTpl } from './SpTpl.ts';
import { byOpenness, type Group, isActivated, isAffordable, type Offer, withInnerGroups } from './spMallRules.ts';

declare module '../../notices.ts' {
  interface Calls {
    [SPMallCmd.REFRESHED]: undefined;
  }
}

const HELP = 1220;

/** The server tells how many seconds are left. */
function groupOf(count: number, seconds: number, state: number): Group {
  // Turns a duration into a moment, so that it stays right however late it is read: 600 seconds
  // told at 1000 end at 1600. `FOREVER` is kept as it is, for added to the clock it would become a
  // moment just past.
  return { count, end: seconds === FOREVER ? FOREVER : serverTime() + seconds, adds: state !== 0 };
}

/** The privilege mall: gifts that allow more in other features, for a time or for good. */
export class SPMallManager extends ManagerBase<tequanlibaoUI> {
  private groups = new Map<number, Group>();
  private values = new Map<number, number>();
  private bought = new Map<number, number>();
  /** The gift. */
  declare protected errand?: number;

  constructor() {
    super(tequanlibaoUI, { free: true });
  }

  override initManager(): void {
    SysRef.rechargeFrame.addPage(RechargeTab.SP_MALL, this);
    this.listen(SPMallCmd.GROUPS, this.takeGroups);
    this.listen(SPMallCmd.GROUP, this.takeGroup);
    this.listen(SPMallCmd.GIFTS, ({ gifts }) => {
      this.bought = new Map(gifts.map(({ itemid, itemcount }) => [itemid, Number(itemcount)]));
    });
    // The message carries the new total, not an increase, so it overwrites.
    this.listen(SPMallCmd.GIFT, ({ id, count }) => this.bought.set(id, count));
    // `changed` reads the maps that the handlers above fill, so it has to run after them.
    this.listen([SPMallCmd.GROUPS, SPMallCmd.GROUP, SPMallCmd.GIFTS, SPMallCmd.GIFT], this.changed);
    this.listen(SPMallCmd.VALUES, ({ rights }) => {
      this.values = new Map(rights.map(({ val1, val2 }) => [val1, Number(val2)]));
    });
    this.listen(SPMallCmd.VALUE, ({ id, addcount }) => this.values.set(id, addcount));
    this.listen([SPMallCmd.VALUES, SPMallCmd.VALUE], () => this.sendCall(SPMallCmd.REFRESHED));
    this.listen(ItemCmd.UPDATE_WEALTH, this.changed);
    // Gifts sold as a recharge tier don't light the dot, even where `isAffordable` would hold for
    // them.
    RDBinder.watch(this, RDType.CHARGE_TAB_SPMALL, () =>
      this.offers.some((offer) => !offer.tpl.rechargeid && isAffordable(offer, CoinType.getCoinNum)),
    );
  }

  /** How far an `SPType` goes for the player; "refreshSpMallInfos" tells when that has changed. */
  getSPValueBySPId(id: number): number {
    return this.values.get(id) ?? 0;
  }

  /** Leads to an `SPGift`. */
  openFor(giftId: number): boolean {
    return this.comeFor(giftId, () => this.leadHere());
  }

  private takeGroups({ privileges }: pbRightGroupInfo): void {
    this.groups = new Map(privileges.map(({ val1, val2, val3, val4 }) => [val1, groupOf(val2, val3, val4)]));
  }

  private takeGroup({ id, opt, count, endtime, state }: pbRightGroupUpdate): void {
    if (opt === GroupOpt.DELETE) this.groups.delete(id);
    else this.groups.set(id, groupOf(count, endtime, state));
  }

  private changed(): void {
    this.redraw();
    RDBinder.recheck(this);
  }

  /** The gifts that the player's level lets him see. */
  private get offers(): Offer[] {
    const rows = SpTpl.all;
    const gifts = SPMallTpl.all;
    // Inner groups are added here and not stored: their end depends on the present time, and
    // summing into the stored map would count the same time again at each use.
    const groups = withInnerGroups(this.groups, rows, serverTime());
    return gifts
      .filter(({ openLevel }) => openLevel <= MyLogicData.getLevel())
      .map((tpl) => {
        const group = groups.get(tpl.spId);
        // A gift whose group has no row gets 0, which the cell treats as having no limit to show.
        const actCnt = rows.find(({ spId }) => spId === tpl.spId)?.actCnt ?? 0;
        // A gift that was never told counts as bought 0 times and is therefore still open.
        return { tpl, group, actCnt, act: isActivated(tpl, this.bought.get(tpl.id) ?? 0, group) };
      });
  }

  sells(itemId: number): boolean {
    // Gifts above the player's level are missing from `offers`, so an item found only in them
    // counts as not sold here.
    return this.offers.some(({ tpl, act }) => !act && ItemTool.isAmong(itemId, tpl.rwd));
  }

  override turnToSource(itemId: number): void {
    this.slideTo(({ rwd }) => ItemTool.isAmong(itemId, rwd));
  }

  override initPanel(): void {
    this.view.btnIntro.on('tap', this, () => IntroPanel.getMe().showIntro(HELP));
  }

  /** Each visit begins at the top, with what the player doesn't have yet. */
  override preOpen(): void {
    this.view.listItem.scrollTo(0);
  }

  override afterOpen(): void {
    // Runs for a visit with a certain gift in mind and moves on from the top, where `preOpen` has
    // put the list.
    const { errand } = this;
    if (errand) this.slideTo(({ id }) => id === errand);
  }

  private slideTo(isSought: (tpl: SPMallTpl) => boolean): void {
    const { listItem } = this.view;
    // Searches the list's own array, since `draw` has sorted it; a position in `offers` or in the
    // table could point to another gift.
    listItem.scrollTo(listItem.array.findIndex(({ tpl }) => isSought(tpl)));
  }

  override draw(): void {
    // Sorting in place is harmless to the table, as `offers` builds a new array each time. Gifts
    // still open come first, then the lower `sort`.
    this.view.listItem.array = this.offers.sort(byOpenness);
  }

  /**
   * Two ways to pay: a tier goes to the recharge service and sends no `BUY` from here, while a
   * price in currency goes through `spend`, which gets the request as its callback. An empty
   * `costRes` falls back to coin 0 and price 0.
   */
  buy({ id, name, rechargeid, costRes: [coin = 0, price = 0] }: SPMallTpl): void {
    if (rechargeid) EconomySrv.rechargeGoods(rechargeid);
    else ReChargeUtils.spend(coin, price, name, () => this.request(SPMallCmd.BUY, { giftid: id }));
  }
}
