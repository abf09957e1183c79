import { DESIGN, type Point, type Sprite } from '#engine';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import type { SkillBaseTpl } from '#game/resource/pattern/SkillBaseTpl';
import { splitAsInt, splitAsInts } from '#game/resource/pattern/textLists';
import { MotionCfg } from '#gamePlay/proxys/avatarImpl/animation/MotionCfg';
import { SkEffect } from '#gamePlay/proxys/avatarImpl/animation/SkEffect';
import { ResGetTools } from '#gamePlay/proxys/avatarImpl/ResGetTools';
import { LayerType, ResultEff } from '../CombatConst.ts';
import type { CombatStage } from '../CombatStage.ts';
import type { Scene } from '../field/Scene.ts';

const FEET = { x: 0, y: 0 };
/** Where on a body things leave, and where they arrive. */
const HANDS = -70;
const CHEST = -80;
/** The share of its time that a link takes to reach out, and again to follow. */
const REACH = 0.2;

/** The entries of an effect column: id, x, y, layer, and whether it is fixed to the screen. */
const entriesOf = (text: string, separator = '|') => splitAsInts(text, separator).filter(([id]) => id);

/** What is seen of a skill around the figures. Effects are drawn for a blow from the left. */
export class SkillEffects {
  constructor(
    private readonly scene: Scene,
    private readonly skill: SkillBaseTpl,
  ) {}

  playCastEff(caster: CombatStage): void {
    const { castEff, foeCastEff, skCast, tarCastMirror } = this.skill;
    const { modelStage, isFoe } = caster;
    const drawnForFoes = isFoe && StrTools.validResID(foeCastEff);
    for (const entry of entriesOf(drawnForFoes ? foeCastEff : castEff)) {
      const effect = this.play(entry, skCast, modelStage);
      if (!effect) continue;
      // what hangs on a foe is mirrored with him
      const onHim = effect.parent === modelStage;
      if (drawnForFoes ? onHim : !onHim && isFoe && !tarCastMirror) effect.scaleX *= -1;
      place(effect, entry, modelStage);
    }
  }

  checkPlayExplodeEff(stage: CombatStage): void {
    const { explodeEff, skExplode, explodeMirror } = this.skill;
    for (const entry of entriesOf(explodeEff)) {
      const effect = this.play(entry, skExplode, stage.modelStage);
      if (!effect) continue;
      const onHim = effect.parent === stage.modelStage;
      if (Boolean(explodeMirror) !== (!onHim && !stage.isFoe)) effect.scaleX *= -1;
      place(effect, entry, onHim ? stage.modelStage : stage);
    }
  }

  /** `link` is how far a chain has come: each of its links may have other effects. */
  checkPlayBeatenEff({ model, isFoe }: CombatStage, link: number): void {
    const { infectionHit, infectionBeatEff, beatEff, skBeaten } = this.skill;
    if (!model) return;
    const links = infectionHit && link >= 0 && StrTools.validResID(infectionBeatEff) && infectionBeatEff.split('|');
    for (const entry of links ? entriesOf(links[link] ?? links.at(-1)!, ',') : entriesOf(beatEff)) {
      const effect = this.play(entry, skBeaten, model);
      if (!effect) continue;
      const [, x = 0, y = 0] = entry;
      if (!isFoe || effect.parent === model) effect.scaleX *= -1;
      shift(effect, -x, y);
      moveTo(effect, model.toNode(FEET, effect.parent!));
    }
  }

  fireSkill(from: Sprite, to: Sprite): void {
    const { flyEff, skFly, flyStarOffPoint, flyEndOffLen, flyT } = this.skill;
    const layer = this.scene.view.boxHighEffLayer;
    if (!layer.displayed) return;
    const [u = 0, v = 0] = splitAsInt(flyStarOffPoint);
    const start = from.toNode({ x: -u, y: HANDS - v }, layer);
    const goal = to.toNode({ x: -u, y: CHEST - v }, layer);
    for (const [id, x = 0, y = 0] of entriesOf(flyEff)) {
      const effect = skFly
        ? ResGetTools.playComBatSkEffect(layer, id, MotionCfg.EFF, true)!
        : this.scene.playFrames(layer, id!, true);
      shift(effect, x, y);
      const angle = aim(effect, start, goal);
      const end = { x: goal.x - Math.cos(angle) * flyEndOffLen, y: goal.y - Math.sin(angle) * flyEndOffLen };
      this.scene.tween<Sprite>(effect, end, flyT, { onDone: () => effect.destroy() });
    }
  }

