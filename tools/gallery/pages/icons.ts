/*
 * Shows sample items in a list and the chosen one enlarged, with sliders for count, star and
 * level. A choice sets the sliders from the item; show() then builds the grid's info from the item
 * and the sliders. The items themselves stay unchanged, so choosing one again brings back its own
 * values.
 */
import type { Sprite } from '#engine';
import { IconGrid } from '#features/item/IconGrid';
import { UITools } from '#game/kyr/render/sysTools/UITools';
import type { Item } from '#gamePlay/proxys/logicImpl/Item';
import { galleryIconsUI } from '#ui/galleryIconsUI';
import sample from '../../../src/gamePlay/ui/gallery/galleryIcons.sample.json';

export const title = '图标';
export const about = 'IconGrid';
export const icon = 'dock-bag';

/** How much larger the chosen one is than it was drawn. */
const SCALE = 1.8;

export function open(): Sprite {
  const view = new galleryIconsUI();
  const { listIcons, sldCount, sldStar, sldLevel, checkGray } = view;
  const items = sample.listIcons.map(({ item }): Item => ({ ...item }));
  const grid = new IconGrid(null, undefined, undefined, SCALE);
  UITools.addIcon(view.boxIcon, grid);

  const show = () => {
    const item = items[listIcons.selectedIndex]!;
    const [star, lev] = [sldStar.value, sldLevel.value];
    // Kinds of items keep star and level under different names, so the sliders' values go into all
    // of them. cardInfo and tpl are filled only for items that have a card or a gem; a star of 3
    // makes a gloryglyphlv of 15.
    grid.info = {
      ...item,
      dwCount: sldCount.value,
      cardInfo: item.cardInfo && { star, lev },
      tpl: item.gemTpl ? { ...item.gemTpl, star, lev } : undefined,
      starlv: star,
      starVal: star,
      gloryglyphlv: 5 * star,
      lev,
      level: lev,
      swlev: lev,
      glorystrengthenlv: lev,
    };
    view.labName.text = item.baseInfo!.name;
  };

  listIcons.array = sample.listIcons.map(({ what }, i) => ({ what, item: items[i] }));
  listIcons.selectHandler = (index) => {
    const { dwCount = 1, cardInfo, gemTpl, starlv, starVal, lev, level, swlev } = items[index]!;
    sldCount.value = dwCount;
    // The first field that is present wins, a zero included; an item with none of them starts at
    // 1.
    sldStar.value = (cardInfo ?? gemTpl)?.star ?? starlv ?? starVal ?? 1;
    sldLevel.value = (cardInfo ?? gemTpl)?.lev ?? lev ?? level ?? swlev ?? 1;
    // Draws the grid when all three values are in place, whatever the sliders have reported on the
    // way.
    show();
  };
  for (const slider of [sldCount, sldStar, sldLevel]) slider.on('change', view, show);
  checkGray.on('change', view, () => grid.setLockState(checkGray.selected, view));
  listIcons.selectedIndex = 0;
  return view;
}
