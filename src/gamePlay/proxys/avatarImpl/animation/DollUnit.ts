import { SkAnimation } from './SkAnimation.ts';

/** One layer of a doll: its body, its wings or what else it wears. */
export class DollUnit extends SkAnimation {
  override get resID(): string {
    return super.resID;
  }
  /** What may follow the model after a hyphen was the number of a dye; there are no dyes any more. */
  override set resID(skin: string) {
    super.resID = skin.split('-')[0]!;
  }
}
