/*
 * Draws the inscription stages of the chosen piece and plays an effect when one was completed.
 * Each draw compares the piece with the one last rendered: a higher count on the same piece starts
 * a celebration, and anything else is rendered at once. Until the celebration ends, by timer or by
 * tap, the old state stays on the screen. Then finish forgets that state and draws again.
 */
import { clock, stopTweens } from '#engine';
import { getFullResUrl } from '#game/resource/loader/ResType';
import type { SkEffect } from '#gamePlay/proxys/avatarImpl/animation/SkEffect';
import { ResGetTools } from '#gamePlay/proxys/avatarImpl/ResGetTools';
import { rongyao3UI } from '#ui/rongyao3UI';
import { getStarEffId, getStarNum } from '../../card/runtime/stars.ts';
import { GloryOption } from '../EquipSynCmd.ts';
import { STAGES } from '../equipTables.ts';
import { inscribing } from '../growthRules.ts';
import type { Piece } from '../pieces.ts';
import { GloryTab } from './GloryPage.ts';
import { GloryPreviewPanel } from './GloryPreviewPanel.ts';
import { GloryStepPage } from './GloryStepPage.ts';
import { stagesOf } from './milestones.ts';

const Effect = { STAGE: { id: 1070, ms: 700 }, LEVEL: { id: 1071, ms: 1100 } } as const;
const STAR_MS = 750;
/** Beyond it no star has an effect. */
const LAST_STAR = 20;

/**
 * gloryglyphlv counts stages through all levels: 12 is level 2 with two stages done.
 */
const levelOf = ({ gloryglyphlv }: Piece) => Math.floor(gloryglyphlv / STAGES);

/** Five stages make a level, and each level is a star. A completed stage is celebrated before the next is offered. */
export class GloryInscriptionManager extends GloryStepPage<rongyao3UI> {
  protected readonly option = GloryOption.GLYPH;
  protected readonly verb = '铭刻';
  /** As it is on the screen: during a celebration, as it was before. */
  private shown?: Piece;
  private effect: SkEffect | null = null;
  private celebrates = false;

  constructor() {
    super(rongyao3UI, GloryTab.INSCRIPTION);
  }

  /**
   * The number in the name falls as the level rises: level 4 gives 3, level 5 gives 2 and level 10
   * gives 1.
   */
  static getMaxStar(level: number): string {
    return `img_star (${level < 5 ? 3 : level < 10 ? 2 : 1}).png`;
  }

  private get stages() {
    const { box0, box1, box2, box3, box4 } = this.view;
    return [box0, box1, box2, box3, box4];
  }

  override initPanel(): void {
    super.initPanel();
    this.view.btnPreview.on('tap', this, () => GloryPreviewPanel.getMe().open(this.frame.selectEquip!, false));
    // finish clears `celebrates`. If it ran before raise for the same tap, that tap would also
    // raise the piece.
    this.view.on('tap', this, () => this.celebrates && this.finish());
  }

  /** The tap that ends a celebration raises nothing. */
  protected override raise(): void {
    if (!this.celebrates) super.raise();
  }

  override afterClose(): void {
    this.stop();
    // Otherwise a piece raised while the page was closed would be celebrated at the next opening.
    this.shown = undefined;
  }

  /**
   * The ID is compared too, because switching to a piece with more stages is no rise. A redraw
   * during a running celebration changes nothing: finish draws the newest state anyway.
   */
  protected show(piece: Piece): void {
    const { shown } = this;
    const hasRisen = shown?.i64ItemID === piece.i64ItemID && piece.gloryglyphlv > shown.gloryglyphlv;
    if (!hasRisen) this.render(piece);
    else if (!this.celebrates) this.celebrate(piece);
  }

  private render(piece: Piece): void {
    const { view } = this;
    // Switching to another piece in the middle of a celebration leads here, so its timers and
    // effect must go first.
    this.stop();
    this.shown = piece;
    const level = levelOf(piece);
    const step = inscribing(piece);
    const ofLevel = stagesOf(piece, level);
    // the single row of the top level only marks the end
    const rows = ofLevel.length > 1 ? ofLevel : [];
    view.listNowStar.maxStar = !step;
    view.listNowStar.Star = level;
    // At 7 stages the remainder is 2 and the first two boxes are lit. At 10 it is 0, and the new
    // level begins with none.
    for (const [i, stage] of this.stages.entries()) stage.show(rows[i]?.[0], i < piece.gloryglyphlv % STAGES);
    view.labMaxDesc.text = rows.at(-1)?.[1] ?? '';
    view.imgMaxBg.visible = view.imgMaxStar.visible = rows.length > 0;
    view.imgMaxStar.skin = getFullResUrl('uiClip', 'rongyaozhuangbei', GloryInscriptionManager.getMaxStar(level));
    this.showStep(step);
  }

  // ---- the celebration: any tap on the page ends it ----

  private celebrate(piece: Piece): void {
    // Stage 7 gives index 1, the second box. Stage 10 gives -1, so `stage` is undefined, and that
    // marks a completed level.
    const stage = this.stages[(piece.gloryglyphlv % STAGES) - 1];
    const { id, ms } = stage ? Effect.STAGE : Effect.LEVEL;
    this.celebrates = true;
    this.effect = ResGetTools.playSkEffect((stage ?? this.view).boxEff, id, 'texiao', false, ms);
    if (stage) {
      stage.kindle(ms);
      clock.once(ms, this, this.finish);
    } else {
      for (const each of this.stages) each.light(true);
      // A completed level is celebrated in two parts: first all the boxes light up for 1100 ms,
      // then the star follows for 750.
      clock.once(ms, this, this.lightStar, levelOf(piece));
    }
  }

  private lightStar(level: number): void {
    const { listNowStar } = this.view;
    const star = listNowStar.children[getStarNum(level) - 1];
    // Scheduled before the early return, or a level without a star effect would stay in its
    // celebration until a tap.
    clock.once(STAR_MS, this, this.finish);
    if (!star || level > LAST_STAR) return;
    // A tween still running on the star could overwrite the alpha that hides it beneath the
    // effect.
    stopTweens(star);
    star.alpha = 0;
    this.effect?.dispose();
    this.effect = ResGetTools.playSkEffect(listNowStar, getStarEffId(level), 'texiao', false, STAR_MS);
    this.effect?.pos(star.x + star.width / 2, star.y + star.height / 2);
  }

  private finish(): void {
    this.stop();
    // With nothing remembered, the draw below finds no rise and renders. Otherwise the same stage
    // would be celebrated again and again.
    this.shown = undefined;
    this.draw();
  }

  private stop(): void {
    // Drops a pending lightStar or finish, so that neither fires after a tap or after closing.
    clock.cancelAll(this);
    this.effect?.dispose();
    this.effect = null;
    this.celebrates = false;
  }
}
