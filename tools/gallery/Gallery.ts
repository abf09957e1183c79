/*
 * Shows a menu of pages and at most one open page, with the hash of the address as the only record
 * of which one. A choice in the menu and the way back merely write the hash; the hashchange event
 * then runs show(), which swaps the page and ends in arrange(). The latter also runs on a resize
 * of the stage, so it derives the whole layout from the current width and page.
 */
import { type Sprite, stage } from '#engine';
import { galleryHallUI } from '#ui/galleryHallUI';
import type { GalleryPage } from './GalleryPage.ts';

/** How wide the menu is beside a page, and the window that has room for both. */
const MENU = 262;
const WIDE = 750 + MENU;
/** From one entry of the menu to the next. */
const GAP = 10;
const COLUMN = 230 + GAP;
const ROW = 96 + GAP;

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
    // The address may name a page from the start, and no hashchange reports that.
    this.show();
  }

  private choose(index: number): void {
    // The menu was filled in the order of the map, so an index counts its keys. An index of -1
    // finds no name and leaves the hash alone.
    const name = [...this.pages.keys()][index];
    if (name) location.hash = name;
  }

  private leave(): void {
    location.hash = '';
  }

  private show(): void {
    const name = location.hash.slice(1);
    const page = this.pages.get(name);
    document.title = page?.title ?? '栖鸦城';
    // The former page goes before the next is made. An empty or unknown hash opens nothing, which
    // leaves the menu alone on the stage.
    this.page?.destroy();
    this.page = page?.open();
    if (this.page) this.hall.boxPage.addChild(this.page);
    this.hall.listPages.selectedIndex = this.page ? [...this.pages.keys()].indexOf(name) : -1;
    this.arrange();
  }

  private arrange(): void {
    const { hall, page } = this;
    const { imgMenu, imgLogo, listPages, btnBack, boxPage } = hall;
    const wide = stage.width >= WIDE;
    const beside = wide && page !== undefined;
    Object.assign(boxPage, { left: beside ? MENU : 0, right: 0, top: 0, bottom: 0 });
    if (page) {
      Object.assign(page, { top: 0, bottom: 0 });
      // A page that has docked itself to the left keeps its place; centring is for the others.
      if (page.left === undefined) page.centerX = 0;
      cover(page.getChild('imgBackdrop'), boxPage);
    }
    hall.imgCity.visible = !page;
    cover(hall.imgCity, hall);
    imgMenu.visible = beside;
    btnBack.visible = page !== undefined && !wide;
    imgLogo.visible = listPages.visible = !page || wide;

    // Fills the rows evenly: at a width of 1100 four columns fit, so six pages need two rows, and
    // these need just three columns.
    const most = beside ? 1 : Math.min(5, Math.floor((stage.width - 18) / COLUMN));
    const rows = Math.ceil(this.pages.size / most);
    const columns = Math.ceil(this.pages.size / rows);
    listPages.repeatX = columns;
    listPages.size(columns * COLUMN - GAP, Math.min(rows * ROW - GAP, stage.height - 164));
    if (beside) {
      Object.assign(imgLogo, { width: 230, height: 117, centerX: undefined, left: 16, top: 12 });
      Object.assign(listPages, { centerX: undefined, bottom: undefined, left: 16, top: 144 });
    } else {
      const share = wide ? 0.7 : 1;
      Object.assign(imgLogo, { width: 760 * share, height: 388 * share, left: undefined, centerX: 0, top: 15 });
      Object.assign(listPages, { left: undefined, top: undefined, centerX: 0, bottom: 28 });
    }
  }
}

/** Enlarges a picture around the point by which it hangs until it fills its room. */
function cover(picture: Sprite | undefined, room: Sprite): void {
  if (!picture) return;
  // Only the part below the anchor has to reach the floor: a picture 800 high, hung by its middle
  // at y 400 in a room of 1000, needs (1000 - 400) / 400 = 1.5. It is never made smaller than
  // drawn.
  const below = (1 - (picture.anchorY ?? 0)) * picture.height;
  picture.scale = Math.max(1, room.width / picture.width, (room.height - picture.y) / below);
}
