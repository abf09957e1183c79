import type { Sprite } from '#engine';
import type { Sight } from './Sight.ts';

/** What a battle has taken from the screen: when it is over, the player stands where he came from. */
export class Absence {
  private left?: readonly Sprite[];
  private mayLose = false;

  /** After each step, with the panels before it. Gives the name of the screen that he has lost. */
  hear(before: readonly Sprite[], now: Sight, isFighting: boolean, mayLose: boolean): string | undefined {
    // the front one of those that it has closed only led into the battle, as the editor of a line-up does
    if (isFighting) this.left ??= before.filter((one) => !now.isOpen(one)).slice(0, -1);
    // who asks for the city gets it, though he may be asked first whether he gives up
    this.mayLose = this.left !== undefined && (this.mayLose || mayLose);
    if (isFighting || !this.left) return undefined;
    const [first] = this.left;
    this.left = undefined;
    return first && now.bare && !this.mayLose ? first.name : undefined;
  }
}
