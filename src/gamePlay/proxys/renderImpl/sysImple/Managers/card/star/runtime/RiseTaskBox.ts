import { RiseTaskBoxUI } from '#ui/cells/RiseTaskBoxUI';
import { type CostSlot, countHeld } from '../costSlots.ts';

/** One place of a star task. Its item can be put in before there is enough of it. */
export class RiseTaskBox extends RiseTaskBoxUI {
  protected override hasChoice(slot: CostSlot): boolean {
    return slot.isitem ? countHeld(slot.items) > 0 : super.hasChoice(slot);
  }
}
