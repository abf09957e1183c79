import {
  type Control,
  clock,
  Image,
  type List,
  loader,
  NOWHERE,
  type Sprite,
  showsCompressed,
  type Touch,
} from '#engine';
import { DisplayMasterNotice } from '#game/display/master/DisplayMasterNotice';
import { GameStageState } from '#game/display/master/GameStageState';
import { LaunchConfig } from '#game/kyr/bootstrap/LaunchConfig';
import { DAY } from '#game/kyr/render/sysTools/durations';
import { EventBridge } from '#game/kyr/render/sysTools/EventBridge';
import { ResRef } from '#game/kyr/render/sysTools/ResRef';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { TimerServer } from '#game/kyr/render/sysTools/TimerServer';
import { UINotice } from '#game/kyr/render/sysTools/UINotice';
import { UIStage } from '#game/kyr/render/UIStage';
import { LoaderTask } from '#game/resource/loader/LoaderTask';
import { getFullResUrl } from '#game/resource/loader/ResType';
import { isComing } from '#game/resource/loader/reach';
import { ResGetTools } from '#gamePlay/proxys/avatarImpl/ResGetTools';
import { AdPos } from '#pf/AdPos';
import { PfApi } from '#pf/PfApi';
import { zhujiemian3UI } from '#ui/zhujiemian3UI';
import { Logger } from '#vesk/tools/log/Logger';
import { Session } from '../../notices.ts';
import { SysRef } from '../../SysRef.ts';
import { CombatCmd } from '../combat/CombatCmd.ts';
import type { BuffChoice } from '../EndlessPractice/BuffPanel.ts';
import { ManagerBase } from '../ManagerBase.ts';
import { MapSwitchTool } from '../map/MapSwitchTool.ts';
import { AdvCmd } from '../Others/AdvCmd.ts';
import { RDBinder } from '../redDot/RDBinder.ts';
import { CityMap } from './CityMap.ts';
import { EntranceButtons } from './EntranceButtons.ts';
import { HomeFolds } from './HomeFolds.ts';
import { controlOf, HOME_WAYS } from './homeWays.ts';
import { LimitFunPanel } from './LimitFunPanel.ts';

const { MASTER_LEVEL_CHANGE, VIP_LEV_CHANGE, FUNC_CONDITION_INITED, UPDATA_PLAYER_STAGE } = UINotice;

/** For so many ms the loading screen waits for what lives in the city, once that stands. */
const PATIENCE = 3000;
/** Below all that belongs to the main layer. */
const BEHIND = -1000;

/** The video that fills the treasure box, as its chances are counted, and the light on the box. */
const TREASURE = { ad: 4, effect: 1131, reward: '主城广告宝箱' };
const SVIP_BUTTON = 39;

/** Home countdowns, by the type with which events write them. */
const TIMERS: Record<number, 'labLeichonggoumai' | 'labMergeActivity' | 'labChlgBookTime'> = {
  1: 'labLeichonggoumai',
  2: 'labMergeActivity',
  3: 'labChlgBookTime',
};

interface Peerage {
  res: string;
  showRes: string;
  name: string;
  cnt4Cpl: number;
  val: number;
}

/**
 * The main screen: the city, and the ways into everything. It is opened once and then only hidden. Features ask for their
 * buttons here:
 *
 *     SysRef.actEntranceManager.setBtnState(8, true, this);
 */
export class ActEntranManager extends ManagerBase<zhujiemian3UI> {
  private readonly buttons = new EntranceButtons();
  private map?: CityMap;
  private folds?: HomeFolds;
  private _gameEntered = false;
  /** Since when all pictures of the city are there. */
  private stands?: number;
  private _showAd = false;
  private _adEff?: Sprite | null;
  private _vipSrvIcon = '';
  private _jueweiData?: Peerage;
  private readonly _buffInfo = new Map<number, BuffChoice>();
  private readonly _btnskin: { name: string; skin: string }[] = [];

  constructor() {
    super(zhujiemian3UI, { atlas: 'zhujieperson.json', fixUI: true });
  }

  override initManager(): void {
    this.listen(Session.ENTERED, this.entered);
    this.listen(AdvCmd.UPDATE_INFO, this.refreshAdInfo);
    this.listen([MASTER_LEVEL_CHANGE, VIP_LEV_CHANGE], () => this.buttons.refreshBox());
    this.listen(
      [
        Session.NEW_DAY,
        MASTER_LEVEL_CHANGE,
        FUNC_CONDITION_INITED,
        VIP_LEV_CHANGE,
        CombatCmd.UPDATA_HUNT_STAGE,
        UPDATA_PLAYER_STAGE,
      ],
      () => this.map?.checkFuncVis(),
    );
    UIStage.getInstance().hideBehindFullScreens(this);
  }

