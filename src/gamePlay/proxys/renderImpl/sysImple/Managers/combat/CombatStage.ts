import { battleClock, clock, ease, type Point, type Sprite } from '#engine';
import type { pbEffectDetail } from '#game/kyr/netconnection/command';
import { getFullResUrl } from '#game/resource/loader/ResType';
import type { SkillBaseTpl } from '#game/resource/pattern/SkillBaseTpl';
import { splitAsInts } from '#game/resource/pattern/textLists';
import { CombatTween } from '#gamePlay/proxys/avatarImpl/animation/CombatTween';
import { MotionCfg } from '#gamePlay/proxys/avatarImpl/animation/MotionCfg';
import { ResGetTools } from '#gamePlay/proxys/avatarImpl/ResGetTools';
import type { PlayerRole } from '#gamePlay/proxys/avatarImpl/role/PlayerRole';
import type { Cret } from '#gamePlay/proxys/logicImpl/Cret';
import { CombatStageUI } from '#ui/cells/CombatStageUI';
import { CardCamp } from '../card/CardCamp.ts';
import { ModelType } from '../card/ModelType.ts';
import { AfterImages } from './AfterImages.ts';
import { CombatBuffPanel } from './CombatBuffPanel.ts';
import { CombatConst, MoveType, ResultEff } from './CombatConst.ts';
import { statusRow } from './skillRows.ts';

/** Who walks for a skill. */
interface Walker {
  readonly skillTpl: SkillBaseTpl;
  readonly casted: boolean;
  /** Somebody steps before this target to take the blow, and needs his place between the two. */
  isShielded(target: CombatStage): boolean;
}

const { MOVE_TIME, STRIKING } = CombatConst;
/** How far before somebody one stands to shield him. */
const GUARDING = 90;
const DODGE = { way: 80, ms: 150 };
const REPULSE = { way: 30, ms: 100 };
/** How wide a hero is for taps. The ground in the colour of his side is drawn for him, and grows with the great. */
const HERO_WIDTH = 150;
/** The bars of the great hang before their crowns, below whatever stands over the field. */
const HIGHEST = 385;
const GREAT = 1.5 * HERO_WIDTH;
const RANK = 3;
/** The rounds of a status that doesn't count down. */
const LASTING = -1;

/**
 * One of the places of a battle, with whoever stands there. Its origin is at his feet and he looks to the right: a place of
 * the right side is mirrored as a whole. The `root` is what walks.
 */
export class CombatStage extends CombatStageUI {
  index = -1;
  cret?: Cret;
  model?: PlayerRole;
  moving = false;
  /** Where he has walked to, or is about to. */
  private movedTo?: CombatStage;
  /** He fell before he could go home. */
  private stranded = false;
  private dead = false;
  private dodging = false;
  private hudWanted = true;
  /** Bars and sides are shown here: it is a battle, not the idle fight. */
  private marked = true;
  private _acting = false;
  private readonly puppets: Sprite[] = [];
  private readonly afterImages = new AfterImages(this);

  checkInit(isFoe: boolean): void {
    this.scaleX = Math.abs(this.scaleX) * (isFoe ? -1 : 1);
    this.face();
    this.root.on('tap', this, this.showStatusTip);
  }

  get isFoe(): boolean {
    return this.scaleX < 0;
  }

  get root(): Sprite {
    return this.boxRoot;
  }

  get modelStage(): Sprite {
    return this.boxModel;
  }

  /** For what lies on the place itself. */
  get sceneEffBox(): Sprite {
    return this.boxSceneEff;
  }

  /** How wide whoever stands here is. */
  private get bodyWidth(): number {
    return this.model?.hitArea?.width ?? HERO_WIDTH;
  }

  /** How far he reaches beyond a hero's width: who strikes a giant stands beside him, and so does a giant who strikes. */
  private get girth(): number {
    return Math.max(0, this.bodyWidth - HERO_WIDTH) / 2;
  }

  /** He is drawn behind the others of a row, and behind whom he strikes: he would hide them. */
  get isGreat(): boolean {
    return this.bodyWidth > GREAT;
  }

  /**
   * Nearer rows are drawn before the farther ones, and in a row who stands behind before who stands in front, whose weapon
   * would reach back over his face. The great would hide all others.
   */
  get depth(): number {
    return this.y + Math.floor(this.index / RANK) - (this.isGreat ? RANK : 0);
  }

