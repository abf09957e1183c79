import { RollLineUI } from '#ui/cells/RollLineUI';
import type { Roll } from '../GodHood.ts';

/** A camp, a job or an exclusive attribute of a godhood. */
export class RollLine extends RollLineUI<Roll> {
  protected override showData({ icon, name, value = '', color, perfect = false }: Roll): void {
    this.imgIcon.visible = icon !== undefined;
    if (icon) this.imgIcon.skin = icon;
    this.labName.text = name;
    this.labAttr.text = value;
    this.labName.color = this.labAttr.color = color;
    this.imgPerfect.visible = perfect;
  }
}