  // ---- the buttons ----

  /** Lets a button be seen for as long as anybody wants it. It may be asked for before there is a screen. */
  setBtnState(id: number, show: boolean, sender: object): void {
    this.buttons.setBtnState(id, show, sender);
  }

  /** Whether a button is wanted, and the player's level reaches it. */
  getBtnFuncVis(id: number): boolean {
    return this.buttons.getBtnFuncVis(id);
  }

  isResident(id: number): boolean {
    return this.buttons.isResident(id);
  }

  /** Whether a button stays when its area is folded away. */
  isContractionArr(button: Sprite): boolean {
    return this.buttons.isContractionArr(button);
  }

  /** Whether both areas are unfolded. */
  get boxRTVis(): boolean {
    return this.buttons.boxRTVis;
  }
  set boxRTVis(unfolded: boolean) {
    this.buttons.boxRTVis = unfolded;
  }

  /** Writes the time that an event has left onto its button, in ms. */
  setTimeLeft(timerType: number, ms: number): void {
    const format = ms > DAY * 1000 ? '[day]天[hh]小时' : '[hh]:[mm]:[ss]';
    const text = TimerServer.formatByMiniSec(format, ms, true);
    const label = TIMERS[timerType];
    if (text && label && this._uiInited) this.view[label].text = text;
  }

  clearEndTime(timerType: number): void {
    const label = TIMERS[timerType];
    if (label && this._uiInited) this.view[label].text = '';
  }

  /** Changes the picture of a button, as soon as there is one. */
  setbtnskin(name: string, skin: string): void {
    if (this._uiInited) this.applySkin(name, skin);
    else this._btnskin.push({ name, skin });
  }

  // ---- what features show here ----

  /** The player's rank among the peers, and the first thing that the next one still takes. */
  refreshJuewei(
    row?: { res: string; showRes: string } | null,
    task?: { tpl: { name: string; cnt4Cpl: number }; val: number },
  ): void {
    if (row && task) {
      const { tpl, val } = task;
      this._jueweiData = { res: row.res, showRes: row.showRes, name: tpl.name, cnt4Cpl: tpl.cnt4Cpl, val };
    }
    this.showPeerage();
  }

  /** The treasure box is there while a video can fill it. */
  refreshAdInfo(): void {
    if (!this._uiInited) return;
    const { boxAdTreasure } = this.view;
    this._showAd = SysRef.adManager.getLeftChance(TREASURE.ad) > 0;
    if (this._showAd) this._adEff ??= ResGetTools.playSkEffect(boxAdTreasure, TREASURE.effect, 'texiao', true);
    boxAdTreasure.visible = this._showAd;
  }

  changeVipSrvIcon(url: string): void {
    this._vipSrvIcon = url;
    if (url && this._uiInited) this.applySkin('btnVIPService', url);
  }

  /** Keeps what the player may choose in a trial; `kind` 0 the endless one, 1 that of the camps. */
  tipEndless(autoSelect: boolean, buffInfo?: BuffChoice, kind = 0): void {
    if (!this._uiInited) return;
    this.view.btnTipEndless.visible = false;
    if (buffInfo) this._buffInfo.set(kind, buffInfo);
    else this._buffInfo.delete(kind);
    if (autoSelect && buffInfo) (kind ? SysRef.campPrac : SysRef.endlessPractice)!.buffPanel.autoSelect(buffInfo);
  }

  /** How long there is left for that choice. */
  showBuffTime(text: string): void {
    if (this._uiInited && this.view.btnTipEndless.visible) this.view.labTime.text = text;
  }

  getBuffInfo(kind = 0): BuffChoice | undefined {
    return this._buffInfo.get(kind);
  }

  /** How stars are drawn, for lists elsewhere. */
  get starListRender(): List['renderHandler'] | null {
    return this._uiInited ? this.view.listStar.renderHandler : null;
  }

  /** Scrolls the city until something in it can be seen. */
  checkTween2Sys(control: Sprite): void {
    this.map?.checkTween2Sys(control);
  }

  /** Brings back a button that the player has put away. */
  bringOut(button: Sprite): void {
    this.folds?.bringOut(button);
  }

  // ---- the screen ----

