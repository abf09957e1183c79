import type { Id } from '#game/kyr/netconnection/Id';
import type { Item } from '#gamePlay/proxys/logicImpl/Item';
import { jiesuan3UI } from '#ui/jiesuan3UI';
import { SysRef } from '../../SysRef.ts';
import { MapActType } from '../map/MapActType.ts';
import { getInsTpl } from './CombatChlgManager.ts';
import type { CombatFieldBase } from './CombatFieldBase.ts';
import { NO_INS } from './result/ResultPanel.ts';
import { climbsUnasked, towerOf } from './result/towers.ts';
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
    const { btnDone, btnBack, btnNext, btnStatistics } = this.view;
    btnStatistics.on('tap', this, () => {
      this.back2Sys = false;
    });
    btnDone.on('tap', this, () => this.closeTowards(false));
    btnBack.on('tap', this, () => this.closeTowards(true));
    btnNext.on('tap', this, () => {
      this.climb();
      this.closeTowards(false);
    });
  }

  override draw(): void {
    const { view, insName, totalDmg } = this;
    view.htmlInsName.html = insName && `当前战斗：${insName}`;
    view.imgTotalDmg.visible = totalDmg !== undefined;
    view.labTotalDmg.text = totalDmg ?? '';
    view.boxLoot.visible = Boolean(this.info.rwds?.length);
    view.labTime.text = '';
    this.drawButtons();
  }

  private drawButtons(): void {
    const { btnDone, btnBack, btnNext } = this.view;
    btnNext.visible = towerOf(this.mapActType)?.goesOn ?? false;
    btnBack.visible = this.insID > 0 && Boolean(getInsTpl(this.insID)?.backV);
    btnDone.visible = !(btnBack.visible && btnNext.visible);
    btnDone.label = btnNext.visible ? '终止挑战' : '确 定';
    this.gild(btnDone, !btnNext.visible);
  }

  private get totalDmg(): Id | undefined {
    const { mapActType } = this;
    if (!this.field?.lastChlgInfo) return undefined;
    if (mapActType === MapActType.CLAN_LEADER) return SysRef.clanLeaderMan.getClanLeaderInfo()?.playerSingleTimeDamage;
    const counted = mapActType === MapActType.NEWSERBATTLE || mapActType === MapActType.CRUSADE;
    return counted ? (this.info.parm1 ?? 0) : undefined;
  }

  protected override setTimer(): void {
    const format = climbsUnasked(this.mapActType) ? '[ss]秒后自动挑战' : '[ss]秒后关闭';
    this.countDown(CLOSE_AFTER, this.view.labTime, format, () => {
      if (climbsUnasked(this.mapActType)) this.climb();
      this.closeMe();
    });
  }

  private climb(): void {
    const tower = towerOf(this.mapActType);
    this.toNextFloor = true;
    if (tower?.goesOn) tower.reqChaNextStage();
  }

  protected override leave(field: CombatFieldBase, mapActType: number): void {
    // who has gone elsewhere meanwhile isn't fetched back for the next floor
    if (this.toNextFloor) field.open2Combat = field.isOpen || Boolean(towerOf(mapActType)?.isOpen);
    else if (field.isOpen) this.back2Sys = true;
    super.leave(field, mapActType);
  }
}
