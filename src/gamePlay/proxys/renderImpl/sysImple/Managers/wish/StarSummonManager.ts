/*
 * Sells a hero of one chosen camp at that camp's own price. The selected entry of listItems is the
 * only choice kept: draw derives cost and button from it, and reqSummon takes its camp from it
 * unless it is handed one. Requests leave through SysRef.wishSummon, which also handles the
 * results and calls reqSummon again with the camp of the last summon when the player repeats it.
 */
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { UINotice } from '#game/kyr/render/sysTools/UINotice';
import { ItemCmd } from '#gamePlay/proxys/logicImpl/ItemCmd';
import { MyLogicData } from '#gamePlay/proxys/renderImpl/MyLogicData';
import { xianzhi4UI } from '#ui/xianzhi4UI';
import { SysRef } from '../../SysRef.ts';
import { Camp } from '../card/Camp.ts';
import { FunID } from '../funcOpen/FunID.ts';
import { ManagerBase } from '../ManagerBase.ts';
import { RDBinder } from '../redDot/RDBinder.ts';
import { CoinIcon } from '../shop/CoinIcon.ts';
import { CoinType } from '../shop/CoinType.ts';
import { tellShortage } from '../shop/money.ts';
import { SummonDot } from '../summon/hall.ts';
import { SummonType } from '../summon/SummonType.ts';
import { coinPrice, type Price } from '../summon/summonRules.ts';
import { summonRowOf } from '../summon/summonTables.ts';
import { STAR_SUMMON_DAY } from './WishCmd.ts';
import { wishPicture } from './wishPicture.ts';

/** The global parameter with the wish points from which its dot is lit. */
const POINTS_FOR_DOT = 863;
const Text = { CHOOSE_FIRST: 534, TOO_QUICK: 1244 } as const;
const Colour = { ENOUGH: '#9f8861', SHORT: '#f6e2cd' } as const;

/**
 * WishSummonManager subtracts the same base from a result's type to find the camp again, so these
 * types have to follow the camp numbers without gaps.
 */
const typeOf = (camp: number) => SummonType.RES_WISH_WATER + camp;
/**
 * Both lookups are asserted. Each camp in Camp.campArr needs a summon row with a coin price,
 * because initPanel prices them all.
 */
const priceOf = (camp: number): Price => coinPrice(summonRowOf(typeOf(camp))!)!;
const isAvailable = () => SysRef.funcopenManager.sysAvailable(FunID.WISH_INTEGRAL);

/** One hero of a chosen camp for wish points. The page beneath shows who has come. */
export class StarSummonManager extends ManagerBase<xianzhi4UI> {
  constructor() {
    super(xianzhi4UI, { atlas: 'xianzhi.json', free: true });
  }

  override initManager(): void {
    this.listen(
      [
        ItemCmd.UPDATE_BAG_ITEM,
        ItemCmd.UPDATE_WEALTH,
        UINotice.VIP_LEV_CHANGE,
        UINotice.PLAYER_LEVEL_CHANGE,
        UINotice.FUNC_CONDITION_INITED,
      ],
      () => {
        this.redraw();
        RDBinder.recheck(this);
      },
    );
    // Lit only if the function is available and the points reach the parameter; exactly that many
    // are enough.
    RDBinder.watch(
      this,
      SummonDot.STAR_WISH,
      () => isAvailable() && CoinType.getCoinNum(CoinType.WISH_POINT) >= this.getGpV(POINTS_FOR_DOT),
    );
    RDBinder.lightAlso(SummonDot.STAR_WISH, SummonDot.CAMP_WISH);
  }

  private get camp(): number | undefined {
    // With index -1 there is no such entry, so undefined stands for no choice.
    return Camp.campArr[this.view.listItems.selectedIndex];
  }

  /** An old server doesn't ask for the function. */
  private get isOldServer(): boolean {
    // The day of the parameter itself counts: with 30, a server is old on day 30 but not on day
    // 29.
    return MyLogicData.data!.openSrvDay >= this.getGpV(STAR_SUMMON_DAY);
  }

  override initPanel(): void {
    const { listItems, btnDone, imgIcon } = this.view;
    listItems.array = Camp.campArr.map((camp) => ({
      icon: wishPicture(`img_job${camp}`),
      selectBox: { skin: wishPicture(`img_job${camp}1`) },
      costImg: CoinType.getCoinIcon(priceOf(camp).id),
      cost: priceOf(camp).amount,
    }));
    listItems.selectHandler = () => this.redraw();
    // The purse shows the coin of the water camp, and draw counts the same one. A camp priced in
    // another coin would be compared with the wrong holdings.
    imgIcon.getScript(CoinIcon)!.coinType = priceOf(Camp.WATER).id;
    btnDone.on('tap', this, () => this.reqSummon());
  }

  override draw(): void {
    const { labCoin, labHave, boxCost, btnDone } = this.view;
    const { camp } = this;
    const held = CoinType.getCoinNum(priceOf(Camp.WATER).id);
    const cost = camp === undefined ? undefined : priceOf(camp).amount;
    // Without a camp there is no cost, so this is false and the button turns gray. With 300 held
    // and a cost of 500 it is false as well, while 500 of 500 is enough.
    const isEnough = cost !== undefined && held >= cost;
    labCoin.text = StrTools.getCurrencyStr(held);
    boxCost.visible = cost !== undefined;
    labHave.text = StrTools.heldOf(held, cost ?? 0);
    labHave.color = isEnough ? Colour.ENOUGH : Colour.SHORT;
    btnDone.gray = !isEnough || (!this.isOldServer && !isAvailable());
  }

  override afterClose(): void {
    // Without this the last camp would still be chosen at the next opening, and a tap would summon
    // for it at once.
    this.view.listItems.selectedIndex = -1;
  }

  /**
   * A repeat names its camp, since the list may have another one selected by then, or none after
   * closing.
   */
  reqSummon(camp = this.camp): void {
    const { wishSummon } = SysRef;
    // Comes before the price, which can't be looked up without a camp. Camp wishes count as being
    // on their way too, as both kinds share one request.
    if (camp === undefined || wishSummon.isWishing()) {
      SendMsgTools.msgByID(camp === undefined ? Text.CHOOSE_FIRST : Text.TOO_QUICK);
      return;
    }
    const { id, amount } = priceOf(camp);
    const isOpen = this.isOldServer || SysRef.funcopenManager.panelCanOpen(FunID.WISH_INTEGRAL);
    // The shortage is looked at only once the function is known to be open.
    if (!isOpen || tellShortage([{ type: id, value: amount }])) return;
    wishSummon.send(typeOf(camp), SummonType.ONE);
  }
}
