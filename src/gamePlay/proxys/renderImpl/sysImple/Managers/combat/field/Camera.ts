import { ease, type Sprite, stopTweens } from '#engine';
import type { pbEffectDetail } from '#game/kyr/netconnection/command';
import { YYTween } from '#game/kyr/render/sysTools/YYTween';
import { splitAsInt } from '#game/resource/pattern/textLists';
import { LayerType, ResolveEffType, Side } from '../CombatConst.ts';
import type { CombatStage } from '../CombatStage.ts';
import type { Battle } from './Battle.ts';

/** How long the camera takes to close in, and to go back, in ms. */
export const ZOOM = 200;
const DARKEN = 150;
/** Puts who acts before all whom he strikes, and the great behind them. */
const FOREMOST = 10_000;

/** Where the eye is led: whose turn it is, who is drawn in front, the dark around a great skill, zooms and shakes. */
export class Camera {
  private readonly lifted = new Set<CombatStage>();
  private actor?: CombatStage;
  /** Whose turn it is; a relic has no place. */
  private turn?: number;

  constructor(private readonly battle: Battle) {}

  /** A skill begins. One that `highlights` darkens all but its caster, its targets and who shares their pain. */
  beginStep(detail: pbEffectDetail, highlights: boolean): void {
    const { battle } = this;
    const { view, units } = battle;
    const actor = units.getCombatStage(detail.tmpid);
    const isGreat = actor?.isGreat ?? false;
    const foesFirst = (units.getCardObj(detail.tmpid)?.side === Side.RIGHT) !== isGreat;
    view.boxTargetStage.zOrder = foesFirst ? 1 : 0;
    view.boxSelfStage.zOrder = foesFirst ? 0 : 1;
    this.light(actor);
    if (detail.tmpid !== this.turn) battle.words.standBack();
    this.turn = detail.tmpid;
    if (!highlights) return;
    const { imgFuryMask } = view;
    if (!imgFuryMask.visible) {
      imgFuryMask.visible = true;
      imgFuryMask.alpha = 0;
      battle.tween(imgFuryMask, { alpha: 1 }, DARKEN);
    }
    battle.relics.lift(detail.tmpid);
    for (const stage of [...this.stagesOf(detail), ...this.partnersOf(detail)]) {
      this.lifted.add(stage);
      stage.changeRootLayer(view.boxFuryMask);
      const lead = isGreat ? -FOREMOST : FOREMOST;
      stage.root.zOrder = stage.depth + (stage === actor ? lead : 0);
    }
  }

  finishStep(detail: pbEffectDetail): void {
    this.zoomOut();
    this.light();
    this.turn = undefined;
    this.battle.view.imgFuryMask.visible = false;
    for (const stage of new Set([...this.lifted, ...this.stagesOf(detail)])) stage.recoverStagePos();
    this.lifted.clear();
  }

  /** Closes in on somebody, and goes back after `backDelay` ms. */
  scale2Stage({ modelStage }: CombatStage, scale: number, backDelay: number): void {
    const { battle } = this;
    const { boxField } = battle.view;
    this.zoomOut();
    const { x, y } = modelStage.toNode({ x: 0, y: 0 }, boxField);
    boxField.pos(x, y);
    boxField.pivotX = x;
    boxField.pivotY = y;
    battle.tween(boxField, { scale }, ZOOM, { ease: ease.quadOut });
    battle.tween(boxField, { scale: 1 }, ZOOM, { delay: Math.max(ZOOM, backDelay), onDone: () => this.zoomOut() });
  }

  /** A shake is "angle_amplitude_ms", and perhaps "_delay". */
  checkShakeScreen(shake: string, delay: number, mirror: boolean): void {
    const [angle = 0, amplitude, ms = 0, extra = 0] = splitAsInt(shake);
    if (!amplitude) return;
    const x = Math.cos((angle * Math.PI) / 180) * amplitude * (mirror ? -1 : 1);
    const y = Math.sin((angle * Math.PI) / 180) * amplitude;
    this.battle.timeRun(delay + extra, () => YYTween.shake(this.battle.view.boxShake, x, y, ms, true));
  }

  /** One of the field's layers, or the node `own` for what goes with a figure. */
  getLayerOfEff(own: Sprite, layerType: number): Sprite {
    const { view } = this.battle;
    if (layerType === LayerType.UNDER_MODEL) return view.boxLowEffLayer;
    if (layerType === LayerType.ABOVE_ALL) return view.boxHighEffLayer;
    return layerType === LayerType.FURY_MASK ? view.boxFuryEff : own;
  }

  clear(): void {
    const { view } = this.battle;
    this.zoomOut();
    this.light();
    YYTween.stopShake(view.boxShake);
    view.imgFuryMask.visible = false;
    for (const layer of [view.boxLowEffLayer, view.boxHighEffLayer, view.boxFuryEff]) {
      for (const effect of [...layer.children]) effect.destroy();
    }
  }

  private light(actor?: CombatStage): void {
    if (this.actor) this.actor.acting = false;
    this.actor = actor;
    if (actor) actor.acting = true;
  }

  private stagesOf({ tmpid, infos }: pbEffectDetail): CombatStage[] {
    return this.stagesAt([tmpid, ...infos.flatMap(({ target }) => target?.tmpid ?? [])]);
  }

  private partnersOf({ infos }: pbEffectDetail): CombatStage[] {
    const passedOn = infos.flatMap(({ triggerTargets }) => triggerTargets);
    return this.stagesAt(
      passedOn.flatMap(({ tmpid, effecttype }) => (effecttype === ResolveEffType.SOUL_LINK ? tmpid : [])),
    );
  }

  private stagesAt(ids: readonly number[]): CombatStage[] {
    return ids.flatMap((id) => this.battle.units.stageDic.get(id) ?? []);
  }

  private zoomOut(): void {
    const { boxField } = this.battle.view;
    stopTweens(boxField);
    boxField.scale = 1;
    boxField.pivotX = 0;
    boxField.pivotY = 0;
    boxField.pos(0, 0);
  }
}
