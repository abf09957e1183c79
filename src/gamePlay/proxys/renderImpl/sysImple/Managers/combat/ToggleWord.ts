import { Box, Image } from '#engine';
import { IconApe } from '#game/kyr/render/sysTools/comp/IconApe';
import { getFullResUrl } from '#game/resource/loader/ResType';

/** How far above the bubble's foot its words stand. */
const RISE = 42;

/** A bubble with what somebody shouts. Its foot is at 0, 0. */
export class ToggleWord extends Box {
  override mouseEnabled: boolean | undefined = false;
  private readonly bubble = this.addChild(new Image());
  private readonly word = this.addChild(new IconApe());

  constructor() {
    super();
    this.bubble.skin = getFullResUrl('uiAtlasClip', 'zhandou', 'img_hanhua1.png');
    this.word.scale = 0.66;
    this.word.y = -RISE;
    for (const part of [this.bubble, this.word]) {
      part.anchorX = 0.5;
      part.anchorY = 1;
    }
  }

  setWord(image: string): void {
    this.word.resID = image;
  }
}
