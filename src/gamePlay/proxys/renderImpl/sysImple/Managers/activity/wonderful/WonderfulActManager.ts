/*
 * Builds the modules of the window of recurring events and sets them up. Those that must stay
 * reachable from outside are fields, while the rest are made in `initManager`, which gathers them
 * all into one list. Each module is handed this window as its frame.
 */
import { FunID } from '../../funcOpen/FunID.ts';
import { GrowthGiftManager } from '../../growthGift/GrowthGiftManager.ts';
import { RankID } from '../../rank/RankID.ts';
import { RDType } from '../../redDot/RDType.ts';
import { ActFrameManager } from '../base/ActFrameManager.ts';
import { HundredManager } from '../hundred/HundredManager.ts';
import { NewSerSuperCharge } from '../newSer/NewSerSuperCharge.ts';
import { PanshengjihuaManager } from '../plan/PanshengjihuaManager.ts';
import { ActGoldManager } from './ActGoldManager.ts';
import { ActivePanel } from './ActivePanel.ts';
import { ChargeReset } from './ChargeReset.ts';
import { ClanGatheringManager } from './ClanGatheringManager.ts';
import { ExpedRankManager } from './ExpedRankManager.ts';
import { LoginPanel } from './LoginPanel.ts';
import { OfferAct } from './OfferAct.ts';
import { WeekWelfareManager } from './WeekWelfareManager.ts';
import { ZhengzhanbijiManager } from './ZhengzhanbijiManager.ts';

const BUTTON = 13;
/**
 * Serves as the id of the weekend presents, where the modules around it take theirs from `FunID`.
 */
const WEEKEND = 155;

/** The window of the events that come again and again. Other features ask whether some of them are open. */
export class WonderfulActManager extends ActFrameManager {
  /**
   * Fields are filled only after the base constructor has returned, so `initManager` must not be
   * run from inside that constructor: the list there would hold undefined for these four.
   */
  readonly hundredManager = new HundredManager(FunID.HUNDRED_GIFT, this);
  readonly quickHunt = new ActGoldManager(FunID.QUICKHUNT_ACT, this, RankID.OA_LOOP_QUICK);
  readonly _offerAct = new OfferAct(FunID.OFFERACT, this);
  readonly expedRankMan = new ExpedRankManager(FunID.EXPED_RANK, this);

  override initManager(): void {
    // A class may stand here more than once, told apart by the id it is given: `ActGoldManager`
    // serves the gold exchange and the quick battles, and `NewSerSuperCharge` two further events.
    const modules = [
      this.hundredManager,
      new ActGoldManager(FunID.ACTGOLD, this, RankID.POING_GOLD),
      this.quickHunt,
      new GrowthGiftManager(this),
      this._offerAct,
      new ZhengzhanbijiManager(FunID.WARNOTE, this),
      this.expedRankMan,
      new WeekWelfareManager(WEEKEND, this),
      new PanshengjihuaManager(FunID.SMALL_TARGET, this),
      new ClanGatheringManager(FunID.CLAN_GATHERING, this),
      new ChargeReset(FunID.CHARGE_RESET, this),
      new LoginPanel(FunID.LOGIN, this),
      new ActivePanel(FunID.ACTIVE, this),
      new NewSerSuperCharge(FunID.RETURN_SALUTE, this),
      new NewSerSuperCharge(FunID.DIVINATION_RETURNASALUTE, this),
    ];
    // Runs after the whole list is built, so every module exists before the first is set up.
    for (const module of modules) module.setUp();
  }

  override get rdType(): number {
    return RDType.WONDERFUL;
  }

  override get buttonID(): number {
    return BUTTON;
  }
}
