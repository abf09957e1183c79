import { loader, type Texture } from '#engine';
import { BootNotice, type Progress } from '#game/kyr/bootstrap/BootNotice';
import { LaunchConfig } from '#game/kyr/bootstrap/LaunchConfig';
import { type Step, takeStep } from '#game/kyr/bootstrap/step';
import { StatisticsValue } from '#game/kyr/logic/StatisticsValue';
import { TplParser } from '#game/resource/pattern/TplParser';
import { PfApi } from '#pf/PfApi';
import { Leader } from '#vesk/framework/Leader';
import { AT_ONCE, type TotemNotice } from '#vesk/framework/TotemNotice';
import { besidePage, bringProgram } from './bringProgram.ts';
import type { GamePlay } from './GamePlay.ts';
import { LoaderNotice } from './LoaderNotice.ts';
import { LoaderTask } from './LoaderTask.ts';
import { fetchModule } from './loadModule.ts';
import { type Door, preloading } from './preloading.ts';
import { getFullResUrl, ResType, setUrl, urlProperty } from './ResType.ts';

/** After so many seconds in which nothing arrives a file has failed, and the player is asked. */
const PATIENCE = 15;
const DOORS = 10;
/** Here the second half of the loading begins. */
const GAME_PLAY_DOOR = 5;

interface PictureRequest {
  id: string;
  backFunction(picture: Texture | null): void;
}

/** What others can ask for, by the name of the command. */
type LogicCommand =
  | [name: typeof LoaderNotice.GET_RANDOM_NAME, request: Parameters<TplParser['getRandomRoleName']>[0]]
  | [name: typeof LoaderNotice.BASE_UI_GET | typeof LoaderNotice.GET_ICON_RESOURCE, request: PictureRequest];

/** Brings, one after the other, what the client needs before the login. */
export class ResLoader extends Leader {
  /** Brings the rest of the program. The start-up knows where it is. */
  static bringGamePlay: () => Promise<GamePlay>;

  private doors: Door[] = [];
  private gamePlayLoaded?: () => void;
  /** The chain has come to its end, and isn't on its way again. */
  private loaded = false;

  override getLeaderNoticeList(): string[] {
    return [LoaderNotice.GAME_PLAY_LOADED, LoaderNotice.START_SECOND_LOADING];
  }

  override initializeLeader(): void {
    loader.patience = PATIENCE;
    for (const type of Object.values(ResType))
      setUrl(type, String(this.framework.getProperty(urlProperty(type)) ?? ''));
    this.doors = preloading(this);
  }

  override execute({ name }: TotemNotice): void {
    // its totem is the last one: when it hears of the game-play code, everybody has
    if (name === LoaderNotice.GAME_PLAY_LOADED) this.gamePlayLoaded?.();
    else if (this.loaded) this.load(this.doors.filter(({ number }) => number >= GAME_PLAY_DOOR));
  }

  handleLogicCommand(...[name, request]: LogicCommand): void {
    if (name === LoaderNotice.GET_RANDOM_NAME) TplParser.getIns().getRandomRoleName(request);
    else if (name === LoaderNotice.BASE_UI_GET) {
      request.backFunction(loader.get(getFullResUrl('uiACBase', request.id)) ?? null);
    } else {
      LoaderTask.getTask('icon').run(request.id, {
        owner: this,
        done: (icon) => request.backFunction(icon as Texture | null),
      });
    }
  }

  /** Ends in "startLogin". */
  startPreLoading(): Promise<void> {
    PfApi.getMe().submitEvent2Pf('game-res-loading-start');
    return this.load(this.doors);
  }

  private async load(doors: Door[]): Promise<void> {
    this.loaded = false;
    for (const door of doors) if (!door.isLate) await takeStep(this.stepOf(door));
    PfApi.getMe().submitEvent2Pf('server-res-loading-end');
    try {
      // whoever listens has what it needs from the tables before the login begins
      this.send(LoaderNotice.BASE_LOADING_OK, undefined, '', AT_ONCE);
    } catch (error) {
      this.logger.error(`baseLoadingOk: ${error instanceof Error ? error.stack : error}`);
      await PfApi.getMe().startOver(String(error), '重新进入', '启动失败');
      return this.load(doors);
    }
    this.loaded = true;
    this.send('startLogin');
    for (const door of doors) if (door.isLate) takeStep(this.stepOf(door));
  }

  /** Brings the rest of the program, lets everybody create what they need of it, and waits until that is done. */
  async startGamePlay(progress: (share: number) => void): Promise<void> {
    // the player's data and the managers are made once a page
    if (this.gamePlayLoaded) return;
    const gamePlay = await this.fetchGamePlay(progress);
    if (this.framework.isDebug) await gamePlay.bringDevTools();
    await new Promise<void>((heard) => {
      this.gamePlayLoaded = heard;
      this.send(LoaderNotice.GAME_PLAY_LOADED, gamePlay);
    });
  }

  /** The main file of that program, where the launch arguments name one among the resources. */
  get shippedProgram(): string | undefined {
    const version = this.framework.getProperty('system.gamePlayVer');
    return version && this.framework.getProperty('system.subPack') === 'true' ? `gamePlay${version}.js` : undefined;
  }

  /** Where its other files lie. */
  get filesBesidePage(): string[] {
    const files = (LaunchConfig.page.gamePlayFiles ?? []).map(({ url }) => url);
    return this.shippedProgram ? files.slice(1) : files;
  }

  /** From beside the page, but for a main file that is shipped among the resources. */
  private fetchGamePlay(progress: (share: number) => void): Promise<GamePlay> {
    const files = (LaunchConfig.page.gamePlayFiles ?? []).map(besidePage);
    const { shippedProgram } = this;
    if (!shippedProgram) return bringProgram(files, ResLoader.bringGamePlay, progress);
    let run: () => Promise<{ gamePlay: GamePlay }>;
    files[0] = {
      size: files[0]?.size ?? 1,
      async fetch(progress) {
        run = await fetchModule(shippedProgram, 'gamePlayDigest', progress);
      },
    };
    return bringProgram(files, async () => (await run()).gamePlay, progress);
  }

  private stepOf({ number, title, text, name, open }: Door): Step {
    const show = (progress: number) => {
      const body: Progress = { progress, desc: text, curDoor: number, maxDoor: DOORS };
      this.send(BootNotice.SHOW_PROGRESS, body);
    };
    return {
      title,
      async run() {
        show(0);
        await open(show);
        // what came ahead tells of no progress
        show(1);
      },
      failed: (error) => {
        const ext = typeof name === 'function' ? name(error) : name;
        if (ext) this.send('throwStatistics', { event: StatisticsValue.EVENT_BASE_LOAD_FAIL, ext });
      },
    };
  }
}
