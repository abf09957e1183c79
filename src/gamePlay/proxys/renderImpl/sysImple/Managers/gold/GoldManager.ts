/*
 * Keeps how often each kind of offer was used and derives everything else from it on demand. The
 * server's counts enter through take, which also works out the next refresh and sets a timer for
 * it; when that fires, take runs again with no uses spent. Offers are computed anew at each read
 * from the stage, VIP level, event and privileges, so a change in those needs only a redraw and a
 * new look at the red dot.
 */
import { clock } from '#engine';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { serverTime } from '#game/kyr/render/sysTools/serverTime';
import { TimerServer } from '#game/kyr/render/sysTools/TimerServer';
import { UINotice } from '#game/kyr/render/sysTools/UINotice';
import { MyLogicData } from '#gamePlay/proxys/renderImpl/MyLogicData';
import { AdPos } from '#pf/AdPos';
import { PfApi } from '#pf/PfApi';
import { fulidianshichengjinUI } from '#ui/fulidianshichengjinUI';
import { Session } from '../../notices.ts';
import { SysRef } from '../../SysRef.ts';
import { ActivityCmd } from '../activity/ActivityCmd.ts';
import { CombatCmd } from '../combat/CombatCmd.ts';
import { FuncOpenManager } from '../funcOpen/FuncOpenManager.ts';
import { FunID } from '../funcOpen/FunID.ts';
import { BtnPosTpl } from '../funEntrance/BtnPosTpl.ts';
import { ManagerBase } from '../ManagerBase.ts';
import { AdvCmd, AdvType } from '../Others/AdvCmd.ts';
import { IntroPanel } from '../Others/IntroPanel.ts';
import { ReChargeUtils } from '../recharge/ReChargeUtils.ts';
import { RDBinder } from '../redDot/RDBinder.ts';
import { RDType } from '../redDot/RDType.ts';
import { CoinType } from '../shop/CoinType.ts';
import { SPMallCmd } from '../spMall/SPMallCmd.ts';
import { SPGift, SPType } from '../spMall/SPType.ts';
import { GoldCmd, REFRESH_PARAMETERS } from './GoldCmd.ts';
import { GoldTpl } from './GoldTpl.ts';
import { type GoldOffer, nextRefresh, offersOf } from './goldRules.ts';

const HELP = 941;
const EVENTS_BUTTON = 1;

const privilege = (type: number) => SysRef.spMallManager.getSPValueBySPId(type);
/**
 * Both privileges must be there; one alone counts as none.
 */
const hasPrivileges = () => privilege(SPType.FREE_GOLD_CNT) > 0 && privilege(SPType.PAY_GOLD_CNT) > 0;

/** The gold exchange: gold by the measure of the player's stage, a few times between two refreshes. */
export class GoldManager extends ManagerBase<fulidianshichengjinUI> {
  /** By the kind of offer. */
  private spent = new Map<number, number>();
  private refreshAt = 0;

  constructor() {
    super(fulidianshichengjinUI, { funcId: FunID.GOLD, free: true, forToday: true });
  }

  override initManager(): void {
    // The message replaces the whole map, so a type it leaves out counts as unused.
    this.listen(GoldCmd.USES, ({ data }) => this.take(new Map(data.map(({ type, times }) => [type, times]))));
    this.listen(Session.NEW_DAY, () => this.take(new Map()));
    this.listen(
      [CombatCmd.UPDATE_HUNT_INFO, AdvCmd.UPDATE_INFO, ActivityCmd.RECORDS, SPMallCmd.REFRESHED],
      this.changed,
    );
    this.listen([UINotice.VIP_LEV_CHANGE, UINotice.MASTER_LEVEL_CHANGE, UINotice.FUNC_CONDITION_INITED], this.changed);
    // The guide and the red dot share this condition, but the dot also asks that the function be
    // open.
    const isFree = () => this.offers.some(({ price, left }) => !price && left > 0);
    FuncOpenManager.bindGuideOtherCond(FunID.GOLD, isFree);
    RDBinder.watch(this, RDType.GOLD, () => SysRef.funcopenManager.sysAvailable(FunID.GOLD) && isFree());
  }

