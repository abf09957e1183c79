import { SkAnimation } from './SkAnimation.ts';

/** One layer of a doll: its body, its wings or what else it wears. */
export class DollUnit extends SkAnimation {
  override get resID(): string {
    return super.resID;
  }
  /** The model. The number of a dye may follow it after a hyphen, and isn't looked at. */
  override set resID(skin: string) {
    super.resID = skin.split('-')[0]!;
  }
}
