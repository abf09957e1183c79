import { RuneComItemUI } from '#ui/cells/RuneComItemUI';
import type { Rune } from '../Rune.ts';
import { RuneTips } from '../RuneTips.ts';

interface Offered {
  rune: Rune;
  chosen: boolean;
  tap(): void;
}

/** A rune that can be chosen, to be composed or melted. Who holds it is shown its tip. */
export class RuneComItem extends RuneComItemUI<Offered> {
  override onAwake(): void {
    this.on('tap', this, () => this.dataSource!.tap());
    this.on('hold', this, () => RuneTips.getMe().open(this.dataSource!.rune, false));
  }

  protected override showData({ rune, chosen }: Offered): void {
    this.boxItem.dataSource = rune;
    this.labName.text = rune.runeTpl.name;
    this.imgSelect.visible = chosen;
  }
}
