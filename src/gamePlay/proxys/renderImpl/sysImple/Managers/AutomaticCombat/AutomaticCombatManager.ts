import { clock, tween } from '#engine';
import { LoginInfo } from '#game/kyr/login/LoginInfo';
import { SaveDataEnum } from '#game/kyr/login/SavedData';
import type {
  pbFightResult,
  pbQueryFightResultRet,
  pbRepeatedFormationFightRet,
} from '#game/kyr/netconnection/command';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { getFullResUrl } from '#game/resource/loader/ResType';
import type { SkEffect } from '#gamePlay/proxys/avatarImpl/animation/SkEffect';
import { ResGetTools } from '#gamePlay/proxys/avatarImpl/ResGetTools';
import type { Item } from '#gamePlay/proxys/logicImpl/Item';
import { ItemTool } from '#gamePlay/proxys/logicImpl/ItemTool';
import { MyLogicData } from '#gamePlay/proxys/renderImpl/MyLogicData';
import { zidongzhandouUI } from '#ui/zidongzhandouUI';
import { isMeant } from '../../isMeant.ts';
import { Session } from '../../notices.ts';
import { SysRef } from '../../SysRef.ts';
import { ChlgCode, CombatCmd, isChlgSuccess } from '../combat/CombatCmd.ts';
import type { CombatFieldBase } from '../combat/CombatFieldBase.ts';
import type { InsTpl } from '../combat/InsTpl.ts';
import { ItemGetPanel } from '../item/ItemGetPanel.ts';
import { ManagerBase } from '../ManagerBase.ts';

/** The server's, or a mode's own: a win without a battle, or any refusal as a stop. */
type RunResult = Pick<pbQueryFightResultRet, 'thecode'> & Partial<pbQueryFightResultRet>;

/** On which day of the server each kind of run was last made. */
type Uses = Readonly<Record<number, { saveType: number; useDay: number }>>;

interface Run {
  mapActType: number;
  saveType: number;
  /** Asks for the next battle. */
  battleFun: () => void;
  /** Is called instead when a buff has to be chosen first. */
  otherFun?: (result: RunResult) => void;
  /** Is called instead at the start, and after a plain win. */
  openFun?: () => void;
}

declare module '#gamePlay/proxys/renderImpl/sysImple/notices' {
  interface Calls {
    /** One of today's runs is used up. */
    automaticRunUsed: undefined;
  }
}

const GP_INTERVAL = 942;
const RAYS = 1089;
const UNFOLD_MS = 300;

const picture = (name: string) => getFullResUrl('uiAtlasClip', 'fuben', `${name}.png`);

/** Fights a tower's floors one after the other, unseen, until one is lost. Each may be run once a day. */
export class AutomaticCombatManager extends ManagerBase<zidongzhandouUI> {
  /** The last one, if there has been any: modes also tell of battles that were the player's own. */
  private run?: Run;
  private rewards: Item[] = [];
  private rays!: SkEffect;
  private fullHeight = 0;
  /** Where a battle has been asked for whose result hasn't come. A run takes it also when it has been closed. */
  private awaited?: CombatFieldBase;

  constructor() {
    super(zidongzhandouUI, { atlas: 'fuben.json', free: true });
  }

  /** A lost line ends the run: a battle that was still to come is the player's own now. A result is asked for again. */
  override initManager(): void {
    this.listen(Session.ENTERED, () => SysRef.combatChlgManager.awaitsResultOf(this.awaited) || this.release());
  }

  // ---- once a day ----

  get saveData(): Uses {
    return (LoginInfo.savedData.getSaveData(SaveDataEnum.AUTOMATIC_COMBAT) ?? {}) as Uses;
  }
  set saveData(data: Uses) {
    LoginInfo.savedData.changeData([{ type: SaveDataEnum.AUTOMATIC_COMBAT, data }]);
  }

  wasUsed(saveType: number): boolean {
    return this.saveData[saveType]?.useDay === MyLogicData.data!.openSrvDay;
  }

  /** If not, the player is told. */
  getCanOpen(saveType: number): boolean {
    const used = this.wasUsed(saveType);
    if (used) SendMsgTools.message('每天仅能使用一次，请明日再试');
    return !used;
  }

  open(
    mapActType: number,
    battleFun: Run['battleFun'],
    otherFun?: Run['otherFun'],
    openFun?: Run['openFun'],
    saveType = -1,
  ): void {
    const run = { mapActType, battleFun, otherFun, openFun, saveType: saveType === -1 ? mapActType : saveType };
    if (!this.getCanOpen(run.saveType) || !isMeant()) return;
    this.closeMe();
    this.run = run;
    this.openMe();
  }

