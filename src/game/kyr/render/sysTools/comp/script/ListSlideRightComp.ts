/*
 * Cells start 1.5 widths left of their places and slide right.
 */
import { ListSlide } from './ListSlide.ts';

export class ListSlideRightComp extends ListSlide {
  protected override readonly axis = 'x';
  protected override readonly from = -1;
}
