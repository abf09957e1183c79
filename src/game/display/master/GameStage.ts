import { Image, Sprite, stage } from '#engine';
import { device } from '#game/kyr/bootstrap/device';
import { Framework } from '#vesk/framework/Framework';
import { DebugText } from './DebugText.ts';
import { GameBg } from './GameBg.ts';
import { GameStageState } from './GameStageState.ts';
import { UILayer } from './UILayer.ts';

const OPEN_LAYERS = ['alert', 'main', 'map', 'maploader', 'module', 'preloader', 'boot'] as const;

/** Lies over everything in Chrome, where developers play. It is clear; a server for tests can lay its own mark there. */
const CHROME_MARK = 'icon/img_bg.png';

const named = <Layer extends Sprite>(layer: Layer, name: string): Layer => Object.assign(layer, { name });

/** The layers that the whole game is drawn on, the lowest first, and which of them are seen and can be tapped. */
export class GameStage {
  readonly map = named(new Sprite(), 'map');
  readonly module = named(new Sprite(), 'module');
  readonly sky = named(new Sprite(), 'sky');
  readonly main = named(new UILayer(), 'main');
  readonly float = named(new UILayer(), 'float');
  readonly tips = named(new UILayer(), 'tip');
  readonly mainMask = named(new Sprite(), 'mainMask');
  readonly boot = named(new UILayer(), 'boot');
  readonly maploader = named(new Sprite(), 'maploader');
  readonly preloader = named(new Sprite(), 'perloader');
  readonly alert = named(new UILayer(), 'alert');
  readonly debug = named(new Sprite(), 'debug');

  private state?: GameStageState;
  private background?: GameBg;
  private debugText?: DebugText;

  constructor() {
    const { map, module, sky, main, float, tips, mainMask, boot, maploader, preloader, alert, debug } = this;
    for (const layer of [map, module, sky, main, float, tips, mainMask, boot, maploader, preloader, alert, debug]) {
      stage.addChild(layer);
    }
    this.setState(GameStageState.PRELOADING);
    stage.on('keydown', this, this.shortcut);
  }

  getState(): GameStageState | undefined {
    return this.state;
  }

  setState(state: GameStageState): void {
    if (state === this.state) return;
    this.state = state;
    const isLocked = state === GameStageState.LOCK || state === GameStageState.LOCK_ALERT;
    if (isLocked) this.lockAll();
    else if (state !== GameStageState.DEBUG_CONSOLE) this.unlockAll();
    switch (state) {
      case GameStageState.PRELOADING:
        this.show(this.preloader);
        this.boot.visible = false;
        break;
      case GameStageState.LOGIN:
        this.show(this.boot);
        break;
      case GameStageState.MAPLOADING:
        this.show(this.maploader);
        break;
      case GameStageState.NORMAL:
        this.show(this.map, this.module, this.main, this.float, this.tips);
        break;
    }
  }

  /** A layer by its name. Only those that bundles may draw on have one here. */
  getUIPoint(name: string): Sprite | undefined {
    const open = OPEN_LAYERS.find((one) => one === name);
    return open && this[open];
  }

  lockAll(): void {
    this.setInput(false);
  }

  unlockAll(): void {
    this.setInput(undefined);
  }

  /** Covers what no layer covers. `picture` is what goes on beside a screen that is wider than the design. */
  initGameBg(picture: string): void {
    if (this.background) return;
    this.background = new GameBg(picture);
    stage.addChildAt(this.background, 0);
    if (device.chrome) this.debug.addChild(Object.assign(new Image(), { skin: CHROME_MARK }));
  }

  toggleShowDebugTxt(): void {
    this.debugText ??= new DebugText();
    if (this.debugText.parent) this.debugText.removeSelf();
    else this.debug.addChild(this.debugText);
  }

  /** Adds to the debug text, while that is shown. */
  debugInfo(text: string): void {
    if (this.debugText?.parent) this.debugText.add(text);
  }

  private shortcut({ key, ctrlKey }: KeyboardEvent): void {
    if (ctrlKey && key === 'c' && Framework.getInstance().isDebug) this.toggleShowDebugTxt();
  }

  /** Of the layers that take turns, shows these; the boot layer only ever appears here. */
  private show(...shown: Sprite[]): void {
    const { map, module, main, float, tips, maploader, preloader, boot } = this;
    for (const layer of [map, module, main, float, tips, maploader, preloader]) layer.visible = shown.includes(layer);
    if (shown.includes(boot)) boot.visible = true;
  }

  private setInput(enabled: false | undefined): void {
    const { map, main, float, tips, module, maploader, alert, boot } = this;
    for (const layer of [map, main, float, tips, module, maploader, alert, boot]) layer.mouseEnabled = enabled;
  }
}
