import { type Sprite, stage } from '#engine';
import { galleryHallUI } from '#gamePlay/ui/generated/galleryHallUI';
import type { GalleryPage } from './GalleryPage.ts';

/** How wide the menu is beside a page, and the window that has room for both. */
const MENU = 262;
const WIDE = 750 + MENU;

/** The way in, and the page that the address names: so the browser's own buttons lead back and on as well. */
export class Gallery {
  private readonly hall = new galleryHallUI();
  private readonly pages: Map<string, GalleryPage>;
  private page: Sprite | undefined;

  constructor(pages: Map<string, GalleryPage>) {
    this.pages = pages;
    const { hall } = this;
    Object.assign(hall, { left: 0, right: 0, top: 0, bottom: 0 });
    stage.addChild(hall);
    hall.listPages.array = [...pages.values()].map(({ title, about = '', icon = 'go-gallery' }) => {
      return { title, about, icon: `ui/baseUI/${icon}.png` };
    });
    hall.listPages.selectHandler = (index) => this.choose(index);
    hall.btnBack.on('tap', this, this.leave);
    stage.on('resize', this, this.arrange);
    window.addEventListener('hashchange', () => this.show());
    this.show();
  }

  private choose(index: number): void {
    const name = [...this.pages.keys()][index];
    if (name) location.hash = name;
  }

  private leave(): void {
    location.hash = '';
  }

  private show(): void {
    const name = location.hash.slice(1);
    this.page?.destroy();
    this.page = this.pages.get(name)?.open();
    if (this.page) this.hall.boxPage.addChild(this.page);
    this.hall.listPages.selectedIndex = this.page ? [...this.pages.keys()].indexOf(name) : -1;
    this.arrange();
  }

  private arrange(): void {
    const { hall, page } = this;
    const wide = stage.width >= WIDE;
    const beside = wide && page !== undefined;
    Object.assign(hall.boxPage, { left: beside ? MENU : 0, right: 0, top: 0, bottom: 0 });
    if (page) {
      Object.assign(page, { top: 0, bottom: 0 });
      if (page.left === undefined) page.centerX = 0;
    }
    const { imgCity, imgLogo, imgMenu, listPages, btnBack } = hall;
    imgCity.visible = !page;
    // it is as high as a tall phone, and fills wider windows
    const scale = Math.max(1, stage.width / imgCity.width);
    Object.assign(imgCity, { scale, centerX: 0, centerY: 0 });
    imgMenu.visible = beside;
    btnBack.visible = page !== undefined && !wide;
    imgLogo.visible = listPages.visible = !page || wide;
    imgLogo.size(beside ? 230 : 760, beside ? 117 : 388);
    listPages.repeatX = beside ? 1 : 3;
    const rows = Math.ceil(this.pages.size / listPages.repeatX);
    listPages.size(listPages.repeatX * 244 - 14, Math.min(rows * 126 - 14, stage.height - 164));
    if (beside) {
      Object.assign(imgLogo, { centerX: undefined, left: 16, top: 12 });
      Object.assign(listPages, { centerX: undefined, bottom: undefined, left: 16, top: 144 });
    } else {
      Object.assign(imgLogo, { left: undefined, centerX: 0, top: 15 });
      Object.assign(listPages, { left: undefined, top: undefined, centerX: 0, bottom: 28 });
    }
  }
}
