/*
 * Shows one stage prize with its progress, and offers the button that fits its state: to claim it,
 * or to go on hunting.
 */
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { StageRwdCellUI } from '#ui/cells/StageRwdCellUI';
import { SysRef } from '../../SysRef.ts';
import { GameAction } from '../Others/GameAction.ts';
import { AdventureOptType } from './CampaignCmd.ts';
import { isWaiting, type StepPrize } from './campaignRules.ts';

const PASS_STAGE = 19;
const TO_THE_HUNT = 4;

/** A row of the prizes for passed stages. */
export class StageRwdCell extends StageRwdCellUI<StepPrize> {
  override onAwake(): void {
    this.btnGet.on('tap', this, this.claim);
    this.btnGoto.on('tap', this, () => GameAction.workFor(TO_THE_HUNT));
  }

  protected override showData(prize: StepPrize): void {
    const { reqStage, rwdInfo } = prize.tpl;
    const cleared = prize.insInfo.finishedroundindex;
    this.labReqDesc.text = StrTools.toStr(PASS_STAGE, [reqStage]);
    this.labProg.text = `${cleared}/`;
    this.labProgNew.text = String(reqStage);
    // Held at 1, since the stages go on counting after the goal: 15 of 30 gives 0.5 and 45 of 30
    // gives 1, though the label still reads 45.
    this.prog.value = Math.min(1, cleared / reqStage);
    this.listItems.array = rwdInfo;
    this.btnGet.visible = isWaiting(prize);
    this.btnGoto.visible = !prize.canGet;
    this.labGotTip.visible = prize.canGet && prize.hasGet;
  }

  private claim(): void {
    // The id comes from the row shown at the moment of the tap, so the cell need not remember
    // which prize it had before.
    SysRef.campaign.reqOperation(AdventureOptType.AOT_STEPPRIZE, this.dataSource!.tpl.id);
  }
}
