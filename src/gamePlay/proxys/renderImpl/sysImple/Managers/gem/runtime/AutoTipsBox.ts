import { Button, Script } from '#engine';

const COLUMNS = 2;

/** Lines up those buttons of a box that are visible, two a row, and makes the box as high as they need. */
export class AutoTipsBox extends Script {
  spaceX = 10;
  spaceY = 20;
  contentHeight = 0;

  refresh(): void {
    const { owner, spaceX, spaceY } = this;
    const buttons = owner.children.filter((child) => child instanceof Button && child.visible);
    for (const [i, button] of buttons.entries()) {
      const inRow = Math.min(COLUMNS, buttons.length - (i - (i % COLUMNS)));
      const left = (owner.width - inRow * (button.width + spaceX) + spaceX) / 2;
      button.pos(left + (i % COLUMNS) * (button.width + spaceX), Math.floor(i / COLUMNS) * (button.height + spaceY));
    }
    const last = buttons.at(-1);
    this.contentHeight = owner.height = last ? last.y + last.height : 0;
    owner.visible = last !== undefined;
  }
}
