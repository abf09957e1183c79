/*
 * Puts models on the slots of two sides, has them act and plays effects on them by typed commands,
 * and inspects a single model or effect in the middle. Commands go through one parser that finds
 * the slot; the models are kept by slot, so a later motion or effect finds the model that was put
 * there before. The inspected animation lists its motions once it has loaded, and then runs by
 * itself or is held at the time that the slider sets.
 */
import { clock, tween } from '#engine';
import { EffectConfigTpl } from '#game/resource/pattern/EffectConfigTpl';
import { ModelConfigTpl } from '#game/resource/pattern/ModelConfigTpl';
import { MotionCfg } from '#gamePlay/proxys/avatarImpl/animation/MotionCfg';
import type { SkAnimation } from '#gamePlay/proxys/avatarImpl/animation/SkAnimation';
import { SkEffect } from '#gamePlay/proxys/avatarImpl/animation/SkEffect';
import { ResGetTools } from '#gamePlay/proxys/avatarImpl/ResGetTools';
import { moxingziyuanUI } from '#ui/moxingziyuanUI';
import type { CombatStage } from '../combat/CombatStage.ts';
import { ManagerBase } from '../ManagerBase.ts';
import { SkEditorModel } from './SkEditorModel.ts';
import { SkillLookPage } from './SkillLookPage.ts';

const WALK_T = 300;

/**
 * Where developers tune how skills look. Its commands begin with a side and a slot: "1_2_2101" puts a model there,
 * "1_2_attack_1" has it attack in the middle, "1_2_31001" plays an effect on it. Nothing is saved.
 */
export class SkEditor extends ManagerBase<moxingziyuanUI> {
  private sides: CombatStage[][] = [];
  private readonly models = new Map<CombatStage, SkEditorModel>();
  /** The model or effect in the middle, whose motions are listed. */
  private _anim?: SkAnimation;

  constructor() {
    super(moxingziyuanUI, { free: true, isGuideUI: true });
  }

  override initPanel(): void {
    const { view } = this;
    // The order matters: the place in these arrays is the side and the slot number that commands
    // use.
    this.sides = [
      [view.boxModel0_0, view.boxModel0_1, view.boxModel0_2, view.boxMode0_3, view.boxMode0_4, view.boxMode0_5],
      [view.boxModel1_0, view.boxModel1_1, view.boxModel1_2, view.boxModel1_3, view.boxModel1_4, view.boxModel1_5],
    ];
    for (const [side, slots] of this.sides.entries()) {
      for (const slot of slots) {
        slot.checkInit(side > 0);
        slot.showHud = false;
      }
    }
    new SkillLookPage(view);
    view.btnEditSkill.on('tap', this, () => this.showSkillBox(true));
    view.btnBack2Eff.on('tap', this, () => this.showSkillBox(false));
    view.btnAddModel.on('tap', this, this.addModel);
    view.btnDoAct.on('tap', this, this.checkDoAct);
    view.btnPlayEff.on('tap', this, this.playEff);
    // The wait is 300 ms if the model first walks to the middle and 0 otherwise, so that the
    // effect starts along with the motion.
    view.btnActNEff.on('tap', this, () => clock.once(this.checkDoAct(), this, this.playEff));
    view.btnConfirm.on('tap', this, this.inspect);
    view.listMotions.selectHandler = (index) => this.selectMotion(index);
    for (const input of [view.iXOff, view.iYOff]) input.on('input', this, this.shift);
    view.cManualProg.on('change', this, this.holdOrGo);
    view.hsProg.on('change', this, this.scrub);
    this.showSkillBox(false);
  }

  private showSkillBox(shown: boolean): void {
    this.view.boxSkillEditor.visible = shown;
    this.view.boxEffEditor.visible = !shown;
  }

  // ---- the two sides ----

  /** The slot that a command names, and the rest of it. */
  private parse(command: string): [slot: CombatStage | undefined, ...rest: string[]] {
    const [side, slot, ...rest] = command.trim().split('_');
    // "1_2_2101" gives sides[1][2] and "2101". Any side but "0" means the second one. Without a
    // third part, or with a slot number that doesn't exist, the slot is undefined and callers do
    // nothing.
    return [rest[0] ? this.sides[side === '0' ? 0 : 1]![Number(slot)] : undefined, ...rest];
  }

  private addModel(): void {
    const [slot, id = ''] = this.parse(this.view.inputModel.text);
    if (!slot) return;
    // A slot holds one model, so the former one has to go before the map forgets it.
    this.models.get(slot)?.destroy();
    this.models.set(slot, slot.modelStage.addChild(new SkEditorModel(id)));
  }

