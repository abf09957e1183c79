import { clock } from '#engine';
import type { CardTpl } from '#game/resource/pattern/CardTpl';
import type { SkillTpl } from '#game/resource/pattern/SkillTpl';
import { StatusTpl } from '#game/resource/pattern/StatusTpl';
import type { CombatUnit } from './CombatUnit.ts';
import { QueryTools } from './QueryTools.ts';
import { StatusSpEff } from './StatusSpEff.ts';

/** How somebody looks: a player by head, title and sex, a fighter by its model. */
interface Look {
  head: number;
  model: number;
  btVipLev: number;
  szGuildName: string;
  /** His guild, and the one that rules. */
  dwGuildId?: number;
  dwKingGuildId?: number;
  dwCretTypeId: number;
  Feature: { sex: number; arModels: number[] };
}

/** The figure on the stage that shows a creature. */
export interface CretModel {
  changeModel(change: { type: number; model: number }): void;
  gotoAndPlay(loop: boolean, motion: string, force?: boolean): unknown;
  /** How long a motion takes, in ms. */
  durationOf(motion: string): number;
  addStateEff(status: StatusTpl, stackNum: number): void;
  delStateEff(statusId: number): void;
  /** Tints the body, 0 for not at all, and lets it stand still or move again. */
  showState(dyeType: number, frozen: boolean): void;
  motionLocking: boolean;
  /** An opacity that a status imposes, -1 for none. */
  stayAlpha: number;
  scale: number;
}

/** How a status came or changed. */
export const StatusChange = { ADDED: 1, DELETED: 2, TOOK_EFFECT: 3, STACKED: 4, ROUNDS: 5 } as const;

/** One status on a creature. */
interface StatusEntry {
  /** This one, among others of its kind. */
  detailonlyid: number;
  dwStatusId: number;
  dwLevel: number;
  changeType?: number;
  /** For how many more rounds it counts; below 0 for as long as it is there. */
  cd: number;
}

interface HeldStatus extends StatusEntry {
  templateInfo: StatusTpl;
}

export interface StatusGroup {
  id: number;
  arr: HeldStatus[];
}

const BODY = 0;
const UNCHANGED = -1;

/** What a status can keep somebody from. */
const FLAGS = {
  [StatusSpEff.SHACKLED]: 'shackled',
  [StatusSpEff.PARALYSIS]: 'paralysis',
  [StatusSpEff.SKILL_SILENT]: 'skillSilent',
  [StatusSpEff.FEIGNING]: 'feigning',
  [StatusSpEff.BEATEN_DOWN]: 'beatenDown',
} as const;

/** Anybody who fights or hunts. */
export class Cret {
  /** In a battle: who it is, and where it stands. */
  tmpID = 0;
  index = 0;
  name = '';
  level = 0;
  cp = 0;
  isBoss = false;
  onCombat = false;
  lifeState = 0;
  curHP = 0;
  maxHP = 0;
  curShield = 0;
  curEShield = 0;
  curFury = 0;
  maxFury = 0;
  ragePoint = 0;
  maxRagePoint = 0;
  pSLevel = 0;

  shackled = false;
  paralysis = false;
  beatenDown = false;
  skillSilent = false;
  feigning = false;

  /** What the battle report says of it. */
  insData?: CombatUnit;
  /** What it strikes with while it hunts. */
  huntSkill?: SkillTpl;
  model?: CretModel;
  readonly feature: Look;
  /** By their own ids, the oldest first. */
  readonly states = new Map<number, HeldStatus>();
  /** The same by kind, in the order in which the kinds came. */
  readonly stateSumArr: StatusGroup[] = [];

  private tpl?: CardTpl | null;
  /** The model that it had before a status changed it, which may be a skin's or a boss's. */
  private ownModel?: number;

  constructor(typeId = 0) {
    const arModels = [0, 0];
    const Feature = { sex: 0, arModels };
    this.feature = { head: 0, model: 0, btVipLev: 0, szGuildName: '', dwCretTypeId: typeId, Feature };
    arModels[BODY] = this.getTplInfo()?.sceneModel ?? 0;
  }

  /** The hero that it is, if it is one. */
  getTplInfo(): CardTpl | null {
    const { dwCretTypeId } = this.feature;
    this.tpl ??= dwCretTypeId ? QueryTools.getCretTpl(dwCretTypeId) : null;
    return this.tpl;
  }

