import { seenClock } from '#engine';
import { AlertBox } from '#game/kyr/bootstrap/AlertBox';
import { LoginInfo } from '#game/kyr/login/LoginInfo';
import type { stEndlessfightBuffList } from '#game/kyr/netconnection/command';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { TimerCountMode, TimerServer } from '#game/kyr/render/sysTools/TimerServer';
import { UIStage } from '#game/kyr/render/UIStage';
import { fubenshilian5UI } from '#ui/fubenshilian5UI';
import { Session } from '../../notices.ts';
import { SysRef } from '../../SysRef.ts';
import type { Card } from '../card/cardBase/Card.ts';
import { ActEntranManager } from '../funEntrance/ActEntranManager.ts';
import { ManagerBase } from '../ManagerBase.ts';
import { EndlessCmd } from './EndlessCmd.ts';
import { SupportFuncType } from './SupportCmd.ts';
import type { TrialField } from './TrialField.ts';

/** The statuses that are offered, each with its level as the count, and the wave that they are for. */
export type BuffChoice = stEndlessfightBuffList;

const Text = { SECONDS_LEFT: 789, WAVE: 796 };
const TIME_TO_CHOOSE = 20_000;

/** One buff out of three before a wave of the endless trial. Who leaves it, or lets the time run out, gets any of them. */
export class BuffPanel extends ManagerBase<fubenshilian5UI> {
  /** The time runs without the panel. */
  noShowTip = false;
  /** Under which the main screen keeps a choice of this trial. */
  protected readonly kind: number = SupportFuncType.ENDLESS_PRACTICE;
  protected readonly title: string = '无尽试炼';
  private choice?: BuffChoice;
  private readonly countdown = new TimerServer(TimerCountMode.COUNT_DOWN, true, '[ss]秒', seenClock);
  /** The ms that it has left. */
  private left = 0;
  private _hasChoose = false;
  private isAsking = false;

  constructor() {
    super(fubenshilian5UI, { atlas: 'fuben.json', free: true });
    this.countdown.timerListener = (left, text) => this.tick(left as number, text);
  }

  override initManager(): void {
    // the server keeps the choice, and it is offered again when the run is taken up
    this.listen(Session.OFF_LINE, this.dismiss);
  }

  /** Where the wave is fought. */
  protected get field(): TrialField {
    return SysRef.endlessPracField;
  }

  protected get fightFormat(): (Card | undefined)[] {
    return SysRef.endlessPractice.fightFormat;
  }

  protected nameOfWave(wave: number): string {
    return StrTools.toStr(Text.WAVE, [wave]);
  }

  protected reqChoose(buffid: number, _slot: number, done: () => void): void {
    this.request(EndlessCmd.CHOOSE_BUFF, { buffid }, EndlessCmd.RESULT, done);
  }

  // ---- a choice that waits while the player is elsewhere ----

  get pending(): BuffChoice | undefined {
    return ActEntranManager.getMe().getBuffInfo(this.kind);
  }

  putOff(choice: BuffChoice): void {
    ActEntranManager.getMe().tipEndless(true, choice, this.kind);
  }

  dropPending(): void {
    ActEntranManager.getMe().tipEndless(false, undefined, this.kind);
  }

  autoSelect(choice: BuffChoice): void {
    this.choice = choice;
    this.noShowTip = true;
    this.countdown.startCount(TIME_TO_CHOOSE);
  }

  // ---- the panel ----

  showPanel(choice: BuffChoice): void {
    this.choice = choice;
    if (this.field.isLeaving) this.chooseBuff();
    // he may fight elsewhere by now
    else if (SysRef.combatChlgManager.holdsPlayer) this.putOff(choice);
    else this.openMe();
  }

  override beforeOpen(): boolean {
    return this.choice !== undefined;
  }

  override draw(): void {
    const { view, fightFormat } = this;
    const { buff, nextIndex } = this.choice!;
    if (!fightFormat.some(Boolean)) void AlertBox.show('提示', '卡牌数组为空？？');
    view.labTitle.text = this.title;
    view.labNextIndex.text = this.nameOfWave(nextIndex);
    view.listBuff.array = buff.map((one, index) => ({ ...one, man: this, index }));
    view.listPartner.array = fightFormat.map((card) => ({ card }));
  }

  override afterOpen(): void {
    UIStage.getInstance().click = false;
    this._hasChoose = false;
    if (this.noShowTip) this.showTime(this.left);
    else this.countdown.startCount(TIME_TO_CHOOSE);
    this.noShowTip = false;
  }

  private tick(left: number, text: string): void {
    this.left = left;
    ActEntranManager.getMe().showBuffTime(text);
    if (this.isOpen) this.showTime(left);
    if (left > 0) return;
    this.noShowTip = false;
    this.chooseBuff();
  }

  /** It stays until the wave comes: beneath it lies the editor, which would set out once more. */
  override leaveMe(): void {
    this.chooseBuff();
  }

  private showTime(left: number): void {
    this.view.htmlTime.html = StrTools.formatHTMLById(Text.SECONDS_LEFT, [Math.floor(left / 1000)]);
  }

  override afterClose(): void {
    UIStage.getInstance().click = true;
    this.countdown.stopCount();
    // a lost line closes it too, but that is not the player's wish
    if (!this._hasChoose && LoginInfo.loginOk) this.chooseBuff();
  }

  /** There is nothing to choose any more. */
  dismiss(): void {
    this._hasChoose = true;
    this.noShowTip = false;
    this.countdown.stopCount();
    this.dropPending();
    this.closeMe();
  }

  /** Without a buff, any of those that are offered. */
  chooseBuff(buffId = 0, index = 0): void {
    const offered = this.choice?.buff ?? [];
    const slot = buffId ? index : Math.floor(Math.random() * offered.length);
    const chosen = buffId || offered[slot]?.itemid;
    if (!chosen || this.isAsking) return;
    this._hasChoose = this.isAsking = true;
    this.reqChoose(chosen, slot, () => {
      this.isAsking = false;
    });
  }
}
