import { Button, Control, clock, type Sprite } from '#engine';

/** The button that has opened a window. */
const openers = new WeakMap<Sprite, Button>();

export function noteOpener(window: Sprite, button: Button | undefined): void {
  if (button) openers.set(window, button);
  else openers.delete(window);
}

/** The buttons that have led to something that is on its way. They stay down until it has come. */
export class HeldButtons {
  private ends: (() => void)[] = [];

  /**
   * Adds the one that the player is tapping. Where its window closes with that tap, as that of a question does, it is the one
   * that led there.
   */
  add(): this {
    const path = tappedPath();
    if (!path.length) return this;
    // by then the window has closed
    clock.later(path, () => {
      const button = path.find(({ displayed }) => displayed);
      if (button) this.ends.push(hold(button));
    });
    this.ends.push(() => clock.cancelAll(path));
    return this;
  }

  letUp(): void {
    for (const end of this.ends.splice(0)) end();
  }
}

/** The button whose tap is being heard, the one that opened its window, and so on. */
function tappedPath(): Button[] {
  const path: Button[] = [];
  for (let button = Button.tapped; button && !path.includes(button); button = openerOf(button)) path.push(button);
  return path;
}

function openerOf(button: Button): Button | undefined {
  for (let node = button.parent; node; node = node.parent) if (openers.has(node)) return openers.get(node);
  return undefined;
}

/** In a list it gets up as soon as its row shows something else. */
function hold(button: Button): () => void {
  const letUp = button.holdDown();
  const row = rowOf(button);
  const record = row?.dataSource;
  const end = () => {
    row?.off('data', letUp);
    letUp();
  };
  row?.on('data', letUp, () => row.dataSource !== record && end());
  return end;
}

function rowOf(button: Button): Control | undefined {
  for (let node = button.parent; node; node = node.parent) {
    if (node instanceof Control && node.dataSource !== undefined) return node;
  }
  return undefined;
}
