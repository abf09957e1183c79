import { clock, ease, stopTweens, tween } from '#engine';
import { UINotice } from '#game/kyr/render/sysTools/UINotice';
import { ExpTpl } from '#game/resource/pattern/ExpTpl';
import { type Amount, eachOnce, splitAsAmounts } from '#game/resource/pattern/itemLists';
import type { SkEffect } from '#gamePlay/proxys/avatarImpl/animation/SkEffect';
import { ResGetTools } from '#gamePlay/proxys/avatarImpl/ResGetTools';
import { dengjitishengUI } from '#ui/dengjitishengUI';
import { SysRef } from '../../SysRef.ts';
import { ChlgSucPanel } from '../combat/ChlgSucPanel.ts';
import { FuncOpenTpl } from '../funcOpen/tpl/FuncOpenTpl.ts';
import { ManagerBase } from '../ManagerBase.ts';
import { EventSoundRes } from '../sound/EventSoundRes.ts';

const RAYS = 1012;
/** When the number changes, and how long it swells and comes back, in ms. */
const POP = { after: 200, out: 200, back: 400 };
const REWARD_WIDTH = 106;

const rowOf = (level: number) => ExpTpl.peek(level);
const functionsOf = (level: number) => rowOf(level)?.funs.filter(Boolean) ?? [];

/** What all levels up to one give. */
function rewardsOf(from: number, to: number): Amount[] {
  const rewards: Amount[] = [];
  for (let level = from; level <= to; level++) rewards.push(...splitAsAmounts(rowOf(level)?.upLevRwd ?? ''));
  return eachOnce(rewards);
}

/** Celebrates a level that opens something new. */
export class LevChange extends ManagerBase<dengjitishengUI> {
  private rise = { oldLv: 0, curLv: 0 };
  /** What opens with it. */
  private functions: readonly number[] = [];
  /** It will open as soon as the battle that brought the level is over, and its victory read. */
  isDue = false;
  private rays!: SkEffect;

  constructor() {
    super(dengjitishengUI, { atlas: 'level.json', free: true, special: true });
  }

  override initManager(): void {
    this.listen(UINotice.PLAYER_LEVEL_CHANGE, ({ oldLv, curLv }) => {
      const functions = functionsOf(curLv);
      // from one battle to the next, several levels may come before the first can be celebrated
      const waits = this.isDue || this.isComing;
      this.rise = { oldLv: waits ? this.rise.oldLv : oldLv, curLv };
      this.functions = waits ? [...this.functions, ...functions] : functions;
      if (SysRef.guideManager.running || curLv <= oldLv || !functions.length) return;
      this.isDue = true;
      this.celebrate();
    });
  }

  /** It has something to tell, now or as soon as it can. */
  get celebrates(): boolean {
    return this.isDue || this.isOpenOrComing;
  }

  private celebrate(): void {
    const { combatChlgManager } = SysRef;
    // it would cover the next battle of a row, and the next boss, to whom a victory leads on
    if (!combatChlgManager.keepsWaiting(this, this.celebrate, combatChlgManager.isFighting)) this.open();
  }

  /**
   * Between two steps of the tutorial no other battle follows by itself, so it comes at once, before the next words. Gives
   * whether the player has yet to close it.
   */
  comesFirst(): boolean {
    if (this.isDue && !SysRef.combatChlgManager.isFighting) this.open();
    return this.isOpenOrComing;
  }

  private open(): void {
    clock.cancel(this, this.celebrate);
    this.isDue = false;
    this.openMe();
  }

  override initPanel(): void {
    SysRef.othersManager.click2CloseMe(this, this.view);
    this.rays = ResGetTools.playSkEffect(this.view.boxEff, RAYS, 'show')!;
    this.rays.stopCb = (rays) => rays.changeMotion('loop', true);
  }

  /** What it tells stands as it is, whatever level comes while it is read. */
  override afterOpen(): void {
    const { labCurLev, boxRwd, listRwd, listFunc } = this.view;
    const { oldLv, curLv } = this.rise;
    const rewards = rewardsOf(oldLv + 1, curLv);
    stopTweens(labCurLev);
    Object.assign(labCurLev, { text: String(oldLv), scaleX: 1, scaleY: 1, alpha: 1 });
    boxRwd.visible = rewards.length > 0;
    listRwd.width = rewards.length * (REWARD_WIDTH + listRwd.spaceX) - listRwd.spaceX;
    listRwd.array = rewards;
    listFunc.array = this.functions.flatMap((id) => FuncOpenTpl.get(id) ?? []);
    listFunc.scrollTo(0);
    ChlgSucPanel.getMe().closeMe();
    this.rays.changeMotion('show', false, true);
    clock.once(POP.after, this, this.pop, this.rise.curLv);
    SysRef.soundCtrl.playEffectSound(EventSoundRes.ROLE_UP);
  }

  private pop(level: number): void {
    const { labCurLev } = this.view;
    labCurLev.text = String(level);
    tween(labCurLev, { scaleX: 2, scaleY: 2, alpha: 0 }, POP.out, {
      ease: ease.elasticOut,
      onDone: () => tween(labCurLev, { scaleX: 1, scaleY: 1, alpha: 1 }, POP.back),
    });
  }

  override afterClose(): void {
    clock.cancel(this, this.pop);
    // one that has come during a battle is still to be celebrated after it
    if (!this.isDue) this.rise = { oldLv: 0, curLv: 0 };
    SysRef.funcopenManager.guideWhoIsFree();
  }
}
