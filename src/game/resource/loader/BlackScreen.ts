import { clock, Image, Label, Sprite, stage } from '#engine';

/** What covers the stage until there is a loading screen, on pages that bring a picture for it. */
export class BlackScreen extends Sprite {
  private static shown?: BlackScreen;
  private readonly state = new Label();
  private dots = 0;

  static show(picture: string, rights?: string): void {
    BlackScreen.shown ??= new BlackScreen(picture, rights);
  }

  static hide(): void {
    BlackScreen.shown?.destroy();
    BlackScreen.shown = undefined;
  }

  private constructor(picture: string, rights?: string) {
    super();
    Object.assign(this, { left: 0, right: 0, top: 0, bottom: 0 });
    const background = Object.assign(new Image(), { skin: picture, left: 0, right: 0, bottom: 0 });
    Object.assign(this.state, { centerX: 0, bottom: 300 });
    this.addChild(background);
    this.addChild(this.state);
    if (rights) this.addChild(Object.assign(new Image(), { skin: rights, centerX: 0, bottom: 80 }));
    stage.addChild(this);
    this.refresh();
    clock.loop(300, this, this.refresh);
  }

  private refresh(): void {
    this.dots = 1 + (this.dots % 2);
    this.state.text = `配置数据中${'.'.repeat(this.dots)}，长时间加载不进入可尝试清除缓存`;
  }
}
