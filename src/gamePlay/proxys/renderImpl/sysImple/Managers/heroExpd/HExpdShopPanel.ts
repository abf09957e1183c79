/*
 * Asks for the goods of a shop on the map and shows them when the answer comes. `askToSee` notes
 * that the answer is wanted, and `checkShowGoods` opens the panel only for such an answer; others
 * merely renew it. What can be bought and what the button does follow from the expedition
 * manager's view of the place.
 */
import type { stReturnExpeditionGoods } from '#game/kyr/netconnection/command';
import type { Id } from '#game/kyr/netconnection/Id';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { yuanzheng5UI } from '#ui/yuanzheng5UI';
import { SysRef } from '../../SysRef.ts';
import { TipsBase } from '../Others/TipsBase.ts';
import { HeroExpdCmd } from './HeroExpdCmd.ts';

const Text = { ENTER: 21, LEAVE: 390 };

/** A shop on the way. It can be looked at from afar; who has entered it goes on by leaving it, or by buying it empty. */
export class HExpdShopPanel extends TipsBase<yuanzheng5UI, stReturnExpeditionGoods> {
  constructor() {
    super(yuanzheng5UI);
  }

  askToSee(spot: Pick<stReturnExpeditionGoods, 'subID' | 'pos'>): void {
    this.want(HeroExpdCmd.UPDATE_SHOP_ITEMS);
    this.sendRpcNotice(HeroExpdCmd.REQ_SHOP_ITEMS, spot);
  }

  /** They are told after a purchase, too: who has left by then isn't brought back. */
  checkShowGoods(offer: stReturnExpeditionGoods): void {
    // Taken before the goods are looked at, so that the wish is used up even if the answer closes
    // the panel.
    const isWanted = this.takeWanted(HeroExpdCmd.UPDATE_SHOP_ITEMS);
    // Also true of an empty list of goods, which closes the panel as well.
    if (offer.goods.every(({ bBuy }) => bBuy)) this.closeMe();
    else if (isWanted) this.open(offer);
    else this.renew(offer);
  }

  private get isNext(): boolean {
    return SysRef.heroExpdManager.checkCanMove2(this._info.subID, this._info.pos);
  }

  private get isEntered(): boolean {
    // A place without data, or with state 0, counts as not entered.
    return Boolean(SysRef.heroExpdManager.getStageData(this._info.subID, this._info.pos)?.nState);
  }

  checkCanBuy(): boolean {
    return this.isNext && this.isEntered;
  }

  override initPanel(): void {
    this.view.btnOper.on('tap', this, this.enterOrLeave);
  }

  override renderInfo(): void {
    const { listGoods, btnOper } = this.view;
    const buy = (goodsID: Id) => SysRef.heroExpdManager.act(HeroExpdCmd.REQ_BUY_ITEM, { goodsID });
    listGoods.array = this._info.goods.map((one) => ({
      ...one,
      buy: this.checkCanBuy() ? () => buy(one.i64Id) : undefined,
    }));
    btnOper.gray = !this.isNext;
    btnOper.label = StrTools.toStr(this.isEntered ? Text.LEAVE : Text.ENTER);
  }

  private enterOrLeave(): void {
    const { subID, pos } = this._info;
    const expedition = SysRef.heroExpdManager;
    if (this.isEntered) {
      expedition.act(HeroExpdCmd.REQ_BUY_ITEM, { giveup: true });
      this.closeMe();
    } else {
      // The move goes out first, then the goods are asked for again, so that their answer redraws
      // the panel.
      expedition.sendMove2(subID, pos);
      this.askToSee({ subID, pos });
    }
  }
}
