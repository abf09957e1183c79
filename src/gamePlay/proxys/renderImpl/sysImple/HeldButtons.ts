import { Button, Control, clock, Filter, pointer, RichText, type Sprite } from '#engine';
import { KYRRender } from '#game/kyr/render/KYRRender';
import { ScaleButton } from '#game/kyr/render/sysTools/comp/ScaleButton';
import { UIStage } from '#game/kyr/render/UIStage';

/** As the usual button gets beneath a finger. */
const DARKER = -20;

/** What was tapped to open a window. */
const openers = new WeakMap<Sprite, Sprite>();

export function noteOpener(window: Sprite, tapped: Sprite | undefined): void {
  if (tapped) openers.set(window, tapped);
  else openers.delete(window);
}

/** What was tapped for something that is on its way: buttons stay down until it has come, and all else stays darker. */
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
      const tapped = path.find(({ displayed }) => displayed);
      if (tapped) this.ends.push(hold(tapped));
    });
    this.ends.push(() => clock.cancelAll(path));
    return this;
  }

  /** The answer is there. A window that it opens may take some frames to come. */
  letUpSoon(): void {
    if (this.ends.length) clock.frameLoop(1, this, this.letUpUnlessComing);
  }

  private letUpUnlessComing(): void {
    if (!UIStage.getInstance().coming) this.letUp();
  }

  letUp(): void {
    clock.cancel(this, this.letUpUnlessComing);
    for (const end of this.ends.splice(0)) end();
  }
}

/** Keeps down what is being tapped until the server has said something: the answer to a question that may be asked again. */
export function holdUntilHeard(): void {
  if (!pointer.tapped) return;
  const buttons = new HeldButtons().add();
  const { heard } = KYRRender.net;
  clock.frameLoop(1, buttons, () => {
    if (KYRRender.net.heard === heard) return;
    clock.cancelAll(buttons);
    buttons.letUpSoon();
  });
}

/** What is being tapped, what was tapped to open its window, and so on. */
function tappedPath(): Sprite[] {
  const path: Sprite[] = [];
  for (let one = pointer.tapped; one && !path.includes(one); one = openerOf(one)) path.push(one);
  return path;
}

function openerOf(tapped: Sprite): Sprite | undefined {
  for (let node: Sprite | null = tapped; node; node = node.parent) if (openers.has(node)) return openers.get(node);
  return undefined;
}

/** In a list it gets up as soon as its row shows something else. */
function hold(tapped: Sprite): () => void {
  const letUp = press(tapped);
  const row = rowOf(tapped);
  const record = row?.dataSource;
  const end = () => {
    row?.off('data', letUp);
    letUp();
  };
  row?.on('data', letUp, () => row.dataSource !== record && end());
  return end;
}

/** The usual button gets darker by itself, but for a gray one. */
function press(tapped: Sprite): () => void {
  const letUp = tapped instanceof Button ? tapped.holdDown() : undefined;
  if (letUp && tapped instanceof ScaleButton && !tapped.gray) return letUp;
  // a link is only the place where its text is tapped
  const shown = tapped.parent instanceof RichText ? tapped.parent : tapped;
  const shade = new Filter().brightness(DARKER);
  shown.filters = [...shown.filters, shade];
  return () => {
    letUp?.();
    if (!shown.destroyed) shown.filters = shown.filters.filter((one) => one !== shade);
  };
}

function rowOf(tapped: Sprite): Control | undefined {
  for (let node: Sprite | null = tapped; node; node = node.parent) {
    if (node instanceof Control && node.dataSource !== undefined) return node;
  }
  return undefined;
}
