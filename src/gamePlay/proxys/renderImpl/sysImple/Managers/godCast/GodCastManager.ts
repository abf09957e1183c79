/*
 * Runs the screen of the divine pillar. The server's info message is the one source of state: it
 * is stored, the red dots are rechecked and the screen is redrawn. The floor in it picks the
 * stages, and the selected tab picks one of them for the monsters and the buttons. Fighting,
 * sweeping and resetting all go out through one request method, and nothing is changed locally in
 * advance.
 */
import type { pbDivinePillarInfo } from '#game/kyr/netconnection/command';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { UINotice } from '#game/kyr/render/sysTools/UINotice';
import { splitAsPair } from '#game/resource/pattern/attrLists';
import { StatusTpl } from '#game/resource/pattern/StatusTpl';
import { CretType } from '#gamePlay/proxys/logicImpl/CretType';
import { shenzhuzhidiUI } from '#ui/shenzhuzhidiUI';
import { Framework } from '#vesk/framework/Framework';
import { SysRef } from '../../SysRef.ts';
import { Camp } from '../card/Camp.ts';
import type { Card } from '../card/cardBase/Card.ts';
import { MonsCard } from '../card/cardBase/MonsCard.ts';
import { FmtType } from '../card/format/FmtType.ts';
import { CombatCmd } from '../combat/CombatCmd.ts';
import { InsMonTpl } from '../combat/InsMonTpl.ts';
import { FunID } from '../funcOpen/FunID.ts';
import { ManagerBase } from '../ManagerBase.ts';
import { IntroPanel } from '../Others/IntroPanel.ts';
import { MessageBox } from '../Others/MessageBox.ts';
import { RDBinder } from '../redDot/RDBinder.ts';
import { genType } from '../redDot/RDType.ts';
import { BuffTips } from './BuffTips.ts';
import { CHALLENGES_PARAM, GodCastCmd, PillarCode, PillarOpt } from './GodCastCmd.ts';
import { type GodCastTpl, stagesOf } from './GodCastTpl.ts';
import { GodCastWipePanel } from './GodCastWipePanel.ts';

const Text = { PASSED: 22, FIGHT: 346, HELP: 1896, RESET: 1900 } as const;
const Dot = { HUB: genType(FunID.GODCAST, 0, 0), SWEEP: genType(FunID.GODCAST, 0, 1) };

/** The divine pillar: floors of several stages, each of which wants other heroes. */
export class GodCastManager extends ManagerBase<shenzhuzhidiUI> {
  /**
   * Undefined until the first info message comes, so readers fall back to floor 0 and zero counts.
   */
  private info?: pbDivinePillarInfo;
  /** The floor whose stages the tabs stand for. */
  private tabbedFloor = -1;

  constructor() {
    super(shenzhuzhidiUI, { funcId: FunID.GODCAST, friends: () => [SysRef.trainingManager] });
  }

  override initManager(): void {
    this.listen(GodCastCmd.MSG_INFO, (info) => {
      this.info = info;
      RDBinder.recheck(this);
      this.redraw();
    });
    this.listen(GodCastCmd.REQ_OPER, ({ code }) => SendMsgTools.msgByOper(GodCastCmd.REQ_OPER, code));
    // A new level or star chart page can open the pillar or its floor without any info message, so
    // the dot is checked here too.
    this.listen([UINotice.PLAYER_LEVEL_CHANGE, 'starChartChanged'], () => RDBinder.recheck(this));
    RDBinder.watch(this, Dot.SWEEP, this.checkTip);
    RDBinder.lightAlso(Dot.SWEEP, Dot.HUB);
    SysRef.trainingManager.registerSysMan(FunID.GODCAST, this, Dot.HUB);
  }

  /** Whatever its name says: true for a hero who may still fight here. */
  isForbid({ OnlyID }: Card): boolean {
    // The info lists the heroes already used, by number, hence the conversion. Before it has come,
    // nobody may fight.
    return this.info !== undefined && !this.info.cards.includes(Number(OnlyID));
  }

  private get stages(): readonly GodCastTpl[] {
    return stagesOf(this.info?.floor ?? 0);
  }

