/*
 * Draws a step of a growth pack from the row that either manager builds, and reads its state
 * through growthRules. A tap on a free reward goes back through the row's claim, while the paid
 * one goes straight to the recharge service.
 */
import type { stHeroGrowGiftInfo } from '#game/kyr/netconnection/command';
import { serverTime } from '#game/kyr/render/sysTools/serverTime';
import { GrowthGiftItemCellUI } from '#ui/cells/GrowthGiftItemCellUI';
import { EconomySrv } from '../recharge/EconomySrv.ts';
import { showPrice } from '../recharge/RechargeCoinIcon.ts';
import { isBought, isDue, isReached, isTaken, type Step } from './growthRules.ts';

interface GrowthRow {
  step: Step;
  /** Without one the step is only looked at. */
  pack?: stHeroGrowGiftInfo;
  line: { up?: number; down?: number };
  claim(step: Step): void;
}

/** A step of a growth pack, of either kind: the free reward, the stars, the reward that is sold. */
export class GrowthGiftItemCell extends GrowthGiftItemCellUI<GrowthRow> {
  override onAwake(): void {
    this.btnCost.on('tap', this, () => EconomySrv.rechargeGoods(this.dataSource!.step.nrechargeid));
  }

  protected override showData({ step, pack, line, claim }: GrowthRow): void {
    const reached = pack !== undefined && isReached(pack, step);
    // Once time is up, what was claimed and bought stays marked, but nothing more can be had.
    const runs = reached && serverTime() < pack.endTime;
    const bought = reached && isBought(pack, step);
    this.star.dataSource = { ...line, label: `${step.star}星`, reached };
    this.listFree.array = step.freeReward.map((item) => ({
      item,
      got: reached && isTaken(pack, step),
      claim: runs && isDue(pack, step) ? () => claim(step) : undefined,
    }));
    this.listCost.array = step.payReward.map((item) => ({ ...item, hasGet: bought }));
    // The steps of hero 0 belong to nobody yet, so they bear no lock.
    this.lock.visible = !reached && step.serType !== 0;
    this.btnCost.visible = reached;
    if (!reached) return;
    showPrice(this.btnCost, step.nrechargeid, bought);
    // Only adds a reason to disable: if showPrice has disabled the button, it stays so.
    this.btnCost.disabled ||= !runs;
  }
}
