import { JewItemBoxUI } from '#ui/cells/JewItemBoxUI';
import type { Jewel } from '../jewelRules.ts';

/** A treasure with its level and its stars; grey while its hero can't raise it yet. */
export class JewItemBox extends JewItemBoxUI<Jewel> {
  protected override showData({ row, level, star, locked }: Jewel): void {
    this.imgIcon.resID = `${row.icon}.png`;
    this.gray = locked;
    this.imgLev.visible = level > 0;
    this.labLev.text = level;
    this.listStar.Star = star;
  }
}
