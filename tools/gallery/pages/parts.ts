/*
 * Builds a page that tries out a few controls on sample data. A row of the list unfolds or folds
 * when it is selected, a heart dropped on the box changes its picture, and the day control gets
 * three choices. The rows are held by `open`, and the list's handler changes them and hands them
 * back.
 */
import type { Image, Sprite } from '#engine';
import { DropListener } from '#game/kyr/render/sysTools/utils/drag/DropListener';
import { galleryControlsUI } from '#ui/galleryControlsUI';
import sample from '../../../src/gamePlay/ui/gallery/galleryControls.sample.json';

export const title = '组件';
export const about = 'ScaleButton';
export const icon = 'go-crew';

/** As the layout has it on both sides. */
const HEART = 3;
const MORE = '佩戴两件：攻击 +8%\n佩戴四件：夜里再 +12%';

export function open(): Sprite {
  const view = new galleryControlsUI();
  const { flipDay, listFold, boxDrop } = view;
  view.dataSource = sample;
  flipDay.setSelections(['今天', '明天', '后天']);
  flipDay.selectedIndex = 0;

  const rows = sample.listFold.map(({ words }) => ({ words, more: '' }));
  // 128 for a row with its longer text out, 60 for a folded one.
  listFold.asFun = ({ more }: (typeof rows)[number]) => (more ? 128 : 60);
  listFold.selectHandler = (index) => {
    if (index < 0) return;
    rows[index]!.more = rows[index]!.more ? '' : MORE;
    listFold.array = rows;
    // Lets the same row be chosen again; the check for a negative index above ignores this reset.
    listFold.selectedIndex = -1;
  };
  listFold.array = rows;

  boxDrop.getScript(DropListener)!.addType(HEART, () => {
    boxDrop.getChild<Image>('heart')!.skin = 'ui/baseUI/round-heart.png';
  });
  return view;
}
