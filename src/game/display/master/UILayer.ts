import { DESIGN, NOWHERE, Sprite, stage } from '#engine';

/** A layer of the interface. It stays clear of the notches and bars of the device, and lets taps through. */
export class UILayer extends Sprite {
  /** How much of the screen the host wants to itself, in the unit in which it measures the page. */
  static safeAreaTop = 0;
  static safeAreaBot = 0;

  constructor() {
    super();
    this.hitArea = NOWHERE;
    stage.on('resize', this, this.onStageResize);
    this.onStageResize();
  }

  /** Squeezes the layer into the free part of the height; its width is always that of the design. */
  onStageResize(): void {
    const { safeAreaTop, safeAreaBot } = UILayer;
    const free = stage.height * stage.unit;
    const total = free + safeAreaTop + safeAreaBot;
    const scale = free / total;
    const top = ((stage.height / scale) * safeAreaTop) / total;
    const bottom = ((stage.height / scale) * safeAreaBot) / total;
    this.size(DESIGN.width, stage.height).pos((stage.width - DESIGN.width) / 2, 0);
    if (stage.width > DESIGN.width) {
      this.pivotY = 0;
      this.clip = { x: 0, y: -top, width: DESIGN.width, height: stage.height + top + bottom };
    } else {
      this.clip = null;
      this.pivotY = -top;
    }
    this.scaleY = scale;
  }
}
