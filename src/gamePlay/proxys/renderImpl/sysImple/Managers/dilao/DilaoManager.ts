/*
 * Runs the window of lord and vassals and sends what the player decides there. `data` holds the
 * server's last word and `selected` the chosen cell; what is drawn is worked out from these two. A
 * release, a purchase or a collection changes nothing here by itself: it goes out as `REQ_OPER`,
 * and `updateInfo` replaces `data` as a whole when `MSG_DATA` comes. Fights arrive by `RET_CHA`
 * and are handed to the battle field once the windows are closed.
 */
import type {
  pbCretSimpleInfo,
  pbLordAndSlaveFightRet,
  pbReturnLordAndSlavesData,
} from '#game/kyr/netconnection/command';
import type { Id } from '#game/kyr/netconnection/Id';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { UINotice } from '#game/kyr/render/sysTools/UINotice';
import type { PlayerUIRole } from '#gamePlay/proxys/avatarImpl/role/PlayerUIRole';
import { dilao1UI } from '#ui/dilao1UI';
import { SysRef } from '../../SysRef.ts';
import { FeatureTool } from '../feature/FeatureTool.ts';
import { FunID } from '../funcOpen/FunID.ts';
import { ManagerBase } from '../ManagerBase.ts';
import { IntroPanel } from '../Others/IntroPanel.ts';
import { MessageBox } from '../Others/MessageBox.ts';
import { RDBinder } from '../redDot/RDBinder.ts';
import { genType, RDType } from '../redDot/RDType.ts';
import type { VassalSlot } from './DilaoCell.ts';
import { DilaoCmd as Cmd, DilaoGp, DilaoQuery } from './DilaoCmd.ts';
import { DilaoRecPanel } from './DilaoRecPanel.ts';
import { DilaoTpl } from './DilaoTpl.ts';
import { showFace, showTribute } from './dilaoViews.ts';
import { TarInfoPanel } from './TarInfoPanel.ts';

const Text = { NO_PURCHASES: 181, HELP: 2045 };
const DOT = genType(FunID.DILAO, 0, 0);

/** Lord and vassal: players beat each other into paying tribute, and fight their way free again. */
export class DilaoManager extends ManagerBase<dilao1UI> {
  /**
   * Stands in until the first answer, so that the getters and the red dot can read it at any time:
   * no lord, no vassals, nothing spent or bought.
   */
  private data: pbReturnLordAndSlavesData = { myLord: null, slaves: [], myCells: 0, myRes: 0, myBuy: 0, crets: [] };
  /**
   * The place in `slots` and in `data.slaves` alike, since the vassal at place n sits in cell n.
   */
  private selected = 0;
  /** The targets were asked for by an empty slot, not by their own window. */
  private isRecruiting = false;
  /**
   * The figure on display and the body it was made for, so that a redraw with the same body keeps
   * it.
   */
  private shown?: { bodyId: number; figure: PlayerUIRole };

  constructor() {
    super(dilao1UI, { atlas: 'dilao.json', funcId: FunID.DILAO });
  }

  override initManager(): void {
    this.listen(Cmd.MSG_DATA, this.updateInfo);
    // an answer that comes after the player has gone opens nothing
    this.listen(Cmd.MSG_REC, (targets) => {
      const panel = DilaoRecPanel.getMe();
      if (panel.isOpen || (this.isRecruiting && this.isWhereAsked(Cmd.REQ_OPER))) panel.showPanel(targets);
    });
    this.listen(Cmd.MSG_TAR, (detail) => {
      if (this.isWhereAsked(Cmd.REQ_OPER))
        TarInfoPanel.getMe().showPanel(detail, detail.target?.onlyId === this.lordId);
    });
    this.listen(Cmd.RET_CHA, this.showBattle);
    // The dot also depends on whether the feature is available, so a new level has it checked
    // again.
    this.listen(UINotice.PLAYER_LEVEL_CHANGE, () => RDBinder.recheck(this));
    const hasTribute = () => this.data.slaves.some(({ lordIncome }) => lordIncome.length);
    RDBinder.watch(this, DOT, () => SysRef.funcopenManager.sysAvailable(FunID.DILAO) && hasTribute());
    RDBinder.lightAlso(DOT, RDType.STAGE);
  }