  /** Where he acts: at the place that he has walked up to, or is about to, or else at his own. */
  get scene(): CombatStage {
    return this.movedTo ?? this;
  }

  get moved(): boolean {
    return this.movedTo !== undefined;
  }

  get movedIndex(): number {
    return this.movedTo?.index ?? -1;
  }

  set showHud(wanted: boolean) {
    this.hudWanted = wanted;
    this.boxHud.visible = wanted && !this.dead && !this.cret?.isBoss;
  }

  /** It is his turn: the ground under him is lit. */
  set acting(acts: boolean) {
    this._acting = acts;
    this.showSide();
  }

  // ---- who stands here ----

  /** Who comes from another place brings his figure, with all that lies on it. */
  attachCret(cret: Cret, hideHud = false, figure?: PlayerRole): void {
    this.removeCret();
    const model = this.modelStage.addChildAt(figure ?? ModelType.getSceneModel(cret, true), 0);
    this.cret = cret;
    this.model = model;
    cret.model = model;
    this.root.visible = true;
    this.zOrder = this.depth;
    this.boxHud.showCret(cret);
    this.marked = !hideHud;
    this.showHud = this.marked;
    this.showSide();
    this.refreshHPNFury(true);
    this.refreshStatusList();
  }

  /** Empties the place, and gives up the figure instead of disposing of it. */
  takeModel(): PlayerRole | undefined {
    const figure = this.model?.removeSelf();
    this.model = undefined;
    this.cret = undefined;
    this.removeCret();
    return figure;
  }

  /** What lies on the place itself stays in sight. */
  removeCret(): void {
    if (this.cret) clock.cancelAll(this.cret);
    this.afterImages.clear();
    this.model?.dispose();
    const own: readonly Sprite[] = [this.imgSide, this.modelStage, this.boxHud];
    const effects = this.root.children.filter((child) => !own.includes(child));
    for (const one of [...this.modelStage.children, ...effects, ...this.puppets.splice(0)]) one.destroy();
    this.model = undefined;
    this.cret = undefined;
    this.dead = false;
    this.recoverStagePos();
  }

  /** Plays a motion once and from its beginning, also if it is the one that he is in. */
  play(motion: string, force = false): void {
    const { model } = this;
    if (model?.doll.motion === motion && !model.dead) model.toStand();
    model?.gotoAndPlay(false, motion, force);
  }

  // ---- bars and statuses ----

  refreshHPNFury(noTrail = false): void {
    const { cret, model } = this;
    if (!cret || !model) return;
    this.boxHud.showBars(cret, noTrail);
    const dead = cret.curHP <= 0;
    if (dead === this.dead) return;
    this.dead = dead;
    model.dead = dead;
    this.showHud = this.hudWanted;
    this.showSide();
    if (!dead && this.stranded) this.moveBack();
  }

  /** Friend and foe are told apart by the ground under their feet: bars have the colours of health. */
  private showSide(): void {
    const { imgSide, isFoe } = this;
    imgSide.visible = this.marked && !this.dead;
    if (!imgSide.visible) return;
    imgSide.skin = getFullResUrl(
      'uiAtlasClip',
      'zhandou',
      `ground-${isFoe ? 'foe' : 'own'}${this._acting ? '-lit' : ''}.png`,
    );
    imgSide.scale = Math.sqrt(this.bodyWidth / HERO_WIDTH);
  }

  refreshStatusList(): void {
    if (this.cret) this.checkRising(this.cret);
    // he may be a frog by now
    if (this.model) this.boxHud.y = -Math.min(this.model.bodyHeight, HIGHEST);
    this.boxHud.showStatuses(this.cret);
    this.refreshRagePoint();
  }

  /** Who has risen bears the sign of his camp, whatever made him rise. */
  private checkRising(cret: Cret): void {
    const sign = CardCamp.getRisingBuffID(cret.getTplInfo()?.camp ?? CardCamp.ALL);
    const held = [...cret.states.values()].filter(({ detailonlyid }) => detailonlyid !== sign);
    const hasRisen = held.some(({ templateInfo }) => templateInfo.isRise);
    this.afterImages.running = hasRisen;
    if (!hasRisen || held.some(({ dwStatusId }) => dwStatusId === sign)) cret.deleteStatus(sign);
    else if (sign) cret.attachState({ dwStatusId: sign, dwLevel: 1, cd: LASTING, detailonlyid: sign });
  }