  checkFireLinkEff(from: CombatStage, to: CombatStage, ms: number): void {
    for (const entry of entriesOf(this.skill.flyLinkEff)) this.addLinkEff(from, to, entry, ms);
  }

  /** A beam that reaches from one to the other, and is then drawn in after it. Its entry is id, x, y and its length as drawn. */
  addLinkEff(from: CombatStage, to: CombatStage, [id, x = 0, y = 0, length]: readonly number[], ms: number): void {
    const { scene } = this;
    const layer = scene.view.boxHighEffLayer;
    if (!layer.displayed) return;
    const [start, goal] = [from, to].map(({ modelStage }) => modelStage.toNode({ x: 0, y: CHEST }, layer)) as [
      Point,
      Point,
    ];
    const effect: Sprite = ResGetTools.playComBatSkEffect(layer, id, MotionCfg.EFF, true)!;
    const distance = Math.hypot(goal.x - start.x, goal.y - start.y);
    shift(effect, x, y);
    aim(effect, start, goal);
    effect.scaleX = 0;
    scene.tween(effect, { scaleX: length ? distance / length : 1 }, ms * REACH);
    scene.tween(effect, { ...goal, scaleX: 0 }, ms * REACH, {
      delay: ms * (1 - REACH),
      onDone: () => effect.destroy(),
    });
  }

  addDOGEff({ model }: CombatStage): void {
    if (model?.displayed) ResGetTools.playComBatSkEffect(model, ResultEff.DOG, MotionCfg.BEATEN);
  }

  /** Plays an entry once in its layer, which may be the node `own`. Nothing is played that nobody sees. */
  private play([id, , , type = 0]: readonly number[], skeleton: number, own: Sprite): Sprite | undefined {
    const layer = this.scene.camera.getLayerOfEff(own, type);
    if (!layer.displayed) return undefined;
    const effect = skeleton ? ResGetTools.playComBatSkRtEffect(layer, id)! : this.scene.playFrames(layer, id!);
    if (layer === own && type !== LayerType.ON_MODEL_HEAD) own.addChildAt(effect, 0);
    return effect;
  }
}

function moveTo(effect: Sprite, { x, y }: Point): void {
  effect.pos(x, y);
}

function shift(effect: Sprite, x: number, y: number): void {
  effect.pivotX += x;
  effect.pivotY += y;
}

/** Puts it at `start`, pointing to the goal and never upside down. Gives the angle, in radians. */
function aim(effect: Sprite, start: Point, goal: Point): number {
  const angle = Math.atan2(goal.y - start.y, goal.x - start.x);
  moveTo(effect, start);
  effect.rotation = (angle * 180) / Math.PI;
  if (goal.x < start.x) effect.scaleY *= -1;
  return angle;
}

/** Puts an effect at somebody's feet, or at the corner of the screen if its entry says so. */
function place(effect: Sprite, [, x = 0, y = 0, , fixed]: readonly number[], at: Sprite): void {
  const layer = effect.parent!;
  const scale = Math.abs(effect.scaleX);
  // what fills the screen was enlarged for a tall one, and has to stay in its middle
  const grown = effect instanceof SkEffect && effect.cfgTpl?.fullEff && scale > 1;
  const overhang = (offset: number, drawn: number, screen: number) =>
    grown && offset
      ? (Math.trunc(drawn * scale) >> 1) - (screen - Math.abs(offset)) + ((screen / 2 - Math.abs(offset)) >> 1)
      : 0;
  const right = x + overhang(x, DESIGN.width, DESIGN.width);
  if (fixed) {
    moveTo(effect, FEET);
    shift(effect, effect.scaleX < 0 ? DESIGN.width + x : right, y);
    // it is measured by the screen, not by the figures
    effect.scaleX /= layer.scaleY;
    effect.scaleY /= layer.scaleY;
  } else {
    moveTo(effect, at.toNode(FEET, layer));
    shift(effect, right, y - overhang(y, DESIGN.height + 10, DESIGN.height));
  }
}
