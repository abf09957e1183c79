/*
 * Fills the stage with a repeated image and, on wide screens, a faint picture over it. Both
 * resizing and loading lead to the same fitting step.
 */
import { DESIGN, Image, Sprite, stage } from '#engine';
import { SkinImage } from '#game/kyr/render/sysTools/comp/SkinImage';

/** What lies beneath all layers. Beside a screen that is wider than the design, a picture goes on in the dusk. */
export class GameBg extends Sprite {
  private readonly picture = new SkinImage();

  constructor(picture: string) {
    super();
    const night = this.addChild(new Image());
    night.repeat = true;
    night.skin = 'icon/img_bg.jpg';
    Object.assign(night, { left: 0, top: 0, right: 0, bottom: 0 });
    this.picture.alpha = 0.3;
    this.picture.on('loaded', this, this.fit);
    this.picture.skin = picture;
    stage.on('resize', this, this.fit);
    this.fit();
  }

  private fit(): void {
    const { picture } = this;
    this.size(stage.width, stage.height);
    if (stage.width > DESIGN.width) this.addChild(picture);
    else picture.removeSelf();
    // Without a texture there is no size to scale; `loaded` calls this again.
    if (!picture.texture) return;
    const { width, height } = picture.texture;
    // The larger scale leaves no gap: 500 by 250 on a 1000 by 1000 stage takes 4, not 2, and x
    // becomes -500.
    const scale = Math.max(stage.width / width, stage.height / height);
    picture.size(width * scale, height * scale);
    picture.pos((stage.width - picture.width) / 2, (stage.height - picture.height) / 2);
  }
}
