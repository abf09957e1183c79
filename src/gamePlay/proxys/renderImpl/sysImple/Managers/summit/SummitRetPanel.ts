/*
 * Shows the outcome of a league match and lets the score run from its old value to the new one.
 * `open` stores the match before it calls `show`, because the texts, the icons and the count all
 * read it. A clock loop drives the count and cancels itself at the last step. Closing cancels it
 * too, then tells the summit field whether exit was tapped or the field is still open.
 */
import { clock } from '#engine';
import { SysRef } from '../../SysRef.ts';
import { CombatStatisticsPanel } from '../combat/CombatStatisticsPanel.ts';
import { ContestRetPanel } from '../combat/result/ContestRetPanel.ts';
import { rivalIn, scoreInWords } from '../combat/result/course.ts';
import type { PlayedMatch } from './SummitManager.ts';
import { divisionName, winsIn } from './summitRules.ts';
import { iconOf } from './summitView.ts';

/** In ms: until the score is seen, between two steps of its count, and for all of them. */
const COUNT = { wait: 500, step: 30, whole: 600 };
const Colour = { GAINED: '#fba906', LOST: '#d93c3c' };

/** What a match has made of the player's score and division. */
export class SummitRetPanel extends ContestRetPanel {
  private match?: PlayedMatch;
  /** The player is led to the hall even if he had left the field. */
  private leave = false;

  open({ win, match }: { win: boolean; match: PlayedMatch }): void {
    this.match = match;
    this.leave = false;
    this.show(win, []);
  }

  /**
   * Nothing clears `match`, so this refuses only before the first `open`.
   */
  override beforeOpen(): boolean {
    return this.match !== undefined;
  }

  override initPanel(): void {
    const { view } = this;
    // before the base closes the panel for the same tap
    view.btnExit.on('tap', this, () => (this.leave = true));
    super.initPanel();
    view.labTypeName.text = '巅峰联赛';
    view.btnReturnArena.label = '返回';
    view.boxMy.parent!.visible = false;
    view.boxSummit.visible = true;
    view.btnStatistics.on('tap', this, () => {
      const report = SysRef.summitField.lastChlgInfo;
      if (report) CombatStatisticsPanel.getMe().showStatistics(report);
    });
  }

  protected override get course(): string[] {
    // Draws add to neither side: results 1, 0, -1, 1 give "2:1".
    const score = winsIn(this.match!.fightresult).join(':');
    return [...rivalIn(SysRef.summitField.lastChlgInfo), scoreInWords(score)];
  }

  protected override renderPanel(): void {
    const { view } = this;
    const { before, division, divisionScore } = this.match!;
    const change = divisionScore - before.divisionScore;
    // If the division is the same, one icon and one name are enough; it makes no difference then
    // that one is read from `division` and the other from `before`.
    view.boxSummitChange.visible = division !== before.division;
    view.imgNowIcon.visible = view.labNowName.visible = !view.boxSummitChange.visible;
    view.imgNowIcon.skin = view.imgNextIcon.skin = iconOf(division);
    view.imgPreIcon.skin = iconOf(before.division);
    view.labNowName.text = view.labPreName.text = divisionName(before.division);
    view.labNextName.text = divisionName(division);
    view.labNowScore.text = before.divisionScore;
    view.labChange.text = change > 0 ? `+${change}` : change;
    view.labChange.color = change > 0 ? Colour.GAINED : Colour.LOST;
    // A count left from an earlier render would run on beside the new one.
    clock.cancelAll(this);
    const start = clock.now + COUNT.wait;
    // Clamped to 0..600 ms: the old score stands still for the first 500 ms, and a late tick still
    // lands on exactly 600, the value that ends the loop.
    clock.loop(COUNT.step, this, () => this.countScore(Math.max(0, Math.min(clock.now - start, COUNT.whole))));
  }

  private countScore(elapsed: number): void {
    const { before, divisionScore } = this.match!;
    const change = divisionScore - before.divisionScore;
    // From 1000 to 1025, 300 ms give 1000 + floor(12.5) = 1012. At 600 ms the quotient is the
    // whole change, so the count ends on the new score.
    const score = before.divisionScore + Math.floor((change * elapsed) / COUNT.whole);
    this.view.labNowScore.text = change > 0 ? `+${score}` : score;
    if (elapsed === COUNT.whole) clock.cancelAll(this);
  }

  /** Its closing leads back. */
  protected override goBack(): void {}

  override afterClose(): void {
    super.afterClose();
    clock.cancelAll(this);
    const field = SysRef.summitField;
    field.checkCloseFieldRelative(this.leave || field.isOpen);
  }
}