  /**
   * Keeps the choice on the same vassal, not on the same place. With A, B, C and C chosen, the
   * place is 2; if A leaves, C is found at 1 and stays chosen. If the chosen one himself has gone,
   * the place stays as it was and shows whoever is there now, or an empty cell.
   */
  private updateInfo(data: pbReturnLordAndSlavesData): void {
    // Has to be read before `data` is replaced below. On the first answer it is empty, so the
    // first vassal counts as a newcomer and is chosen.
    const known = this.data.slaves.map(({ onlyId }) => onlyId);
    const newcomer = data.slaves.findIndex(({ onlyId }) => !known.includes(onlyId));
    // one who frees himself moves up those behind him
    const chosen = data.slaves.findIndex(({ onlyId }) => onlyId === known[this.selected]);
    // a newcomer fills the first free cell, whichever the player recruited him for
    if (newcomer >= 0) this.selected = newcomer;
    else if (chosen >= 0) this.selected = chosen;
    this.data = data;
    this.redraw();
    TarInfoPanel.getMe().follow(this.lordId);
    RDBinder.recheck(this);
  }

  private showBattle(result: pbLordAndSlaveFightRet): void {
    for (const panel of [TarInfoPanel.getMe(), DilaoRecPanel.getMe(), this]) panel.closeMe();
    SysRef.dilaoFiled.playRec(result);
  }

  // ---- how things stand ----

  get maxPower(): number {
    return this.getGpV(DilaoGp.ENERGY);
  }

  /** The energy that is left today. */
  get power(): number {
    // What is bought adds to the day's energy without raising `maxPower`: with 5 a day, 2 bought
    // and 4 spent, 3 are left, and with none spent the label reads 7/5.
    return this.maxPower + this.data.myBuy - this.data.myRes;
  }

  /**
   * 0 means that there is no lord; `drawLord` tests for it.
   */
  private get lordId(): Id {
    return this.data.myLord?.onlyId ?? 0;
  }

  getRoleData(id: Id): pbCretSimpleInfo | undefined {
    return this.data.crets.find(({ onlyId }) => onlyId === id);
  }

  private get slots(): VassalSlot[] {
    // The stage the player stands at isn't cleared yet: at stage 6 this is 5, so a cell that
    // requires 5 is open and one that requires 6 is locked.
    const cleared = SysRef.campaign.stageID - 1;
    const rows = DilaoTpl.all.toSorted((a, b) => a.index - b.index);
    return rows.map(({ reqStage, desc }, n) => {
      const vassal = this.data.slaves[n];
      const role = vassal && this.getRoleData(vassal.onlyId);
      return { desc, lock: !vassal && cleared < reqStage, selected: n === this.selected, vassal, role };
    });
  }

  // ---- what it shows ----

  override beforeOpen(): boolean {
    return !SysRef.dilaoFiled.openByCombating();
  }

  override initPanel(): void {
    const { view } = this;
    view.listPet.selectHandler = (index) => this.select(index);
    view.btnCha.on('tap', this, this.recruitOrRelease);
    view.btnGet.on('tap', this, this.collect);
    // The lord is passed as both ids, just as `DilaoRecCell` does with a candidate who has no lord
    // of his own.
    view.btnRevolt.on('tap', this, () => TarInfoPanel.getMe().ask(this.lordId, this.lordId));
    view.imgAdd.on('tap', this, this.buyEnergy);
    view.btnIntro.on('tap', this, () => IntroPanel.getMe().showIntro(Text.HELP));
  }

  private select(index: number): void {
    const slot = this.slots[index];
    // An index without a cell, such as the -1 set below, ends here.
    if (!slot) return;
    // The mark of the chosen cell comes from `selected` in its data, so the list's own selection
    // isn't kept.
    this.view.listPet.selectedIndex = -1;
    if (slot.lock) SendMsgTools.message('未开启');
    else this.selected = index;
    this.redraw();
  }

  override draw(): void {
    const { view, slots } = this;
    view.labPower.text = `${this.power}/${this.maxPower}`;
    view.imgAdd.gray = !this.mayBuy;
    view.listPet.array = slots;
    this.drawLord();
    this.drawVassal(slots[this.selected]);
  }

