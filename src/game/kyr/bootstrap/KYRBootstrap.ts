import type { DisplayLeader } from '#game/display/master/DisplayLeader';
import { DisplayMasterNotice } from '#game/display/master/DisplayMasterNotice';
import type { GameStage } from '#game/display/master/GameStage';
import { GameStageState } from '#game/display/master/GameStageState';
import { BlackScreen } from '#game/resource/loader/BlackScreen';
import type { ResLoader } from '#game/resource/loader/ResLoader';
import { Leader } from '#vesk/framework/Leader';
import type { TotemNotice } from '#vesk/framework/TotemNotice';
import { BootNotice, type Progress } from './BootNotice.ts';
import { BootView } from './BootView.ts';
import { LaunchConfig } from './LaunchConfig.ts';

/** Leads the loading screen, and starts what it shows. */
export class KYRBootstrap extends Leader {
  private readonly bootView = new BootView();

  override getLeaderNoticeList(): string[] {
    return [...Object.values(BootNotice), DisplayMasterNotice.CHANGE_STATE, 'startLogin'];
  }

  override execute({ name, body }: TotemNotice): void {
    switch (name) {
      case BootNotice.PRE_LOADING:
        this.showBootView();
        this.send(DisplayMasterNotice.CHANGE_STATE, GameStageState.PRELOADING);
        this.context.getLeaderByTotem<ResLoader>('resource')!.startPreLoading();
        break;
      case BootNotice.MAP_LOADING:
        this.showBootView();
        break;
      case BootNotice.SHOW_PROGRESS:
        this.bootView.showProgress(body as Progress);
        break;
      case BootNotice.SHOW_PROGRESS_PIC:
        this.bootView.visible = (body as { flag: boolean }).flag;
        break;
      case BootNotice.RES_VER_OK:
        this.gameStage.initGameBg();
        this.bootView.createLoadingView();
        BlackScreen.hide();
        LaunchConfig.page.loadingView?.hideLoadingView();
        break;
      case DisplayMasterNotice.CHANGE_STATE:
        if (body === GameStageState.NORMAL) this.bootView.removeSelf();
        break;
      case 'startLogin':
        this.bootView.checkShowLoginBtn();
        break;
    }
  }

  private showBootView(): void {
    this.bootView.clearProgress();
    this.gameStage.preloader.addChild(this.bootView);
  }

  private get gameStage(): GameStage {
    return this.context.getLeaderByTotem<DisplayLeader>('display')!.getGameStage();
  }
}
