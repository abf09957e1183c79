/*
 * Fills a view with sample data and links controls by their change events: the flip chooses what
 * the stack shows, and the slider feeds a label and a bar.
 */
import type { Sprite } from '#engine';
import { galleryKitUI } from '#ui/galleryKitUI';
import sample from '../../../src/gamePlay/ui/gallery/galleryKit.sample.json';

export const title = '控件';
export const about = 'Control';
export const icon = 'go-forge';

const CAMPS = ['水', '火', '风', '雷'];

/** Every control in every state, with its name. */
export function open(): Sprite {
  const view = new galleryKitUI();
  const { flipCamp, stkCamp, sldShare, labShare, proGold } = view;
  view.dataSource = sample;
  flipCamp.setSelections(CAMPS);
  flipCamp.on('change', view, (index: number) => {
    stkCamp.selectedIndex = index;
  });
  flipCamp.selectedIndex = 0;
  sldShare.on('change', view, (share: number) => {
    labShare.text = `${share}%`;
    // The slider counts in percent, the bar from 0 to 1: 40 becomes 0.4.
    proGold.value = share / 100;
  });
  return view;
}
