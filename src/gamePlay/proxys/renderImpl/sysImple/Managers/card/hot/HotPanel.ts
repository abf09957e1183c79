/*
 * Lists heroes by popularity and narrows the list by camp and job. The entries are built in
 * initPanel; after that, a choice in the filter calls showChosen, which fills the list from them
 * again and shows the empty tip if none fits.
 */
import { redu2UI } from '#ui/redu2UI';
import { Camp } from '../Camp.ts';
import { HeroFilter } from '../HeroFilter.ts';
import { Job } from '../Job.ts';
import { HotPage, HotTab } from './HotPage.ts';
import { HotType } from './HotTpl.ts';
import { byPopularity, type Popular, ranked } from './popularity.ts';

/** Heroes by their popularity, of any camp and job. */
export class HotPanel extends HotPage<redu2UI> {
  private heroes: readonly Popular[] = [];
  private filter!: HeroFilter;

  constructor() {
    super(redu2UI, HotTab.HEROES);
  }

  override initPanel(): void {
    this.heroes = byPopularity(HotType.HERO);
    this.filter = new HeroFilter(this.view, { camp: () => this.showChosen(), job: () => this.showChosen() });
  }

  override afterOpen(): void {
    this.view.listType.selectedIndex = 0;
    this.filter.setDrawer(false);
  }

  override afterClose(): void {
    this.filter.clear();
  }

  private showChosen(): void {
    const { listCard, boxEmptyTip } = this.view;
    const { camp, job } = this.filter;
    const fits = ({ cards: [card] }: Popular) =>
      (camp === Camp.ALL || card!.Camp === camp) && (job === Job.NONE || card!.Job === job);
    // Ranks are given after filtering, so they count within the choice: if the second and the
    // fifth hero fit, they get 1 and 2.
    listCard.array = ranked(this.heroes.filter(fits));
    listCard.scrollTo(0);
    boxEmptyTip.visible = listCard.array.length === 0;
  }
}
