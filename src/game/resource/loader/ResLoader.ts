import { clock, loader } from '#engine';
import { AlertBox } from '#game/kyr/bootstrap/AlertBox';
import { BootNotice, type Progress } from '#game/kyr/bootstrap/BootNotice';
import { type Step, takeStep } from '#game/kyr/bootstrap/step';
import { StatisticsValue } from '#game/kyr/logic/StatisticsValue';
import { PfApi } from '#pf/PfApi';
import { Leader } from '#vesk/framework/Leader';
import { AT_ONCE, type TotemNotice } from '#vesk/framework/TotemNotice';
import type { GamePlay } from './GamePlay.ts';
import { LoaderNotice } from './LoaderNotice.ts';
import { type Door, preloading } from './preloading.ts';

/** After so many seconds in which nothing arrives a file has failed, and the player is asked. */
const PATIENCE = 15;
const DOORS = 10;

/** Brings, one after the other, what the client needs before the login. */
export class ResLoader extends Leader {
  /** Brings the rest of the program. The start-up knows where it is. */
  static bringGamePlay: () => Promise<GamePlay>;

  private gamePlayLoaded?: () => void;

  override getLeaderNoticeList(): string[] {
    return [LoaderNotice.GAME_PLAY_LOADED];
  }

  override initializeLeader(): void {
    loader.base = String(this.framework.getProperty('system.res') ?? '');
    loader.patience = PATIENCE;
  }

  /** Its totem is the last one: when it hears of the game-play code, everybody has. */
  override execute(_notice: TotemNotice): void {
    this.gamePlayLoaded?.();
  }

  /** Ends in "startLogin". */
  async startPreLoading(): Promise<void> {
    PfApi.getMe().submitEvent2Pf('game-res-loading-start');
    for (const door of preloading(this)) await takeStep(this.stepOf(door));
    PfApi.getMe().submitEvent2Pf('server-res-loading-end');
    try {
      // whoever listens has what it needs from the tables before the login begins
      this.send(LoaderNotice.BASE_LOADING_OK, undefined, '', AT_ONCE);
    } catch (error) {
      this.logger.error(`baseLoadingOk: ${error instanceof Error ? error.stack : error}`);
      await AlertBox.show('启动失败', String(error), '重新进入');
      PfApi.getMe().reloadGame();
      return;
    }
    this.send('startLogin');
  }

  /** Brings the rest of the program, lets everybody create what they need of it, and waits until that is done. */
  async startGamePlay(): Promise<void> {
    const gamePlay = await this.bringInTime();
    await new Promise<void>((heard) => {
      this.gamePlayLoaded = heard;
      this.send(LoaderNotice.GAME_PLAY_LOADED, gamePlay);
    });
  }

  private bringInTime(): Promise<GamePlay> {
    return new Promise<GamePlay>((done, fail) => {
      const giveUp = () => {
        // the browser goes on waiting for a module, and would wait on at the next try, unless it ends all that it loads
        globalThis.stop?.();
        fail(new Error('服务器没有应答'));
      };
      clock.once(PATIENCE * 1000, this, giveUp);
      ResLoader.bringGamePlay()
        // what a browser says of this is nothing for players
        .then(done, (cause) => fail(new Error('无法加载游戏程序', { cause })))
        .finally(() => clock.cancel(this, giveUp));
    });
  }

  private stepOf({ number, title, text, name, open }: Door): Step {
    const show = (progress: number) => {
      const body: Progress = { progress, desc: text, curDoor: number, maxDoor: DOORS };
      this.send(BootNotice.SHOW_PROGRESS, body);
    };
    return {
      title,
      run() {
        show(0);
        return open(show);
      },
      failed: () => {
        if (name) this.send('throwStatistics', { event: StatisticsValue.EVENT_BASE_LOAD_FAIL, ext: name });
      },
    };
  }
}
