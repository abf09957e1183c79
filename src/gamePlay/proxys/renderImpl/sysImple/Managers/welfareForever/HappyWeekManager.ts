/*
 * Offers the weekly pack and works out which of its stages can be claimed today. The last week
 * info is the only state; the stages are rebuilt from it and the table rows at each use, for the
 * list as well as for the red dot. Buying goes through the recharge service, and a new info after
 * a claim redraws the panel.
 */
import type { pbHappyWeekSync } from '#game/kyr/netconnection/command';
import { huodongzi32UI } from '#ui/huodongzi32UI';
import { SysRef } from '../../SysRef.ts';
import type { ActFrameManager } from '../activity/base/ActFrameManager.ts';
import { StandingOffer } from '../activity/base/StandingOffer.ts';
import { FunID } from '../funcOpen/FunID.ts';
import { IntroPanel } from '../Others/IntroPanel.ts';
import { EconomySrv } from '../recharge/EconomySrv.ts';
import { showPrice } from '../recharge/RechargeCoinIcon.ts';
import { RDType } from '../redDot/RDType.ts';
import { ForeverCmd, stageOf, WEEK_OFFER } from './ForeverCmd.ts';
import type { WeekStage } from './HappyWeekBox.ts';
import { HappyWeekTpl } from './HappyWeekTpl.ts';

const HELP = 2116;

/** The happy week is bought anew each week. It pays in three stages, each only on its own days. */
export class HappyWeekManager extends StandingOffer<huodongzi32UI> {
  private week?: pbHappyWeekSync;

  constructor(frame: ActFrameManager) {
    super(huodongzi32UI, FunID.HAPPY_WEEK, frame, { funcId: FunID.HAPPY_WEEK });
  }

  override initManager(): void {
    this.listen(ForeverCmd.WEEK_INFO, (week) => {
      this.week = week;
      this.refresh();
    });
  }

  protected override get isOffered(): boolean {
    return SysRef.funcopenManager.sysAvailable(FunID.HAPPY_WEEK);
  }

  /** His part of this week, if he has bought it. */
  private get bought() {
    return this.week?.getinfo.find(({ index, isbuy }) => index === WEEK_OFFER && isbuy);
  }

  private get stages(): WeekStage[] {
    const { bought, week } = this;
    return (HappyWeekTpl.peek(WEEK_OFFER) ?? []).map((tpl) => {
      const hasGet = bought?.gotindex.includes(tpl.id) ?? false;
      // A purchase is only found inside week, so week is set when stageOf reads it. On weekday 4
      // stageOf gives 2, so only stage 2 can be claimed, and an untaken stage 1 is no longer due.
      const isDue = bought && !hasGet && tpl.id === stageOf(week!.weekday);
      return { tpl, hasGet, claim: isDue ? () => this.getPrize(tpl) : undefined };
    });
  }

  override get rdType(): readonly number[] {
    return [RDType.HAPPY_WEEK];
  }

  override checkTip(): boolean {
    return this.stages.some(({ claim }) => claim);
  }

  override initPanel(): void {
    this.view.btnGet.on('tap', this, () => EconomySrv.rechargeGoods(this.stages[0]!.tpl.rechargeId));
    this.view.btnIntro.on('tap', this, () => IntroPanel.getMe().showIntro(HELP));
  }

  override renderPanel(): void {
    const { view, stages } = this;
    // Without info the first row isn't used, so the instant items stay empty and the price gets
    // tier 0.
    const first = this.week && stages[0]?.tpl;
    view.listRwd.array = stages;
    view.listItem.array = (first?.activeRwd ?? []).map((item) => ({ ...item, hasGet: Boolean(this.bought) }));
    showPrice(view.btnGet, first?.rechargeId ?? 0, Boolean(this.bought));
  }

  getPrize({ type }: HappyWeekTpl): void {
    // The offer's type is sent, not the stage's id; the body doesn't say which stage is meant.
    this.request(ForeverCmd.WEEK_CLAIM, { index: type }, ForeverCmd.WEEK_INFO);
  }
}
