import { shengeshengjie1UI } from '#ui/shengeshengjie1UI';
import { CopyPicker } from '../devour/CopyPicker.ts';

/** Where the copies for the next class of a godhood are chosen. */
export class GodHoodBagPanel extends CopyPicker<shengeshengjie1UI> {
  constructor() {
    super(shengeshengjie1UI);
  }

  protected drawCount(): void {
    this.view.labCount.text = this.choice.count;
  }
}
