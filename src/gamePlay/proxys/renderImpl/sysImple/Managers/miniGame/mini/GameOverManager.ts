import { getFullResUrl } from '#game/resource/loader/ResType';
import { GameAction } from '../../Others/GameAction.ts';
import { leaveMiniGames } from '../miniGames.ts';
import { StageResult } from '../StageResult.ts';
import { MiniGameTpl } from '../tpl/MiniGameTpl.ts';

/** The result of a puzzle. Its button leads to the next stage, or to the lost one again. */
export class GameOverManager extends StageResult {
  protected won = false;
  protected hasNext = false;
  private due?: MiniGameTpl;
  private confirmed = false;

  showRet(win: boolean, stage: number): void {
    this.won = win;
    this.hasNext = MiniGameTpl.has(stage + 1);
    this.due = MiniGameTpl.peek(win ? stage + 1 : stage);
    this.confirmed = false;
    this.openMe();
  }

  override initPanel(): void {
    // the puzzle has closed, and before the first role nothing lies behind it
    this.view.imgAdptBg.skin = getFullResUrl('uiACBase', 'ground.png');
    this.view.btnConfirm.on('tap', this, () => {
      this.confirmed = true;
      this.closeMe();
    });
  }

  override afterClose(): void {
    const { due } = this;
    if (this.confirmed && due) GameAction.doAction(due.gameactionId, { pass: due.passId });
    else leaveMiniGames();
  }
}
