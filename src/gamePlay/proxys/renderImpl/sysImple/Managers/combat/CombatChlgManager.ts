import { clock, report as complain } from '#engine';
import type {
  pbFightResult,
  pbQueryFightResultRet,
  pbRepeatedFormationFightRet,
} from '#game/kyr/netconnection/command';
import { KYRRender } from '#game/kyr/render/KYRRender';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { UIStage } from '#game/kyr/render/UIStage';
import { Logger } from '#vesk/tools/log/Logger';
import { Session } from '../../notices.ts';
import { RenderProxy } from '../../RenderProxy.ts';
import { AutomaticCombatManager } from '../AutomaticCombat/AutomaticCombatManager.ts';
import { ManagerBase } from '../ManagerBase.ts';
import { MapSwitchTool } from '../map/MapSwitchTool.ts';
import { ChlgCode, CombatCmd, isChlgSuccess } from './CombatCmd.ts';
import type { CombatFieldBase } from './CombatFieldBase.ts';
import { InsTpl } from './InsTpl.ts';
import { isSameBattle, roundsOf } from './report.ts';

const NOT_IN_BATTLE = 727;
/** How often it is looked whether a battle has ended, in ms. By the next look another one has followed, if any does. */
const PATIENCE = 500;

type RetListener = (result: pbQueryFightResultRet, insTpl: InsTpl) => void;

export const getInsTpl = (insid: number): InsTpl | null => InsTpl.get(insid);

/** The door through which reports and results of battles reach the field of their mode. */
export class CombatChlgManager extends ManagerBase {
  private readonly fields = new Map<number, CombatFieldBase>();
  private readonly retListeners = new Map<number, RetListener[]>();
  /** The battle whose result has been asked for and hasn't come. */
  private unanswered?: { insTpl: InsTpl; giveUp: boolean };
  /** Who has news that came during a battle, and whether the player was busy when he last looked. */
  private readonly waiting = new WeakMap<object, boolean>();

  override initManager(): void {
    this.listen(CombatCmd.INFO_COMBAT, (report) => this.isKnown(report) || this.handleChlgCombat(report));
    this.listen(CombatCmd.RET_COMBAT_REPEATED, this.handleChlgRepeatedCombat);
    this.listen(CombatCmd.INFO_CHLG_RET, this.handleChlgRet);
    this.onResult(CombatCmd.REQ_CHLG_RET, 'any', this.refused);
    this.listen(Session.ENTERED, this.askAgain);
    UIStage.getInstance().checkForceCombat = () => this.checkForceCombat();
    KYRRender.logicLeader.onUnlock = () => this.dropBattles();
  }

  // ---- the modes ----

  registerChlgField(mapActType: number, field: CombatFieldBase): void {
    if (this.fields.has(mapActType)) throw new Error(`副本类型${mapActType}已拥有战场处理者`);
    this.fields.set(mapActType, field);
  }

  registerChlgRetListener<Owner>(
    mapActType: number,
    owner: Owner,
    handler: (this: Owner, ...args: Parameters<RetListener>) => void,
  ): void {
    this.retListeners.set(mapActType, [...(this.retListeners.get(mapActType) ?? []), handler.bind(owner)]);
  }

  getFieldByType(mapActType: number): CombatFieldBase | undefined {
    return this.fields.get(mapActType);
  }

  get chlgFieldListener(): ReadonlyMap<number, CombatFieldBase> {
    return this.fields;
  }

  /** The field that is on the screen. */
  get curField(): CombatFieldBase | undefined {
    return this.fields.get(MapSwitchTool.mapActID);
  }

  /** Whether a battle runs that may not be left. Nothing opens then, so whatever comes by itself has to wait. */
  get holdsPlayer(): boolean {
    const field = this.curField;
    return Boolean(field?.isOpen && field.combating && field.insTpl?.releaseClick === 0);
  }

  /**
   * News wait for the end of such a battle, also of one that is only coming, and then until the player has read how it went.
   * They ask `again` in a while, and come when no other battle has followed: between two he is free only for a moment.
   * Whoever waits for something else says himself whether the player `isBusy`.
   */
  keepsWaiting(owner: object, again: () => void, isBusy = this.holdsNewsOf(owner)): boolean {
    const waits = isBusy || this.waiting.get(owner) === true;
    if (waits) {
      this.waiting.set(owner, isBusy);
      clock.once(PATIENCE, owner, again);
    } else this.waiting.delete(owner);
    return waits;
  }

  private holdsNewsOf(owner: object): boolean {
    // what he has asked for may be the next battle
    const goesOn = this.tellsResult || RenderProxy.getInstance().requests.isWaiting;
    return this.holdsPlayer || Boolean(this.curField?.isComing) || (this.waiting.has(owner) && goesOn);
  }

  /** A battle is on the screen or comes there, whether it may be left or not, or its result is told. */
  get isFighting(): boolean {
    const { curField } = this;
    return this.tellsResult || Boolean(curField?.combating || curField?.isComing);
  }

  /** The same for what the player has asked for: he is told why it doesn't open. */
  checkForceCombat(): boolean {
    const forced = this.holdsPlayer;
    if (forced) SendMsgTools.msgByID(NOT_IN_BATTLE);
    return forced;
  }

  // ---- reports ----

