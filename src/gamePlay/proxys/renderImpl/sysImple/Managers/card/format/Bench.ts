import type { yingxiongbuzhenUI } from '#ui/yingxiongbuzhenUI';
import { Camp } from '../Camp.ts';
import { CardJob } from '../CardJob.ts';
import type { Card } from '../cardBase/Card.ts';
import { Job } from '../Job.ts';

/** The jobs of the tabs that follow the one for all. */
export const JOB_TABS: readonly number[] = [Job.GUARD, Job.ATTACK, Job.CONTROL, Job.ASSASSIN, Job.PRIEST];

export const byRank = (a: Card, b: Card): number =>
  Number(b.aid ?? false) - Number(a.aid ?? false) ||
  b.pSLevel - a.pSLevel ||
  b.Star - a.Star ||
  b.Level - a.Level ||
  b.Sign - a.Sign;

/** The heroes below the grid, narrowed down by camp and by job. */
export class Bench {
  constructor(
    private readonly view: yingxiongbuzhenUI,
    refill: () => void,
  ) {
    this.showAll();
    for (const tab of [view.tabBelong, view.tabJob]) {
      tab.on('change', this, () => {
        refill();
        view.listCard.scrollTo(0);
      });
    }
    view.btnJob.on('tap', this, () => this.showJobs(true));
    view.btnJobHide.on('tap', this, () => this.showJobs(false));
  }

  get shown(): readonly Card[] {
    return this.view.listCard.array;
  }

  fill(cards: readonly Card[], order = byRank): void {
    const { tabBelong, tabJob, listCard, boxNoCard, imgGreen } = this.view;
    const camp = Camp.allCampArr[tabBelong.selectedIndex];
    const job = JOB_TABS[tabJob.selectedIndex - 1] ?? Job.NONE;
    const fits = (card: Card) => (camp === Camp.ALL || card.Camp === camp) && (job === Job.NONE || card.Job === job);
    listCard.array = cards.filter(fits).sort(order);
    boxNoCard.visible = listCard.array.length === 0;
    // the job stays chosen when its row is put away
    imgGreen.visible = job !== Job.NONE;
    imgGreen.skin = CardJob.getBaseIcon(job);
  }

  /** A filter that was chosen for one team would hide those who may join another. */
  showAll(): void {
    for (const tab of [this.view.tabBelong, this.view.tabJob]) tab.selectedIndex = 0;
    this.showJobs(false);
  }

  showJobs(shown: boolean): void {
    const { imgJob, btnJob, btnJobHide } = this.view;
    imgJob.visible = shown;
    btnJobHide.visible = shown;
    btnJob.visible = !shown;
  }
}
