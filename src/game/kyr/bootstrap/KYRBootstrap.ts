/*
 * Turns the notices of the start-up into changes of one loading screen. Notices arrive through
 * `execute`, direct calls through `handleCommand`, and both take the same path. The screen goes
 * onto the stage's preloader layer when a loading begins, and comes off once the stage's state
 * becomes NORMAL.
 */
import type { DisplayLeader } from '#game/display/master/DisplayLeader';
import { DisplayMasterNotice } from '#game/display/master/DisplayMasterNotice';
import type { GameStage } from '#game/display/master/GameStage';
import { GameStageState } from '#game/display/master/GameStageState';
import { UIStage } from '#game/kyr/render/UIStage';
import { BlackScreen } from '#game/resource/loader/BlackScreen';
import type { ResLoader } from '#game/resource/loader/ResLoader';
import { Leader } from '#vesk/framework/Leader';
import type { TotemNotice } from '#vesk/framework/TotemNotice';
import { BootNotice, type Progress } from './BootNotice.ts';
import { BootView } from './BootView.ts';
import { LaunchConfig } from './LaunchConfig.ts';

/** Leads the loading screen, and starts what it shows. */
export class KYRBootstrap extends Leader {
  /**
   * Both loadings share this one view, so its bar goes on from where it stood instead of starting
   * again.
   */
  private readonly bootView = new BootView();

  override getLeaderNoticeList(): string[] {
    return [...Object.values(BootNotice), DisplayMasterNotice.CHANGE_STATE, 'startLogin'];
  }

  override execute({ name, body }: TotemNotice): void {
    this.handleCommand(name, body);
  }

  /** For who can't wait for a notice to be delivered. */
  handleCommand(name: string, body?: unknown): void {
    switch (name) {
      case BootNotice.PRE_LOADING:
        this.showBootView();
        this.send(DisplayMasterNotice.CHANGE_STATE, GameStageState.PRELOADING);
        this.context.getLeaderByTotem<ResLoader>('resource')!.startPreLoading();
        break;
      // Unlike the first loading, this one can be cut short: the listener set here stays until
      // `hideBootView` takes it off.
      case BootNotice.MAP_LOADING:
        this.showBootView();
        UIStage.getInstance().on('change', this, this.makeRoom);
        break;
      case BootNotice.SHOW_PROGRESS:
        this.bootView.showProgress(body as Progress);
        break;
      case BootNotice.SHOW_PROGRESS_PIC:
        this.bootView.visible = (body as { flag: boolean }).flag;
        break;
      case BootNotice.RES_VER_OK:
        // The order matters: `background` is empty until the view has been created, and the covers
        // go last, when there is something beneath them to see.
        this.bootView.createLoadingView();
        this.gameStage.initGameBg(this.bootView.background);
        BlackScreen.hide();
        LaunchConfig.page.loadingView?.hideLoadingView();
        break;
      case DisplayMasterNotice.CHANGE_STATE:
        // The PRELOADING state sent above arrives here as well and must leave the view alone.
        if (body === GameStageState.NORMAL) this.hideBootView();
        break;
      case 'startLogin':
        this.bootView.checkShowLoginBtn();
        break;
    }
  }

  private showBootView(): void {
    // Also cancels a login button that is still waiting to be offered from an earlier login.
    this.bootView.clearProgress();
    this.gameStage.preloader.addChild(this.bootView);
  }

  private hideBootView(): void {
    this.bootView.removeSelf();
    UIStage.getInstance().off('change', this, this.makeRoom);
  }

  /** A story, a question or a complaint matters more than how far the loading is. */
  private makeRoom(): void {
    // The view is not removed here: the notice comes back to `handleCommand`, which hides it and
    // ends this listening.
    if (UIStage.getInstance().nonFixedOpened()) this.send(DisplayMasterNotice.CHANGE_STATE, GameStageState.NORMAL);
  }

  /**
   * Looked up at each use, so the leader "display" must be registered before the first loading
   * notice.
   */
  private get gameStage(): GameStage {
    return this.context.getLeaderByTotem<DisplayLeader>('display')!.getGameStage();
  }
}
