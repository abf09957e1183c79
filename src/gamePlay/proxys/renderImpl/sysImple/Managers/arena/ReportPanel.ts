/*
 * Lets the player report somebody with one of four reasons and a short text. `confirm` validates
 * the input and has the text checked, `send` posts it, and the end of the waiting time is then
 * stored on the device. `draw` reads that stored moment to decide whether the button is disabled
 * and counts down, so the wait outlasts a closing of the panel.
 */
import { localStore } from '#engine';
import { LaunchConfig } from '#game/kyr/bootstrap/LaunchConfig';
import { ask } from '#game/kyr/bootstrap/web';
import { LoginInfo } from '#game/kyr/login/LoginInfo';
import type { Id } from '#game/kyr/netconnection/Id';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { serverTime } from '#game/kyr/render/sysTools/serverTime';
import { TimerServer } from '#game/kyr/render/sysTools/TimerServer';
import { MyLogicData } from '#gamePlay/proxys/renderImpl/MyLogicData';
import { jubaoUI } from '#ui/jubaoUI';
import { checkText } from '../../checkText.ts';
import { keepDownUntil } from '../../HeldButtons.ts';
import { ManagerBase } from '../ManagerBase.ts';

const LocalText = { CONFIRM: 21, TOO_LONG: 76, BAD_WORDS: 77, DONE: 78, NO_REASON: 79 };
/** The seconds between two reports. */
const SEC_TIME = 600;
/**
 * In characters; exactly 20 still pass.
 */
const LONGEST_DETAIL = 20;

interface Reported {
  name: string;
  onlyId: Id;
  vip: number;
  level: number;
  cp: number;
}

/**
 * The id of the logged-in player is part of the key, so each one on the same device has his own
 * waiting time.
 */
const storageKey = () => `${LoginInfo.loginOnlyID}report`;

/** Tells the publisher what is wrong with a player. */
export class ReportPanel extends ManagerBase<jubaoUI> {
  private reported?: Reported;
  private isAnother = false;
  private sending = false;

  constructor() {
    super(jubaoUI, { standsAlone: true, free: true });
  }

  showPanel(reported: Reported): void {
    // Must be compared before `reported` is replaced. `preOpen` uses the answer to keep a
    // half-written report when the same player is opened again.
    this.isAnother = reported.onlyId !== this.reported?.onlyId;
    this.reported = reported;
    this.openMe();
  }

  override beforeOpen(): boolean {
    return this.reported !== undefined;
  }

  override initPanel(): void {
    for (const chosen of this.reasons) {
      chosen.on('tap', this, () => {
        // Makes the four boxes exclusive; tapping the chosen one leaves it chosen.
        for (const box of this.reasons) box.selected = box === chosen;
      });
    }
    this.view.btnConfirm.on('tap', this, this.confirm);
  }

  /** What was said of one player isn't said of the next. */
  override preOpen(): void {
    if (!this.isAnother) return;
    for (const box of this.reasons) box.selected = false;
    this.view.inputDetail.text = '';
  }

  private get reasons() {
    const { cb0, cb1, cb2, cb3 } = this.view;
    return [cb0, cb1, cb2, cb3];
  }

  override draw(): void {
    const { labSum, btnConfirm } = this.view;
    // With nothing stored this is 0 or NaN, neither of which exceeds the server time, so the
    // button stays enabled.
    const restsUntil = Number(localStore.get(storageKey()));
    const rests = restsUntil > serverTime();
    labSum.text = this.reported!.name;
    btnConfirm.disabled = rests;
    // The countdown writes into this same label, so each draw puts the normal text back first.
    btnConfirm.label = StrTools.getLocalText(LocalText.CONFIRM);
    const showLeft = (text: string) => (btnConfirm.label = text);
    // There is no label to hand over, hence null, and `showLeft` writes the time on the button.
    // `redraw` works out `rests` anew, which enables the button once the moment has passed.
    if (rests) TimerServer.countDown(restsUntil, this, null, this.redraw, '[mm]分[ss]秒', undefined, showLeft);
  }

  override afterClose(): void {
    TimerServer.stopDown(this);
  }

  private confirm(): void {
    // Taken before the text check, whose answer comes through a callback: the report stays with
    // this player even if `showPanel` gets another one meanwhile.
    const { reported } = this;
    // The index of the chosen box is also the `type` that is sent; -1 means none is chosen. The
    // order in `reasons` therefore matters to the receiver.
    const reason = this.reasons.findIndex(({ selected }) => selected);
    const detail = this.view.inputDetail.text;
    if (reason < 0) float(LocalText.NO_REASON);
    else if ([...detail].length > LONGEST_DETAIL) float(LocalText.TOO_LONG);
    else {
      checkText(detail, (isBad, _text, _selfOnly, unchecked) => {
        if (!isBad) this.send(reported!, reason, detail);
        else if (!unchecked) float(LocalText.BAD_WORDS);
      });
    }
  }

  private async send({ name, onlyId, vip, level, cp }: Reported, type: number, content: string): Promise<void> {
    // Several text checks may be pending after quick taps; only the first to pass gets through
    // while a report is under way.
    if (this.sending) return;
    this.sending = true;
    // The flag is cleared in this callback, so `done` has to be called after a failure too, or no
    // further report could be sent.
    const done = keepDownUntil(() => {
      this.sending = false;
      this.redraw();
    });
    const sender = { key: LaunchConfig.reportKey, appid: LoginInfo.appID, zoneid: MyLogicData.data?.PlatForm?.zoneid };
    const body = JSON.stringify({ ...sender, rolename: name, guid: onlyId, type, content, vip, level, fightscore: cp });
    try {
      if (onlyId) await ask(`${LoginInfo.cp_pfAPIHost}/getInfo/getInform.php`, { body });
      // Reached only if the request didn't throw, so a failed report costs no waiting time. At
      // server time 1000 the stored value is 1600.
      localStore.set(storageKey(), String(serverTime() + SEC_TIME));
      float(LocalText.DONE);
    } catch (error) {
      SendMsgTools.message(`举报失败：${(error as Error).message}`);
    }
    done();
  }
}

/**
 * Stands below the class that uses it, which works because it is read only when a method runs,
 * after the module has been evaluated.
 */
const float = (id: number) => SendMsgTools.message(StrTools.getLocalText(id));