  /** Takes on a status, also one that it has and that has changed. `render` shows it once the figure has changed. */
  attachState(entry: StatusEntry, render = false): void {
    const templateInfo = StatusTpl.get(entry.dwStatusId)?.[entry.dwLevel];
    if (!templateInfo) throw new Error(`there is no status ${entry.dwStatusId} of level ${entry.dwLevel}`);
    const held = { ...entry, templateInfo };
    const former = this.states.get(entry.detailonlyid);
    const isNew = entry.changeType === StatusChange.ADDED || entry.changeType === StatusChange.STACKED;
    const delay = isNew && this.model ? this.changeFigure(this.model, held) : 0;
    if (former && !(isNew && this.model)) held.cd = former.cd;
    // in this order its kind is never without a member, and keeps its place
    this.group(held);
    if (former) this.ungroup(former);
    this.states.set(entry.detailonlyid, held);
    this.addSpEffOfBuff(templateInfo);
    this.showGroup(entry.dwStatusId);
    // who is still falling must not be frozen halfway by the next status
    if (render && (delay || !clock.has(this, this.renderAvatarStates))) {
      clock.once(delay, this, this.renderAvatarStates);
    }
  }

  deleteStatus(detailId: number, rerender = false): void {
    const held = this.states.get(detailId);
    if (!held) return;
    this.states.delete(detailId);
    this.ungroup(held);
    const isLast = !this.showGroup(held.dwStatusId);
    if (isLast && this.model) this.restoreFigure(this.model, held);
    if (!rerender) return;
    this.countFlags(() => true);
    this.renderAvatarStates();
  }

  /** A round is over. What has run out no longer counts, but is there until the report takes it away. */
  updateStatesAfterRound(): void {
    this.countFlags((status) => {
      if (status.cd > 0) status.cd--;
      return status.cd !== 0;
    });
    this.renderAvatarStates();
  }

  addSpEffOfBuff({ spEffect }: StatusTpl): void {
    const flag = FLAGS[spEffect as keyof typeof FLAGS];
    if (flag) this[flag] = true;
  }

  /** Lets the figure show what it suffers from. Of several tints the latest is seen. */
  renderAvatarStates(): void {
    const latest = [...this.states.values()]
      .filter(({ templateInfo }) => templateInfo.dyeType)
      .sort((a, b) => b.detailonlyid - a.detailonlyid)[0];
    this.model?.showState(latest?.templateInfo.dyeType ?? 0, this.paralysis || this.feigning);
  }

  /** Shows how often a kind of status lies on it. Gives whether it still does. */
  private showGroup(id: number): boolean {
    const group = this.stateSumArr.find((one) => one.id === id);
    if (group) this.model?.addStateEff(group.arr.at(-1)!.templateInfo, group.arr.length);
    return group !== undefined;
  }

  private countFlags(counts: (status: HeldStatus) => boolean): void {
    for (const flag of Object.values(FLAGS)) this[flag] = false;
    for (const status of this.states.values()) if (counts(status)) this.addSpEffOfBuff(status.templateInfo);
  }

  private group(status: HeldStatus): void {
    const group = this.stateSumArr.find(({ id }) => id === status.dwStatusId);
    if (group) group.arr.push(status);
    else this.stateSumArr.push({ id: status.dwStatusId, arr: [status] });
  }

  private ungroup(status: HeldStatus): void {
    const at = this.stateSumArr.findIndex(({ id }) => id === status.dwStatusId);
    const { arr } = this.stateSumArr[at]!;
    arr.splice(arr.indexOf(status), 1);
    if (!arr.length) this.stateSumArr.splice(at, 1);
  }

  /** Gives how long the figure needs for it, in ms. */
  private changeFigure(model: CretModel, { templateInfo, changeType }: HeldStatus): number {
    const { changeModel, changeAlpha, changeScale, spEffect } = templateInfo;
    if (changeModel) {
      this.ownModel ??= this.feature.Feature.arModels[BODY];
      model.changeModel({ type: BODY, model: this.otherModel(templateInfo) });
    }
    if (changeAlpha !== UNCHANGED) model.stayAlpha = changeAlpha / 100;
    if (changeScale !== UNCHANGED) model.scale = changeScale / 100;
    if (changeType !== StatusChange.ADDED || spEffect !== StatusSpEff.FEIGNING) return 0;
    model.motionLocking = false;
    model.gotoAndPlay(false, 'die', true);
    model.motionLocking = true;
    return model.durationOf('die');
  }

  private restoreFigure(model: CretModel, { dwStatusId, templateInfo }: HeldStatus): void {
    if (templateInfo.changeModel && this.ownModel !== undefined) {
      const other = this.stateSumArr.findLast(({ arr }) => arr[0]!.templateInfo.changeModel)?.arr[0];
      model.changeModel({ type: BODY, model: other ? this.otherModel(other.templateInfo) : this.ownModel });
      if (!other) this.ownModel = undefined;
    }
    if (templateInfo.changeAlpha !== UNCHANGED) model.stayAlpha = UNCHANGED;
    if (templateInfo.changeScale !== UNCHANGED) model.scale = 1;
    model.delStateEff(dwStatusId);
  }

  /** Some changes look different on a fighter with a skin. */
  private otherModel({ changeModel, fashionModel }: StatusTpl): number {
    return changeModel + (fashionModel ? (this.insData?.fashionTpl?.modelOff ?? 0) : 0);
  }
}
