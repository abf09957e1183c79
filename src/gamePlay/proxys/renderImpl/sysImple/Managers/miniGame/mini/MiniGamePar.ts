import { type Button, clock, type Image, type Label, loader, seenClock, stopTweens, type View } from '#engine';
import { getFullResUrl } from '#game/resource/loader/ResType';
import type { ViewClass } from '../../../UIApe.ts';
import { ManagerBase } from '../../ManagerBase.ts';
import { leaveMiniGames } from '../miniGames.ts';
import { MiniGameTpl } from '../tpl/MiniGameTpl.ts';
import { GameOverManager } from './GameOverManager.ts';

/** What the piece `Puzzle` gives each of them. */
type PuzzleView = View & { labDesc: Label; labStage: Label; btnRefresh: Button; btnTip: Button; imgFinger: Image };

export const pictureOf = (name = '') => getFullResUrl('uiAtlasClip', 'mini', name);

/** A puzzle: one stage on one screen, to be solved before its time is up. */
export abstract class MiniGamePar<Kind extends PuzzleView> extends ManagerBase<Kind> {
  /** 0 while it is closed. */
  stageId = 0;
  /** It still takes the winning move. */
  protected _flag = false;
  private decided = false;
  /** The picture that the stage waits for. */
  private awaited = '';

  constructor(uiClass: ViewClass<Kind>) {
    super(uiClass, { atlas: 'mini.json' });
  }

  protected get row(): MiniGameTpl {
    return MiniGameTpl.get(this.stageId)!;
  }

  showMe(stage: number): void {
    if (MiniGameTpl.has(stage)) {
      this.stageId = stage;
      this.openMe();
    } else if (this.isOpen) this.closeMe();
    else leaveMiniGames();
  }

  override initPanel(): void {
    this.view.btnRefresh.on('tap', this, this.afterOpen);
    this.view.btnTip.on('tap', this, this.hint);
  }

  override afterOpen(): void {
    const { view, row } = this;
    this.halt();
    this.decided = false;
    view.labDesc.text = row.desc;
    view.labStage.text = String(row.passId);
    this.initData(row);
  }

  override afterClose(): void {
    this.halt();
    this.stageId = 0;
    if (!this.decided) leaveMiniGames();
  }

  /** Builds the stage from its beginning, and calls `begin`. */
  protected abstract initData(row: MiniGameTpl): void;
  protected abstract hint(): void;

  /** The time runs only from when the picture that matters is there. */
  protected begin(picture: string, reset: () => void): void {
    const start = () => {
      this._flag = true;
      reset();
      this.startTime(this.row.time);
    };
    this.awaited = picture;
    loader.load(picture, { kind: 'image', owner: this, done: start });
  }

  /** It stands still while nobody sees the page. A stage of 0 seconds takes as long as it takes. */
  protected startTime(seconds: number): void {
    if (seconds) seenClock.once(seconds * 1000, this, this.chaFail);
  }

  protected stopTime(): void {
    seenClock.cancel(this, this.chaFail);
  }

  protected hideFinger(): void {
    const { imgFinger } = this.view;
    clock.cancelAll(imgFinger);
    stopTweens(imgFinger);
    imgFinger.visible = false;
  }

  protected chaSuc(): void {
    this.decide(true);
  }

  protected chaFail(): void {
    this.decide(false);
  }

  private decide(win: boolean): void {
    this.decided = true;
    GameOverManager.getMe().showRet(win, this.stageId);
    this.closeMe();
  }

  private halt(): void {
    this._flag = false;
    this.stopTime();
    this.hideFinger();
    clock.cancelAll(this);
    loader.cancel(this.awaited, this);
  }
}