  private drawLord(): void {
    const { view, lordId } = this;
    const { scoreVal = 0, lordIncome = [] } = this.data.myLord ?? {};
    view.boxMaster.visible = Boolean(lordId);
    view.imgNoMaster.visible = view.labTip.visible = !lordId;
    if (!lordId) return;
    const lord = this.getRoleData(lordId);
    view.labName.text = lord?.szName ?? '';
    showFace(view.imgHead, view.imgBorder, lord?.headId, lord?.headFrameId);
    view.boxCP.cp = Number(scoreVal);
    showTribute([view.boxPay, view.boxPay1], lordIncome);
    view.labNoSrc.visible = lordIncome.length === 0;
  }

  /**
   * The default covers a place without a cell, which is drawn like an empty one.
   */
  private drawVassal({ vassal, role }: Partial<VassalSlot> = {}): void {
    const { view } = this;
    const tribute = vassal?.lordIncome ?? [];
    view.btnCha.label = vassal ? '放生' : '招募';
    view.boxTarName.visible = vassal !== undefined;
    view.imgNobody.visible = !vassal;
    view.boxGot.visible = tribute.length > 0;
    view.imgNoGot.visible = tribute.length === 0;
    view.btnGet.disabled = tribute.length === 0;
    view.labTarName.text = role?.szName ?? '';
    view.labStage.text = `关卡-${vassal?.nVal ?? 0}`;
    showTribute([view.boxGotSrc, view.boxGostSrc1], tribute);
    this.showFigure(role?.bodyId);
  }

  /**
   * Without a body it only takes the figure away. The old figure is disposed of before another is
   * added, so there is one at most.
   */
  private showFigure(bodyId = 0): void {
    if (bodyId === this.shown?.bodyId) return;
    this.shown?.figure.dispose();
    this.shown = bodyId
      ? { bodyId, figure: this.view.boxModel.addChild(FeatureTool.getCosUIModel(bodyId)) }
      : undefined;
  }

  override askServer(): void {
    this.sendRpcNotice(Cmd.REQ_OPER, { qType: DilaoQuery.EQ_MAIN });
  }

  override afterClose(): void {
    // Forgets `shown` too, so the next draw builds the figure afresh.
    this.showFigure();
  }

  // ---- what it sends ----

  private recruitOrRelease(): void {
    // The vassal is fixed when the question is put, so the answer releases him even if an update
    // has moved the cells meanwhile. A missing cell counts as empty and leads to recruiting.
    const { lock, vassal } = this.slots[this.selected] ?? {};
    if (lock) SendMsgTools.message('关卡数不够');
    else if (vassal) MessageBox.showMsg('是否放生', () => this.send(DilaoQuery.EQ_RELEASE, vassal.onlyId));
    else this.reqTargets(true);
  }

  reqTargets(isRecruiting = false): void {
    // Set at each call, so a request without the argument also clears what an earlier recruiting
    // left.
    this.isRecruiting = isRecruiting;
    this.request(Cmd.REQ_OPER, { qType: DilaoQuery.EQ_REC }, Cmd.MSG_REC);
  }

  private collect(): void {
    const vassal = this.slots[this.selected]?.vassal;
    if (vassal) this.send(DilaoQuery.EQ_GET, vassal.onlyId);
  }

  /**
   * Decides both the gray button and the refusal in `buyEnergy`, so that the two agree.
   */
  private get mayBuy(): boolean {
    return this.data.myBuy < this.getGpV(DilaoGp.PURCHASES);
  }

  private buyEnergy(): void {
    if (!this.mayBuy) SendMsgTools.msgByID(Text.NO_PURCHASES);
    else MessageBox.showMsg(`是否花费${this.getGpV(DilaoGp.PRICE)}钻石购买`, () => this.send(DilaoQuery.EQ_BUY));
  }

  /**
   * `parm1` is the vassal concerned, or 0 where there is none, as in a purchase.
   */
  private send(qType: number, parm1: Id = 0): void {
    this.request(Cmd.REQ_OPER, { qType, parm1 }, Cmd.MSG_DATA);
  }
}