  override preOpen(): void {
    const { saveType } = this.run!;
    this.saveData = { ...this.saveData, [saveType]: { saveType, useDay: MyLogicData.data!.openSrvDay } };
    this.sendCall('automaticRunUsed');
  }

  // ---- the panel ----

  override initPanel(): void {
    const { view } = this;
    view.btnSure.on('tap', this, this.closeMe);
    this.fullHeight = view.imgBg.height;
    this.rays = ResGetTools.playSkEffect(view.boxEff, RAYS, 'show')!;
    this.rays.stopCb = (rays) => rays.changeMotion('loop', true);
  }

  override afterOpen(): void {
    const { listRecord, btnSure, imgBg } = this.view;
    listRecord.array = [];
    btnSure.visible = false;
    this.rays.changeMotion('show', false, true);
    imgBg.height = 0;
    tween(imgBg, { height: this.fullHeight }, UNFOLD_MS, { replace: true });
    clock.once(UNFOLD_MS, this, this.start);
  }

  override afterClose(): void {
    const { field, rewards } = this;
    this.stop();
    if (!this.awaited) release(field);
    this.rewards = [];
    if (rewards.length) ItemGetPanel.getMe().showPanel(rewards);
  }

  /** Also while only the last answer of a closed run is still to come. */
  get isUnderWay(): boolean {
    return this.isOpen || this.awaited !== undefined;
  }

  private release(): void {
    release(this.awaited);
    this.awaited = undefined;
  }

  private addRow(name: string, win: boolean): void {
    const { listRecord } = this.view;
    const outcome = win ? 'img_win' : 'img_lose';
    listRecord.array = [
      ...listRecord.array,
      { labName: name, imgResult: picture(outcome), imgBg: picture(`${outcome}1`) },
    ];
    listRecord.scrollTo(listRecord.array.length - 1);
  }

  // ---- the run ----

  private get field(): CombatFieldBase | undefined {
    return this.run && SysRef.combatChlgManager.getFieldByType(this.run.mapActType);
  }

  private start(): void {
    const { field, run } = this;
    if (field) field.inAutoSkipBattle = true;
    this.awaited = field;
    (run!.openFun ?? run!.battleFun)();
  }

  handleChlgCombat(report: pbFightResult | pbRepeatedFormationFightRet, insTpl: InsTpl, field: CombatFieldBase): void {
    field.finishAtStart = true;
    if ('results' in report) field.setFights?.(report.results, insTpl);
    else field.playReport(report, insTpl);
  }

  /** A mode that stops the run names no battle, and says why itself. */
  handleChlgRet(result: RunResult, insTpl?: InsTpl): void {
    const { thecode, win = false, items = [] } = result;
    const success = isChlgSuccess(thecode);
    if (!this.isOpen) {
      this.release();
      // the player still reads what the run has brought before
      if (success && win) ItemGetPanel.getMe().showBeside(items);
      return;
    }
    this.awaited = undefined;
    // no result panel comes that would bring the music back
    this.field?.checkCloseFieldRelative(false, false);
    if (success || thecode === ChlgCode.EC_OTHERDAY) this.addRow((insTpl && this.field?.nameOf(insTpl)) ?? '', win);
    if (!success && insTpl) SendMsgTools.msgByOper(CombatCmd.INFO_CHLG_RET, thecode);
    if (success && win) {
      this.rewards = ItemTool.combineItems(this.rewards, ItemTool.querySrvItems(items));
      clock.once(this.getGpV(GP_INTERVAL), this, this.goOn, result);
    } else this.stop();
  }

  private goOn(result: RunResult): void {
    const { battleFun, otherFun, openFun } = this.run!;
    this.awaited = result.thecode === ChlgCode.EC_SUCC_BUFF ? undefined : this.field;
    if (result.thecode === ChlgCode.EC_SUCC_BUFF) {
      if (otherFun) otherFun(result);
      else this.stop();
    } else if (result.thecode === ChlgCode.EC_SUCC && openFun) openFun();
    else battleFun();
  }

  private stop(): void {
    clock.cancel(this, this.start);
    clock.cancel(this, this.goOn);
    this.view.btnSure.visible = true;
  }
}

/** Its battles are the player's own again. */
function release(field?: CombatFieldBase): void {
  if (field) field.finishAtStart = field.inAutoSkipBattle = false;
}