  /** Gives how long it is until the motion begins. */
  private checkDoAct(): number {
    const [slot, ...words] = this.parse(this.view.inputMotion.text);
    const model = slot && this.models.get(slot);
    if (!model) return 0;
    // "attack1_1" is a motion by itself, and "attack_1" one that is played in the middle
    const isMotion = model.template?.motionNames.includes(words.join('_'));
    // The test also takes the last word off: "1_2_attack_1" leaves "attack", which is what play
    // then joins and starts.
    const moves = !isMotion && words.length > 1 && words.pop() === '1';
    const play = () => model.changeMotion(words.join('_'), false, true);
    if (!moves) {
      play();
      return 0;
    }
    const home = () => tween(model, { x: 0, y: 0 }, WALK_T, { replace: true });
    // The model's position is relative to its slot's stage, so the middle has to be converted into
    // those coordinates first.
    tween(model, this.view.boxCenter.toNode({ x: 0, y: 0 }, slot.modelStage), WALK_T, {
      replace: true,
      onDone: () => {
        play();
        // Heard once only, so the end of a later motion doesn't send the model home again.
        model.once('motionComplete', this, home);
      },
    });
    return WALK_T;
  }

  private playEff(): void {
    const [slot, id = '', motion = MotionCfg.EFF] = this.parse(this.view.inputEff.text);
    if (!slot) return;
    // The effect appears where the model stands at this moment, also away from home; in a slot
    // without a model it appears at the origin.
    const { x = 0, y = 0 } = this.models.get(slot) ?? {};
    ResGetTools.playSkEffect(slot.modelStage, id, motion)?.pos(x, y);
  }

  // ---- what is inspected ----

  private inspect(): void {
    const { inputResID, boxCenter, listMotions, labProg } = this.view;
    const id = inputResID.text.trim();
    if (!id) return;
    // An id that the model table doesn't have is taken for an effect.
    const anim = ModelConfigTpl.has(id) ? new SkEditorModel(id) : effectOf(id);
    this._anim?.destroy();
    this._anim = anim;
    listMotions.selectedIndex = -1;
    listMotions.array = [];
    labProg.text = '';
    // Names and durations come from the template, so the list stays empty until it is there.
    anim.once('loaded', this, () => {
      const names = anim.template?.motionNames ?? [];
      listMotions.array = names.map((name) => ({ labName: name, labTime: `${Math.round(anim.duration(name))}ms` }));
      if (names.length) listMotions.selectedIndex = 0;
    });
    boxCenter.addChild(anim);
    this.shift();
  }

  private selectMotion(index: number): void {
    const anim = this._anim;
    const name = anim?.template?.motionNames[index];
    // An index of -1, as set when the list is emptied, has no name and ends here.
    if (!name) return;
    anim.extPaused = false;
    anim.changeMotion(name, true, true);
    // The motion was started unpaused; this holds it again if manual progress is on, and brings
    // slider and label up to date.
    this.holdOrGo();
  }

  private shift(): void {
    // Text that isn't a number counts as 0, for instance a lone "-" while somebody is typing.
    this._anim?.pos(Number(this.view.iXOff.text) || 0, Number(this.view.iYOff.text) || 0);
  }

  private get total(): number {
    return this._anim?.duration(this._anim.motion) ?? 0;
  }

  private holdOrGo(): void {
    const { cManualProg, hsProg } = this.view;
    const anim = this._anim;
    if (!anim) return;
    anim.extPaused = cManualProg.selected;
    // The slider is in percent: 250 of 1000 ms put it at 25. The 1 avoids a division by 0 where no
    // duration is known.
    if (cManualProg.selected) hsProg.value = (100 * anim.time) / (this.total || 1);
    this.showProgress(anim);
  }

  private scrub(): void {
    const { cManualProg, hsProg } = this.view;
    const anim = this._anim;
    // While the animation runs by itself, the slider has no say over its time.
    if (!anim || !cManualProg.selected) return;
    anim.time = (hsProg.value * this.total) / 100;
    this.showProgress(anim);
  }

  private showProgress({ time }: SkAnimation): void {
    this.view.labProg.text = `${Math.round(time)}/${Math.round(this.total)}ms`;
  }
}

function effectOf(resID: string): SkEffect {
  const effect = new SkEffect();
  // Starts with the first motion that the effect's config lists, or with the usual one if it has
  // none.
  effect.changeMotion(Object.keys(EffectConfigTpl.get(resID) ?? {})[0] ?? MotionCfg.EFF, true);
  return Object.assign(effect, { resID });
}
