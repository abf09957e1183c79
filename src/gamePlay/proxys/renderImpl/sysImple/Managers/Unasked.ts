import { clock } from '#engine';
import { LoginInfo } from '#game/kyr/login/LoginInfo';
import { SysRef } from '../SysRef.ts';
import type { ManagerBase } from './ManagerBase.ts';

/** How often it is looked whether the player is free, in ms. */
const SPACE = 1000;

interface News {
  /** It holds, and hasn't been told. Asked only when it could come: by then a login has told all. */
  isDue(): boolean;
  /** He has put its window away, or is where it would lead him. */
  told(): void;
  /** Opens the window that tells it, if that isn't the place itself. */
  open?(): ManagerBase;
  /** He is there, if that is more than to have the place open. */
  isThere?(): boolean;
  /** It calls him away, and comes over what he has open. Anything else has time until no window is. */
  isCall?: boolean;
}

/**
 * Something that opens by itself. It waits until the player is free for it, and is told once he has put its window away: what a
 * lost line or a reload closes comes again, for as long as it is due.
 *
 *     private readonly popup = new Unasked(this, { isDue: () => this.hasNews, told: () => this.noteShown() });
 */
export class Unasked {
  private readonly place: ManagerBase;
  readonly news: News;
  private window?: ManagerBase;

  /** `place` is where it leads. */
  constructor(place: ManagerBase, news: News) {
    this.place = place;
    this.news = news;
  }

  /** It may have become due. Whatever else comes in this moment is heard first. */
  check(): void {
    clock.frameOnce(1, this, this.come);
  }

  private come(): void {
    const { place, news } = this;
    if (this.window) return;
    const { mayInterrupt, mayOffer } = SysRef.funcopenManager;
    const isThere = news.isThere?.() ?? place.isOpen;
    if (!isThere && !(news.isCall ? mayInterrupt : mayOffer)) clock.once(SPACE, this, this.come);
    else if (news.isDue()) isThere ? this.tell() : this.open();
  }

  private open(): void {
    const { place, news } = this;
    if (!news.open) place.openMe();
    const window = news.open?.() ?? place;
    // it may be refused, as where nobody may pay
    if (!window.isOpenOrComing) return;
    this.window = window;
    window.onceGone((wasRead) => {
      if (!this.window) return;
      this.window = undefined;
      if (wasRead && LoginInfo.loginOk) this.tell();
      else this.check();
    });
  }

  private tell(): void {
    this.news.told();
    // there may be more
    if (this.news.isDue()) this.check();
  }

  /** It doesn't hold any more, told or not. */
  drop(): void {
    const { window } = this;
    clock.cancel(this, this.come);
    this.window = undefined;
    window?.closeMe();
  }
}
