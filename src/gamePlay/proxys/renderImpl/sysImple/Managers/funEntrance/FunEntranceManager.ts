import { clock, NOWHERE, type Point, type Sprite, type Touch, tween } from '#engine';
import { DisplayMasterNotice } from '#game/display/master/DisplayMasterNotice';
import { LoginInfo } from '#game/kyr/login/LoginInfo';
import { LoginLeader } from '#game/kyr/login/LoginLeader';
import { KYRRender } from '#game/kyr/render/KYRRender';
import type { PanelManager } from '#game/kyr/render/PanelManager';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { UINotice } from '#game/kyr/render/sysTools/UINotice';
import { type BottomBar, UIStage } from '#game/kyr/render/UIStage';
import { LoaderNotice } from '#game/resource/loader/LoaderNotice';
import { ResGetTools } from '#gamePlay/proxys/avatarImpl/ResGetTools';
import { zhujiemianxiaUI } from '#ui/zhujiemianxiaUI';
import type { features } from '../../features.ts';
import { keepDownUntil } from '../../HeldButtons.ts';
import { Session } from '../../notices.ts';
import { SysRef } from '../../SysRef.ts';
import { watchPlace } from '../../whereabouts.ts';
import { AFKAreaMapManager } from '../campaign/AFKAreaMapManager.ts';
import { ChatBriefBox } from '../chat/ChatBriefBox.ts';
import { FunID } from '../funcOpen/FunID.ts';
import { ManagerBase } from '../ManagerBase.ts';
import { RDBinder } from '../redDot/RDBinder.ts';
import { RDType } from '../redDot/RDType.ts';
import { ActEntranManager } from './ActEntranManager.ts';
import type { HomeTab } from './HomeTab.ts';

type TabName = 'btnBag' | 'btnCard' | 'btnTrain' | 'btnCross' | 'btnClan';

/** The tabs that open a panel: whose it is, the frame that also holds others' pages, and which function has to be open. */
const TABS: Record<TabName, { feature: keyof typeof features; frame?: keyof typeof features; funcId?: number }> = {
  btnBag: { feature: 'bagManager' },
  btnCard: { feature: 'cardBagManager', frame: 'cardFrame' },
  btnTrain: { feature: 'trainingManager', funcId: FunID.TRAIN },
  btnCross: { feature: 'csManager', funcId: FunID.CROSS },
  btnClan: { feature: 'clanManager', funcId: FunID.CLAN },
};
const isTab = (name: string): name is TabName => name in TABS;

/** How long after the entry, and after the city has appeared, taps on the main layer stay without effect, in ms. */
const SETTLING = 1000;

/** The light on the idle fight. */
const SHINE = 1008;
const CHAT_Y = 800;
/** How near the chat button may come to the edges. */
const MARGIN = 50;
/** A longer press, or a longer way, is a drag and no tap. */
const TAP = { ms: 500, way: 2 };
const BUMP = { scale: 1.15, ms: 50 };

/**
 * The bottom bar, and with it the switch between the city and battles:
 *
 *     SysRef.funEntranceManager.changeUI2CombatMode(this);     // a battlefield that wants to be seen
 *     SysRef.funEntranceManager.changeUI2HomeMode(true);
 */
export class FunEntranceManager extends ManagerBase<zhujiemianxiaUI> implements BottomBar {
  field?: PanelManager;
  scene?: PanelManager;
  private bumping = false;
  /** Where the player's last tap on the bar leads, if that is still being loaded. */
  private goal?: () => void;
  private pressed: Point & { time: number } = { x: 0, y: 0, time: 0 };

  constructor() {
    super(zhujiemianxiaUI, { atlas: 'zhujieperson.json', fixUI: true });
  }

