import { clock, stage, type Touch } from '#engine';
import { AlertBox } from '#game/kyr/bootstrap/AlertBox';
import { KYRRender } from '#game/kyr/render/KYRRender';
import { UIStage } from '#game/kyr/render/UIStage';
import { LoaderNotice } from '#game/resource/loader/LoaderNotice';
import { getFullResUrl } from '#game/resource/loader/ResType';
import { MotionCfg } from '#gamePlay/proxys/avatarImpl/animation/MotionCfg';
import { SkTplRef } from '#gamePlay/proxys/avatarImpl/animation/SkTplRef';
import { ResGetTools } from '#gamePlay/proxys/avatarImpl/ResGetTools';
import { Framework } from '#vesk/framework/Framework';
import { Session } from '../notices.ts';
import { SysRef } from '../SysRef.ts';
import { AFKAreaMapManager } from './campaign/AFKAreaMapManager.ts';
import { ManagerBase } from './ManagerBase.ts';
import { LogPrintManager } from './Others/LogPrintManager.ts';

/** Lights up under the finger. */
const SPARK = 1023;

export type Key = Pick<KeyboardEvent, 'key'> & Partial<KeyboardEvent>;

/** Keys, and when the player last tapped anything. */
export class KeyboardManager extends ManagerBase {
  /** The developers' shortcuts, where their tools have been loaded. */
  static debugKey?: (event: Key) => void;
  private _lastClickT = 0;

  /** On the frame clock; 0 until the first tap. */
  get lastClickT(): number {
    return this._lastClickT;
  }

  override initManager(): void {
    this.listen([Session.ENTERED, LoaderNotice.BASE_LOADING_OK], this.addListeners);
  }

  /** Once is enough, but each login asks again. */
  addListeners(): void {
    stage.on('keydown', this, this.shortcuts);
    stage.on('tap', this, this.clicked);
  }

  clicked(touch: Touch): void {
    // on a slow line the first spark is over before its picture has come, and would give that up
    if (!this._lastClickT) SkTplRef.refTpl(this, getFullResUrl('effect', SPARK, `${SPARK}.sk`), () => {});
    this._lastClickT = clock.now;
    const { myAlert } = KYRRender;
    const { x, y } = myAlert.toLocal(touch);
    ResGetTools.playSkEffect(myAlert, SPARK, MotionCfg.EFF, false, 0, false)?.pos(x, y);
  }

  shortcuts(event: Key): void {
    const { key } = event;
    KeyboardManager.debugKey?.(event);
    if (key === 'Escape' && !SysRef.guideManager.isForcing && !AlertBox.isShown) this.goBack();
    else if (key === 'F2' && Framework.getInstance().isDebug) LogPrintManager.getMe().openOrClose();
  }

  private goBack(): void {
    const panels = UIStage.getInstance();
    if (panels.nonFixedOpened()) panels.closeEasyUIInStack();
    // it belongs to the idle scene, but the player sees a window like any other
    else AFKAreaMapManager.getMe().closeMe();
  }
}
