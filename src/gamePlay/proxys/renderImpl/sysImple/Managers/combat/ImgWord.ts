import { IconApe } from '#game/kyr/render/sysTools/comp/IconApe';

/** A word in a picture, on a smear of shade. */
export class ImgWord extends IconApe {
  readonly word = this.addChild(new IconApe());

  constructor(background = 'img_flyCharBg.png') {
    super(background, true);
    this.anchorX = 0.5;
    this.anchorY = 0.5;
    this.word.centerX = 0;
    this.word.centerY = 0;
  }
}
