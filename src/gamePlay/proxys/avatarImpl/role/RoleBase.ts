import { ease, type Point, Sprite } from '#engine';
import { ModelConfigTpl } from '#game/resource/pattern/ModelConfigTpl';
import type { StatusTpl } from '#game/resource/pattern/StatusTpl';
import { splitAsInt, splitAsTexts } from '#game/resource/pattern/textLists';
import type { Cret, CretModel } from '#gamePlay/proxys/logicImpl/Cret';
import { CombatTween } from '../animation/CombatTween.ts';
import { DollAnimation, isNoSkin } from '../animation/DollAnimation.ts';
import { DyeTools } from '../animation/DyeTools.ts';
import { MotionCfg } from '../animation/MotionCfg.ts';
import { ResGetTools } from '../ResGetTools.ts';
import { settingsOf, tellOnce } from '../settingsOf.ts';
import { OverHeadInfo } from './OverHeadInfo.ts';
import { RoleType } from './RoleType.ts';

export interface RoleData {
  /** A model for each slot, the body first. Whoever fights brings its own list. */
  arModels: (number | string)[];
  cret?: Pick<Cret, 'feature' | 'lifeState' | 'tmpID'>;
  /** Follows the speed of battles. */
  combat?: boolean;
  point?: Point;
  dir?: number;
}

/** A status as far as one sees it. */
export type StatusLook = Pick<
  StatusTpl,
  'id' | 'effID' | 'isFrameEff' | 'coverRole' | 'stackableEff' | 'hideByDeath' | 'hideByAlive'
>;

interface ShownStatus {
  look: StatusLook;
  /** Its own effects, if it has others each time that it lies on somebody. */
  stack?: string;
  effects: Sprite[];
}

const BODY = 0;
const DEAD = 1;
const FREE = -1;
/** Effects of statuses are drawn for somebody of this height. */
const USUAL_HEIGHT = 285;
/** How far below the feet the lights of a look lie. */
const STAR_DROP = 30;

/** Somebody: a doll that moves, what it suffers from, and what stands above its head. Its feet are at 0, 0. */
export class RoleBase extends Sprite implements CretModel {
  roleType: RoleType = RoleType.BASE;
  /** While it is set it takes no other motion. Only death lifts it. */
  motionLocking = false;
  data!: RoleData;
  doll!: DollAnimation;
  overHead!: OverHeadInfo;
  private readonly states = new Map<number, ShownStatus>();
  private starEffects: Sprite[] = [];
  private _dead = false;
  private fading = false;
  private _stayAlpha = FREE;
  private _bodyHeight = 0;

  constructor() {
    super();
    // what hangs on it is placed from its feet
    this.size(0, 0);
  }

  init(data: RoleData): void {
    this.data = data;
    if (data.point) this.pos(data.point.x, data.point.y);
    this.initShadow();
    this.initDoll();
    this.initOverHead();
  }

  protected initShadow(): void {}

  protected initDoll(): void {
    this.doll = this.addChild(new DollAnimation());
    this.doll.on('motionComplete', this, this.motionEnded);
  }

  protected initOverHead(): void {
    this.overHead = this.addChild(new OverHeadInfo());
    this.overHead.y = -this._bodyHeight;
  }

  /** The models that it wears, by slot. */
  get models(): (number | string)[] {
    return this.data.cret?.feature.Feature.arModels ?? this.data.arModels;
  }

  changeModel({ type, model }: { type: number; model: number | string }): void {
    if (!model) return;
    this.models[type] = model;
    if (type === BODY && !isNoSkin(model)) this.initModelConfig();
    this.doll.changeUnitSkin(type, String(model), this.data.combat);
  }

  changeDir(dir: number): void {
    this.doll.changeDir(dir);
  }

  /** Gives whether it does as it is told: it ends a blow before it begins the next one, unless it is forced. */
  gotoAndPlay(loop: boolean, motion: string, force = false): boolean {
    if (this.motionLocking) return false;
    const { doll } = this;
    const free = doll.motionFinished || motion === MotionCfg.DIE || MotionCfg.checkCanChangeMotion(doll.motion);
    if (!force && (this._dead || !free)) return false;
    doll.changeMotion(motion, loop);
    return true;
  }

  toStand(force = true): boolean {
    return this.gotoAndPlay(true, MotionCfg.IDLE, force);
  }

  toRun(force = true): boolean {
    return this.gotoAndPlay(true, MotionCfg.RUN, force);
  }

  toDead(immediate = false): boolean {
    return this.gotoAndPlay(false, MotionCfg.DIE, immediate);
  }

  durationOf(motion: string): number {
    return this.doll.getMotionT(motion);
  }

  changeTitle(titleId: number): void {
    this.overHead.changeTitle(titleId);
  }

  get bodyHeight(): number {
    return this._bodyHeight;
  }
  set bodyHeight(height: number) {
    if (height === this._bodyHeight) return;
    this._bodyHeight = height;
    if (this.overHead) this.overHead.y = -height;
  }

