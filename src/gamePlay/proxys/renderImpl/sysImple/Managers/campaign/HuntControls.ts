import { clock, type Touch } from '#engine';
import { TplParser } from '#game/resource/pattern/TplParser';
import type { Item } from '#gamePlay/proxys/logicImpl/Item';
import type { zhandou3UI } from '#ui/zhandou3UI';
import { SysRef } from '../../SysRef.ts';
import { showWherePaid } from '../recharge/showWherePaid.ts';
import { RDBinder } from '../redDot/RDBinder.ts';
import { RDType } from '../redDot/RDType.ts';
import { AFKAreaMapManager } from './AFKAreaMapManager.ts';
import { AFKRwdManager } from './AFKRwdManager.ts';
import { chestSteps, HuntParameter, isCompleted } from './campaignRules.ts';
import { IdleChest } from './IdleChest.ts';
import { RewardFly } from './RewardFly.ts';

const TICK = 480;

/** What the campaign has among the buttons over battles and the idle scene: the chest, the next boss, and ways on. */
export class HuntControls {
  private readonly chest: IdleChest;
  private readonly fly: RewardFly;
  private leadsToMap = false;

  constructor(private readonly view: zhandou3UI) {
    this.chest = new IdleChest(view, chestSteps(TplParser.getIns().getGpS(HuntParameter.CHEST_STEPS)));
    this.fly = new RewardFly(view);
    view.btnChlg.on('tap', this, this.challenge);
    SysRef.quickHuntManager.bindWay(view.btnQuickHunt);
    view.btnQuickHunt.on('tap', this, () => SysRef.openMe('quickHuntManager'));
    view.btnBianqiang.on('tap', this, () => SysRef.openMe('bianqiang'));
    showWherePaid(view.btnBianqiang);
    view.imgTreasure.on('tap', this, this.openChest);
    RDBinder.bindRD(view.imgTipQuickHunt, RDType.QUICK_HUNT);
  }

  /** While the panel is open, claimed rewards fly above all others. */
  lift(lifted: boolean): void {
    this.fly.lift(lifted);
  }

  showRewards(items: readonly Item[], minutes: number): void {
    this.fly.show(items, minutes);
  }

  /** Time passes only while somebody sees it. */
  run(seen: boolean): void {
    clock.cancel(this, this.tick);
    if (!seen) return;
    clock.loop(TICK, this, this.tick);
    this.tick();
  }

  tick(): void {
    const { afkTime, maxHuntT } = SysRef.campaign;
    this.chest.show(afkTime, maxHuntT);
    AFKRwdManager.getMe().afkTimer = afkTime;
    // the lesson that leads by way of the map may have been skipped
    this.drawBoss();
  }

  /** What the boss button reads, and where it leads. */
  drawBoss(useGuide = true): void {
    const { huntInfo, stageTpl, bossIsOpen, openNextChapterGuide } = SysRef.campaign;
    if (!huntInfo || !stageTpl) return;
    const show = (label: string, disabled = false) => Object.assign(this.view.btnChlg, { label, disabled });
    this.leadsToMap = useGuide && openNextChapterGuide;
    if (this.leadsToMap) show('下一章节');
    else if (isCompleted(huntInfo)) show('已通关', true);
    else if (bossIsOpen) show('开始战役');
    else show(`${stageTpl.bossChlgLev}级解锁`, true);
  }

  private challenge(): void {
    SysRef.stageField.open2Combat = true;
    // once the map has led back, the button reads as usual and does as it reads
    if (!this.leadsToMap) {
      SysRef.campaign.reqFmtBoss();
      return;
    }
    SysRef.autoHuntingManager.refreshFieldBg();
    AFKAreaMapManager.getMe().openMe();
  }

  private openChest(touch: Touch): void {
    touch.stop();
    AFKRwdManager.getMe().open(SysRef.campaign.stageTpl);
  }
}
