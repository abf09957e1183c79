import { Image, Sprite } from '#engine';
import { KYRRender } from '#game/kyr/render/KYRRender';
import { MyFilters } from '#game/kyr/render/sysTools/MyFilters';
import { getFullResUrl } from '#game/resource/loader/ResType';

const VEIL_ALPHA = 0.2;
const PULSE_STEP = 90;

/** Several controls, lifted over a veil that takes all taps. They pulse there until the end. */
export class Spotlight extends Sprite {
  private readonly lifted: { control: Sprite; parent: Sprite; index: number; x: number; y: number }[] = [];

  constructor(controls: readonly Sprite[]) {
    super();
    const layer = KYRRender.myTips;
    const veil = layer.addChild(this).addChild(new Image());
    veil.skin = getFullResUrl('uiACBase', 'img_zhezhao.png');
    veil.size(layer.width, layer.height);
    veil.alpha = VEIL_ALPHA;
    veil.mouseEnabled = true;
    for (const control of controls) this.lift(control);
  }

  /** Each gets a double of its parent, so that one which is docked to an edge stays where it is. */
  private lift(control: Sprite): void {
    const { x, y } = control;
    const parent = control.parent!;
    const corner = parent.toNode({ x: 0, y: 0 }, this);
    const unit = parent.toNode({ x: 1, y: 1 }, this);
    const double = this.addChild(new Sprite()).size(parent.width, parent.height).pos(corner.x, corner.y);
    double.scaleX = unit.x - corner.x;
    double.scaleY = unit.y - corner.y;
    this.lifted.push({ control, parent, index: parent.children.indexOf(control), x, y });
    double.addChild(control);
    MyFilters.yyBright(control, PULSE_STEP);
  }

  end(): void {
    for (const { control, parent, index, x, y } of this.lifted.toReversed()) {
      MyFilters.stopBright(control);
      parent.addChildAt(control, index);
      control.pos(x, y);
    }
    this.destroy();
  }
}