  refreshRagePoint(): void {
    if (this.cret) this.boxHud.showRage(this.cret);
  }

  /** Rage is told by statuses, also by those that aren't shown. */
  attachStatus({ id, lev, cd, changeType, detailonlyid }: pbEffectDetail): void {
    const { cret } = this;
    const status = statusRow(id, lev);
    if (!cret || !status) return;
    cret.ragePoint += status.ragePoint;
    if (status.show) {
      cret.attachState({ dwStatusId: id, dwLevel: lev, cd: cd || LASTING, changeType, detailonlyid }, true);
      for (const effId of this.displayed ? status.toggleEff.split('|') : []) {
        const effect = ResGetTools.playComBatSkRtEffect(this.modelStage, effId);
        if (effect && this.isFoe) effect.scaleX *= -1;
      }
    }
    this.statusesChanged(cret);
  }

  deleteStatus(detailonlyid: number, id: number, level: number): void {
    const { cret } = this;
    if (!cret) return;
    cret.ragePoint = Math.max(0, cret.ragePoint - (statusRow(id, level)?.ragePoint ?? 0));
    cret.deleteStatus(detailonlyid, true);
    this.statusesChanged(cret);
  }

  changeStateRound(detailonlyid: number, rounds: number): void {
    const status = this.cret?.states.get(detailonlyid);
    if (status && status.cd !== LASTING) status.cd = Math.max(0, status.cd + rounds);
  }

  updateStatesAfterRound(): void {
    const { cret } = this;
    if (!cret) return;
    cret.updateStatesAfterRound();
    this.statusesChanged(cret);
  }

  private statusesChanged({ paralysis, feigning }: Cret): void {
    const { model } = this;
    this.refreshStatusList();
    if (!model) return;
    const held = !model.dead && (paralysis || feigning);
    const freed = model.motionLocking && !held;
    model.motionLocking = held;
    if (freed && !model.dead) model.toStand();
  }

  private showStatusTip(): void {
    if (this.cret && !this.dead) CombatBuffPanel.getMe().open({ cret: this.cret });
  }

  // ---- walking ----

  /** Sets out after the delay, to strike with an action and to shield without one. Gives how long the walk takes. */
  move2Target(target: CombatStage | undefined, action?: Walker, delay = 0): number {
    const { model } = this;
    if (!target || target === this || !model || model.dead) return 0;
    battleClock.cancel(this, this.moveBack);
    if (this.movedTo === target || target.movedTo === this) return 0;
    this.movedTo = target;
    this.moving = true;
    battleClock.alsoOnce(delay, this, this.walk, target, action);
    const look = action?.skillTpl;
    return look && look.moveType !== MoveType.NORMAL ? model.durationOf(look.moveMotion) : MOVE_TIME;
  }

  /** A guard stays a while after his hit. What calls him in the meantime, his turn or another blow, keeps him out. */
  endGuard(delay: number): void {
    battleClock.once(delay, this, this.moveBack);
  }

  moveBack(delay = 0): number {
    this.stranded = this.moved && this.dead;
    if (!this.moved || this.dead) return 0;
    this.movedTo = undefined;
    battleClock.alsoOnce(delay, this, this.walkHome);
    return MOVE_TIME;
  }

  /** Who helps one of his own side turns to him. */
  moveFinish(look: SkillBaseTpl | undefined, target: CombatStage): void {
    this.moving = false;
    if (look) this.face(target.isFoe === this.isFoe);
  }

  private walk(target: CombatStage, action?: Walker): void {
    const { root } = this;
    const look = action?.skillTpl;
    const shield = !action || action.isShielded(target) ? GUARDING : 0;
    const reach = look ? STRIKING + look.castPosOffX + this.girth + target.girth : 0;
    const goal = this.placeBefore(target, reach + shield);
    const arrive = () => this.moveFinish(look, target);
    const ms = look ? this.startWalkLook(look) : 0;
    this.stepTo(target);
    CombatTween.clearAll(root);
    if (look?.moveType === MoveType.MOTION)
      CombatTween.to(root, goal, ms - look.moveDelay, undefined, arrive, look.moveDelay);
    else if (look?.moveType === MoveType.MOMENT_MOTION) {
      battleClock.alsoOnce(ms, this, () => {
        root.visible = action!.casted;
        root.pos(goal.x, goal.y);
        arrive();
      });
    } else CombatTween.to(root, goal, MOVE_TIME, ease.quadOut, arrive);
  }

