/*
 * Formats a table text when it is asked for, and fits the window to its height on opening.
 */
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { tishiUI } from '#ui/tishiUI';
import { ManagerBase } from '../ManagerBase.ts';

/** Longer texts are scrolled. */
const HIGHEST = 600;

/** The help behind the question marks: a text of the table. */
export class IntroPanel extends ManagerBase<tishiUI> {
  private html = '';

  constructor() {
    super(tishiUI, { free: true });
  }

  showIntro(stringId: number, args?: readonly unknown[]): void {
    this.html = StrTools.formatHTMLById(stringId, args);
    this.openMe();
  }

  override afterOpen(): void {
    const { view } = this;
    view.htmlCotent.html = this.html;
    // Measured only once the text is set. A text 200 high gives a background of 300 and a window
    // of 320; one of 900 stops at 600, 700 and 720.
    const height = Math.min(HIGHEST, view.htmlCotent.height);
    view.pIntro.height = height;
    view.pIntro.vertical.stop();
    view.pIntro.vertical.value = 0;
    view.imgBg.height = height + 100;
    view.height = height + 120;
  }
}
