/*
 * Decides whether a shop may get new goods now, and sends the request for them. A refresh runs
 * through checkRefresh, which weighs free and paid refreshes against what the player holds, asks
 * him before he pays, and ends in a plain refresh or, for the mystery shop, in one with automatic
 * buying. The latter sets a flag that a later record of that shop uses up by calling
 * AutoShopPanel. The replies reach it only after listen has been called.
 */
import { LoginInfo } from '#game/kyr/login/LoginInfo';
import { SaveDataEnum } from '#game/kyr/login/SavedData';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { Session } from '../../notices.ts';
import { SysRef } from '../../SysRef.ts';
import { heldOf } from '../item/holdings.ts';
import { MessageBoxCostB } from '../Others/MessageBoxCostB.ts';
import { VipPrivilegeType } from '../vip/VipPrivilegeType.ts';
import { AutoShopPanel } from './AutoShopPanel.ts';
import { nameOf } from './money.ts';
import { AutoBuyOpt, AutoBuyResult, ShopCmd, ShopID, ShopRefreshType } from './ShopCmd.ts';
import type { ShopEntry } from './ShopEntry.ts';
import type { ShopManager } from './ShopManager.ts';
import { refreshesOf, refreshPriceOf, TEN_TIMES } from './shopRules.ts';

const Text = { TOO_LITTLE: 33, TOO_FEW_ITEMS: 34, CONFIRM: 188, USED_UP: 939 };

/** The paid refreshes that the player's VIP level adds. */
export const refreshPrivilege = (): number => SysRef.vipManager.getSPValueByType(VipPrivilegeType.MYTH_SHOP);

/** Asks for new goods, and lets the mystery shop buy the chosen ones among them. */
export class ShopRefresher {
  /**
   * Holds for the paid refreshes of whichever shop, and isn't saved: it lasts as long as this
   * object.
   */
  private dontAsk = false;
  /** The mystery shop's next goods are those of a refresh with automatic buying. */
  private armed = false;

  constructor(private readonly shops: ShopManager) {}

  listen(): void {
    const { shops } = this;
    shops.listen(ShopCmd.RET_RESET, ({ result }) => SendMsgTools.msgByOper(ShopCmd.RET_RESET, result));
    shops.listen(ShopCmd.RET_BUY_AUTOSHOP, ({ error }) => {
      SendMsgTools.msgByOper(ShopCmd.RET_BUY_AUTOSHOP, error);
      // A refresh that failed brings nothing to buy, and the flag must not stay for some later
      // record to set off buying.
      if (error !== AutoBuyResult.SUCCESS) this.armed = false;
    });
    shops.listen(ShopCmd.MSG_SHOP_LOG, ({ types }) => {
      // Records of other shops leave the flag standing, and so does one that comes while the
      // refresh still counts as on its way. The first one after that clears it, even if automatic
      // buying has been switched off meanwhile.
      if (!this.armed || !types.includes(ShopID.MYTH) || this.isRefreshing(ShopID.MYTH)) return;
      this.armed = false;
      if (this.autoBuy) AutoShopPanel.getMe().checkBuyGoods();
    });
    shops.listen(Session.ENTERED, () => {
      this.armed = false;
    });
  }

  get autoBuy(): boolean {
    return Boolean(LoginInfo.savedData.getSaveData(SaveDataEnum.AUTO_SHOP_CHECK));
  }
  set autoBuy(on: boolean) {
    LoginInfo.savedData.changeData([{ type: SaveDataEnum.AUTO_SHOP_CHECK, data: Number(on) }]);
  }

  isRefreshing(type: number): boolean {
    return [ShopCmd.REQ_RESET, ShopCmd.REQ_BUY_AUTOSHOP].some((cmd) => this.shops.isOnItsWay(cmd, { type }));
  }

  checkRefresh(entry: ShopEntry, ten = false): void {
    const { tpl } = entry;
    // Without a record there are no counts to work with, and a second refresh must not follow
    // while one is on its way.
    if (!entry.ins || this.isRefreshing(tpl.id)) return;
    const buys = tpl.id === ShopID.MYTH && this.autoBuy;
    if (buys && !AutoShopPanel.getMe().getAutoArr().length) {
      AutoShopPanel.getMe().openMe();
      return;
    }
    // Ten at once exist only together with automatic buying; otherwise "ten" is ignored and one
    // refresh is counted.
    const { free, paid } = refreshesOf(tpl, entry.ins, refreshPrivilege(), buys && ten ? TEN_TIMES : 1);
    // At a price of 20, three free and seven paid refreshes need 140 in hand. Ten paid ones need
    // only 20, though the question names 200.
    const [money, amount] = refreshPriceOf(tpl);
    const send = () => (buys ? this.refreshAndBuy(ten) : this.refresh(tpl.id, free > 0));
    // a series of paid ones may begin with the price of one, and ends where the money does
    const needed = free ? paid * amount : amount;
    // This is tested first: with neither kind left the price of one would still be compared, and
    // the player might be told that he lacks money.
    if (!free && !paid) SendMsgTools.msgByID(Text.USED_UP);
    else if (heldOf(money) < needed) {
      SendMsgTools.msgByID(tpl.refresh === ShopRefreshType.ITEM ? Text.TOO_FEW_ITEMS : Text.TOO_LITTLE, [
        nameOf(money),
      ]);
    } else if (!paid || this.dontAsk) send();
    else {
      const question = StrTools.formatHTMLById(Text.CONFIRM, [`${paid * amount}${nameOf(money)}`, tpl.name]);
      MessageBoxCostB.getMe().open({
        desc: buys ? `${question}<br/>${StrTools.formatHTML('勾选的商品会自动买下，价钱另算')}` : question,
        select: false,
        fun: send,
        funClose: (ticked) => {
          this.dontAsk = ticked;
        },
      });
    }
  }

  private refresh(type: number, is_free: boolean): void {
    this.shops.request(ShopCmd.REQ_RESET, { type, is_free });
  }

  private refreshAndBuy(ten: boolean): void {
    const type = ShopID.MYTH;
    const body = { type, items: [], do_type: ten ? AutoBuyOpt.TEN_TIMES : AutoBuyOpt.ONCE };
    // it may have been lost with the line
    AutoShopPanel.getMe().tellChoice();
    // Takes over what the request returns, so that one which wasn't accepted leaves no buying
    // pending.
    this.armed = this.shops.request(ShopCmd.REQ_BUY_AUTOSHOP, body, ShopCmd.RET_BUY_AUTOSHOP);
  }
}
