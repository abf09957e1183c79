/*
 * Cells start 1.5 heights below their places and slide up.
 */
import { ListSlide } from './ListSlide.ts';

export class ListSlideUpComp extends ListSlide {
  protected override readonly axis = 'y';
  protected override readonly from = 1;
}