  override initManager(): void {
    const stage = UIStage.getInstance();
    const { FUNC_CONDITION_INITED, MASTER_LEVEL_CHANGE, PLAYER_LEVEL_CHANGE } = UINotice;
    this.listen(LoaderNotice.BASE_LOADING_OK, () => stage.setUIShield(false));
    this.listen([DisplayMasterNotice.CHANGE_STATE, Session.ENTERED], this.settle);
    this.listen(
      [Session.NEW_DAY, FUNC_CONDITION_INITED, MASTER_LEVEL_CHANGE, PLAYER_LEVEL_CHANGE],
      this.renderBtnState,
    );
    stage.bottomBar = this;
    stage.on('change', this, () => clock.later(this, this.showPlace));
    LoginLeader.screens.openMain = () => {
      ActEntranManager.getMe().openMe();
      ChatBriefBox.getMe().openMe();
      this.openMe();
    };
  }

  // ---- city and battles ----

  /** Shows a battlefield in place of the city. Without one the player goes to the idle fight, and stays there after battles. */
  changeUI2CombatMode(field: PanelManager = SysRef.autoHuntingManager): void {
    const stage = UIStage.getInstance();
    if (stage.checkForceCombat()) return;
    if (field === SysRef.autoHuntingManager) {
      this.scene = field;
      stage.origins.goOn();
    }
    // the next battle of a row finds nothing but the last one's result
    else if (field !== this.field) stage.interrupt();
    stage.closeALLNonFixUI();
    this.showField(field);
  }

  /**
   * From a battle back to where it has called the player away from: the idle fight, or the city. What he has opened to read
   * about the battle says nothing without it.
   */
  leaveBattle(closeAll = false): void {
    const stage = UIStage.getInstance();
    if (stage.checkForceCombat()) return;
    stage.origins.goOn();
    stage.closeALLNonFixUI(undefined, false, closeAll ? undefined : ({ isGuideUI }) => !isGuideUI);
    if (this.scene) this.showField(this.scene);
    else this.changeUI2HomeMode();
  }

  private showField(field: PanelManager): void {
    // it lies over the idle fight, also when that is already there
    AFKAreaMapManager.getMe().closeMe();
    ActEntranManager.getMe().hideByCmder(this, true);
    const former = this.field;
    this.field = field;
    if (former !== field) former?.closeMe();
    if (field !== SysRef.autoHuntingManager) SysRef.autoHuntingManager.closeMe();
    SysRef.combatInfoManager.openMe();
    field.openMe();
    this.showPlace();
  }

  /** Back to the city. With `closeAll` no panel stays but that of `except`. */
  changeUI2HomeMode(closeAll = false, except?: PanelManager): void {
    const stage = UIStage.getInstance();
    if (stage.checkForceCombat()) return;
    stage.origins.goOn();
    if (closeAll) stage.closeALLNonFixUI(except);
    ActEntranManager.getMe().hideByCmder(this, false);
    const { field } = this;
    this.field = this.scene = undefined;
    SysRef.autoHuntingManager.closeMe();
    field?.closeMe();
    SysRef.combatInfoManager.closeMe();
    this.showPlace();
  }

  // ---- the bar ----

  override initPanel(): void {
    const { view } = this;
    const { btnAutoHuting, btnChat } = view;
    view.zOrder = 1;
    view.hitArea = NOWHERE;
    ResGetTools.playSkEffect(btnAutoHuting, SHINE, 'texiao', true);
    btnChat.visible = false;
    btnChat.y = CHAT_Y;
    btnChat.on('press', this, this.pressChat);
    btnChat.on('release', this, this.releaseChat);
    RDBinder.bindRD(view.imgTipFellow, RDType.CARD_ENTRANCE);
    RDBinder.bindRD(view.imgTipAutoHunting, RDType.STAGE);
    RDBinder.bindRD(view.imgTipBag, RDType.BAG);
    RDBinder.bindRD(view.imgAfkTip, RDType.AFK_RWD);
    RDBinder.bindRD(view.imgTipChat, RDType.CHAT, view.labMsgNum);
    RDBinder.bindRD(view.imgTipClan, RDType.CLAN);
    RDBinder.bindRD(view.imgTipTraing, RDType.TRAINING);
    RDBinder.bindRD(view.imgTipRift, RDType.RIFT);
    this.renderBtnState();
    this.showPlace();
  }

