/*
 * Shows past seasons one page at a time, with six places on each. Opening asks the hall for the
 * honours, and the hall hands the answer to `showHonours`, which stores it and redraws. The
 * buttons move through `chapter`, which draws from the stored seasons without asking again.
 */
import type { stSeasonHonourInfo } from '#game/kyr/netconnection/command';
import { rank2UI } from '#ui/rank2UI';
import { SysRef } from '../../SysRef.ts';
import { ManagerBase } from '../ManagerBase.ts';
import { DuanCompetitionOptType } from './DuanCompetitionCmd.ts';
import { DuanTab } from './DuanCompetitionMainManager.ts';

/** The best of each past season, a page a season. */
export class DuanCompetitionHonorManager extends ManagerBase<rank2UI> {
  /** Unknown until they have come. */
  private seasons?: readonly stSeasonHonourInfo[];
  /** From 1. */
  private page = 1;

  constructor() {
    super(rank2UI);
  }

  override initManager(): void {
    SysRef.duanCompetitionMainMan.addPage(this, DuanTab.HONOURS);
  }

  showHonours(seasons: readonly stSeasonHonourInfo[]): void {
    this.seasons = seasons;
    this.redraw();
  }

  set chapter(page: number) {
    this.page = page;
    this.draw();
  }

  override initPanel(): void {
    this.view.btnPrev.on('tap', this, () => (this.chapter = this.page - 1));
    this.view.btnNext.on('tap', this, () => (this.chapter = this.page + 1));
  }

  override askServer(): void {
    SysRef.duanCompetitionHallMan.ask(DuanCompetitionOptType.GET_HONOUR);
  }

  override draw(): void {
    const { page, seasons } = this;
    const { box0, box1, box2, box3, box4, box5, labSesonName, btnPrev, btnNext } = this.view;
    const season = seasons?.[page - 1];
    for (const [i, box] of [box0, box1, box2, box3, box4, box5].entries()) {
      // Before the answer `info` is undefined, so no place is declared empty yet. Afterwards a
      // missing player becomes null, and his box says so.
      box.dataSource = { info: seasons && (season?.player[i] ?? null) };
    }
    labSesonName.text = seasons ? `第${season?.seasonid ?? page}赛季` : '';
    btnPrev.disabled = page <= 1;
    // An empty answer counts as length 0, so on page 1 both buttons are disabled.
    btnNext.disabled = page >= (seasons?.length ?? 0);
  }
}
