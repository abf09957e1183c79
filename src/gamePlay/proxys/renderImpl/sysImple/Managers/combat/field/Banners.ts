/*
 * Drives the announcements laid over a battle by setting nodes of the shared view and tweening
 * them. `showStart` plays either the versus picture or the call to fight, `renderRound` keeps the
 * round display and reveals it in the first round, and `showBigCast` sends a banner across. Nodes
 * are reused, so each show resets what the last one left behind, and `clear` puts the view back to
 * where a start can be shown.
 */
import { DESIGN, ease, type Sprite, stopTweens } from '#engine';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { MotionCfg } from '#gamePlay/proxys/avatarImpl/animation/MotionCfg';
import { ResGetTools } from '#gamePlay/proxys/avatarImpl/ResGetTools';
import { FeatureTool } from '../../feature/FeatureTool.ts';
import { EventSoundRes } from '../../sound/EventSoundRes.ts';
import type { CombatStage } from '../CombatStage.ts';
import type { Battle } from './Battle.ts';

/**
 * `ms` covers the whole show with both slides: in until 150, still until 1150, out by 1300.
 * `SkillAct` holds back the cast for the same `ms`, so a change here moves the skill too.
 */
export const BIG_CAST = { ms: 1300, slide: 150 };
/** Both sides bounce in, on either side of the letters; they first touch at `clash`. */
const VERSUS = { way: 300, ms: 600, clash: 600 / 2.75, parts: 1400, fade: 400 };
/**
 * The call begins to fade at `stay`, counted from the start, and is gone at 1100 + 300 = 1400 ms.
 */
const START = { ms: 260, stay: 1100, fade: 300 };
const MASK_FADE = 700;
const INFO_DROP = 300;
export const CLASH_EFFECT = 1001;
export const CALL_EFFECT = 'kaishizhandou';
export const RUSH_EFFECT = 1009;
const ROUND_TEXT = 43;
const GP_LONG_BATTLE = 311;

/** The picture with which a side is introduced. */
export const bustOf = (side?: { headId: number } | null): string =>
  FeatureTool.isLook(side?.headId) ? FeatureTool.getBust(side?.headId) : '';

/** What is announced over a battle: its start, its rounds and its great skills. */
export class Banners {
  constructor(private readonly battle: Battle) {}

  showStart(): void {
    const { view, report, insTpl } = this.battle;
    view.boxMyBox.dataSource = report.leftside;
    view.boxTragetBox.dataSource = report.rightside;
    if (insTpl.isPVP) this.showVersus();
    else this.showCall();
  }

  liftMask(): void {
    this.battle.tween(this.battle.view.imgFightStartMask, { alpha: 0 }, MASK_FADE);
  }

  /**
   * Texts are renewed on each call, but the lines after the return belong to the opening round:
   * they remove the mask and let the info box drop in from double size.
   */
  renderRound(round: number): void {
    const { battle } = this;
    const { view, field } = battle;
    view.labRound.text = StrTools.toStr(ROUND_TEXT, { p0: round, p1: field.maxRound });
    view.imgTipArena.visible = round > field.getGpV(GP_LONG_BATTLE);
    if (round > 1) return;
    view.imgFightStartMask.visible = false;
    view.boxChlgInfo.scale = 2;
    battle.tween(view.boxChlgInfo, { scale: 1, alpha: 1 }, INFO_DROP, { ease: ease.quadOut });
  }

  /** The caster's picture and the skill's name rush across the screen. */
  showBigCast({ isFoe, cret }: CombatStage, nameImage: string): void {
    const { battle } = this;
    const { view } = battle;
    const [banner, portrait, name, lights] = isFoe
      ? [view.boxTarCast, view.imgTarCastPort, view.imgTarCastName, view.boxTarCastEff]
      : [view.boxMyCast, view.imgMyCastPort, view.imgMyCastName, view.boxMyCastEff];
    // Must come before the new tweens: it stops those of an earlier cast, whose delayed end would
    // otherwise hide this banner halfway.
    this.hideCast();
    view.boxCast.visible = true;
    view.boxMyCast.visible = !isFoe;
    view.boxTarCast.visible = isFoe;
    portrait.resID = String(cret?.getTplInfo()?.skillPort ?? '');
    name.resID = nameImage;
    ResGetTools.playComBatSkEffect(lights, RUSH_EFFECT, MotionCfg.EFF, true);
    const { ms, slide } = BIG_CAST;
    // The pivot runs from minus one screen width through 0 to plus one, so the banner enters on
    // one side and leaves by the other.
    banner.pivotX = -DESIGN.width;
    battle.tween(banner, { pivotX: 0 }, slide, { ease: ease.expoOut });
    battle.tween(banner, { pivotX: DESIGN.width }, slide, { delay: ms - slide, onDone: () => this.hideCast() });
  }