  /** Gives how long its motion takes. */
  private startWalkLook({ moveEff, moveMotion }: SkillBaseTpl): number {
    for (const [id, x = 0, y = 0] of this.displayed ? splitAsInts(moveEff) : []) {
      ResGetTools.playComBatSkEffect(this.root, id)?.pos(x, y);
    }
    const ms = this.model?.durationOf(moveMotion) ?? 0;
    if (ms) this.play(moveMotion, true);
    return ms;
  }

  /** He is seen before all who stand in that row, and hides nobody in a nearer one. The great go behind it. */
  stepTo({ y }: CombatStage): void {
    this.zOrder = y + (this.isGreat ? -RANK : RANK);
  }

  private walkHome(): void {
    this.moving = true;
    this.face();
    this.root.visible = true;
    CombatTween.clearAll(this.root);
    CombatTween.to(this.root, this.placeBefore(this, 0), MOVE_TIME, ease.quadOut, () => {
      this.moving = false;
      this.zOrder = this.depth;
    });
  }

  /** A point in front of a place, as the root has to be told it. */
  private placeBefore(other: CombatStage, distance: number): Point {
    return other.toNode({ x: distance, y: 0 }, this.root.parent!);
  }

  /** Lets him look at the other side, or at his own. What stands over his head is never mirrored. */
  private face(backwards = false): void {
    const { root, boxHud, isFoe } = this;
    const looksLeft = isFoe !== backwards;
    root.scaleX = (root.parent === this ? backwards : looksLeft) ? -1 : 1;
    boxHud.scaleX = boxHud.scaleY * (looksLeft ? -1 : 1);
  }

  // ---- being hit ----

  checkDodge(): void {
    this.nudge(DODGE.way, DODGE.ms);
  }

  checkRepulse(distance = 0): void {
    this.nudge(distance || REPULSE.way, REPULSE.ms, ease.elasticOut);
  }

  private nudge(way: number, ms: number, how = ease.quadOut): void {
    if (this.dodging) return;
    this.dodging = true;
    const back = () =>
      CombatTween.to(this.modelStage, { x: 0 }, ms, undefined, () => {
        this.dodging = false;
      });
    CombatTween.to(this.modelStage, { x: -way }, ms, how, back);
  }

  genPuppet(protectedStage: CombatStage): void {
    const puppet = ResGetTools.playComBatSkEffect(this.root.parent!, ResultEff.PUPPET, MotionCfg.EFF, true, 0, false)!;
    puppet.pos(this.root.x, this.root.y);
    CombatTween.to<Sprite>(puppet, this.placeBefore(protectedStage, GUARDING), MOVE_TIME);
    this.puppets.push(puppet);
  }

  breakPuppet(): void {
    for (const puppet of this.puppets.splice(0)) {
      const shards = puppet.displayed ? ResGetTools.playComBatSkEffect(puppet.parent!, ResultEff.PUPPET_BREAKS) : null;
      shards?.pos(puppet.x, puppet.y);
      puppet.destroy();
    }
  }

  // ---- layers ----

  /** Lifts him into another layer, or back, where he stands. A guard may be on his way home, which is elsewhere for that layer. */
  changeRootLayer(layer: Sprite): void {
    this.root.moveTo(layer);
    this.face();
    if (this.moving && !this.moved) this.walkHome();
  }

  /** Ends all walking and swaying: he stands in his place. If he has left it, his bars don't come back there. */
  recoverStagePos(): void {
    const { root, modelStage } = this;
    battleClock.cancelAll(this);
    CombatTween.clearAll(root);
    CombatTween.clearAll(modelStage);
    this.movedTo = undefined;
    this.stranded = false;
    this.moving = false;
    this.dodging = false;
    this.changeRootLayer(this);
    root.pos(0, 0);
    root.zOrder = 0;
    this.zOrder = this.depth;
    root.visible = this.cret !== undefined;
    modelStage.pos(0, 0);
  }
}
