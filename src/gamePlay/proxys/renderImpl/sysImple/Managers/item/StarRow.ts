import { BitmapLabel, Image, Sprite } from '#engine';
import { getFullResUrl } from '#game/resource/loader/ResType';
import { getStarNum, getStarRes } from '../card/runtime/stars.ts';

const SIZE = 22;
const OVERLAP = 10;
/** From here on a star is larger and says how many it stands for. */
const COUNTED = 11;
const LARGER = 1.3;

/** The stars in the lower left corner of an icon, half over each other. */
export class StarRow extends Sprite {
  private star = 0;
  private readonly images: Image[] = [];

  show(star: number): void {
    if (star === this.star) return;
    this.star = star;
    const count = getStarNum(star);
    while (this.images.length < count) this.images.push(this.addChild(new Image()));
    const size = star < COUNTED ? SIZE : SIZE * LARGER;
    this.images.forEach((image, i) => {
      image.visible = i < count;
      if (!image.visible) return;
      image.skin = getFullResUrl('uiACBase', getStarRes(star));
      image.pos(i * (size - OVERLAP), -size).size(size, size);
      sayNumber(image, star < COUNTED ? '' : String(star - 10));
    });
  }
}

function sayNumber(image: Image, text: string): void {
  let label = image.children[0] as BitmapLabel | undefined;
  if (!label) {
    if (!text) return;
    label = image.addChild(new BitmapLabel());
    label.font = 'num_star';
    label.fontSize = 14;
    label.centerX = 0;
    label.centerY = 0;
  }
  label.text = text;
}
