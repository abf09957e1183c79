import type { Touch, View } from '#engine';
import type { ManagerBase } from './ManagerBase.ts';
import { Messenger } from './Messenger.ts';

/** All that a feature may fill in, in the order in which `ManagerBase` calls it. What it leaves out does nothing. */
export abstract class PanelHooks<Kind extends View = View> extends Messenger {
  abstract get view(): Kind;
  abstract get isOpen(): boolean;

  /** Says what it listens to, and registers customizers, tabs, red dots, its master. */
  initManager(): void {}

  /** Who gives this item in its place: links lead straight there, and leave this panel as it stands. */
  giverOf(_itemId: number): ManagerBase | undefined {
    return undefined;
  }

  /** The same for who takes it. */
  takerOf(_itemId: number): ManagerBase | undefined {
    return undefined;
  }

  /** `false` refuses to open. Whether its function is open has been asked before. */
  beforeOpen(): boolean {
    return true;
  }

  registerListeningEvent(): void {}

  /** Its view was built, whoever opened it. */
  handleViewLoaded(_view: Kind): void {}

  /** The view is there: listens to its controls. `btnClose` is already wired. */
  initPanel(): void {}

  initListeners(): void {
    this.view.on('tap', this, this.#tapped);
  }

  /** Is about to be shown. */
  preOpen(): void {}

  /** The view is on the stage for the first time. */
  initRes(): void {}

  /** Shows the feature's state: at each opening, and after `redraw`. */
  draw(): void {}

  /** Somebody opened it, also if it was open. */
  afterOpen(): void {}

  /**
   * Asks the server for what it shows: after each opening, every ten minutes, and on each new day and login that find it
   * open. What comes out differently each time, such as rivals to choose from, is asked for in `afterOpen`.
   */
  askServer(): void {}

  /** The same without the opening: for who opens with an answer, and has nothing to ask for until then. */
  askAnew(): void {
    this.askServer();
  }

  /** Opens the window of its own that gives this item, such as its shop, and gives whether there is one. */
  openSource(_itemId: number): boolean {
    return false;
  }

  /** The player has come for this item. Whoever has several pages turns to the one that gives it. */
  turnToSource(itemId: number): void {
    this.openSource(itemId);
  }

  /** He has come to use this item. Whoever has several pages turns to the one that takes it. */
  turnToUse(_itemId: number): void {}

  /** Something in the view was tapped. */
  mouse_click(_touch: Touch): void {}

  afterClose(): void {}

  /** In its place if the panel was closed before it could show, as by a lost line. The view may not be there. */
  givenUp(): void {}

  /** A shared view tells only the manager that it is open for. */
  #tapped(touch: Touch): void {
    if (this.isOpen) this.mouse_click(touch);
  }
}
