import { Box, Image, stopTweens, tween } from '#engine';
import { getFullResUrl } from '#game/resource/loader/ResType';
import { getPossessSpiritRes, getStarNum, getStarRes, ROUND } from './stars.ts';

const MARGIN = 5;
const FAINT = 0.2;
const PULSE = 500;

/**
 * The stars of a hero in a row, or the level of its spirit instead. It is as wide as they need, so dock it by `centerX`.
 *
 *     <CardStarList var="listStar" cellWidth="32" centerX="0" top="88"/>
 */
export class CardStarList extends Box<{ Star: number; pSLevel?: number } | null> {
  // these count from the next star that is set
  /** Shows a whole round: those up to the next star, which pulses, and the rest faintly. */
  showAll = false;
  /** With `showAll`: there is no next star. */
  maxStar = false;
  cellWidth = 43;
  /** Of the picture, where that isn't the width of its place. */
  starWidth = 0;
  spaceX = 0;

  private star = 0;
  private spirit = 0;
  private readonly images: Image[] = [];

  constructor() {
    super();
    this.on('display', this, this.refresh);
    this.on('undisplay', this, this.rest);
  }

  get Star(): number {
    return this.star;
  }
  set Star(star: number) {
    this.show(star, 0);
  }

  get pSLevel(): number {
    return this.spirit;
  }
  set pSLevel(level: number) {
    this.show(0, level);
  }

  protected override showData(hero: { Star: number; pSLevel?: number } | null): void {
    if (hero?.pSLevel) this.pSLevel = hero.pSLevel;
    else this.Star = hero?.Star ?? 0;
  }

  private show(star: number, spirit: number): void {
    this.star = star;
    this.spirit = spirit;
    this.refresh();
  }

  refresh(): void {
    const { star, spirit, showAll, cellWidth, spaceX, images } = this;
    const rises = showAll && !this.maxStar && !spirit;
    const count = showAll && !spirit ? ROUND : getStarNum(spirit || star);
    const bright = rises ? getStarNum(star + 1) : count;
    const picture = spirit ? getPossessSpiritRes(spirit) : getStarRes(rises ? star + 1 : star);
    const size = this.starWidth || cellWidth;

    this.rest();
    this.size(Math.max(0, count * (cellWidth + spaceX) - spaceX) + 2 * MARGIN, size);
    while (images.length < count) images.push(this.addChild(new Image()));
    images.forEach((image, i) => {
      image.visible = i < count && picture !== '';
      if (!image.visible) return;
      image.skin = getFullResUrl('uiACBase', picture);
      image.pos(MARGIN + i * (cellWidth + spaceX) + (cellWidth - size) / 2, 0).size(size, size);
      image.alpha = i < bright ? 1 : FAINT;
    });
    if (rises && this.displayed) pulse(images[bright - 1]!);
  }

  private rest(): void {
    for (const image of this.images) stopTweens(image);
  }
}

function pulse(image: Image, alpha = FAINT): void {
  tween(image, { alpha }, PULSE, { onDone: () => pulse(image, alpha === FAINT ? 1 : FAINT) });
}
