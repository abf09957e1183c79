import { wenzhangbeibaoUI } from '#ui/wenzhangbeibaoUI';
import { CopyPicker } from '../devour/CopyPicker.ts';

/** Where the copies for an awakening are chosen by hand. */
export class BadgeAwkBag extends CopyPicker<wenzhangbeibaoUI> {
  constructor() {
    super(wenzhangbeibaoUI);
  }

  protected drawCount(): void {
    const { view, choice } = this;
    view.labCnt.text = choice.ids.length;
    view.labCnt.color = choice.isFull ? '#f4f4f4' : '#d93c3c';
    view.labNeed.text = `/${choice.needed}`;
  }
}