  get dead(): boolean {
    return this._dead;
  }
  /** It falls and fades away, or stands up again. */
  set dead(dead: boolean) {
    if (dead === this._dead) return;
    this._dead = dead;
    this.fading = dead;
    CombatTween.clearAll(this);
    this.alpha = this._stayAlpha === FREE ? 1 : this._stayAlpha;
    if (dead) {
      this.motionLocking = false;
      this.doll.resume();
      this.toDead(true);
      CombatTween.to<Sprite>(this, { alpha: 0 }, this.durationOf(MotionCfg.DIE), ease.circIn, () => this.faded());
    } else this.toStand();
    for (const state of this.states.values()) this.reveal(state);
  }

  get stayAlpha(): number {
    return this._stayAlpha;
  }
  set stayAlpha(alpha: number) {
    if (alpha === this._stayAlpha) return;
    this._stayAlpha = alpha;
    if (!this.fading) this.alpha = alpha === FREE ? Number(!this._dead) : alpha;
  }

  /** Shows a status, as often as it lies on it. */
  addStateEff(look: StatusLook, stackNum = 1): void {
    const stack = stackOf(look, stackNum);
    const former = this.states.get(look.id);
    if (former && former.stack === stack) return;
    this.delStateEff(look.id);
    const play = look.isFrameEff ? ResGetTools.playEffect : ResGetTools.playSkEffect;
    const effects = effectsOf(look, stack).flatMap(({ id, motion, behind }): Sprite[] => {
      const effect = play(this, id, motion, true);
      if (!effect) return [];
      effect.scale *= (this._bodyHeight || USUAL_HEIGHT) / USUAL_HEIGHT;
      if (behind || !look.coverRole) this.addChildAt(effect, 0);
      return [effect];
    });
    const state = { look, stack, effects };
    this.states.set(look.id, state);
    this.reveal(state);
  }

  delStateEff(statusId: number): void {
    for (const effect of this.states.get(statusId)?.effects ?? []) effect.destroy();
    this.states.delete(statusId);
  }

  removeAllStateBuff(): void {
    for (const id of [...this.states.keys()]) this.delStateEff(id);
  }

  showState(dyeType: number, frozen: boolean): void {
    if (this.destroyed) return;
    DyeTools.dye(this.doll, dyeType);
    if (frozen && !this._dead) this.doll.pause();
    else this.doll.resume();
  }

  /** The lights that belong to a look: "31001_0|31002_1", behind the figure or before it. */
  addStarEff(effStr: string | undefined, half = false): void {
    for (const effect of this.starEffects) effect.destroy();
    this.starEffects = [];
    if (!effStr || effStr === '0') return;
    for (const pair of effStr.split('|')) {
      const [id, before] = splitAsInt(pair);
      const effect = ResGetTools.playSkEffect(this, id, MotionCfg.EFF, true, 0, false);
      if (!effect) continue;
      if (half) effect.scale = 0.5;
      effect.y += STAR_DROP;
      if (!before) this.addChildAt(effect, 0);
      this.starEffects.push(effect);
    }
  }

  dispose(): void {
    CombatTween.clearAll(this);
    this.destroy();
  }

  /** Takes measures and times of the body from the model table. */
  protected initModelConfig(): void {
    const body = this.models[BODY]!;
    const row = settingsOf(ModelConfigTpl, Number.parseInt(String(body), 10));
    if (!row) {
      tellOnce(`没有配置模型对应的动作周期数据：${body}`);
      return;
    }
    this.doll.changeConfig(row);
    this.doll.pivotX = row.pivotX;
    this.doll.pivotY = row.pivotY;
    this.bodyHeight = row.bodyHeight;
  }

  /** Its record says so, though nobody may have seen it die. */
  protected get isFallen(): boolean {
    return this.data.cret?.lifeState === DEAD;
  }

  /** The dead stay where they fell; who was only knocked down gets up again. */
  private motionEnded(): void {
    if (!this._dead && !this.isFallen) this.gotoAndPlay(true, MotionCfg.IDLE);
  }

  private faded(): void {
    this.fading = false;
    if (this._stayAlpha !== FREE) this.alpha = this._stayAlpha;
  }

  private reveal({ look, effects }: ShownStatus): void {
    const seen = look.hideByDeath ? !this._dead : !look.hideByAlive || this._dead;
    for (const effect of effects) effect.visible = seen;
  }
}

/** What a status looks like that lies on somebody so many times: "32032_texiao,32032_texiao2|32034_texiao". Beyond the last it stays so. */
function stackOf({ stackableEff }: StatusLook, stackNum: number): string | undefined {
  if (!stackableEff || stackableEff === '0') return undefined;
  const stacks = stackableEff.split(',');
  return stacks[stackNum - 1] ?? stacks.at(-1);
}

/** The effects of one that doesn't stack: "31027_0|31028_1". */
function effectsOf({ effID, isFrameEff }: StatusLook, stack?: string) {
  if (stack) return splitAsTexts(stack).map(([id, motion]) => ({ id, motion, behind: false }));
  const motion = isFrameEff ? 'start' : MotionCfg.EFF;
  return splitAsTexts(effID).map(([id, below]) => ({ id, motion, behind: Boolean(Number(below)) }));
}
