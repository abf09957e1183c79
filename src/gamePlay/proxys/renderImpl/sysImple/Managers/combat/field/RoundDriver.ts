import type { pbEffectDetail } from '#game/kyr/netconnection/command';
import { Logger } from '#vesk/tools/log/Logger';
import { SysRef } from '../../../SysRef.ts';
import type { ActionBase } from '../action/ActionBase.ts';
import { createAction } from '../action/createAction.ts';
import { StatusAct } from '../action/StatusAct.ts';
import { CombatBuffManager } from '../CombatBuffManager.ts';
import { ActionType, SkillActType } from '../CombatConst.ts';
import { roundsOf } from '../report.ts';
import type { Battle } from './Battle.ts';

/** How long the field is still seen after the last round, in ms. */
const END_DELAY = 1000;

/** Plays the rounds: in each what comes before it, its actions one after the other, and what comes after it. */
export class RoundDriver {
  /** From 1 on; 0 before the first. */
  round = 0;
  /** The action of this round that runs, or ran last. */
  drivingAct?: ActionBase;

  /** All rounds have been played. */
  isOver = false;

  constructor(private readonly battle: Battle) {}

  /** A round waits for its guides. */
  roundUp(round: number, guides = this.battle.insTpl.guideDic.get(round) ?? []): void {
    if (this.battle.over) return;
    const [guide, ...others] = guides;
    if (guide) SysRef.guideManager.pushGuide(guide, false, () => this.roundUp(round, others), true);
    else this.play(round);
  }

  private play(round: number): void {
    const { battle } = this;
    const { before, infos } = roundsOf(battle.report)[round - 1]!;
    const found = infos.findIndex(({ roundStep }) => roundStep === SkillActType.AFTER_ROUND);
    const after = found < 0 ? infos.length : found;
    const actions = this.parseRoundInfo(infos.slice(0, after));
    this.round = round;
    this.drivingAct = undefined;
    const finish = () => this.checkProcessRoundBuff(infos.slice(after), () => this.finishCurRound());
    const act = () => {
      // whoever has opened the list before the battle now finds there what both sides have brought along
      if (round === 1) battle.timeRun(0, () => CombatBuffManager.getMe().redraw());
      this.checkNextStep(actions, finish);
    };
    battle.timeRun(0, () => this.checkProcessRoundBuff(before, act));
    battle.banners.renderRound(round);
    battle.relics.beginRound(round);
    if (battle.field.isOpen) SysRef.combatInfoManager.adjustPanel4Act();
  }

  /** The actions that drive a round; statuses and whatever was set off hang on the one before them. */
  private parseRoundInfo(details: readonly pbEffectDetail[]): ActionBase[] {
    const driving: ActionBase[] = [];
    for (const detail of details) {
      const action = createAction(this.battle, detail);
      const last = driving.at(-1);
      if (last && action instanceof StatusAct && !(last instanceof StatusAct)) last.addStatusAct(action);
      else if (last && action.isToggle) last.addToggleAct(action);
      else {
        // it plays by itself: without it the bars would not be those of the report
        if (action.isToggle) Logger.getMe().debug('触发类技能未找到触发者action');
        driving.push(action);
      }
    }
    return driving;
  }

  /** What comes before or after a round. Statuses show together; anything else waits for those whom they have killed. */
  private checkProcessRoundBuff(details: readonly pbEffectDetail[], done: () => void): void {
    const { battle } = this;
    let wait = 0;
    for (const [i, detail] of details.entries()) {
      if (detail.detailType !== ActionType.STATUS) {
        const goOn = () => this.checkProcessRoundBuff(details.slice(i + 1), done);
        battle.timeRun(wait, () => createAction(battle, detail).run(goOn));
        return;
      }
      wait = Math.max(wait, battle.statuses.processBuff(detail, 0));
    }
    done();
  }

  private checkNextStep([action, ...others]: readonly ActionBase[], done: () => void): void {
    if (action) {
      this.drivingAct = action;
      action.run(() => this.checkNextStep(others, done));
    } else done();
  }

  private finishCurRound(): void {
    const { battle, round } = this;
    // what has come as the round ended counts this one, too, and is on its way
    battle.timeRun(0, () => {
      for (const stage of battle.units.stageDic.values()) stage.updateStatesAfterRound();
    });
    if (round < roundsOf(battle.report).length) this.roundUp(round + 1);
    else {
      this.isOver = true;
      battle.timeRun(END_DELAY + battle.statuses.pendingFor, () => battle.field.finishChlg());
    }
  }
}
