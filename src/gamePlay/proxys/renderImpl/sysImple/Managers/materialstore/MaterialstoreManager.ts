/*
 * Keeps the store's packs as the server last reported them and sells them on three tabs. Each sync
 * replaces the purchase counts, redraws the page and rechecks the red dot. The packs themselves
 * are worked out from those counts and the table whenever they are needed, so no second copy can
 * go stale. Other code can ask whether an item is sold here and be led to its pack. Buying goes
 * either to the recharge service or, for coins and free packs, to the game server.
 */
import type { stGiftInfo } from '#game/kyr/netconnection/command';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { UINotice } from '#game/kyr/render/sysTools/UINotice';
import { ItemTool } from '#gamePlay/proxys/logicImpl/ItemTool';
import { huodongzi991UI } from '#ui/huodongzi991UI';
import { SysRef } from '../../SysRef.ts';
import { FunID } from '../funcOpen/FunID.ts';
import { ManagerBase } from '../ManagerBase.ts';
import { IntroPanel } from '../Others/IntroPanel.ts';
import { EconomySrv } from '../recharge/EconomySrv.ts';
import { ReChargeUtils } from '../recharge/ReChargeUtils.ts';
import { RechargeTab } from '../recharge/RechargeCmd.ts';
import { RDBinder } from '../redDot/RDBinder.ts';
import { RDType } from '../redDot/RDType.ts';
import { tellShortage } from '../shop/money.ts';
import { MaterialstoreCmd, MaterialstoreCode } from './MaterialstoreCmd.ts';
import { MaterialstoreTpl } from './MaterialstoreTpl.ts';
import { isClaimable, type MaterialPack, nameOf } from './materialstoreRules.ts';

const HELP = 1483;

/** Packs of what heroes and their gear grow by, on three tabs. */
export class MaterialstoreManager extends ManagerBase<huodongzi991UI> {
  private giftinfos: readonly stGiftInfo[] = [];
  private page = 0;

  constructor() {
    super(huodongzi991UI, { funcId: FunID.MATERIAL, free: true });
  }

  override initManager(): void {
    SysRef.rechargeFrame.addPage(RechargeTab.MATERIAL, this);
    this.listen(MaterialstoreCmd.RET_materialstore_SYNC, ({ giftinfos }) => {
      this.giftinfos = giftinfos;
      this.redraw();
      RDBinder.recheck(this);
    });
    this.listen(MaterialstoreCmd.REQ_materialstore_BUY, ({ code }) => {
      if (code === MaterialstoreCode.NOT_ENOUGH) SendMsgTools.message('资源不足');
    });
    // The dot also depends on whether the function is available, so it is judged again at a new
    // level.
    this.listen(UINotice.PLAYER_LEVEL_CHANGE, () => RDBinder.recheck(this));
    RDBinder.watch(
      this,
      RDType.CHARGE_TAB_Materialstore,
      () => SysRef.funcopenManager.sysAvailable(FunID.MATERIAL) && this.packs.some(isClaimable),
    );
  }

  private get packs(): MaterialPack[] {
    return this.giftinfos.flatMap(({ giftid, buyTime }) => {
      const tpl = MaterialstoreTpl.peek(giftid);
      // A pack without a table row is dropped. What is left never falls below 0: of 3 allowed, 1
      // bought leaves 2, and 5 bought leave 0.
      return tpl ? [{ tpl, left: Math.max(0, tpl.buynum - buyTime) }] : [];
    });
  }

  private packsOf(page: number): MaterialPack[] {
    // Pages count from 0 and shoptype from 1, so page 0 holds the packs of shoptype 1.
    return this.packs.filter(({ tpl }) => tpl.shoptype === page + 1).sort((a, b) => a.tpl.sort - b.tpl.sort);
  }

  /** The first that can still be bought and has this item. */
  private packWith(itemId: number): MaterialPack | undefined {
    // The search follows the order in which the server listed the packs, not their sort order on a
    // tab.
    return this.packs.find(({ tpl, left }) => left > 0 && ItemTool.isAmong(itemId, tpl.rwd));
  }

  sells(itemId: number): boolean {
    return this.packWith(itemId) !== undefined;
  }

  override turnToSource(itemId: number): void {
    const { listRwds } = this.view;
    const pack = this.packWith(itemId);
    if (!pack) return;
    this.page = pack.tpl.shoptype - 1;
    // Drawn at once, since the search below needs the list to hold the packs of the new tab.
    this.draw();
    // The rows are compared, not the packs, because each read of packs builds new pack objects.
    listRwds.scrollTo(listRwds.array.findIndex(({ tpl }) => tpl === pack.tpl));
  }

  openPanel(page = 0): void {
    this.page = page;
    this.openMe();
  }

  override initPanel(): void {
    const { tabBnt, listRwds, Intro } = this.view;
    Intro.on('tap', this, () => IntroPanel.getMe().showIntro(HELP));
    tabBnt.on('change', this, (page: number) => {
      this.page = page;
      listRwds.scrollTo(0);
      this.redraw();
    });
  }

  override draw(): void {
    const { tabBnt, listRwds, tip1, tip2, tip3, bgimg, bgimg1, bgimg2 } = this.view;
    tabBnt.selectedIndex = this.page;
    listRwds.array = this.packsOf(this.page);
    // Each tab has its own mark, lit by a free pack that can still be taken there, whichever tab
    // is open.
    for (const [page, tip] of [tip1, tip2, tip3].entries()) tip.visible = this.packsOf(page).some(isClaimable);
    for (const [page, picture] of [bgimg, bgimg1, bgimg2].entries()) picture.visible = page === this.page;
  }

  buy(tpl: MaterialstoreTpl): void {
    const { id, moneyid, moneytype } = tpl;
    const [coin = 0, price = 0] = moneytype;
    // A pack with a moneyid is left to the recharge service and skips the check for coins.
    if (moneyid) EconomySrv.rechargeGoods(moneyid);
    else if (!tellShortage([{ type: coin, value: price }])) {
      // The request is only prepared here; spend is given it to run. A free pack comes this way
      // too, with coin 0 and price 0.
      const buy = () => this.request(MaterialstoreCmd.REQ_materialstore_BUY, { giftid: id });
      ReChargeUtils.spend(coin, price, nameOf(tpl), buy);
    }
  }
}
