import { UITools } from '#game/kyr/render/sysTools/UITools';
import type { yingxiongbagUI } from '#ui/yingxiongbagUI';
import { Camp } from './Camp.ts';
import { CardJob } from './CardJob.ts';

type Bar = Pick<yingxiongbagUI, 'listType' | 'tabBagJob' | 'imgJob' | 'imgGreen' | 'btnJobShow' | 'btnJobHide'>;

/** How high the drawer is, without the jobs and with them. */
const DRAWER = { closed: 68, open: 179 };

/** Works a `<HeroFilterBar/>`, and tells when another camp or job was chosen. */
export class HeroFilter {
  private readonly bar: Bar;

  constructor(bar: Bar, chosen: { camp(): void; job(): void }) {
    this.bar = bar;
    UITools.setList(null, bar.listType, null, (index: number) => index >= 0 && chosen.camp());
    bar.tabBagJob.selectedIndex = 0;
    bar.tabBagJob.on('change', this, () => {
      this.markJob();
      chosen.job();
    });
    bar.btnJobShow.on('tap', this, () => this.setDrawer(true));
    bar.btnJobHide.on('tap', this, () => this.setDrawer(false));
    this.markJob();
  }

  /** None while its page is closed. */
  get camp(): number | undefined {
    return Camp.allCampArr[this.bar.listType.selectedIndex];
  }

  get job(): number {
    return this.bar.tabBagJob.selectedIndex - 1;
  }

  /** Its page closes: next time it shows all heroes again. */
  clear(): void {
    this.bar.listType.selectedIndex = -1;
    this.bar.tabBagJob.selectedIndex = 0;
  }

  setDrawer(open: boolean): void {
    const { imgJob, tabBagJob, btnJobShow, btnJobHide } = this.bar;
    imgJob.height = open ? DRAWER.open : DRAWER.closed;
    tabBagJob.visible = open;
    btnJobShow.visible = !open;
    btnJobHide.visible = open;
  }

  private markJob(): void {
    this.bar.imgGreen.visible = this.job !== CardJob.NONE;
    this.bar.imgGreen.skin = CardJob.getBaseIcon(this.job);
  }
}
