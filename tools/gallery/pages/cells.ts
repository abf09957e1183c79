/*
 * Opens a view that takes its contents from a sample file through dataSource; the constants
 * describe its menu entry.
 */
import type { Sprite } from '#engine';
import { galleryCellsUI } from '#ui/galleryCellsUI';
import sample from '../../../src/gamePlay/ui/gallery/galleryCells.sample.json';

export const title = '格子';
export const about = 'SkillGrid';
export const icon = 'go-market';

export function open(): Sprite {
  const view = new galleryCellsUI();
  view.dataSource = sample;
  return view;
}
