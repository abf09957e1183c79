/*
 * Creates the GameStage and connects it to notices and a service. One notice changes its state,
 * the other adds debug text, and the service answers with a layer.
 */
import { Leader, type LeaderService } from '#vesk/framework/Leader';
import type { TotemNotice } from '#vesk/framework/TotemNotice';
import { DisplayMasterNotice, DisplayMasterService } from './DisplayMasterNotice.ts';
import { FrameRate } from './FrameRate.ts';
import { GameStage } from './GameStage.ts';
import type { GameStageState } from './GameStageState.ts';

/** Owns the game's stage. Everybody else gets its layers from here. */
export class DisplayLeader extends Leader {
  private readonly gameStage = new GameStage();

  override getLeaderNoticeList(): string[] {
    return [DisplayMasterNotice.CHANGE_STATE, DisplayMasterNotice.DEBUG_INFO];
  }

  override getLeaderSerivceList(): LeaderService[] {
    const alias = DisplayMasterService.GET_UI_POINT;
    // The first argument of the quest is the layer's name; for a name that isn't open the result
    // is undefined.
    return [
      { alias, service: (quest) => this.context.result(quest, this.gameStage.getUIPoint(String(quest.args[0]))) },
    ];
  }

  override initializeLeader(): void {
    if (this.framework.isDebug) this.gameStage.debug.addChild(new FrameRate());
  }

  override execute({ name, body }: TotemNotice): void {
    // Whatever isn't a state change is taken for debug text, so another notice in the list needs
    // its own branch here.
    if (name === DisplayMasterNotice.CHANGE_STATE) this.gameStage.setState(body as GameStageState);
    else this.gameStage.debugInfo(String(body));
  }

  getGameStage(): GameStage {
    return this.gameStage;
  }
}