  clear(): void {
    const { view } = this.battle;
    this.hideCast();
    for (const box of [view.boxVSInfo, view.boxFightStart, view.imgFightStartMask]) box.visible = false;
    for (const box of [view.boxVSEff, view.boxFightStartEff]) emptyBox(box);
    // `renderRound` tweens this alpha up to 1; without the reset the info box would not fade in
    // again.
    view.boxChlgInfo.alpha = 0;
  }

  /**
   * Clears both sides, since one box holds them and only one banner is shown at a time. Pivots
   * stay as they are, which is why `showBigCast` sets its own.
   */
  private hideCast(): void {
    const { view } = this.battle;
    view.boxCast.visible = false;
    for (const banner of [view.boxMyCast, view.boxTarCast]) stopTweens(banner);
    for (const box of [view.boxMyCastEff, view.boxTarCastEff]) emptyBox(box);
  }

  /**
   * The letters shrink from three times their size within 260 ms and set off the clash as they
   * land. Size and alpha are set first because an earlier call ends with the box faded out.
   */
  private showCall(): void {
    const { battle } = this;
    const { boxFightStart, boxFightStartEff, imgFightStart } = battle.view;
    Object.assign(boxFightStart, { visible: true, alpha: 1 });
    Object.assign(imgFightStart, { scale: 3, alpha: 0 });
    const onDone = () => this.clash(boxFightStartEff, CALL_EFFECT);
    battle.tween(imgFightStart, { scale: 1, alpha: 1 }, START.ms, { ease: ease.quadIn, onDone });
    battle.tween(boxFightStart, { alpha: 0 }, START.fade, { delay: START.stay, onDone: () => hide(boxFightStart) });
  }

  /**
   * One loop serves both sides: `way` is 1 or -1 and mirrors every offset. The halves start 300
   * apart from their places, part along opposite diagonals at 1400 ms, and the whole box is hidden
   * at 1800.
   */
  private showVersus(): void {
    const { battle } = this;
    const { view, report } = battle;
    const halves = [
      {
        way: 1,
        side: report.leftside,
        box: view.boxMyVS,
        letter: view.imgV,
        bust: view.imgMyVSPort,
        name: view.labMyVSName,
      },
      {
        way: -1,
        side: report.rightside,
        box: view.boxTarVS,
        letter: view.imgS,
        bust: view.imgTarVSPort,
        name: view.labTarVSName,
      },
    ];
    view.boxVSInfo.visible = true;
    for (const { way, side, box, letter, bust, name } of halves) {
      bust.resID = bustOf(side);
      name.text = side?.szName ?? '';
      Object.assign(letter, { alpha: 1, pivotX: 0, pivotY: 0 });
      Object.assign(box, { alpha: 1, pivotX: way * VERSUS.way, pivotY: 0 });
      // `bounceOut` first reaches its goal after 1/2.75 of its time, here about 218 ms, which is
      // when the clash below is planned. Changing `ms` alone would part the two.
      battle.tween(box, { pivotX: 0 }, VERSUS.ms, { ease: ease.bounceOut });
      for (const part of [box, letter] as Sprite[]) {
        battle.tween(part, { pivotX: -50 * way, pivotY: 100 * way, alpha: 0 }, VERSUS.fade, { delay: VERSUS.parts });
      }
    }
    battle.timeRun(VERSUS.clash, () => this.clash(view.boxVSEff, CLASH_EFFECT));
    battle.timeRun(VERSUS.parts + VERSUS.fade, () => hide(view.boxVSInfo));
  }

  /**
   * The sound is played even if the box isn't displayed; only the effect depends on that.
   */
  private clash(box: Sprite, effect: number | string): void {
    if (box.displayed) ResGetTools.playComBatSkEffect(box, effect);
    this.battle.playSound(EventSoundRes.CLASH, 0);
  }
}

function hide(node: Sprite): void {
  node.visible = false;
}

function emptyBox(box: Sprite): void {
  // Walks a copy, so that destroying effects can't disturb the loop by changing `children`.
  for (const effect of [...box.children]) effect.destroy();
}
