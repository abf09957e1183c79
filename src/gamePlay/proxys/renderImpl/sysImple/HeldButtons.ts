import { clock, pointer, type Sprite } from '#engine';
import { KYRRender } from '#game/kyr/render/KYRRender';
import { ScaleButton } from '#game/kyr/render/sysTools/comp/ScaleButton';
import { UIStage } from '#game/kyr/render/UIStage';
import { hold } from './hold.ts';

/** What was tapped to open a window, and what to get there: a question on that way is gone by now, with its own button. */
const openers = new WeakMap<Sprite, readonly Sprite[]>();

export const noteOpeners = (window: Sprite, tapped: readonly Sprite[]) =>
  openers.set(
    window,
    tapped.filter(({ displayed }) => displayed),
  );

/** What was tapped for something that is on its way: buttons stay down until it has come, and all else stays darker. */
export class HeldButtons {
  private ends: (() => void)[] = [];
  private isAnswered = false;
  /** What was to open before he tapped, and may be long in coming: no answer to that brings it. */
  private earlier?: UIStage['coming'];

  /** `isPartlyThere` tells, until the answer is there, that some of it has come. */
  constructor(private readonly isPartlyThere = () => false) {}

  /**
   * Adds the one that the player is tapping. Where its window closes with that tap, as that of a question does, it is the one
   * that led there.
   */
  add(): this {
    const path = tappedPath();
    if (!path.length) return this;
    if (!this.isHolding) this.earlier = UIStage.getInstance().coming;
    pointer.expect(() => {
      // the window that the answer opens, be it after an effect, will lie over what that has made of the button
      if (this.isAnswered) return this.isOpening;
      // and half of an answer may have made something of it that the other half takes back
      return this.isPartlyThere();
    });
    // by then the window has closed
    clock.later(path, () => {
      const tapped = path.find(({ displayed }) => displayed);
      if (tapped) this.ends.push(hold(tapped));
    });
    this.ends.push(() => clock.cancelAll(path));
    for (const one of path) if (one instanceof ScaleButton && one.drawsAnew) this.ends.push(() => one.renew());
    return this;
  }

  private get isHolding(): boolean {
    return this.ends.length > 0;
  }

  /** A window is to open that the answer may have brought. */
  private get isOpening(): boolean {
    const { coming } = UIStage.getInstance();
    return coming !== undefined && coming !== this.earlier;
  }

  /** The answer is there. A window that it opens may take some frames to come: only then it is `seen`. */
  letUpSoon(seen = () => {}): void {
    if (!this.isHolding) seen();
    if (!this.isHolding || this.isAnswered) return;
    this.isAnswered = true;
    this.ends.push(seen);
    clock.frameLoop(1, this, this.letUpUnlessComing);
  }

  private letUpUnlessComing(): void {
    if (!this.isOpening) this.letUp();
  }

  letUp(): void {
    clock.cancel(this, this.letUpUnlessComing);
    for (const end of this.ends.splice(0)) end();
  }
}

/** What was tapped for the answer that is being heard. */
let resumed: readonly Sprite[] | undefined;

/** Keeps down what is being tapped until the server has said something: the answer to a question that may be asked again. */
export function holdUntilHeard(): void {
  if (!pointer.tapped && !resumed) return;
  const buttons = new HeldButtons().add();
  const { heard } = KYRRender.net;
  clock.frameLoop(1, buttons, () => {
    if (KYRRender.net.heard === heard) return;
    clock.cancelAll(buttons);
    buttons.letUpSoon();
  });
}

/**
 * Keeps down what is being tapped until this answer has come, from a service that the connection doesn't hear of. What is then
 * asked of the server belongs to the same tap.
 */
export function keepDownUntil<Told extends unknown[]>(answer: (...told: Told) => void): (...told: Told) => void {
  const path = tappedPath();
  const { weight } = pointer;
  const buttons = new HeldButtons().add();
  return (...told) => {
    try {
      goOnFrom(path, () => pointer.weigh(weight, () => answer(...told)));
    } finally {
      buttons.letUpSoon();
    }
  };
}

/** The first answer is there, and `act` asks for the rest of what was tapped for: that stays down for it, too. */
export function goOnFrom(path: readonly Sprite[], act: () => void): void {
  resumed = path;
  try {
    act();
  } finally {
    resumed = undefined;
  }
}

/** What is being tapped, what was tapped to open its window, and so on. */
export function tappedPath(): Sprite[] {
  if (resumed) return [...resumed];
  const { tapped } = pointer;
  return tapped ? [...new Set([tapped, ...openersOf(tapped)])] : [];
}

function openersOf(tapped: Sprite): readonly Sprite[] {
  for (let node: Sprite | null = tapped; node; node = node.parent) {
    const path = openers.get(node);
    if (path?.length) return path;
  }
  return [];
}