  /** After a cut line the server sends again what it can't know to have come. */
  private isKnown(report: pbFightResult | null): boolean {
    const insTpl = report && getInsTpl(report.insid);
    const last = insTpl && this.fields.get(insTpl.mapActType)?.lastChlgInfo;
    return Boolean(last && isSameBattle(last, report));
  }

  /** Also for reports that came in a mode's own message. See `setCombatInfo` for the rest. */
  handleChlgCombat(report: pbFightResult, isReplay = false, video = 0, nonCallBack = false): void {
    const insTpl = getInsTpl(report.insid);
    if (!insTpl) return;
    const field = this.fields.get(insTpl.mapActType);
    if (!roundsOf(report).length) {
      Logger.getMe().debug('次战斗回合数为0');
      if (field) field.lastChlgInfo = undefined;
      // one side had nobody in its line-up
      if (isReplay) SendMsgTools.message('该战斗没有交手过程，无法回放');
      else if (!nonCallBack) this.reqChlgRet(insTpl);
      return;
    }
    field?.checkFinishChlg();
    if (field?.inAutoSkipBattle) AutomaticCombatManager.getMe().handleChlgCombat(report, insTpl, field);
    else field?.playReport(report, insTpl, isReplay, video, nonCallBack);
  }

  handleChlgRepeatedCombat(message: pbRepeatedFormationFightRet): void {
    const insid = message.insids.find(Boolean);
    const insTpl = message.results.length && insid ? getInsTpl(insid) : null;
    const field = insTpl && this.fields.get(insTpl.mapActType);
    if (!insTpl || !field || message.results.some(({ fightresult }) => this.isKnown(fightresult))) return;
    field.checkFinishChlg();
    if (field.inAutoSkipBattle) AutomaticCombatManager.getMe().handleChlgCombat(message, insTpl, field);
    else field.setFights?.(message.results, insTpl);
  }

  /** Shows off a hero or a skin, and then comes back to where the player was. */
  reqPreviewIns(index: number): void {
    this.request(CombatCmd.REQ_PREVIEWINS, { indexval: index }, CombatCmd.INFO_COMBAT);
  }

  // ---- results ----

  /**
   * A battle is over, and the server has yet to say how it went. Whoever leaves in this moment would miss what he has won,
   * unless he had left that battle to itself.
   */
  get awaitsResult(): boolean {
    const { insTpl } = this.unanswered ?? {};
    return insTpl !== undefined && (!insTpl.releaseClick || insTpl.mapActType === MapSwitchTool.mapActID);
  }

  awaitsResultOf(field?: CombatFieldBase): boolean {
    return this.unanswered !== undefined && this.fields.get(this.unanswered.insTpl.mapActType) === field;
  }

  /** What came of a battle is yet to be told, or the player still reads it: nothing else comes by itself meanwhile. */
  get tellsResult(): boolean {
    return this.awaitsResult || UIStage.getInstance().showsChlgRet;
  }

  reqChlgRet(insTpl: InsTpl, giveUp = false): void {
    this.unanswered = { insTpl, giveUp };
    const question = { fighttype: insTpl.combatType, Giveup: Number(giveUp) };
    this.request(CombatCmd.REQ_CHLG_RET, question, CombatCmd.INFO_CHLG_RET);
  }

  handleChlgRet(result: pbQueryFightResultRet): void {
    const insTpl = result.insid ? getInsTpl(result.insid) : null;
    // a refusal may not know which battle it is about
    const about = insTpl ?? this.unanswered?.insTpl;
    const field = about && this.fields.get(about.mapActType);
    this.unanswered = undefined;
    if (about && field?.inAutoSkipBattle) {
      AutomaticCombatManager.getMe().handleChlgRet(result, about);
      return;
    }
    for (const listener of (insTpl && this.retListeners.get(insTpl.mapActType)) ?? []) {
      try {
        listener(result, insTpl!);
      } catch (error) {
        complain(error, "a handler of a battle's result");
      }
    }
    SendMsgTools.msgByOper(CombatCmd.INFO_CHLG_RET, result.thecode);
    if (!isChlgSuccess(result.thecode)) this.leadBack(field);
  }

  /** The server could make nothing of the question, and the player has been told so. */
  private refused(): void {
    const field = this.unanswered && this.fields.get(this.unanswered.insTpl.mapActType);
    this.unanswered = undefined;
    if (field?.inAutoSkipBattle) AutomaticCombatManager.getMe().handleChlgRet({ thecode: ChlgCode.EC_ETC });
    else this.leadBack(field);
  }

  /** No panel comes whose closing would do so. */
  private leadBack(field?: CombatFieldBase): void {
    if (field && !field.chlgInfo) field.checkCloseFieldRelative(false);
  }

  /** The line was lost over the question. The server keeps its answer for who comes back. */
  private askAgain(): void {
    if (this.unanswered) this.reqChlgRet(this.unanswered.insTpl, this.unanswered.giveUp);
  }

  /** The player has been sent to another server, which knows nothing of his battles. */
  private dropBattles(): void {
    for (const field of this.fields.values()) {
      const shown = field.insTpl?.mapActType === MapSwitchTool.mapActID;
      field.checkFinishChlg(false, true);
      if (shown) field.endOpenPanel?.openMe();
    }
  }
}
