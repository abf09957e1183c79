import { rongyao6UI } from '#ui/rongyao6UI';
import { HeirPicker } from '../HeirPicker.ts';
import type { Piece } from '../pieces.ts';
import { bestFirst, Wardrobe } from '../Wardrobe.ts';

/** Glory goes to any other piece of the slot, worn or not. */
export class GlorySelectInheritPanel extends HeirPicker<rongyao6UI> {
  constructor() {
    super(rongyao6UI, { free: true });
  }

  protected candidates(): Piece[] {
    return bestFirst(Wardrobe.all());
  }
}
