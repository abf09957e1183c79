import { Container, extensions, FilterPipe, FilterSystem, OverlayBlend, Rectangle, WebGLRenderer } from 'pixi.js';
import { settleMasks, showsOverlay } from './counterpart.ts';
import { settleGrounds } from './grounds.ts';
import { sidesOf } from './onPage.ts';
import type { Sprite } from './Sprite.ts';
import { stage } from './Stage.ts';
import { addTones } from './tones.ts';

/** More points than that nobody sees, and they cost the phone's battery. */
const FINEST = 2;

/** Draws the stage on a canvas that fills its parent. */
export class Screen {
  readonly canvas: HTMLCanvasElement;
  private readonly renderer = new WebGLRenderer();

  constructor(canvas: HTMLCanvasElement) {
    this.canvas = canvas;
  }

  async open(): Promise<void> {
    // the renderer's own list would bring its input, its accessibility layer and more that we have no use for
    extensions.add(FilterSystem, FilterPipe, OverlayBlend);
    addTones();
    // a picture masks by how opaque it is; left alone, the renderer asks how red
    Container.prototype._maskOptions!.channel = 'alpha';
    // index.html opens the device ahead, with the same wishes: change them in both
    await this.renderer.init({
      canvas: this.canvas,
      skipExtensionImports: true,
      backgroundColor: '#7b7b7b',
      antialias: devicePixelRatio < FINEST,
    });
    stage.canvas = this.canvas;
    stage.upload = (source) => this.renderer.texture.initSource(source);
    this.canvas.addEventListener('webglcontextrestored', () => {
      // the renderer clears only 16 of the card's units, and takes the others for filled
      this.renderer.resetState();
      stage.redrawAll();
    });
    this.fit();
    new ResizeObserver(() => {
      this.fit();
      // another size empties the canvas
      this.draw();
    }).observe(this.canvas);
  }

  get showsCompressed(): boolean {
    return Boolean(this.renderer.context.extensions.astc);
  }

  draw(): void {
    settleGrounds(stage);
    settleMasks();
    this.renderer.backBuffer.useBackBuffer = showsOverlay();
    this.renderer.render({ container: stage.node });
  }

  /** A node as it is drawn, in its own size: red, green, blue and alpha of each pixel, row by row. */
  read(sprite: Sprite): Uint8ClampedArray {
    const { node } = sprite;
    const { parent } = node;
    const index = parent?.children.indexOf(node);
    const frame = new Container();
    const undone = frame.addChild(new Container());
    sprite.writeTransform(undone.localTransform);
    undone.setFromMatrix(undone.localTransform.invert());
    undone.addChild(node);
    const area = new Rectangle(0, 0, sprite.width, sprite.height);
    const { pixels } = this.renderer.extract.pixels({ target: frame, frame: area, resolution: 1 });
    undone.removeChild(node);
    parent?.addChildAt(node, index!);
    frame.destroy({ children: true });
    return pixels;
  }

  /** Gives the stage the shape of the canvas, and the canvas as many points as the device shows. */
  private fit(): void {
    const [width, height] = sidesOf(this.canvas);
    if (!width || !height) return;
    stage.fit(width, height);
    stage.redrawAll();
    this.renderer.resize(stage.width, stage.height, stage.unit * Math.min(devicePixelRatio, FINEST));
  }
}