  private get stage(): GodCastTpl | undefined {
    // Undefined if the tab points at no stage, as on a floor without rows.
    return this.stages[this.view.tabPage.selectedIndex];
  }

  /** Nothing is left above the top floor, nor on it. */
  private get isDone(): boolean {
    // An empty list passes this test too, which is how a floor beyond the last one counts as done.
    return this.stages.every(({ insId }) => this.info?.ins.includes(insId));
  }

  /** How many pages the star chart must have before this floor opens; 0 once it is open. */
  private get pagesNeeded(): number {
    // The floor's first stage speaks for all of it. If it wants 3 pages, 2 pages give 3 and 3
    // pages give 0.
    const { reqPage = 0 } = this.stages[0] ?? {};
    return reqPage > SysRef.xingpanManager.totalPage.length ? reqPage : 0;
  }

  /**
   * Returns true after telling the player, so that callers can simply stop.
   */
  private tellIfLocked(): boolean {
    const { pagesNeeded } = this;
    if (pagesNeeded) SendMsgTools.message(`星盘开启第${pagesNeeded}页后可挑战本层`);
    return pagesNeeded > 0;
  }

  private checkTip(): boolean {
    // The dot stands for sweeps that can be used right now: the function is open, some are left,
    // and the floor has stages and isn't locked.
    if (!SysRef.funcopenManager.sysAvailable(FunID.GODCAST) || !this.info?.swept) return false;
    return this.stages.length > 0 && !this.pagesNeeded;
  }

  // ---- the screen ----

  override beforeOpen(): boolean {
    return !SysRef.godCastField.openByCombating();
  }

  override initPanel(): void {
    const { view } = this;
    const { tabPage } = view;
    SysRef.trainingManager.leadBack(view.btnClose);
    RDBinder.bindRD(view.imgTipWipe, Dot.SWEEP);
    // Switching tabs redraws the screen, so the arrows below need only move the index.
    tabPage.on('change', this, this.redraw);
    view.btnPrev.on('tap', this, () => (tabPage.selectedIndex = Math.max(0, tabPage.selectedIndex - 1)));
    view.btnNext.on(
      'tap',
      this,
      () => (tabPage.selectedIndex = Math.min(this.stages.length - 1, tabPage.selectedIndex + 1)),
    );
    // Both statuses belong to the floor and are read from its first stage, whichever tab is
    // chosen.
    view.imgSkill.on('tap', this, () => showBuff(this.stages[0]?.buff));
    view.imgRivalSkill.on('tap', this, () => showBuff(this.stages[0]?.rivalBuff));
    view.btnIntro.on('tap', this, () => IntroPanel.getMe().showIntro(Text.HELP));
    view.btnCha.on('tap', this, this.challenge);
    view.btnWipe.on('tap', this, this.offerSweep);
    view.btnReset.on('tap', this, this.offerReset);
  }

  override draw(): void {
    const { view, stages } = this;
    const { floor = 0, challenge = 0 } = this.info ?? {};
    // The tabs are rebuilt only for another floor; otherwise every info message would throw the
    // player back to the first tab.
    if (floor !== this.tabbedFloor) {
      // Noted before the tabs are touched: a change of index can lead back into a redraw, which
      // must then find the floor already known.
      this.tabbedFloor = floor;
      view.tabPage.labels = stages.map((_, i) => i + 1).join(',');
      view.tabPage.selectedIndex = 0;
    }
    view.labStage.text = floor;
    // Gray only, not disabled: a tap still gets through and tells which page is needed.
    view.btnCha.gray = this.pagesNeeded > 0;
    view.btnWipe.gray = view.btnCha.gray || !this.info?.swept;
    view.btnReset.gray = this.isDone;
    // With no stage passed and no hero used there is nothing to reset.
    view.btnReset.disabled = !this.info?.ins.length && !this.info?.cards.length;
    view.labCount.text = `${challenge}/${this.getGpV(CHALLENGES_PARAM)}`;
    view.listItems.array = stages[0]?.rwd ?? [];
    for (const [image, buff] of [
      [view.imgSkill, stages[0]?.buff],
      [view.imgRivalSkill, stages[0]?.rivalBuff],
    ] as const) {
      const status = statusOf(buff);
      // The whole frame is hidden with the picture when the floor gives no such status.
      image.parent!.visible = status !== undefined;
      if (status) image.resID = String(status.icon);
    }
    this.refreshCards();
  }

