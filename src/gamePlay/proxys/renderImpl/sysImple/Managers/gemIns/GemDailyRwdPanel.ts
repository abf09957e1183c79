/*
 * Lists the chapters up to the player's front with their stars and waiting rewards, and turns the
 * dungeon window to the one tapped. `draw` fixes the order in `chapters`, and the taps look their
 * chapter up there by row.
 */
import type { Sprite } from '#engine';
import { UITools } from '#game/kyr/render/sysTools/UITools';
import { guanfuxuanshang3UI } from '#ui/guanfuxuanshang3UI';
import { SysRef } from '../../SysRef.ts';
import { ManagerBase } from '../ManagerBase.ts';
import { stageRows } from './Progress.ts';

/** The chapters that the player has reached, those with the fewest stars first. */
export class GemDailyRwdPanel extends ManagerBase<guanfuxuanshang3UI> {
  private chapters: readonly number[] = [];

  constructor() {
    super(guanfuxuanshang3UI, { free: true });
  }

  override initPanel(): void {
    const { listChapter, imgArrow } = this.view;
    UITools.bindListScrollTip(listChapter, imgArrow);
    listChapter.renderHandler = (cell, row) => {
      const button = cell.getChild<Sprite>('btn')!;
      // A cell is rendered again on each refresh, so the former handler has to go or one tap would
      // fire several times.
      button.off('tap', this);
      button.on('tap', this, () => this.turnTo(this.chapters[row]!));
    };
  }

  override draw(): void {
    const { progress } = SysRef.gemInsManager;
    // With stars 9, 4 and 4 in chapters 1 to 3 the order is 3, 2, 1: on a tie the later chapter
    // leads.
    this.chapters = Array.from({ length: progress.front.chapter }, (_, i) => i + 1).sort(
      (a, b) => progress.starsIn(a) - progress.starsIn(b) || b - a,
    );
    this.view.listChapter.array = this.chapters.map((chapter) => ({
      chapter: `第${chapter}章`,
      words: stageRows(progress.difficulty, chapter)[0]?.name ?? '',
      star: `${progress.starsIn(chapter)}/${progress.mostStarsIn(chapter)}`,
      tip: { visible: progress.hasRewardIn(chapter) },
      btn: { gray: !this.mayEnter(chapter) },
    }));
  }

  private mayEnter(chapter: number, tells = false): boolean {
    // Despite its name `isLockNextChapter` returns true when the next chapter may be entered,
    // hence the chapter before is passed.
    return chapter === 1 || SysRef.gemInsManager.isLockNextChapter(chapter - 1, tells);
  }

  private turnTo(chapter: number): void {
    if (!this.mayEnter(chapter, true)) return;
    SysRef.gemInsManager.chapter = chapter;
    this.closeMe();
  }
}