  override initPanel(): void {
    const { view } = this;
    view.zOrder = BEHIND;
    view.hitArea = NOWHERE;
    if (PfApi.getMe().wxApp) view.boxIcon.y += view.btnFold2.height / 2;
    this.map = new CityMap(view);
    this.folds = new HomeFolds(view);
    this.buttons.bind(view);
    this.bindWays();
    view.boxTask.visible = this._gameEntered;
    this.refreshAdInfo();
    this.boxRTVis = true;
    this.updateCanPay();
    EventBridge.getMe().on('canPayChange', this, this.updateCanPay);
    EventBridge.getMe().on('videosChange', this, this.refreshAdInfo);
    this.offerSvip();
    if (this._vipSrvIcon) this.changeVipSrvIcon(this._vipSrvIcon);
    for (const { name, skin } of this._btnskin) this.applySkin(name, skin);
    LimitFunPanel.getMe().speOpen();
  }

  override mouse_click({ target }: Touch): void {
    const { name } = target;
    const folds = this.folds!;
    LimitFunPanel.getMe().tapped(target);
    if (name === 'boxAdTreasure') this.watchVideo();
    else if (name === 'btnActPanel') folds.ActVis = !folds.ActVis;
    else if (name === 'btnExpend') folds.BoxLDVis = !folds.BoxLDVis;
    else if (name === 'btnFold2') this.boxRTVis = !this.boxRTVis;
    else {
      const way = HOME_WAYS[name]?.opens;
      if (typeof way === 'function') way();
      else if (way) SysRef.openMe(way);
    }
  }

  private bindWays(): void {
    const { view } = this;
    for (const [name, { opens, dot: [dotName, type] = [] }] of Object.entries(HOME_WAYS)) {
      // the table may have no row for it
      const button = controlOf<Control>(view, name);
      if (button && typeof opens === 'string') SysRef[opens].bindWay(button);
      const dot = dotName && controlOf(view, dotName);
      if (!dot || !type) continue;
      if (name === 'btnCharge' && LaunchConfig.isAudit) dot.visible = false;
      else RDBinder.bindRD(dot, type, dot === view.imgTipMail ? view.labMail : undefined);
    }
  }

  private entered(): void {
    if (!this._gameEntered) {
      Logger.getMe().info(`支持astc:${showsCompressed()} 配置astc:${LaunchConfig.args.astc}`);
      clock.frameLoop(1, this, this.lookAround);
    }
    this._gameEntered = true;
    if (this._uiInited) this.view.boxTask.visible = true;
    // what only the login needed
    ResRef.clearCheckingRes();
    LoaderTask.checkClearNonRefRes(true);
  }

  /** The city appears as a whole, however long that takes on a slow line. */
  private lookAround(): void {
    if (!this._uiInited || isComing('city')) return;
    this.stands ??= clock.now;
    if (loader.isAwaited && clock.now < this.stands + PATIENCE) return;
    clock.cancel(this, this.lookAround);
    this.sendNotice(DisplayMasterNotice.CHANGE_STATE, GameStageState.NORMAL);
    loader.release(getFullResUrl('uiAtlas', 'denglu.json'));
    SysRef.soundCtrl.checkPlayBGM();
    MapSwitchTool.awaitIdleness();
  }

  private updateCanPay(): void {
    this.view.boxIcon.visible = PfApi.getMe().canPay();
    this.showPeerage();
  }

  /** Nothing is seen of it before the server has told the rank. */
  private showPeerage(): void {
    if (!this._uiInited) return;
    const { imgJueweiEntrance, imgJuewei, imgJueweiIcon, labJueweiDesc, labPro } = this.view;
    const data = this._jueweiData;
    imgJueweiEntrance.visible = data !== undefined && PfApi.getMe().canPay();
    if (!data) return;
    imgJuewei.resID = data.res;
    imgJueweiIcon.resID = data.showRes;
    labJueweiDesc.text = data.name;
    labPro.text = StrTools.progress(data.val, data.cnt4Cpl);
  }

  private offerSvip(): void {
    const { svipRwdIcon } = PfApi.getMe();
    if (svipRwdIcon) this.view.imgSVIPRwd.skin = svipRwdIcon;
    this.setBtnState(SVIP_BUTTON, Boolean(svipRwdIcon), this);
  }

  private applySkin(name: string, skin: string): void {
    const button = controlOf(this.view, name);
    if (button instanceof Image) button.skin = skin;
  }

  private watchVideo(): void {
    if (this._showAd) SysRef.adManager.watch(TREASURE.ad, AdPos.TOWN_BOX, TREASURE.reward);
  }
}
