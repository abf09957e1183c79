import { clock, deviceDate, seenClock, stage } from '#engine';
import { DisplayMasterNotice } from '#game/display/master/DisplayMasterNotice';
import { GameStageState } from '#game/display/master/GameStageState';
import { addressOf } from '#game/kyr/bootstrap/addressOf';
import { Global } from '#game/kyr/bootstrap/Global';
import { ask } from '#game/kyr/bootstrap/web';
import { LoginCmd } from '#game/kyr/login/LoginCmd';
import { LoginInfo } from '#game/kyr/login/LoginInfo';
import { LoginNotice } from '#game/kyr/login/LoginNotice';
import { KYRRender } from '#game/kyr/render/KYRRender';
import { TimerServer } from '#game/kyr/render/sysTools/TimerServer';
import { UIStage } from '#game/kyr/render/UIStage';
import { PfApi } from '#pf/PfApi';
import { diaoxianUI } from '#ui/diaoxianUI';
import { Framework } from '#vesk/framework/Framework';
import { HeldButtons } from '../../HeldButtons.ts';
import { Session } from '../../notices.ts';
import { ManagerBase } from '../ManagerBase.ts';

const CONNECTED = 'logicSocketConnected';

/** How often it tries by itself, and how soon it does again while nobody answers, in ms. */
const TRIES = 3;
const PATIENCE = 5000;
/** Once somebody has, only a silence of so many ms ends a try: on a very slow line each word takes its time. */
const SILENCE = 15_000;
const DOTS = 300;

/** Logs in again after the line was lost, by itself at first, then at the player's wish. */
export class ReconnectTip extends ManagerBase<diaoxianUI> {
  private tries = 0;
  /** The server has been called on a new line, and then that line has opened. */
  private calling = false;
  private connected = false;
  /** Somebody else has taken the player's place, and he hasn't asked for it back: the line may then break without a word. */
  private elsewhere = false;
  /** Down for as long as it tries. */
  private readonly button = new HeldButtons();

  constructor() {
    // a lost line waits for nothing, not even for the end of a battle, and no change of scene closes it
    super(diaoxianUI, { layer: 'mainMask', strict4Close: true, special: true, isGuideUI: true });
  }

  override initManager(): void {
    this.listen(CONNECTED, this.awaitLogin);
    this.listen(Session.OFF_LINE, this.offLine);
    this.listen(LoginCmd.INFO_LOGIN_ELSEWHERE, () => {
      this.elsewhere = true;
    });
    this.listen(LoginNotice.GIVEN_UP, this.done);
    this.listen(Session.ENTERED, this.goOn);
    // with this the server lets an account in; one without a role is then led to one
    this.listen(LoginCmd.UPDATE_TOKEN, () => LoginInfo.newPlayer && this.goOn());
  }

  override initPanel(): void {
    const { view } = this;
    view.sureBtn.on('tap', this, this.tryNow);
    stage.on('resize', this, this.cover);
    stage.on('show', this, this.cameBack);
    this.cover();
  }

  /** Nobody has seen it fail, and a phone that was asleep may have its net again. */
  private cameBack(): void {
    this.tries = 0;
    if (this.isOpen && this.view.imgBg.visible) this.tryAgain();
  }

  private awaitLogin(): void {
    this.connected = true;
    if (!this.isOpen) return;
    this.showTrying();
    this.awaitNextWord();
  }

  private awaitNextWord(): void {
    const { heard } = KYRRender.net;
    clock.cancel(this, this.tryAgain);
    clock.once(SILENCE, this, this.checkSilence, heard);
  }

  private checkSilence(heard: number): void {
    if (KYRRender.net.heard === heard) this.tryAgain();
    else this.awaitNextWord();
  }

  private offLine(): void {
    KYRRender.logicLeader.unLockPlayerOperate();
    LoginInfo.loginOk = false;
    // what is changed from now on waits for the next session
    LoginInfo.savedData.forget();
    // who still chooses a server tries again there
    if (KYRRender.kyrLogin.choosing) return;
    this.standStill();
    if (!this.elsewhere) this.lost();
  }

  /** Whatever covers the game until the player is in again, he misses nothing beneath it. */
  private standStill(): void {
    seenClock.scale = 0;
    UIStage.getInstance().closeALLNonFixUI(this, false, (panel) => panel.staysAlone?.() === true);
  }

  private goOn(): void {
    seenClock.scale = 1;
    this.done();
  }

  /** The line has broken: at first, or while it was being mended. */
  private lost(): void {
    const { calling, connected } = this;
    this.calling = false;
    this.connected = false;
    if (!this.isOpen) this.openMe();
    else if (connected) this.tryAgain();
    else if (calling) clock.once(PATIENCE, this, this.tryAgain);
  }

  override afterOpen(): void {
    this.elsewhere = false;
    this.tryAgain();
  }

  override afterClose(): void {
    this.calling = false;
    this.button.letUp();
    clock.cancelAll(this);
  }

  private cover(): void {
    this.view.size(stage.width, stage.height);
  }

  private done(): void {
    this.tries = 0;
    this.closeMe();
  }

  private tryAgain(): void {
    this.calling = false;
    clock.cancel(this, this.checkSilence);
    // a try that got as far as the loading screen has left it lying over this
    this.sendNotice(DisplayMasterNotice.CHANGE_STATE, GameStageState.NORMAL);
    if (this.tries < TRIES) this.reconnect();
    else this.showFailure();
  }

  /** At the player's wish. A server that has been called already is on its way to him. */
  private tryNow(): void {
    this.button.add();
    if (!this.calling) this.reconnect();
  }

  private async reconnect(): Promise<void> {
    this.tries++;
    this.showTrying();
    clock.once(PATIENCE, this, this.tryAgain);
    // a developer's own build has no version that anybody publishes
    if (Framework.getInstance().isDebug) {
      this.call();
      return;
    }
    const url = addressOf(`${LoginInfo.cp_pfAPIHost}/getVer.php`, { cver: Global.CVER });
    const version = Number.parseInt(await ask(url).catch(() => ''), 10);
    // each answer will do, also one to an earlier try: on a very slow line the last one's would always be too late
    if (Number.isNaN(version) || this.calling || !this.isOpen) return;
    if (version === Global.clientVer) this.call();
    else await this.awaitUpdate();
  }

  private call(): void {
    this.calling = true;
    this.showTrying();
    this.awaitNextWord();
    this.sendNotice(LoginNotice.DC_LOGIN);
  }

  /** The platform has the word, until the player wants to look again. */
  private async awaitUpdate(): Promise<void> {
    this.done();
    await PfApi.getMe().checkUpdateGame();
    this.openMe();
  }

  private showFailure(): void {
    const { imgBg, labReconnectTip, labDCTime } = this.view;
    clock.cancelAll(this);
    this.button.letUp();
    imgBg.visible = true;
    labReconnectTip.visible = false;
    labDCTime.text = TimerServer.formatByMiniSec('[hh]:[mm]:[ss]', deviceDate(), false);
  }

  private showTrying(): void {
    this.view.imgBg.visible = false;
    this.view.labReconnectTip.visible = true;
    this.showProgress();
    clock.loop(DOTS, this, this.showProgress);
  }

  private showProgress(): void {
    const dots = 1 + (Math.floor(deviceDate() / 1000) % 3);
    this.view.labReconnectTip.text = `正在重连中${'.'.repeat(dots)}`;
  }
}
