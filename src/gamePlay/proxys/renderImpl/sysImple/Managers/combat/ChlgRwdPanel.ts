import type { Id } from '#game/kyr/netconnection/Id';
import { gild } from '#game/kyr/render/sysTools/gild';
import { getFullResUrl } from '#game/resource/loader/ResType';
import type { Item } from '#gamePlay/proxys/logicImpl/Item';
import { jiesuan3UI } from '#ui/jiesuan3UI';
import { isMeant } from '../../isMeant.ts';
import { getInsTpl } from './CombatChlgManager.ts';
import type { CombatFieldBase } from './CombatFieldBase.ts';
import { foesStand } from './result/course.ts';
import { NO_INS } from './result/ResultPanel.ts';
import type { Tower } from './result/Tower.ts';
import { VictoryPanel } from './result/VictoryPanel.ts';

export interface RewardInfo {
  rwds?: readonly Item[];
  /** The damage, in the modes that count it. */
  parm1?: Id;
}

const CLOSE_AFTER = 5000;

/** The victory of most modes. In a tower it offers the next floor. */
export class ChlgRwdPanel extends VictoryPanel<jiesuan3UI> {
  private info: RewardInfo = {};
  private toNextFloor = false;

  constructor() {
    super(jiesuan3UI, { atlas: 'zhandou.json' });
  }

  showPanel(info: RewardInfo, mapActType: number, _showText = false, insID = NO_INS): void {
    this.closeMe();
    this.info = info;
    this.mapActType = mapActType;
    this.insID = insID;
    this.toNextFloor = false;
    this.setLoot(info.rwds ?? []);
    this.openMe();
  }

  protected override get parts() {
    const { imgEff, boxInfo, listRwd } = this.view;
    return { boxEff: imgEff, boxInfo, list: listRwd };
  }

  override initPanel(): void {
    super.initPanel();
    const { btnDone, btnBack, btnNext } = this.view;
    btnDone.on('tap', this, () => this.closeTowards(false));
    btnBack.on('tap', this, () => this.closeTowards(true));
    btnNext.on('tap', this, () => {
      if (!isMeant()) return;
      this.toNextFloor = true;
      this.closeTowards(false);
    });
  }

  override draw(): void {
    const { view, insName } = this;
    const report = this.field?.lastChlgInfo;
    const damage = report && this.info.parm1;
    // who was only weakened would belie a victory
    const title = report && damage !== undefined && foesStand(report) ? 'tx_jieshu.png' : 'tx_shengli.png';
    view.words.skin = getFullResUrl('uiACBase', title);
    view.htmlInsName.html = insName && `当前战斗：${insName}`;
    this.tellCourse(view.labCourse);
    view.imgTotalDmg.visible = damage !== undefined;
    view.labTotalDmg.text = damage ?? '';
    view.boxLoot.visible = Boolean(this.info.rwds?.length);
    this.drawButtons();
  }

  private drawButtons(): void {
    const { btnDone, btnBack, btnNext } = this.view;
    btnNext.visible = this.tower?.goesOn ?? false;
    btnBack.visible = this.insID > 0 && Boolean(getInsTpl(this.insID)?.backV);
    btnDone.visible = !(btnBack.visible && btnNext.visible);
    btnDone.label = btnNext.visible ? '终止挑战' : '确 定';
    // the way out is golden, unless a likelier step stands beside it
    gild(btnDone, !btnNext.visible);
  }

  private get tower(): Tower | undefined {
    return this.field?.tower;
  }

  protected override setTimer(): void {
    const format = this.tower?.climbsUnasked ? '[ss]秒后自动挑战' : '[ss]秒后关闭';
    this.countDown(CLOSE_AFTER, this.view.labTime, format, () => {
      this.toNextFloor = this.tower?.climbsUnasked ?? false;
      this.closeMe();
    });
  }

  /** A climb that goes on by itself waits for nobody. */
  protected override get isRead(): boolean {
    return !this.tower?.climbsUnasked && super.isRead;
  }

  protected override leave(field: CombatFieldBase): void {
    const { tower } = field;
    // who has gone elsewhere meanwhile isn't fetched back for the next floor
    if (this.toNextFloor) field.open2Combat = field.isOpen || Boolean(tower?.isOpen);
    else if (field.isOpen) this.back2Sys = true;
    super.leave(field);
    // the way back closes all windows, also one that the next floor opens for its teams
    if (this.toNextFloor && tower?.goesOn) tower.reqChaNextStage();
  }
}
