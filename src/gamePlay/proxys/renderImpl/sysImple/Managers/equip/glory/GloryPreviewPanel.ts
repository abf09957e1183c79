/*
 * Shows a piece's future growth in one of two boxes, picked by the flag given to open. That call
 * stores the piece, the flag and a starting level before the panel opens, and draw works from
 * these three. In the inscription view the arrows change the level and draw again; the
 * strengthening view ignores it.
 */
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { rongyaoUI } from '#ui/rongyaoUI';
import { ManagerBase } from '../../ManagerBase.ts';
import { inscriptionRows, STAGES } from '../equipTables.ts';
import type { Piece } from '../pieces.ts';
import { milestonesOf, stagesOf } from './milestones.ts';

const Text = { STAGE: 1550, COMPLETED: 1551 } as const;

/** What lies ahead of a glory piece: the milestones of strengthening, or the stages of each level of its inscription. */
export class GloryPreviewPanel extends ManagerBase<rongyaoUI> {
  private piece!: Piece;
  private isStrengthen = false;
  private level = 0;

  constructor() {
    super(rongyaoUI, { free: true });
  }

  open(piece: Piece, isStrengthen: boolean): void {
    this.piece = piece;
    this.isStrengthen = isStrengthen;
    // The inscription value counts stages through all levels, so dividing by STAGES gives the
    // level in progress. If the top level is 5, a finished piece yields 5 and is held at 4, the
    // last one with stages. The piece must be set first, as lastLevel reads it.
    this.level = Math.min(Math.floor(piece.gloryglyphlv / STAGES), this.lastLevel);
    this.openMe();
  }

  /** The top level has no stages. */
  private get lastLevel(): number {
    return (inscriptionRows(this.piece.dwBaseID).at(-1)?.level ?? 0) - 1;
  }

  override initPanel(): void {
    this.view.imgLast.on('tap', this, () => this.turn(-1));
    this.view.imgNext.on('tap', this, () => this.turn(1));
  }

  private turn(by: number): void {
    // No bounds are checked here: showStages hides the arrow that would lead below 0 or past
    // lastLevel.
    this.level += by;
    this.draw();
  }

  override draw(): void {
    this.view.boxStrengthen.visible = this.isStrengthen;
    this.view.boxInscription.visible = !this.isStrengthen;
    if (this.isStrengthen) this.showMilestones();
    else this.showStages();
  }

  private showMilestones(): void {
    const { listStrAttr } = this.view;
    const milestones = milestonesOf(this.piece);
    listStrAttr.array = milestones.map(({ goal, desc }) => ({ name: `${goal}：`, desc }));
    listStrAttr.scrollTo(milestones.findLastIndex(({ level }) => level <= this.piece.glorystrengthenlv));
  }

  private showStages(): void {
    const { view, level } = this;
    const lines = stagesOf(this.piece, level).flatMap((stage, i) =>
      stage.map((desc) => ({ name: StrTools.toStr(Text.STAGE, [StrTools.uint2Chinese(i + 1)]), desc })),
    );
    // The closing line holds the words of the completed level, yet the mapping labelled it like
    // its stage, so it is renamed.
    const last = lines.at(-1);
    if (last) last.name = StrTools.toStr(Text.COMPLETED);
    view.listStages.array = lines;
    view.listStar.Star = level + 1;
    view.imgLast.visible = level > 0;
    view.imgNext.visible = level < this.lastLevel;
  }
}
