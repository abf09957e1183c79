/*
 * Takes a host page from its launch arguments to a running framework. The constructor sets the
 * sound and the recurring clean-up going at once, while the rest runs on asynchronously:
 * arguments, platform code, then the runtime with its bundles. Each of these steps builds on the
 * one before, with page.gameArgs carrying the arguments from the first to the last.
 */
import { clock, sound } from '#engine';
import { addressOf } from '#game/kyr/bootstrap/addressOf';
import { Global } from '#game/kyr/bootstrap/Global';
import { type HostPage, LaunchConfig } from '#game/kyr/bootstrap/LaunchConfig';
import { takeStep } from '#game/kyr/bootstrap/step';
import { askRecord } from '#game/kyr/bootstrap/web';
import { ResRef } from '#game/kyr/render/sysTools/ResRef';
import { BlackScreen } from '#game/resource/loader/BlackScreen';
import { LoaderTask } from '#game/resource/loader/LoaderTask';
import { ResLoader } from '#game/resource/loader/ResLoader';
import { PfApi } from '#pf/PfApi';

import { bringPlatform, isElsewhere } from '#pf/platforms';

import type { Framework, FrameworkEvent, IFrameworkHandler } from '#vesk/framework/Framework';
import { activators } from './activators.ts';
import { watchErrors } from './errorLog.ts';
import { WebGameRuntime } from './WebGameRuntime.ts';

const MUSIC_VOLUME = 0.9;

/** Brings the client up: its launch arguments, the platform, and then the bundles, which do the rest. */
export class framework_start implements IFrameworkHandler {
  runtime?: Framework;

  constructor(page: HostPage) {
    // Comes first, because the loaders in platforms.ts read LaunchConfig.page.
    LaunchConfig.page = page;
    this.startUpEngine(page);
    // Not awaited: the constructor returns while this may still be waiting, and runtime stays
    // undefined until initGame sets it.
    this.start(page);
  }

  private async start(page: HostPage): Promise<void> {
    if (page.gameArgsUrl) await this.configGameArgs(page, page.gameArgsUrl);
    const platform = String(page.gameArgs?.pf);
    if (isElsewhere(platform)) await takeStep({ title: '平台API', run: () => bringPlatform(platform) });
    await this.initGame(page);
  }

  private startUpEngine(page: HostPage): void {
    sound.music.volume = MUSIC_VOLUME;
    if (page.bsBg) BlackScreen.show(page);
    clock.loop(1000, LoaderTask, LoaderTask.checkClearNonRefRes);
    clock.loop(1000, ResRef, ResRef.updateRef);
  }

  private configGameArgs(page: HostPage, url: string): Promise<void> {
    return takeStep({
      title: '启动参数',
      async run() {
        // Replaces the page's own arguments as a whole, which is why pf is read only after this
        // step.
        page.gameArgs = await askRecord(addressOf(url, { ver: Global.clientVer }));
      },
    });
  }

  private async initGame(page: HostPage): Promise<void> {
    // Has to precede runtime.start, where WebGameRuntime copies LaunchConfig.args into the
    // properties.
    LaunchConfig.init(page.gameArgs);
    watchErrors();
    // The first call settles the class for the whole page. Had anyone asked for the instance
    // earlier without naming a class, a plain Framework would stay, and the launch arguments would
    // not become properties.
    this.runtime = WebGameRuntime.getInstance(WebGameRuntime);
    // Listeners are called in the order they were added, so the framework's own two managers
    // handle an event before this one does.
    this.runtime.addFrameworkListener(this);
    // a page may lack what its platform needs
    await takeStep({ title: '平台API', run: async () => PfApi.initPfInfo() });
    ResLoader.bringGamePlay = async () => (await import('#gamePlay/gamePlay')).gamePlay;
    this.runtime.start(activators);
  }

  frameworkHandle(event: FrameworkEvent): void {
    if (event === 'frameworkStart') this.printIncludeBundles();
  }

  private printIncludeBundles(): void {
    const { logger, symbolics } = this.runtime!;
    logger.info('系统中引入的模块：');
    for (const { symbolicName, path } of symbolics.values()) logger.info(`${symbolicName}-->${path}`);
  }
}
