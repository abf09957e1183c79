/*
 * Shows a text by its string id, with optional values filled in. showIntro resolves the text
 * before opening, and afterOpen lays it out.
 */
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { bianqiang1UI } from '#ui/bianqiang1UI';
import { ManagerBase } from '../ManagerBase.ts';

/** Longer texts are scrolled. */
const HIGHEST = 760;

/** A longer text of the strategy guide. */
export class BianqiangIntroPanel extends ManagerBase<bianqiang1UI> {
  private text = '';

  constructor() {
    super(bianqiang1UI, { free: true });
  }

  showIntro(stringId: number, values?: readonly unknown[]): void {
    this.text = StrTools.toStr(stringId, values);
    this.openMe();
  }

  override afterOpen(): void {
    const { htmlCotent, pIntro } = this.view;
    htmlCotent.html = StrTools.formatHTML(this.text, htmlCotent.color, htmlCotent.fontSize);
    // Read after the html is set, since the text decides it: 500 stays 500, while 900 is cut to
    // 760 and scrolls.
    pIntro.height = Math.min(HIGHEST, htmlCotent.height);
    // A text opened after another starts at its top.
    pIntro.vertical.stop();
    pIntro.vertical.value = 0;
  }
}
