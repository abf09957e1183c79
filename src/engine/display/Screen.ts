import { extensions, FilterPipe, FilterSystem, OverlayBlend, WebGLRenderer } from 'pixi.js';
import { overlays } from './counterpart.ts';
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
    await this.renderer.init({
      canvas: this.canvas,
      skipExtensionImports: true,
      backgroundColor: '#7b7b7b',
      antialias: devicePixelRatio < FINEST,
    });
    stage.canvas = this.canvas;
    this.canvas.addEventListener('webglcontextrestored', () => stage.redrawAll());
    this.fit();
    new ResizeObserver(() => {
      this.fit();
      // another size empties the canvas
      this.draw();
    }).observe(this.canvas);
  }

  draw(): void {
    this.renderer.backBuffer.useBackBuffer = overlays.count > 0;
    this.renderer.render({ container: stage.node });
  }

  /** Gives the stage the shape of the canvas, and the canvas as many points as the device shows. */
  private fit(): void {
    const { width, height } = this.canvas.getBoundingClientRect();
    if (!width || !height) return;
    const scale = stage.fit(width, height);
    stage.redrawAll();
    this.renderer.resize(stage.width, stage.height, scale * Math.min(devicePixelRatio, FINEST));
  }
}
