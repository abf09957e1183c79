/*
 * Draws one day of a daily fund from its row and the fund's record, and lets `isDue` decide both
 * the tip and what a tap does.
 */
import type { stSingleFundInfo } from '#game/kyr/netconnection/command';
import { FundSeniorBoxUI } from '#ui/cells/FundSeniorBoxUI';
import { SItemTips } from '../tips/SItemTips.ts';
import { FundMainManager } from './FundMainManager.ts';
import type { FundTpl } from './FundTpl.ts';
import { isClaimed, isDue } from './fundRules.ts';

interface FundDay {
  tpl: FundTpl;
  info: stSingleFundInfo;
}

/** A day of a fund. A tap on one that is due claims all that are. */
export class FundSeniorBox extends FundSeniorBoxUI<FundDay> {
  override onAwake(): void {
    this.on('tap', this, () => {
      const { tpl, info } = this.dataSource!;
      // No step is passed, so `getFundReward` falls back to `ALL_ROWS`. A day that is not due
      // shows its first reward instead.
      if (isDue(info, tpl)) FundMainManager.getFundReward(tpl.type);
      else SItemTips.showTips(tpl.itemRwd[0]);
    });
  }

  protected override showData({ tpl, info }: FundDay): void {
    this.day.text = `第${tpl.sort}天`;
    this.ctn.dataSource = tpl.itemRwd[0];
    this.state1.visible = isClaimed(info, tpl);
    this.tip.visible = isDue(info, tpl);
  }
}
