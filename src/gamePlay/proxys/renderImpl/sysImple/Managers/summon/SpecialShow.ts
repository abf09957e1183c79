/*
 * Plays the reveal of a rare hero as a chain of tweens and clock calls. `prepare` loads the
 * skeletons ahead of time; `play` starts the leap and hands on to `cardAni`, where the banner and
 * the card come in side by side. `end` can break the chain at any step, and `play` calls it first
 * so that nothing of the hero before is left.
 */
import { clock, ease, type Sprite, stopTweens, tween } from '#engine';
import { getFullResUrl } from '#game/resource/loader/ResType';
import { SkTplRef } from '#gamePlay/proxys/avatarImpl/animation/SkTplRef';
import { ResGetTools } from '#gamePlay/proxys/avatarImpl/ResGetTools';
import type { PlayerUIRole } from '#gamePlay/proxys/avatarImpl/role/PlayerUIRole';
import type { zhaohuan8UI } from '#ui/zhaohuan8UI';
import { SysRef } from '../../SysRef.ts';
import { CardCamp } from '../card/CardCamp.ts';
import { CardJob } from '../card/CardJob.ts';
import { ModelType } from '../card/ModelType.ts';
import { EventSoundRes } from '../sound/EventSoundRes.ts';
import { clearEffects, playThenLoop } from './revealEffects.ts';
import type { DrawnHero } from './runtime/SummonCardAniBox.ts';

const Effect = { BURST: 1031, CARD: 1033, RARE: 1034, RAREST: 1038 } as const;
const RAREST = 2;
/** By camp. */
const SASHES = ['water', 'fire', 'wind', 'thunder', 'light', 'dark', 'chaos'];
/** From one star to the next, in ms. */
const NEXT_STAR = 100;

const base = (picture: string) => getFullResUrl('uiACBase', picture);
const skeletonOf = (kind: 'avatar' | 'effect', id: number) => getFullResUrl(kind, String(id), `${id}.sk`);

/** A rare hero has the screen to himself: he leaps up, steps aside for his banner, and his stars are counted out. */
export class SpecialShow {
  private figures: PlayerUIRole[] = [];
  /**
   * The urls on which this show holds a reference, each of them once.
   */
  private prepared: readonly string[] = [];

  constructor(private readonly view: zhaohuan8UI) {}

  /** Fetches and holds what these heroes leap up with, and nothing else: a leap is over sooner than a figure is loaded. */
  prepare(heroes: readonly DrawnHero[]): void {
    // The old references have to go before the list is replaced, or nobody would know what to
    // release.
    for (const url of this.prepared) SkTplRef.releaseTpl(this, url);
    const figures = heroes.filter((hero) => hero.showCardAni).map(({ card }) => skeletonOf('avatar', card.bigModel));
    // A hero drawn twice is held once, thanks to the set. If none of them leaps, not even the
    // burst is loaded.
    this.prepared = figures.length ? [skeletonOf('effect', Effect.BURST), ...new Set(figures)] : [];
    for (const url of this.prepared) SkTplRef.refTpl(this, url, () => {});
  }

  play(hero: DrawnHero): void {
    const { view } = this;
    const { card } = hero;
    this.end();
    view.boxAll.visible = true;
    view.boxShow.visible = false;
    SysRef.soundCtrl.playEffectSound(EventSoundRes.SUMMON_3);
    ResGetTools.playSkRtEff(view.boxEff, Effect.BURST, 'texiao');
    this.place(card.bigModel, view.boxBigModel);
    // The view still has the end values of the last show, so each moved part is put back to its
    // start before the tweens begin.
    view.imgModelPic.pos(350, 1900).scale = 2;
    view.imgBg.x = -750;
    view.imgBg.skin = base(`sash-${SASHES[card.Camp]}.png`);
    view.boxCard.x = -185;
    view.boxJob.alpha = 0;
    view.boxCamp.alpha = 0;
    view.imgCamp.skin = base(CardCamp.getFlagRes(card.Camp));
    view.imgJob.skin = CardJob.getBaseIcon(card.Job);
    view.labName.text = card.Name;
    view.labTitle.text = card.JobName;
    tween(view.imgModelPic, { y: 1100, scaleX: 0.9, scaleY: 0.9 }, 300, {
      delay: 20,
      ease: ease.backInOut,
      // `cardAni` follows about 620 ms after the start: 20 of delay, 300 of leap and 300 of rest.
      onDone: () => clock.once(300, this, this.cardAni, hero),
    });
  }

  /** Whether the player can read who has come. */
  get hasNamed(): boolean {
    // The alpha is exactly 1 only when its tween in `cardAni` has finished. `end` doesn't reset
    // it; the next `play` does.
    return this.view.boxJob.alpha === 1;
  }

  /** Hides it, wherever it has got to, and gives back its figures and effects. */
  end(): void {
    const { view } = this;
    // Drops a `cardAni`, `shine` or `addStar` that is still waiting, which would otherwise put
    // figures, effects or stars into a hidden view.
    clock.cancelAll(this);
    SysRef.soundCtrl.stopSound(EventSoundRes.SUMMON_3);
    // A tween left running would reach its `onDone` and carry the chain on.
    for (const moved of [view.imgModelPic, view.imgBg, view.boxCard, view.boxJob, view.boxCamp]) stopTweens(moved);
    for (const figure of this.figures) figure.dispose();
    this.figures = [];
    clearEffects(view.boxEff, view.boxModelEff, view.imgTx);
    // `addStar` counts by the length of this list, so leftover stars would cut the next hero's
    // count short.
    view.listStar.array = [];
    view.boxAll.visible = false;
    view.boxShow.visible = true;
  }

  /**
   * Each figure is noted here so that `end` can dispose of it.
   */
  private place(model: number, box: Sprite): PlayerUIRole {
    const figure = box.addChild(ModelType.createUIModel(model));
    this.figures.push(figure);
    return figure;
  }

  private cardAni({ card, showCardAni }: DrawnHero): void {
    const { view } = this;
    const runner = this.place(card.ModelUI, view.boxModel);
    runner.toRun();
    tween(view.imgModelPic, { x: 540, y: 870 }, 200);

    const shine = () => playThenLoop(view.imgTx, showCardAni === RAREST ? Effect.RAREST : Effect.RARE);
    const nameHim = () => tween(view.boxJob, { alpha: 1 }, 300, { onDone: () => clock.once(200, this, shine) });
    // The banner slides for 200 ms, the name fades in for 300, and after 200 more the shine
    // begins, about 700 ms in all.
    tween(view.imgBg, { x: 0 }, 200, { onDone: nameHim });

    const arrive = () => {
      playThenLoop(view.boxModelEff, Effect.CARD);
      runner.toStand();
      tween(view.boxCamp, { alpha: 1 }, 200);
      this.addStar(card.Star);
    };
    // Runs beside the banner: the hero runs while his card slides and stands still when it arrives
    // after 300 ms. Only then do the camp and the stars appear.
    tween(view.boxCard, { x: 115 }, 300, { onDone: arrive });
  }

  private addStar(stars: number): void {
    const { listStar } = this.view;
    listStar.array = [...listStar.array, { isNew: true }];
    // The first star comes at once and each later one after another 100 ms, so the fifth of five
    // appears about 400 ms after the card's arrival.
    if (listStar.array.length < stars) clock.once(NEXT_STAR, this, this.addStar, stars);
  }
}
