import type { pbQueryFightResultRet } from '#game/kyr/netconnection/command';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { ItemTool } from '#gamePlay/proxys/logicImpl/ItemTool';
import { SysRef } from '../../SysRef.ts';
import { ChlgCode } from '../combat/CombatCmd.ts';
import type { InsTpl } from '../combat/InsTpl.ts';
import { SeriesField } from '../combat/SeriesField.ts';
import { MapActType } from '../map/MapActType.ts';
import { stageOf, stageWith, UNSKIPPABLE } from './campaignRules.ts';
import { StageSucPanel } from './StageSucPanel.ts';

const NO_SKIPPING_HERE = 1407;

/** Where the bosses of the campaign are fought. */
export class StageFieldManager extends SeriesField {
  override initManager(): void {
    this.register(MapActType.CHAPTER);
  }

  /** The guide that will follow the battle, which is won already: the report says so. */
  get lesson(): number {
    const stage = this.isReplay || !this.chlgInfo?.win ? undefined : stageWith(this.insTpl!.id);
    return stage?.overGuide ?? 0;
  }

  protected override handleChlgStart(): void {
    if (this.lesson) SysRef.guideManager.saveCheckpoint();
  }

  /** A stage may have something to say before the first blow. */
  protected override readyGo(): void {
    const guide = this.battle?.begun === false && SysRef.campaign.stageTpl?.enterGuide;
    if (!guide) {
      super.readyGo();
      return;
    }
    // it is said on the field, not in the dark out of which a battle comes
    if (this.isOpen) this.view.imgFightStartMask.visible = false;
    SysRef.guideManager.pushGuide(guide, false, () => super.readyGo());
  }

  /** The campaign may have moved on: the line breaks in a battle that is won already. */
  override get skipRefusal(): string | undefined {
    const mustWatch = this.insTpl && stageWith(this.insTpl.id)?.type === UNSKIPPABLE;
    return mustWatch ? StrTools.toStr(NO_SKIPPING_HERE) : super.skipRefusal;
  }

  /** Back to the idle fight. */
  override leaveDefeat(): void {
    SysRef.funEntranceManager.changeUI2CombatMode();
  }

  override handleChlgRet({ thecode, win, res, items, expdetail }: pbQueryFightResultRet, insTpl: InsTpl): void {
    if (thecode !== ChlgCode.EC_SUCC) return;
    if (!win) {
      this.showOutcome(false, {}, insTpl.id);
      return;
    }
    // the record has moved on before the result came
    const guide = stageOf(SysRef.campaign.huntInfo?.finishedroundindex ?? 0)?.overGuide;
    if (guide) SysRef.guideManager.pushGuide(guide);
    const rewards = ItemTool.querySrvItems([...res, ...items]);
    const { oldlevel = 0, oldexp = 0, addexp = 0 } = expdetail ?? {};
    const panel = StageSucPanel.getMe();
    panel.showInfo(
      oldlevel,
      Number(oldexp),
      Number(addexp),
      rewards,
      insTpl.id,
      MapActType.CHAPTER,
      Boolean(guide) && SysRef.guideManager.running,
    );
  }
}
