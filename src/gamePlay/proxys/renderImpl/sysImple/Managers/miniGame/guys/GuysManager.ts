/*
 * Ties the runner's window to the game that plays in it. `open` picks a level, `afterOpen` lays it
 * out behind a start screen, and `start` sets it going. A win goes out as a notice, whose listener
 * in `GuysEntranManager` shows the rewards and then calls `open` with the next level; a defeat
 * leads to the panel that offers another try.
 */
import { UIStage } from '#game/kyr/render/UIStage';
import { dianbingUI } from '#ui/dianbingUI';
import { SysRef } from '../../../SysRef.ts';
import { ManagerBase } from '../../ManagerBase.ts';
import { MessageBoxTree } from '../../Others/MessageBoxTree.ts';
import { leaveMiniGames } from '../miniGames.ts';
import { GuysTpl } from '../tpl/GuysTpl.ts';
import { GuyRotteTip } from './GuyRotteTip.ts';
import { GuysCmd, type WonLevel } from './GuysCmd.ts';
import type { Segment } from './GuysEvent.ts';
import { GuysFailPanel } from './GuysFailPanel.ts';
import { GuysGame } from './GuysGame.ts';

/** The runner: a troop grows at gates, shrinks in fights, and has to have enough left for the boss. */
export class GuysManager extends ManagerBase<dianbingUI> {
  private level!: GuysTpl;
  private game!: GuysGame;

  constructor() {
    super(dianbingUI, { atlas: 'dianbing.json' });
  }

  override initManager(): void {
    SysRef.guysEntran.runner = this;
  }

  /** Shows a level from its beginning. After the last one there is none, and the runner is over. */
  open(level: number): void {
    const row = GuysTpl.peek(level);
    if (row) {
      this.level = row;
      this.openMe();
    } else if (this.isOpen) this.closeMe();
    else leaveMiniGames();
  }

  submit(level: number): void {
    this.sendNotice(GuysCmd.REQ_INFO, { level, errcode: 0 } satisfies WonLevel);
  }

  rotteRes(choice: Segment): void {
    this.game.rotteRes(choice);
  }

  override initPanel(): void {
    const { view } = this;
    const game = new GuysGame(view, {
      spin: ({ rottes }) => GuyRotteTip.getMe().open({ rottes, chosen: (choice) => this.rotteRes(choice) }),
      gameOver: (won) => (won ? this.submit(this.level.id) : this.fail()),
    });
    this.game = game;
    for (const button of [view.btnLeft, view.btnLeft1]) button.on('tap', game, game.turnLeft);
    for (const button of [view.btnRight, view.btnRight1]) button.on('tap', game, game.turnRight);
    view.btnPause.on('tap', game, game.pauseOrResume);
    view.btnStart.on('tap', this, this.start);
    // Drops this window's own handler first, so that a tap asks before anything closes. The other
    // order would remove the question as well.
    view.btnClose.off('tap', this);
    view.btnClose.on('tap', this, this.askToQuit);
  }

  override afterOpen(): void {
    this.view.labLevel.text = `第${this.level.id}关`;
    this.unReady = true;
    this.game.initGame(this.level);
  }

  override afterClose(): void {
    // Closing the roulette also cancels a choice that is still being shown, which would otherwise
    // reach a game that has ended.
    GuyRotteTip.getMe().closeMe();
    GuysFailPanel.getMe().closeMe();
    this.game.endGame();
    UIStage.getInstance().setUIShield(false);
    leaveMiniGames();
  }

  /**
   * Swaps the start screen for the controls, and back.
   */
  private set unReady(waits: boolean) {
    const { imgMask, imgGuide, btnStart, btnLeft, btnPause, btnRight } = this.view;
    for (const cover of [imgMask, imgGuide, btnStart]) cover.visible = waits;
    for (const button of [btnLeft, btnPause, btnRight]) button.visible = !waits;
  }

  private start(): void {
    this.unReady = false;
    this.game.startGame();
  }

  private fail(): void {
    GuysFailPanel.getMe().open({ again: () => this.open(this.level.id), quit: () => this.closeMe() });
  }

  private askToQuit(): void {
    // Escape would ask beneath the roulette, unseen
    if (GuyRotteTip.getMe().isOpen) return;
    // The level waits while the question is open. Going on resumes it here; a replay needn't,
    // since `initGame` does so itself.
    this.game.gamePause();
    MessageBoxTree.getMe().showMe(
      '是否退出游戏',
      '退出',
      '继续',
      '重玩本关',
      () => this.closeMe(),
      () => this.game.gameResume(),
      () => this.open(this.level.id),
    );
  }
}