  private refreshCards(): void {
    const { view, stage, info } = this;
    if (info && !stage && Framework.getInstance().isDebug)
      SendMsgTools.message(`当前第${view.tabPage.selectedIndex}页`);
    const isPassed = Boolean(stage && info?.ins.includes(stage.insId));
    const monsters = stage && InsMonTpl.get(stage.insId)?.monInfo;
    // The monsters come as pairs of id and place. The place is an index into the list of cells, so
    // the map leads from a cell to its monster's id.
    const byCell = new Map(splitAsPair(monsters ?? '').map(({ type, value }) => [Camp.MON_POS[value], type]));
    // Goes through all cells, not just the filled ones, so that monsters of the stage shown before
    // are cleared.
    for (const cell of Camp.MON_POS) {
      const id = byCell.get(cell);
      view[`box${cell}` as 'box0'].dataSource = id ? new MonsCard({}, CretType.getCardMonTpl(id)) : null;
    }
    view.btnPrev.visible = view.tabPage.selectedIndex > 0;
    view.btnNext.visible = view.tabPage.selectedIndex < this.stages.length - 1;
    view.btnCha.label = StrTools.toStr(isPassed ? Text.PASSED : Text.FIGHT);
    // Closed without a stage, after a victory, or when no challenges are left.
    view.btnCha.disabled = !stage || isPassed || !info?.challenge;
  }

  // ---- what it sends ----

  private challenge(): void {
    if (this.tellIfLocked()) return;
    // Held from here on, so the fight is for the stage that was chosen when the line-up was
    // opened.
    const { stage } = this;
    SysRef.cardFormatManager.openID(FmtType.GODCAST, {
      isChlg: true,
      // Turned round because isForbid is true for those who may fight.
      isShutOut: (card) => !this.isForbid(card),
      // The fight is asked for from the save callback, not when the line-up opens.
      reqSaveCallBack: () => this.ask(PillarOpt.FIGHT, stage),
    });
  }

  private offerSweep(): void {
    const { stage, info } = this;
    if (!stage || !info || this.tellIfLocked()) return;
    GodCastWipePanel.getMe().open({
      rwd: stage.wipeRwd,
      cnt: info.swept,
      // Sweeps the stage whose rewards the panel was opened with, even if the tab changes
      // meanwhile.
      sweep: () => this.ask(PillarOpt.SWEEP, stage),
    });
  }

  private offerReset(): void {
    // On a finished floor the message for that code is shown at once, and no request goes out.
    // Otherwise the player has to confirm first.
    if (this.isDone) SendMsgTools.msgByOper(GodCastCmd.REQ_OPER, PillarCode.ALL_PASSED);
    else MessageBox.showMsg(StrTools.toStr(Text.RESET), () => this.ask(PillarOpt.RESET));
  }

  /**
   * A reset names no stage, so its floor and insid stay undefined.
   */
  private ask(opt: number, stage?: GodCastTpl): void {
    // Two messages are named as answers: new info, or the start of a combat.
    const answers = [GodCastCmd.MSG_INFO, CombatCmd.INFO_COMBAT];
    this.request(GodCastCmd.REQ_OPER, { opt, floor: stage?.floor, insid: stage?.insId }, answers);
  }
}

function statusOf([id, level]: readonly number[] = []): StatusTpl | undefined {
  // A missing or zero id or level means no status, and so does a level that the table lacks.
  return id && level ? StatusTpl.get(id)?.[level] : undefined;
}

/**
 * Stays silent when the floor has no such status, so the taps need no check of their own.
 */
function showBuff([dwBaseId, dwLevel]: readonly number[] = []): void {
  if (dwBaseId && dwLevel) BuffTips.getMe().showMe({ dwBaseId, dwLevel });
}
