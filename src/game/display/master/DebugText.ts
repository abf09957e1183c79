/*
 * Keeps the latest messages in a label inside a scrolling panel, and switches between a low strip
 * and a tall box. Adding and folding both end at the newest line.
 */
import { Label, Panel, Shape, Sprite } from '#engine';
import { Global } from '#game/kyr/bootstrap/Global';

const LINES = 100;
const WIDTH = 600;
const LOW = 40;
const HIGH = 600;

/** What the client tells its developers on the screen. It can be dragged; a double tap unfolds it. */
export class DebugText extends Sprite {
  private readonly ground = new Shape();
  private readonly panel = new Panel();
  private readonly label = new Label();
  private lines: string[] = [];

  constructor() {
    super();
    Object.assign(this.label, { wrap: true, color: '#ff0000', stroke: 2, width: WIDTH });
    this.panel.addChild(this.label);
    this.addChild(this.ground);
    this.addChild(this.panel);
    this.on('press', this, () => this.startDrag());
    this.on('doubletap', this, this.fold);
    this.fold();
  }

  add(text: string): void {
    // A negative slice keeps the end of the list: with 101 lines the first one is dropped.
    this.lines = [...this.lines, `${text} clientVer:${Global.clientVer}`].slice(-LINES);
    this.label.text = this.lines.join('\n');
    this.showEnd();
  }

  private fold(): void {
    // Anything but the low height folds to 40, and 40 unfolds to 600.
    const height = this.height === LOW ? HIGH : LOW;
    // Folding also brings a dragged text back to the corner.
    if (height === LOW) this.pos(0, 0);
    this.size(WIDTH, height);
    this.panel.size(WIDTH, height);
    this.ground.clear().rect(0, 0, WIDTH, height, '#00ff00');
    this.showEnd();
  }

  private showEnd(): void {
    this.panel.vertical.value = this.panel.vertical.max;
  }
}
