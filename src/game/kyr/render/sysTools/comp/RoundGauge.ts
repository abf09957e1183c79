import { Shape, type Sprite } from '#engine';

const TOP = -90;

/**
 * Shows a round picture only as far around as something has come, clockwise from its top.
 *
 *     this.gauge = new RoundGauge(view.imgPro);
 *     this.gauge.share = points / needed;
 */
export class RoundGauge {
  private readonly sector = new Shape();

  constructor(
    private readonly picture: Sprite,
    private readonly backwards = false,
  ) {
    picture.parent!.addChild(this.sector);
    picture.mask = this.sector;
  }

  set share(share: number) {
    const { picture, sector, backwards } = this;
    const radius = picture.width / 2;
    const angle = 360 * Math.min(1, share);
    const from = backwards ? TOP - angle : TOP;
    // so little would be a hairline
    picture.visible = share >= 0.001;
    sector.clear().pie(picture.x + radius, picture.y + radius, radius, from, from + angle, '#ffffff');
  }
}
