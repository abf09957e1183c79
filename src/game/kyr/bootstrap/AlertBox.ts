import { Image, Label, loader, type Paint, Shape, Sprite, stage } from '#engine';
import { GameBg } from '#game/display/master/GameBg';
import { getFullResUrl } from '#game/resource/loader/ResType';
import { LaunchConfig } from './LaunchConfig.ts';

const WIDTH = 620;
const MARGIN = 32;
const BUTTON = { width: WIDTH - 2 * MARGIN, height: 76 };

/**
 * A message with one button that needs nothing but the program itself: for whatever goes wrong before the pictures of the
 * game have been loaded, or because they haven't.
 */
export class AlertBox extends Sprite {
  readonly title = new Label();
  readonly text = new Label();
  readonly button = new Sprite();
  private readonly veil = new Shape();

  /** Somebody has yet to answer one. */
  static get isShown(): boolean {
    return stage.children.some((child) => child instanceof AlertBox);
  }

  /** Shows a message above everything else; the answer is the tap on its button. It stays until what `act` does is done. */
  static show(title: string, text: string, button = '确 定', act?: () => Promise<void>): Promise<void> {
    return new Promise((tapped) => {
      const box = new AlertBox(title, text, button);
      box.button.once('tap', box, async () => {
        if (act) await act();
        box.destroy();
        tapped();
      });
      stage.addChild(box);
      // it may lie above everything that we draw
      LaunchConfig.page.loadingView?.hideLoadingView();
    });
  }

  private constructor(title: string, text: string, button: string) {
    super();
    this.name = 'alertBox';
    this.mouseEnabled = true;
    this.write(this.title, title, { font: 'title', fontSize: 28, color: '#dec580', y: MARGIN });
    this.write(this.text, text, { fontSize: 22, color: '#f4f4f4', leading: 6, y: 96 });
    const foot = this.text.y + this.text.height + MARGIN;
    const paint = { fill: '#1b1e3c', line: '#8f7a4c', lineWidth: 2 };
    const panel = plate('window.png', WIDTH, foot + BUTTON.height + MARGIN, paint);
    panel.addChild(new Shape()).rect(MARGIN, 76, WIDTH - 2 * MARGIN, 1, '#3a3f6b');
    this.button.pos(MARGIN, foot).size(BUTTON.width, BUTTON.height);
    const caption = new Label();
    Object.assign(caption, { text: button, font: 'title', fontSize: 28, color: '#201a16', centerX: 0, centerY: 0 });
    this.button.addChild(plate('button-gold.png', BUTTON.width, BUTTON.height, '#e9b44c'));
    this.button.addChild(caption);
    for (const part of [this.title, this.text, this.button]) panel.addChild(part);
    panel.centerX = 0;
    panel.centerY = 0;
    this.addChild(this.veil);
    this.addChild(panel);
    stage.on('resize', this, this.cover);
    this.cover();
  }

  private write(label: Label, text: string, style: Partial<Label>): void {
    Object.assign(label, { x: MARGIN, wrap: true, align: 'center', ...style, text });
    label.width = WIDTH - 2 * MARGIN;
  }

  private cover(): void {
    this.size(stage.width, stage.height);
    // before the loading screen there is nothing behind it
    const isFirst = !stage.children.some((child) => child instanceof GameBg);
    const look = isFirst ? { fill: '#14162f' } : { fill: '#0a0c1a', alpha: 0.62 };
    this.veil.clear().rect(0, 0, stage.width, stage.height, look);
  }

  override destroy(): void {
    stage.offAll(this);
    super.destroy();
  }
}

/** As in all windows of the game, once its pictures are there. */
function plate(skin: string, width: number, height: number, paint: Paint): Sprite {
  const url = getFullResUrl('uiACBase', skin);
  if (!loader.get(url)) return new Shape().rect(0, 0, width, height, paint, 14).size(width, height);
  return Object.assign(new Image(), { skin: url }).size(width, height);
}
