/*
 * Keeps at most one cover in the static `shown`: show creates it, hide destroys it. The
 * constructor builds the picture, the status text and the cache button, adds itself to the stage
 * and starts the timer behind the moving dots. A tap on the button overwrites the cache's index
 * with an empty object and tells the outcome in a toast.
 */
import { clock, Image, Label, Sprite, stage } from '#engine';
import type { FileCache, HostPage } from '#game/kyr/bootstrap/LaunchConfig';
import { ScaleButton } from '#game/kyr/render/sysTools/comp/ScaleButton';

/** What covers the stage until there is a loading screen, on pages that bring a picture for it. */
export class BlackScreen extends Sprite {
  private static shown?: BlackScreen;
  private readonly state = new Label();
  private dots = 0;

  static show(page: HostPage): void {
    // A second call while one is shown changes nothing, even with another page.
    BlackScreen.shown ??= new BlackScreen(page);
  }

  static hide(): void {
    BlackScreen.shown?.destroy();
    BlackScreen.shown = undefined;
  }

  private constructor({ bsBg, bsRights, bsCache = '', fileCache }: HostPage) {
    super();
    Object.assign(this, { left: 0, right: 0, top: 0, bottom: 0 });
    const background = Object.assign(new Image(), { skin: bsBg, left: 0, right: 0, bottom: 0 });
    Object.assign(this.state, { color: '#bebebe', centerX: 0, bottom: 300 });
    this.addChild(background);
    this.addChild(this.state);
    const button = Object.assign(new ScaleButton(), { name: 'btnCache', skin: bsCache, top: 136, right: 80 });
    this.addChild(button.size(50, 64));
    if (fileCache) button.on('tap', this, () => clearCache(fileCache));
    if (bsRights) this.addChild(Object.assign(new Image(), { skin: bsRights, centerX: 0, bottom: 80 }));
    stage.addChild(this);
    this.refresh();
    clock.loop(300, this, this.refresh);
  }

  private refresh(): void {
    // Goes from 0 to 1, 2, 1, 2: one dot and two dots in turn.
    this.dots = 1 + (this.dots % 2);
    this.state.text = `配置数据中${'.'.repeat(this.dots)}，长时间加载不进入可尝试清除缓存`;
  }
}

/** A runtime that knows of no file fetches all of them anew. */
async function clearCache(cache: FileCache): Promise<void> {
  const title = await cache.writeIndex('{}').then(
    () => '已清除游戏缓存',
    () => '没有游戏缓存可清理',
  );
  cache.showToast({ title, icon: 'none' });
}