  /** What was spent counts until the next refresh, of which the server says nothing. */
  private take(spent: Map<number, number>): void {
    const points = REFRESH_PARAMETERS.map((id) => this.getGpV(id));
    this.spent = spent;
    // Each parameter is a distance back from midnight. With 43200 and 21600, the points are 12:00
    // and 18:00: at 13:00 the first has passed and 18:00 is next, and after 18:00 only midnight is
    // left.
    this.refreshAt = nextRefresh(serverTime(), TimerServer.getNextDay(), points);
    // Both times are in seconds and the clock wants milliseconds.
    clock.once((this.refreshAt - serverTime()) * 1000, this, this.refresh);
    this.changed();
  }

  private refresh(): void {
    // Going through take sets the timer for the following refresh too, so the chain goes on
    // without a message.
    this.take(new Map());
  }

  private changed(): void {
    this.redraw();
    RDBinder.recheck(this);
  }

  private get offers(): GoldOffer[] {
    const { data } = MyLogicData;
    return offersOf(GoldTpl.all, {
      rate: SysRef.campaign.stageTpl?.goldEff ?? 0,
      bonus: data?.vipTpl?.gold ?? 0,
      isEventOn: Boolean(data?.IsPointGold),
      privilege,
      // Spent uses lower what is left and also pick the price: after 2 uses the third entry of the
      // cost applies, and past the end of the list the last one stays.
      spent: (type) => this.spent.get(type) ?? 0,
    });
  }

  override initPanel(): void {
    const { btnSP, btnAd, btnIntro, btnGo } = this.view;
    btnIntro.on('tap', this, () => IntroPanel.getMe().showIntro(HELP));
    btnSP.on('tap', this, this.offerPrivileges);
    btnAd.on('tap', this, () => SysRef.adManager.watch(AdvType.GOLD, AdPos.GOLD, '看广告获免费点金'));
    btnGo.on('tap', this, () => {
      const level = BtnPosTpl.get(EVENTS_BUTTON)?.level ?? 0;
      if (MyLogicData.getLevel() < level) SendMsgTools.message('开启等级不足！');
    });
  }

  override draw(): void {
    const { box0, box1, box2, btnSP, imgLock, btnAd, btnGo, labTime } = this.view;
    // Read once, because the getter builds new offers at each access.
    const { offers } = this;
    [box0, box1, box2].forEach((box, i) => {
      box.visible = i < offers.length;
      // A box without an offer is hidden above and must not be given undefined.
      if (offers[i]) box.dataSource = offers[i];
    });
    btnSP.visible = PfApi.getMe().canPay();
    // The button is greyed but not disabled here, as offerPrivileges has an answer for either
    // state.
    btnSP.gray = imgLock.visible = !hasPrivileges();
    btnAd.visible = SysRef.adManager.getLeftChance(AdvType.GOLD) > 0;
    btnGo.visible = Boolean(MyLogicData.data?.IsPointGold);
    TimerServer.countDown(this.refreshAt, this, labTime, null, '[hh]:[mm]:[ss]');
  }

  override afterClose(): void {
    // This ends the countdown of the label; the timer set in take is another one and must go on
    // while the panel is closed.
    TimerServer.stopDown(this);
  }

  private offerPrivileges(): void {
    if (hasPrivileges()) SendMsgTools.message('特权已激活');
    else SysRef.spMallManager.openFor(SPGift.GOLD);
  }

  exchange({ tpl, gold, price }: GoldOffer): void {
    // The offer goes by its type, not its id. The count is not touched here: it changes when the
    // USES message reaches take.
    const buy = () => this.request(GoldCmd.EXCHANGE, { index: tpl.type }, GoldCmd.USES);
    const goods = `${StrTools.getCurrencyStr(gold)}${CoinType.getCoinName(CoinType.GOLD)}`;
    // A free offer has no price to confirm and is requested at once.
    if (price) ReChargeUtils.spend(price.type, price.value, goods, buy);
    else buy();
  }
}