  override mouse_click({ target: { name } }: Touch): void {
    if (SysRef.combatChlgManager.awaitsResult) {
      SendMsgTools.message('战斗正在结算，请稍候');
      return;
    }
    this.goal = undefined;
    if (name === 'btnHome') this.turnTo(() => this.changeUI2HomeMode(true));
    else if (name === 'btnAutoHuting') this.goHunting();
    else if (isTab(name)) this.openTab(name);
  }

  /** The player goes there by himself, so no link leads back from there any more. */
  private turnTo(place: () => void): void {
    UIStage.getInstance().origins.startAfresh();
    place();
  }

  /** On a slow line he stays where he is until there is something else to see. */
  private goHunting(): void {
    const isHere = watchPlace();
    const go = () => this.turnTo(() => this.changeUI2CombatMode());
    this.goal = go;
    SysRef.autoHuntingManager.bringLand(keepDownUntil(() => this.goal === go && isHere() && go()));
  }

  /** Something has flown into the bag. */
  bagAni(): void {
    if (this.bumping || !this._uiInited) return;
    this.bumping = true;
    const { btnBag } = this.view;
    const { scaleX, scaleY } = btnBag;
    const settle = () => {
      this.bumping = false;
    };
    const back = () => tween<Sprite>(btnBag, { scaleX, scaleY }, BUMP.ms, { onDone: settle });
    tween<Sprite>(btnBag, { scaleX: BUMP.scale, scaleY: BUMP.scale }, BUMP.ms, { replace: true, onDone: back });
  }

  private openTab(name: TabName): void {
    const { feature, funcId } = TABS[name];
    if (funcId && !SysRef.funcopenManager.sysAvailable(funcId, true)) return;
    this.turnTo(() => SysRef[feature].openOrClose());
  }

  /** Lights the tab of the place where the player is. A battlefield counts from when it is asked for. */
  private showPlace(): void {
    if (!this._uiInited) return;
    const { view } = this;
    const open = Object.keys(TABS)
      .filter(isTab)
      .find((name) => SysRef[TABS[name].frame ?? TABS[name].feature].isOpen);
    const place = open ?? (this.field?.isOpen || this.field?.isComing ? 'btnAutoHuting' : 'btnHome');
    for (const tab of view.boxBottom.children as HomeTab[]) tab.lit = tab.name === place;
  }

  private renderBtnState(): void {
    if (!this._uiInited) return;
    for (const name of Object.keys(TABS).filter(isTab)) {
      const { funcId } = TABS[name];
      if (funcId) this.view[name].gray = !SysRef.funcopenManager.sysAvailable(funcId);
    }
  }

  /** Whoever comes in must not tap what has just appeared under the finger. */
  private settle(): void {
    KYRRender.myMain.mouseEnabled = false;
    if (LoginInfo.loginOk) clock.once(SETTLING, this, this.allowTaps);
  }

  private allowTaps(): void {
    KYRRender.myMain.mouseEnabled = undefined;
  }

  // ---- the chat button, which the player can put wherever it isn't in the way ----

  private pressChat(): void {
    const { btnChat } = this.view;
    const { width, height } = KYRRender.myFloat;
    this.pressed = { x: btnChat.x, y: btnChat.y, time: clock.now };
    btnChat.startDrag({ bounds: { x: MARGIN, y: MARGIN, width: width - 2 * MARGIN, height: height - 2 * MARGIN } });
  }

  private releaseChat(): void {
    const { btnChat } = this.view;
    const { x, y, time } = this.pressed;
    const isTap = clock.now - time < TAP.ms && Math.abs(btnChat.x - x) < TAP.way && Math.abs(btnChat.y - y) < TAP.way;
    if (!isTap) return;
    if (SysRef.chatManager.isOpen) SysRef.chatManager.closeMe();
    else SysRef.openMe('chatManager');
  }
}
